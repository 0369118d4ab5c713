#pragma once
#include "architecture/items/IItemManager.h"
#include "economy/IResourceProxy.h"
#include "engine/Clock.h"
#include "gui/hud/HudHandlers.h"
#include "playfield/SpecialEventSignals.h"
#include "profile/IProfileModel.h"
#include "profile/ProfileSignals.h"
#include "runtime/ITutorialManager.h"
#include "runtime/IUpdateController.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"

// Decides which controls the main view has, and builds them anew whenever the location or the world map changes. Most
// of them come in when the tutorial has unlocked them. Lives as long as the session.
class HudMediator final {
 public:
  // Once, when the first location is on screen.
  void Initialize();

 private:
  void Build();
  void AddUnlockedElements();
  template <class Handler, class... Arguments>
  void Add(Arguments&... arguments);
  template <class Element>
  std::shared_ptr<Element> AddSimple(HudContext::Slot<Element> HudContext::*slot);

  bool IsGeneric() const { return locations->ActiveLocation() == LocationType::Generic; }
  ResourceDefinition& MainCurrency() const;
  SpecialEventItem* ActiveEvent() const;
  bool EndsSoon(const SpecialEventItem& event) const;

  Inject<Context> context;
  Inject<ITutorialManager> tutorial;
  Inject<ILocationMediator> locations;
  Inject<IItemManager> items;
  Inject<IResourceProxy> resources;
  Inject<IProfileModel> profile;
  Inject<IClock> clock;
  Inject<IUpdateController> updates;

  Inject<OpenHudSignal> openHud;
  Inject<CreatePopupSignal> createPopup;
  Inject<OpenShopSignal> openShop;
  Inject<OpenSettingsScreenSignal> openSettings;
  Inject<OpenDailyRewardsMenuSignal> openDailyRewards;
  Inject<OpenBoosterMenuSignal> openBoosterMenu;
  Inject<OpenWorldMapMenuSignal> openWorldMap;
  Inject<TutorialStateChangedSignal> tutorialStateChanged;
  Inject<ActiveLocationChangedSignal> locationChanged;
  Inject<SignificantChangesOnWorldMapSignal> worldMapChanged;
  Inject<SpecialEventCountdownStarted> countdownStarted;
  Inject<SpecialEventRunningStartedSignal> runningStarted;

  std::shared_ptr<HudContext> hud;
  HudHandlers handlers;
  Connection unlocking;  // while the tutorial holds elements back
  Connections connections;
};

// A step of the session's start: the GUI manager is there, and the first location on screen.
class InitializeHudCommand {
 public:
  void Execute() { hud->Initialize(); }

 private:
  Inject<HudMediator> hud;
};
