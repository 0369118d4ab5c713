#pragma once
#include "architecture/MVCSSConfigurableContext.h"
#include "base/Random.h"
#include "configuration/IBoostConfiguration.h"
#include "economy/BoosterSignals.h"
#include "economy/IRainbowBoostManager.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/WorldText.h"
#include "playfield/ILocationProxy.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/PlayfieldSignals.h"
#include "playfield/camera/ICameraTransformationProvider.h"
#include "playfield/input/IInteractable.h"
#include "runtime/ISkipAdsController.h"
#include "runtime/ISubscriptionsController.h"
#include "runtime/ITutorialManager.h"
#include "runtime/IUpdateController.h"
#include "runtime/ScreenSignals.h"

// The bird that flies across the screen. Its picture looks to the right.
class RainbowBoosterBirdMono final : public Component, public IInteractable {
 public:
  void SetMultiplier(float multiplier);
  void SetLook(bool isTropical);
  void Fly(Vector3 from, Vector3 to, float unitsPerSecond);
  // Moves the bird on, and hides it when it has reached its destination.
  void Move(float delta);
  void Interact() override { OnInteracted.Dispatch(); }
  Signal<> OnInteracted;

  void Describe(Members& m) override;

 private:
  SceneObject* bird = nullptr;
  std::vector<SceneObject*> looks;  // the usual look, and the one at the tropical island
  WorldText* multiplierText = nullptr;
  float shownMultiplier = -1;
  Vector3 destination;
  float speed = 0;
};

// Lets a bird fly across the screen now and then. A player who taps the bird is offered the speed boost. No bird comes
// for players with a membership.
class RainbowBird {
 public:
  void PostConstruct();

 private:
  void Update(float delta);
  bool CanFly();
  bool IsOnEvent() const { return location->CurrentLocationType() == LocationType::Event; }
  bool HasLanes() const;
  void Launch();
  void Schedule(float least, float most);
  void ScheduleNext();
  void Hide();

  Inject<SceneObject, ContextElement::ContextView> root;
  Inject<ISpeedBoostManager> speedBoost;
  Inject<IRainbowBoostManager> rainbowBoost;
  Inject<IBoostConfiguration> configuration;
  Inject<ILocationProxy> location;
  Inject<IPlayfieldQuery, LocationType::Event> eventQuery;
  Inject<ICameraTransformationProvider> camera;
  Inject<IAdsController> ads;
  Inject<ISubscriptionsController> subscriptions;
  Inject<ITutorialManager> tutorial;
  Inject<IUpdateController> updates;
  Inject<IClock> clock;
  Inject<Random> random;
  Inject<LocationSwitchedSignal> locationSwitched;
  Inject<RewardVideoWatchStartedSignal> videoStarted;
  Inject<SkipAdSpentSignal> skipAdSpent;
  Inject<BirdCaughtSignal> caught;
  Inject<OpenSpeedBoostScreenSignal> openPopup;

  Handle<RainbowBoosterBirdMono> bird;
  int64_t nextFlight = 0;
  bool hadLanes = false;  // whether the event's location had enough lanes in the last frame
  Connections connections;
};
