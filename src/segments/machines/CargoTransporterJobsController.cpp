/*
 * Sends transporters to fetch cargo and bring it to receivers. Update hands out jobs at short
 * intervals; after that the two signals of `movement`, for arrival and for a finished fork
 * movement, carry each job from step to step. After unloading, a transporter stays busy until
 * OnCargoRecievingProcessCompleted frees it. An empty job means that the transporter waits for
 * one, and a transporter that still holds cargo then looks for a receiver instead of new cargo.
 */
#include "segments/machines/CargoTransporterJobsController.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float leastPause = 0.1f;
constexpr float longestPause = 0.15f;
constexpr float columnWidth = 0.1f;
constexpr float waitingPlace = 0.5f;
constexpr float depthStep = 0.1f;

// Enough for comparing distances, and it saves the square root.
float SquaredDistance(Vector3 a, Vector3 b) {
  const Vector3 way = a - b;
  return way.x * way.x + way.y * way.y + way.z * way.z;
}

}  // namespace

// Has to run before the first Update with a transporter, which calls `canUnloadAtTarget`. Signals
// for models that are not registered here are ignored.
void CargoTransporterJobsController::Initialize(std::function<bool()> canUnload) {
  canUnloadAtTarget = std::move(canUnload);
  connections += movement.TransporterReachedDestination.Add([this](CargoTransporterModel& model) {
    if (Transporter* transporter = Find(model)) ReachedDestination(*transporter);
  });
  connections += movement.CargoLoadMovementFinished.Add([this](CargoTransporterModel& model) {
    if (Transporter* transporter = Find(model)) FinishedForkMovement(*transporter);
  });
}

void CargoTransporterJobsController::AddTransporter(CargoTransporterModel& model, CargoTransporterView& view) {
  if (!receivers.empty()) {
    // Spreads the transporters over the receivers in turn: with three receivers, the fourth
    // transporter has index 3 and starts at receiver 3 % 3 = 0.
    const TransporterReceiver& place = receivers[transporters.size() % receivers.size()];
    view.Object().SetPosition(place.position());
    view.SetDirection(place.facing);
  }
  // Each one is allocated separately, so the pointers in `byHeight` stay valid when the vector
  // grows.
  transporters.push_back(std::make_unique<Transporter>(Transporter{model, view, {}}));
  byHeight.push_back(transporters.back().get());
  movement.RegisterTransporter(model, view);
}

CargoTransporterJobsController::Transporter* CargoTransporterJobsController::Find(
    const CargoTransporterModel& model) const {
  for (const auto& transporter : transporters)
    if (&transporter->model == &model) return transporter.get();
  return nullptr;
}

// Only takes the cargo off the list; a job that already has it goes on.
void CargoTransporterJobsController::RemoveCargo(const CargoMono& cargo) {
  std::erase_if(pickableCargos, [&cargo](const Handle<CargoMono>& other) { return other.Get() == &cargo; });
}

bool CargoTransporterJobsController::IsTracked(const CargoMono& cargo) const {
  return std::any_of(pickableCargos.begin(), pickableCargos.end(),
                     [&cargo](const Handle<CargoMono>& other) { return other.Get() == &cargo; });
}

void CargoTransporterJobsController::Update(float deltaTime) {
  if (transporters.empty()) return;
  // Comes first, so that no job is continued below for cargo the player has taken.
  LetGoOfTakenCargo();
  untilAssignment -= deltaTime;
  if (untilAssignment < 0) {
    AssignIdleTransportersToCargos();
    untilAssignment = random->Float(leastPause, longestPause);
  }
  // If no receiver is free, the job is cleared. The transporter still holds its cargo, so an
  // assignment puts it back into this waiting state and it tries again.
  for (const auto& transporter : transporters)
    if (transporter->job.type == JobType::WaitForUnloadAvailable && canUnloadAtTarget() &&
        !SendToReceiver(*transporter))
      transporter->job = {};  // the next assignment takes care of the transporter
  movement.Update(deltaTime);
  SortByDepth();
}

