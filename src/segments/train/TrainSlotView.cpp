#include "segments/train/TrainSlotView.h"

#include <algorithm>

#include "playfield/cargo/CargoMono.h"

using SignalState = TrainSignalView::SignalState;

namespace {

constexpr const char* fenceTemplate = "Playfield/Train Station/TruckPurchasableLane";
const Vector3 fencePosition{0, 0.15f, -0.1f};
constexpr float departurePoint = -5;  // of a train without trolleys
constexpr float longestFrame = 0.05f;
constexpr float steamAt = 0.72f;  // share of the arrival after which the train brakes hard

// Trains that don't stop
const Curve straight{{{0, 0}, {1, 1}}};
constexpr float passingPace = 2;
constexpr float minTrainsInterval = 2;
constexpr float maxTrainsInterval = 30;
constexpr int minTrolleysCount = 1;
constexpr int endOfTrolleysCount = 4;

}  // namespace

void TrainSlotView::Describe(Members& m) {
  m("signalLight", signalLight);
  m("trainView", trainView);
  m("track", track);
  m("upgradeIndicator", upgradeIndicator);
  m("arrivingCurve", arrivingCurve);
  m("departureCurve", departureCurve);
  m("steam", steam);
}

void TrainSlotView::Initialize(const TrainStationSegment& shown, int laneIndex) {
  station = &shown;
  index = laneIndex;
  slot = shown.Track().Slots()[size_t(laneIndex)].get();
  track->SetLocalPosition(track->LocalPosition() + Vector3{0, random->Float(0, 1)});
  fence = Object().GetScene().Instantiate(fenceTemplate, Object());
  if (fence) fence->SetLocalPosition(fencePosition);
  trainView->SetReceiver(*this);
  Keep(trainView->Interacted.Add([this] { Interact(); }));
  upgradeIndicator->SetActive(false);
  StartInterval();
}

void TrainSlotView::Update(float delta) {
  const float step = std::min(delta, longestFrame * time->scale);
  const bool isOtherPassing = !slot->Train() && animation != TrainAnimationState::None;
  if (slot->HasWaitingTrain() && !isOtherPassing) slot->LetWaitingTrainIn();
  if (slot->Train())
    FollowTrain(*slot->Train(), step);
  else if (station->IsLocked() || isOtherPassing)
    LetTrainsPass(step);
  else
    signalLight->Show(SignalState::NoneDisplay);
  if (IsSeen()) ShowUpgrades();
  if (fence) fence->SetActive(!station->IsLocked() && !isOtherPassing && index >= station->VehiclesCount());
}

// ---- What is seen

void TrainSlotView::SetAnimation(TrainAnimationState wanted) {
  animation = wanted;
  animationTime = 0;
  trainView->SetDropZoneEnabled(IsParked());
  if (wanted == TrainAnimationState::None) trainView->Show({}, nullptr);
}

void TrainSlotView::ShowTrain(const TrainModel& train) {
  trainView->SetBoosted(train.IsBoosted());
  trainView->Show({train.EngineLevel(), train.CargoTrolleysCount(), train.GetCargoType()}, driver);
}

void TrainSlotView::ShowUpgrades() {
  const int count = IsParked() ? slot->Train()->GetAvaliableUpgradesCount() : 0;
  if (count > 0) upgradeIndicator->SetUpgradeableLevelsCount(count);
  upgradeIndicator->SetActive(count > 0);
}

// ---- Driving

void TrainSlotView::BeginArrival() {
  SetAnimation(TrainAnimationState::Arriving);
  trainView->PlaceAt(TrainStartYPoint);
  hasSteam = true;
}

bool TrainSlotView::Arrive(const Curve& curve, float delta) {
  animationTime += delta;
  const float done = std::min(1.f, animationTime / TrainArrivingDuration);
  trainView->Drive(Lerp(TrainStartYPoint, TrainStopYPoint, std::clamp(curve.Evaluate(done), 0.f, 1.f)), delta);
  return done >= 1;
}

