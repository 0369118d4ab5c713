#pragma once
#include "engine/Curve.h"
#include "engine/GameTime.h"
#include "playfield/ICharacterSkinController.h"
#include "playfield/UpgradeIndicator.h"
#include "segments/machines/VehicleSounds.h"
#include "segments/train/TrainSignalView.h"
#include "segments/train/TrainStationSegment.h"
#include "segments/train/TrainView.h"

// Shows a lane and its train, and moves the train through its cycle: it arrives, is loaded, and leaves when it is full.
// While the station is locked, other trains pass through.
class TrainSlotView final : public Component, public IInteractable, public IDropReceiver {
 public:
  static constexpr float Width = 1;
  static constexpr float TrainArrivingDuration = 4;
  static constexpr float TrainDepartureDuration = 4;
  static constexpr float TrainStartYPoint = 9.5f;  // out of sight
  static constexpr float TrainStopYPoint = 1.3f;

  // The player tapped the lane. The argument is the train that is at the station, or null.
  Signal<TrainModel*> Interacted;

  // Must be called right after the view is created. The station must outlive the view.
  void Initialize(const TrainStationSegment& shown, int laneIndex);

  const TrainSlot& Slot() const { return *slot; }
  const TrainView& Train() const { return *trainView; }
  // Whether the train stands at the station to be loaded.
  bool IsParked() const { return animation == TrainAnimationState::StopForLoading; }
  float ParkedTime() const { return IsParked() ? animationTime : 0; }

  void Interact() override;
  bool TryReceive(IPickUpable& object, DropType dropType) override;
  Vector3 Position() const override { return Object().Position(); }

  void Describe(Members& m) override;
  void Update(float delta) override;

 private:
  enum class TrainAnimationState { None, Arriving, StopForLoading, Departure };
  void SetAnimation(TrainAnimationState wanted);
  void FollowTrain(TrainModel& train, float delta);
  void LetTrainsPass(float delta);
  // Arrive() and Depart() return true when the train has reached the end of its way.
  bool Arrive(const Curve& curve, float delta);
  bool Depart(const Curve& curve, float delta);
  void BeginArrival();
  void ShowTrain(const TrainModel& train);
  void ShowUpgrades();
  void StartInterval();

  Inject<ICharacterSkinController> skins;
  Inject<VehicleSounds> sounds;
  Inject<GameTime> time;
  Inject<Random> random;

  // From the template
  TrainSignalView* signalLight = nullptr;
  TrainView* trainView = nullptr;
  SceneObject* track = nullptr;  // one unit longer than its visible part
  UpgradeIndicator* upgradeIndicator = nullptr;
  Curve arrivingCurve;
  Curve departureCurve;
  std::vector<ParticleEffect*> steam;

  const TrainStationSegment* station = nullptr;
  int index = 0;
  TrainSlot* slot = nullptr;
  Handle<SceneObject> fence;
  const TrainModel* shownTrain = nullptr;  // only compared, never dereferenced
  const CharacterSkinConfiguration* driver = nullptr;
  TrainAnimationState animation = TrainAnimationState::None;
  float animationTime = 0;
  bool hasSteam = false;  // the arriving train has yet to let off steam

  int passingTrolleys = 0;
  float passingInterval = 0;  // seconds until the next train passes
};