// Transporters that are lower on the screen are drawn in front of the others.
void CargoTransporterJobsController::SortByDepth() {
  const auto height = [](const Transporter* transporter) { return transporter->view.Object().LocalPosition().y; };
  std::sort(byHeight.begin(), byHeight.end(),
            [&](const Transporter* a, const Transporter* b) { return height(a) < height(b); });
  float depth = 0;
  // Heights 3, 1 and 2 get the depths 0.2, 0 and 0.1.
  for (const Transporter* transporter : byHeight) {
    SceneObject& object = transporter->view.Object();
    object.SetLocalPosition({object.LocalPosition().Flat(), depth});
    depth += depthStep;
  }
}

// ---- Who fetches what

// Each idle transporter has a list of the best cargo for it. The transporter that is nearest to its first choice is
// sent first.
void CargoTransporterJobsController::AssignIdleTransportersToCargos() {
  // CandidatesFor uses the handles without a check, so those whose cargo is gone must be dropped
  // first.
  std::erase_if(pickableCargos, [](const Handle<CargoMono>& cargo) { return !cargo; });
  if (!canUnloadAtTarget()) return;
  std::vector<Choice> choices;
  for (const auto& transporter : transporters) {
    if (transporter->job.type != JobType::WaitForJob) continue;
    if (CargoMono* held = transporter->view.CurrentPickable()) {
      transporter->job = {JobType::WaitForUnloadAvailable, held};
      return;
    }
    choices.push_back({transporter.get(), CandidatesFor(*transporter)});
  }
  // Looking at the first list is enough while no cargo is tracked twice. Each list holds either
  // all free cargo or as many entries as there are transporters, and loses at most one per pass,
  // so no list runs out before the others.
  while (!choices.empty() && !choices.front().candidates.empty() && !pickupPositions.empty()) {
    const auto distance = [](const Choice& choice) {
      return choice.candidates.empty() ? INFINITY : choice.candidates.front().distance;
    };
    // If two transporters want the same cargo at squared distances 9 and 4, the second gets it and
    // the first falls back on its next candidate.
    const auto nearest = std::min_element(choices.begin(), choices.end(),
                                          [&](const Choice& a, const Choice& b) { return distance(a) < distance(b); });
    // Copied out because erasing `nearest` also destroys its list of candidates.
    CargoMono* cargo = nearest->candidates.front().cargo;
    SendToCargo(*nearest->transporter, *cargo);
    choices.erase(nearest);
    for (Choice& choice : choices)
      std::erase_if(choice.candidates, [cargo](const Candidate& candidate) { return candidate.cargo == cargo; });
  }
}

// Returns the cargo that a transporter could fetch, the best first: cargo in columns where no transporter works, then
// the lowest, then the nearest.
std::vector<CargoTransporterJobsController::Candidate> CargoTransporterJobsController::CandidatesFor(
    const Transporter& transporter) const {
  std::vector<Candidate> candidates;
  const Vector2 place = transporter.view.Object().Position().Flat();
  for (const Handle<CargoMono>& cargo : pickableCargos)
    if (!cargo->IsPickedUp() && !IsInJob(*cargo))
      candidates.push_back(
          {cargo.Get(), IsColumnServed(cargo->Position().x), SquaredDistance(cargo->Position(), place)});
  // False sorts before true, so cargo at height 5 in a free column comes before cargo at height 1
  // in a served one.
  std::stable_sort(candidates.begin(), candidates.end(), [](const Candidate& a, const Candidate& b) {
    return std::tuple(a.isServed, a.cargo->Position().y, a.distance) <
           std::tuple(b.isServed, b.cargo->Position().y, b.distance);
  });
  // The other transporters can take at most one each, so this many entries always leave a choice.
  // With 3 transporters and 10 cargos, 3 are kept and at most 2 of them go to others.
  candidates.resize(std::min(candidates.size(), transporters.size()));
  return candidates;
}

bool CargoTransporterJobsController::IsInJob(const CargoMono& cargo) const {
  return std::any_of(transporters.begin(), transporters.end(),
                     [&cargo](const auto& transporter) { return transporter->job.cargo.Get() == &cargo; });
}

bool CargoTransporterJobsController::IsColumnServed(float x) const {
  return std::any_of(transporters.begin(), transporters.end(), [x](const auto& transporter) {
    const Job& job = transporter->job;
    // Relies on the order of JobType: the steps from MoveToCargo to LoadAtCargo must stay next to
    // each other. Once the transporter leaves for a receiver, the column is free again.
    return job.type >= JobType::MoveToCargo && job.type <= JobType::LoadAtCargo &&
           std::abs(job.target.x - x) < columnWidth;
  });
}

