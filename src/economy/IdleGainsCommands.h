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

// Tells everyone for how long the game was closed: since it was last saved. Runs once everything stands that works on
// meanwhile.
class CalculateApplicationIdleTimeCommand {
 public:
  void Execute();

 private:
  Inject<IClock> clock;
  Inject<IProfileModel> profile;
  Inject<IdleTimeCalculatedSignal> calculated;
};

// After an absence, whether the game was closed or stood still: adds what it has brought to what waits to be collected,
// and lets the player be greeted.
class CalculateIdleGainsCommand {
 public:
  void Execute(int64_t idleSeconds, IdleTimeSource source);

 private:
  // What is paid, in ticks.
  struct Window {
    int64_t start = 0;
    int64_t end = 0;
    int64_t seconds = 0;
  };
  Window PaidWindow(int64_t idleSeconds, IdleTimeSource source) const;
  void UpdateIdleGain(const ResourceDefinition& currency, const Window& paid, int64_t idleSeconds);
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

// Pays out what waits to be collected.
class ProcessIdleGainsCommand {
 public:
  void Execute(ResourceDefinition& currency, bool isDoubled);

 private:
  Inject<IIdleCashProxy> idleCash;
  Inject<IEconomyController> economy;
  Inject<IAnalyticsEventReceiver> events;
  Inject<IdleGainsProcessedSignal> processed;
};
