/*
 * Drives transporters along paths with right angles, moves their forks, and signals when either is
 * done. An order only records a path or a fork movement with its progress at 0; Update() then
 * brings the progress to 1. Speeds are asked from the model in each frame, so a boost or a new
 * level counts in the middle of a movement. Orders for a model that was not registered are
 * ignored.
 */
#include "segments/machines/CargoTransporterMovementController.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float sameColumn = 0.1f;
constexpr float shortWay = 2;
constexpr float beforeCorner = 0.5f;
constexpr float loadedForkIsDown = 0.8f;  // the cargo touches the ground before the fork does

}  // namespace

// ---- The path

TransporterPath::TransporterPath(Vector2 from, Vector2 to) {
  const Vector2 way = to - from;
  const bool runsTheSameWay = (way.x < 0 && way.y < 0) || (way.x > 0 && way.y > 0);
  if (std::abs(way.x) < sameColumn || std::abs(way.y) <= shortWay) {
    // With a tiny difference in x or a short one in y, one corner is enough. From (0, 0) to (4, 1)
    // it is (0, 1); to (4, -1) it is (4, 0).
    const Vector2 corner = runsTheSameWay ? Vector2{from.x, to.y} : Vector2{to.x, from.y};
    points = {from, corner, to, to};
  } else {
    // Otherwise the way crosses over in a row half a unit from one end. From (0, 0) to (4, 6) the
    // row is y = 5.5, just before the target; to (-4, 6) it is y = 0.5, just after the start.
    const float edge = std::copysign(beforeCorner, way.y);
    const float row = runsTheSameWay ? to.y - edge : from.y + edge;
    points = {from, {from.x, row}, {to.x, row}, to};
  }
  for (size_t i = 0; i + 1 < points.size(); ++i) length += (points[i + 1] - points[i]).Length();
}

Vector2 TransporterPath::PointAt(float share) const {
  float left = std::clamp(share, 0.f, 1.f) * length;
  for (size_t i = 0; i + 1 < points.size(); ++i) {
    const Vector2 leg = points[i + 1] - points[i];
    const float legLength = leg.Length();
    // On the path from (0, 0) to (4, 6), which is 10 long, a share of 0.75 leaves 2 after the
    // first leg of 5.5, which gives (2, 5.5). Legs without length fail this test, so nothing is
    // divided by zero.
    if (left < legLength) return points[i] + leg * (left / legLength);
    left -= legLength;
  }
  return points.back();
}

// ---- Orders

void CargoTransporterMovementController::RegisterTransporter(CargoTransporterModel& model, CargoTransporterView& view) {
  transporters.push_back(std::make_unique<Transporter>(Transporter{model, view}));
}

CargoTransporterMovementController::Transporter* CargoTransporterMovementController::Find(
    const CargoTransporterModel& model) const {
  for (const auto& transporter : transporters)
    if (&transporter->model == &model) return transporter.get();
  return nullptr;
}

void CargoTransporterMovementController::StartMoveToPosition(const CargoTransporterModel& model, Vector3 target,
                                                             bool isLoaded) {
  Transporter* transporter = Find(model);
  if (!transporter) return;
  const SceneObject& object = transporter->view.Object();
  // Both ends must be in the space of the parent, since Drive() sets the local position. Starting
  // from the present place lets a new order replace one that is still running.
  transporter->path = {object.LocalPosition().Flat(), object.Parent()->ToLocal(target).Flat()};
  transporter->pathProgress = 0;
  transporter->isMoving = true;
  transporter->isLoaded = isLoaded;
}

void CargoTransporterMovementController::MoveFork(const CargoTransporterModel& model, Fork movement, bool isLoaded) {
  Transporter* transporter = Find(model);
  if (!transporter) return;
  transporter->fork = movement;
  transporter->forkProgress = 0;
  // A fork stopped at 0.4 goes on from there instead of jumping: half way through raising it is at
  // 0.2.
  transporter->forkStart = transporter->forkPosition;
  transporter->isForkLoaded = isLoaded;
}

void CargoTransporterMovementController::Stop(const CargoTransporterModel& model) {
  Transporter* transporter = Find(model);
  if (!transporter) return;
  transporter->isMoving = false;
  transporter->fork = Fork::Still;
}

// ---- Motion

void CargoTransporterMovementController::Update(float deltaTime) {
  for (const auto& transporter : transporters) {
    if (transporter->isMoving) Drive(*transporter, deltaTime);
    if (transporter->fork != Fork::Still) MoveFork(*transporter, deltaTime);
  }
  // Signals wait until all transporters have moved, so listeners see the whole yard in its new
  // state. Counting by index stays valid if a listener registers another transporter.
  for (size_t i = 0; i < transporters.size(); ++i) {
    Transporter& transporter = *transporters[i];
    if (!transporter.isMoving || transporter.pathProgress < 1) continue;
    // Cleared before the signal, or it would wipe out the order that a listener gives.
    transporter.isMoving = false;
    TransporterReachedDestination.Dispatch(transporter.model);
  }
  for (size_t i = 0; i < transporters.size(); ++i) {
    Transporter& transporter = *transporters[i];
    // Lowering with cargo ends early, by progress and not by position; the fork then stays where
    // it is, and the next movement starts from there.
    const bool isDown =
        transporter.fork == Fork::Lowering && transporter.isForkLoaded && transporter.forkProgress > loadedForkIsDown;
    if (transporter.fork == Fork::Still || (transporter.forkProgress < 1 && !isDown)) continue;
    transporter.fork = Fork::Still;
    CargoLoadMovementFinished.Dispatch(transporter.model);
  }
}

void CargoTransporterMovementController::Drive(Transporter& transporter, float deltaTime) {
  const CargoTransporterModel& model = transporter.model;
  const float way = (transporter.isLoaded ? model.MovementLoadedSpeed() : model.MovementSpeed()) * deltaTime;
  const float length = transporter.path.Length();
  // A path without length counts as driven at once, which also avoids a division by zero.
  transporter.pathProgress = length > 0 ? std::min(1.f, transporter.pathProgress + way / length) : 1;
  SceneObject& object = transporter.view.Object();
  const Vector3 before = object.LocalPosition();
  const Vector2 place = transporter.path.PointAt(transporter.pathProgress);
  object.SetLocalPosition({place, before.z});
  transporter.view.SetDirection(place - before.Flat());
}

void CargoTransporterMovementController::MoveFork(Transporter& transporter, float deltaTime) {
  const CargoTransporterModel& model = transporter.model;
  const float speed = transporter.isForkLoaded ? model.CargoLoadLoadedSpeed() : model.CargoLoadSpeed();
  transporter.forkProgress = std::min(1.f, transporter.forkProgress + speed * deltaTime);
  const float end = transporter.fork == Fork::Lowering ? 1 : 0;
  transporter.forkPosition = transporter.forkStart + (end - transporter.forkStart) * transporter.forkProgress;
  transporter.view.SetForkPosition(transporter.forkPosition);
}