bool TrainSlotView::Depart(const Curve& curve, float delta) {
  animationTime += delta;
  const float done = std::min(1.f, animationTime / TrainDepartureDuration);
  const float end = departurePoint - trainView->TrainLength();
  trainView->Drive(Lerp(TrainStopYPoint, end, std::clamp(curve.Evaluate(done), 0.f, 1.f)), delta);
  return done >= 1;
}

void TrainSlotView::FollowTrain(TrainModel& train, float delta) {
  using enum TrainAnimationState;
  if (std::exchange(shownTrain, &train) != &train) driver = skins->GetSkinConfig(train.DriverSkinKey());
  if (train.GetDrivingState() == TrainModel::DrivingState::ReturnedFromDelivery || train.IsDeliveryCompleted()) {
    train.SetDrivingState(TrainModel::DrivingState::MovingTroughTrainStation);
    ShowTrain(train);
    trainView->ResetCargoVisualization();
    BeginArrival();
    sounds->PlayTrainArrival(Position());
  }
  if (train.IsAway()) return signalLight->Show(SignalState::TimeCount, std::max(0, train.SecondsLeftUntilArrival()));

  if (animation != Departure) ShowTrain(train);  // upgrades bought during a departure show on the next trip
  signalLight->Show(SignalState::TimeCountOnOffAnim);
  if (animation == Arriving) {
    if (Arrive(arrivingCurve, delta)) SetAnimation(StopForLoading);
    if (hasSteam && animationTime > steamAt * TrainArrivingDuration) {
      hasSteam = false;
      for (ParticleEffect* cloud : steam) cloud->Play();
    }
  }
  if (animation == StopForLoading) {
    animationTime += delta;
    trainView->Drive(TrainStopYPoint, delta);
    if (train.ShouldDepartFromTrainStation()) {
      SetAnimation(Departure);
      for (ParticleEffect* cloud : steam) cloud->Play();
      sounds->PlayTrainDeparture(Position());
    }
  }
  if (animation == Departure && Depart(departureCurve, delta)) {
    SetAnimation(None);
    slot->Release();
    train.EmptyCargo();
    train.SetDrivingState(TrainModel::DrivingState::DrivingCargo);
  }
}

// ---- Others

void TrainSlotView::StartInterval() {
  passingInterval = random->Float(minTrainsInterval, maxTrainsInterval);
  passingTrolleys = int(random->Int(minTrolleysCount, endOfTrolleysCount));
}

void TrainSlotView::LetTrainsPass(float delta) {
  using enum TrainAnimationState;
  signalLight->Show(SignalState::NoneDisplay);
  if (animation == None) {
    passingInterval -= delta;
    if (passingInterval > 0) return;
    shownTrain = nullptr;
    trainView->SetBoosted(false);
    trainView->Show({0, passingTrolleys, CargoType::None}, nullptr);
    BeginArrival();
  }
  if (animation == Arriving && Arrive(straight, delta * passingPace)) SetAnimation(Departure);
  if (animation != Departure || !Depart(straight, delta * passingPace)) return;
  SetAnimation(None);
  StartInterval();
}

// ---- The player

void TrainSlotView::Interact() {
  TrainModel* train = slot->Train();
  Interacted.Dispatch(train && train->IsAtStation() ? train : nullptr);
}

bool TrainSlotView::TryReceive(IPickUpable& object, DropType) {
  const auto* cargo = dynamic_cast<const CargoMono*>(&object);
  if (!cargo || animation == TrainAnimationState::Departure) return false;
  const CargoType kind = cargo->cargoType;
  const Vector2 place = cargo->Position();
  if (!slot->TryReceive(object)) return false;
  sounds->PlayPayment({place});
  trainView->VisualizeCargoPlacement(kind,
                                     place);  // this frame must already show it
  return true;
}