void CargoTransporterJobsController::SendToCargo(Transporter& transporter, CargoMono& cargo) {
  // Dereferences the result, so there must be a pickup position; the loop in
  // AssignIdleTransportersToCargos checks that.
  const SceneObject* nearest = *std::min_element(pickupPositions.begin(), pickupPositions.end(),
                                                 [&](const SceneObject* a, const SceneObject* b) {
                                                   return SquaredDistance(a->Position(), cargo.RestPosition()) <
                                                          SquaredDistance(b->Position(), cargo.RestPosition());
                                                 });
  transporter.job = {JobType::MoveToCargo, cargo, nearest->Position()};
  movement.StartMoveToPosition(transporter.model, transporter.job.target, false);
}

// ---- Where to

bool CargoTransporterJobsController::IsWaitingAt(const Transporter& transporter, Vector3 place) {
  // Compared without depth, which SortByDepth changes all the time.
  const Vector2 way = transporter.view.Object().Position().Flat() - place.Flat();
  return transporter.job.type == JobType::WaitForJob && way.Length() < waitingPlace;
}

bool CargoTransporterJobsController::IsSomebodyWaitingAt(Vector3 place) const {
  return std::any_of(transporters.begin(), transporters.end(),
                     [place](const auto& other) { return IsWaitingAt(*other, place); });
}

// A receiver is taken during MoveToTarget and UnloadAtTarget, the jobs that carry its index.
bool CargoTransporterJobsController::IsTaken(size_t receiver) const {
  return std::any_of(transporters.begin(), transporters.end(),
                     [receiver](const auto& other) { return other->job.receiver == receiver; });
}

// Returns the nearest free receiver, if possible one where no transporter waits for a job. Returns noReceiver when all
// are taken.
size_t CargoTransporterJobsController::FindReceiver(const Transporter& transporter) const {
  size_t nearest = noReceiver;
  std::pair<bool, float> least;
  for (size_t i = 0; i < receivers.size(); ++i) {
    if (IsTaken(i) || (receivers[i].canReceive && !receivers[i].canReceive())) continue;
    const Vector3 place = receivers[i].position();
    // The flag is compared before the distance, so an empty receiver at squared distance 25 beats
    // one at 4 where somebody waits.
    const std::pair distance(IsSomebodyWaitingAt(place), SquaredDistance(place, transporter.view.Object().Position()));
    // `least` means nothing until a first receiver is found, hence the test of `nearest` before
    // it.
    if (nearest != noReceiver && distance >= least) continue;
    nearest = i;
    least = distance;
  }
  return nearest;
}

// Returns false and leaves the job as it is when no receiver is free; the callers deal with that.
bool CargoTransporterJobsController::SendToReceiver(Transporter& transporter) {
  const size_t receiver = FindReceiver(transporter);
  if (receiver == noReceiver) return false;
  transporter.job = {JobType::MoveToTarget, transporter.view.CurrentPickable(), receivers[receiver].position(),
                     receiver};
  movement.StartMoveToPosition(transporter.model, transporter.job.target, true);
  // Comes after the new job is set: the receiver then counts as taken and is not offered as a way
  // out, and this transporter no longer counts as waiting.
  ClearTheWay(receiver);
  return true;
}

// Sends a transporter that waits for a job at this receiver to another one.
void CargoTransporterJobsController::ClearTheWay(size_t receiver) {
  for (const auto& waiting : transporters) {
    if (!IsWaitingAt(*waiting, receivers[receiver].position())) continue;
    for (size_t i = 0; i < receivers.size(); ++i) {
      const Vector3 place = receivers[i].position();
      if (IsTaken(i) || IsSomebodyWaitingAt(place)) continue;
      // The job stays WaitForJob, so the transporter can be sent to cargo while it is still moving
      // aside.
      movement.StartMoveToPosition(waiting->model, place, false);
      break;
    }
  }
}

// ---- The steps of a job. Listeners may give out new jobs at once, so each step clears the old one first.

