#pragma once
#include "gui/IGuiWindowQuery.h"
#include "gui/hud/HudElements.h"
#include "playfield/ILocationMediator.h"
#include "playfield/ISpecialEventProxy.h"
#include "playfield/PlayfieldSignals.h"
#include "playfield/SpecialEventSignals.h"
#include "profile/ProfileSignals.h"
#include "runtime/ITutorialManager.h"
#include "runtime/IUpdateController.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"

// Builds the main view's controls from the table of elements, and anew whenever the location or the world map changes.
// Most of them come in, one after the other, when the tutorial has unlocked them. Lives as long as the session.
class HudMediator final {
 public:
  // Once, when the first location is on screen.
  void Initialize();

 private:
  void Build();
  void RefreshEvent();
  void AddElements(bool fromStart);
  void Unlock();
  void BringIn();
  void Clear();

  bool IsGeneric() const { return locations->ActiveLocation() == LocationType::Generic; }

  Inject<Context> context;
  Inject<ITutorialManager> tutorial;
  Inject<ILocationMediator> locations;
  Inject<ISpecialEventProxy> specialEvents;
  Inject<IUpdateController> updates;
  Inject<IGuiWindowQuery> windows;

  Inject<OpenHudSignal> openHud;
  Inject<CreatePopupSignal> createPopup;
  Inject<TutorialStateChangedSignal> tutorialStateChanged;
  Inject<ActiveLocationChangedSignal> locationChanged;
  Inject<SignificantChangesOnWorldMapSignal> worldMapChanged;
  Inject<SpecialEventCountdownStarted> countdownStarted;
  Inject<SpecialEventRunningStartedSignal> runningStarted;

  std::shared_ptr<HudContext> hud;
  std::vector<std::shared_ptr<IHudHandler>> handlers;  // of the present HUD
  Connection unlocking;                                // while the tutorial holds elements back, or they come
  float secondsUnlocked = 0;
  bool hasTriedOne = false;  // of the new controls
  Connections connections;
};

// A step of the session's start: the GUI manager is there, and the first location on screen.
class InitializeHudCommand {
 public:
  void Execute() { hud->Initialize(); }

 private:
  Inject<HudMediator> hud;
};
