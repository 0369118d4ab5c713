#pragma once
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

// Builds the HUD from the table of elements, and builds it again whenever the location or the world map changes. Most
// elements are added when the tutorial unlocks the HUD. Lives as long as the session.
class HudMediator final {
 public:
  // Must be called once, when the first location is on the screen.
  void Initialize();

 private:
  void Build();
  void RefreshEvent();
  void AddElements(bool fromStart);
  void Clear();

  bool IsGeneric() const { return locations->ActiveLocation() == LocationType::Generic; }

  Inject<Context> context;
  Inject<ITutorialManager> tutorial;
  Inject<ILocationMediator> locations;
  Inject<ISpecialEventProxy> specialEvents;
  Inject<IUpdateController> updates;

  Inject<OpenHudSignal> openHud;
  Inject<CreatePopupSignal> createPopup;
  Inject<TutorialStateChangedSignal> tutorialStateChanged;
  Inject<ActiveLocationChangedSignal> locationChanged;
  Inject<SignificantChangesOnWorldMapSignal> worldMapChanged;
  Inject<SpecialEventCountdownStarted> countdownStarted;
  Inject<SpecialEventRunningStartedSignal> runningStarted;

  std::shared_ptr<HudContext> hud;
  std::vector<std::shared_ptr<IHudHandler>> handlers;  // of the current HUD
  Connection unlocking;                                // set while the tutorial locks elements
  Connections connections;
};

// Runs at the session's start, after the GUI manager and the first location are ready.
class InitializeHudCommand {
 public:
  void Execute() { hud->Initialize(); }

 private:
  Inject<HudMediator> hud;
};