void CargoTransporterJobsController::ReachedDestination(Transporter& transporter) {
  const Job job = std::exchange(transporter.job, {});
  if (job.type == JobType::MoveToCargo) {
    // Faces up when the cargo rests above the pickup position, such as y 4 over y 3, or when the
    // cargo is gone.
    const bool liesAbove = !job.cargo || job.cargo->RestPosition().y > job.target.y;
    transporter.view.SetDirection({0, liesAbove ? 1.f : -1.f});
    transporter.job = {JobType::PrepareLoadAtCargo, job.cargo, job.target};
    movement.LowerFork(transporter.model, false);
  } else if (job.type == JobType::MoveToTarget) {
    transporter.view.SetDirection(receivers[job.receiver].facing);
    transporter.job = {JobType::UnloadAtTarget, job.cargo, job.target, job.receiver};
    movement.LowerFork(transporter.model, transporter.view.CurrentPickable());
  }
}

void CargoTransporterJobsController::FinishedForkMovement(Transporter& transporter) {
  const Job job = std::exchange(transporter.job, {});
  switch (job.type) {
    case JobType::PrepareLoadAtCargo:
      // The cargo can vanish or be picked up while the fork goes down. The job then stays empty
      // and a later assignment finds other cargo.
      if (!job.cargo || job.cargo->IsPickedUp()) break;
      // The type lets LetGoOfTakenCargo tell this pickup from one by the player.
      job.cargo->PickUpStart(PickUpType::Crane);
      transporter.view.SetPickable(job.cargo.Get());
      transporter.job = {JobType::LoadAtCargo, job.cargo, job.target};
      movement.RaiseFork(transporter.model, true);
      break;
    case JobType::LoadAtCargo:
      // Without a free receiver the transporter keeps its cargo and an empty job, and the next
      // assignment makes it wait for one.
      if (job.cargo && SendToReceiver(transporter)) TransporterPickedUpCargo.Dispatch(transporter.model, *job.cargo);
      break;
    case JobType::UnloadAtTarget: {
      // Asked again on arrival, since the answer may have changed on the way. If it is no, the new
      // job drops the receiver's index, so others can use it and Update looks for a receiver
      // again.
      const auto& canReceive = receivers[job.receiver].canReceive;
      if (!canReceive || canReceive())
        DropCargo(transporter, job);
      else
        transporter.job = {JobType::WaitForUnloadAvailable, job.cargo, job.target};
      break;
    }
    case JobType::FinishAtTarget:
      // Ends only through OnCargoRecievingProcessCompleted. If that call came while the fork was
      // still moving, the job was already cleared and this step is skipped.
      transporter.job = {JobType::SlidingCargo};
      break;
    default:  // the transporter was sent on before its fork was up again: the next assignment takes care of it
      break;
  }
}

void CargoTransporterJobsController::DropCargo(Transporter& transporter, const Job& job) {
  transporter.view.SetPickable(nullptr);
  // Must be set before the calls below, because OnCargoRecievingProcessCompleted ignores a
  // transporter whose job is empty.
  transporter.job = {JobType::FinishAtTarget};
  movement.RaiseFork(transporter.model, false);
  // With the cargo gone there is nothing to receive, so the transporter is freed at once.
  if (!job.cargo) return OnCargoRecievingProcessCompleted(transporter.model);
  job.cargo->PutDown();
  // Leaves the list before the signal, as a listener may trigger an assignment that would
  // otherwise find the cargo again.
  RemoveCargo(*job.cargo);
  TransporterUnloadedCargo.Dispatch(transporter.model, *job.cargo, job.receiver);
}

void CargoTransporterJobsController::OnCargoRecievingProcessCompleted(const CargoTransporterModel& model) {
  Transporter* transporter = Find(model);
  // A repeated call or an unknown model has no effect.
  if (!transporter || transporter->job.type == JobType::WaitForJob) return;
  transporter->job = {};
  AssignIdleTransportersToCargos();
}

void CargoTransporterJobsController::LetGoOfTakenCargo() {
  bool isAnyFree = false;
  for (const auto& transporter : transporters) {
    CargoMono* held = transporter->view.CurrentPickable();
    // Covers cargo that is already on the fork as well as cargo the transporter is still on its
    // way to.
    const CargoMono* cargo = held ? held : transporter->job.cargo.Get();
    if (!cargo || !cargo->IsPickedUp() || cargo->GetPickUpType() != PickUpType::Player) continue;
    transporter->view.SetPickable(nullptr);
    transporter->job = {};
    movement.Stop(transporter->model);
    isAnyFree = true;
  }
  // Runs after the loop, so that all affected transporters are free before new jobs are handed
  // out.
  if (isAnyFree) AssignIdleTransportersToCargos();
}
