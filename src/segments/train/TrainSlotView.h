#pragma once
#include "engine/Curve.h"
#include "engine/GameTime.h"
#include "playfield/ICharacterSkinController.h"
#include "playfield/UpgradeIndicator.h"
#include "segments/machines/VehicleSounds.h"
#include "segments/train/TrainSignalView.h"
#include "segments/train/TrainStationSegment.h"
#include "segments/train/TrainView.h"

// A lane with its train. Here the train arrives, is loaded, and leaves when it is full, which also moves its cycle on.
// While the station is locked, others pass through.
class TrainSlotView final : public Component, public IInteractable, public IDropReceiver {
 public:
  static constexpr float Width = 1;
  static constexpr float TrainArrivingDuration = 4;
  static constexpr float TrainDepartureDuration = 4;
  static constexpr float TrainStartYPoint = 9.5f;  // out of sight
  static constexpr float TrainStopYPoint = 1.3f;

  // A tap, with the train that is at the station.
  Signal<TrainModel*> Interacted;

  // Right after it was made. The station must outlive the view.
  void Initialize(const TrainStationSegment& shown, int laneIndex);

  const TrainSlot& Slot() const { return *slot; }
  const TrainView& Train() const { return *trainView; }
  // Its train stands there to be loaded.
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
  // True at the end of the way.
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

  // Of the template
  TrainSignalView* signalLight = nullptr;
  TrainView* trainView = nullptr;
  SceneObject* track = nullptr;  // a unit longer than what is seen of it
  UpgradeIndicator* upgradeIndicator = nullptr;
  Curve arrivingCurve;
  Curve departureCurve;
  std::vector<ParticleEffect*> steam;

  const TrainStationSegment* station = nullptr;
  int index = 0;
  TrainSlot* slot = nullptr;
  Handle<SceneObject> fence;
  const TrainModel* shownTrain = nullptr;  // only compared
  const CharacterSkinConfiguration* driver = nullptr;
  TrainAnimationState animation = TrainAnimationState::None;
  float animationTime = 0;
  bool hasSteam = false;  // still to be let off

  int passingTrolleys = 0;
  float passingInterval = 0;  // until the next one
};
