#pragma once
#include "base/Context.h"
#include "economy/IBoosterProxy.h"
#include "economy/IEconomyController.h"
#include "economy/IIdleCashProxy.h"
#include "economy/IIdleEconomyManager.h"
#include "economy/IResourceProxy.h"
#include "economy/ISuperBuildingBoosterProxy.h"
#include "economy/IdleCashSignals.h"
#include "engine/Clock.h"
#include "engine/GameTime.h"
#include "profile/IAuthenticationController.h"
#include "profile/IProfileModel.h"
#include "runtime/IAdsController.h"
#include "runtime/IAnalytics.h"
#include "runtime/IInAppStoreAdapter.h"
#include "runtime/ScreenSignals.h"

// Announces for how long the game was closed, counted from the last save. Must run after the segments and other parts
// that earn during absences were restored.
class CalculateApplicationIdleTimeCommand {
 public:
  void Execute();

 private:
  Inject<IClock> clock;
  Inject<IProfileModel> profile;
  Inject<IdleTimeCalculatedSignal> calculated;
};

// Runs after an absence, in which the game was closed or stood still. Adds the income of the absence to the income that
// can be collected, and starts the popups that greet the player.
class CalculateIdleGainsCommand {
 public:
  void Execute(int64_t idleSeconds, IdleTimeSource source);

 private:
  // The paid part of an absence. `start` and `end` are ticks.
  struct Window {
    int64_t start = 0;
    int64_t end = 0;
    int64_t seconds = 0;
  };
  Window PaidWindow(int64_t idleSeconds, IdleTimeSource source) const;
  void UpdateIdleGain(const ResourceDefinition& currency, const Window& paid);
  int64_t BoosterGain(const ResourceDefinition& currency, const Window& paid, float perSecond) const;
  int64_t HotelGain(const Window& paid) const;
  bool WasBusyElsewhere() const;

  Inject<IClock> clock;
  Inject<IProfileModel> profile;
  Inject<GameTime> time;
  Inject<IAdsController> ads;
  Inject<IInAppStoreAdapter> store;
  Inject<IAuthenticationController> authentication;
  Inject<IIdleEconomyManager> idleEconomy;
  Inject<IIdleCashProxy> idleCash;
  Inject<IBoosterProxy> boosters;
  Inject<ISuperBuildingBoosterProxy> superBuildingBooster;
  Inject<IResourceProxy> resources;
  Inject<CloseAllUiScreensSignal> closeScreens;
  Inject<ExecuteStartupPopupChainSignal> startPopupChain;
};

// Pays out the income of absences when the player collects it.
class ProcessIdleGainsCommand {
 public:
  void Execute(ResourceDefinition& currency, bool isDoubled);

 private:
  Inject<IIdleCashProxy> idleCash;
  Inject<IEconomyController> economy;
  Inject<IAnalyticsEventReceiver> events;
  Inject<IdleGainsProcessedSignal> processed;
};
