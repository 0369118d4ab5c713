#pragma once
#include "architecture/items/IItemManager.h"
#include "economy/BoosterSignals.h"
#include "economy/EconomySignals.h"
#include "economy/IBoosterProxy.h"
#include "engine/Clock.h"
#include "engine/ITexts.h"
#include "gui/hud/HudSignals.h"
#include "runtime/ISkipAdsController.h"
#include "runtime/IUpdateController.h"
#include "runtime/ScreenSignals.h"
#include "runtime/sound/ISound.h"
#include "runtime/timers/TimerSignals.h"

struct ProfitBoosterMenuContext final : BindingContext {
  enum class AddState { Add, Ads, Maxed };  // a doubler can be added; no video is available; the maximum is reached
  Property<AddState> ButtonState{this, "ButtonState"};
  Property<std::string> CurrencyAsset{this, "CurrencyAsset"};  // the picture of the doubled currency
  Property<float> CurrentProfitDoublersCount{this, "CurrentProfitDoublersCount"};
  Property<float> MaxProfitDoublersCount{this, "MaxProfitDoublersCount"};
  Property<double> RemainingTime{this, "RemainingTime"};  // seconds until the last doubler ends
  Property<float> BoostFactor{this, "BoostFactor"};
  Property<bool> SkipAdsBannerActive{this, "SkipAdsBannerActive"};
  Property<int32_t> SkipAdsAmount{this, "SkipAdsAmount"};
  Property<std::string> WatchForRVString{this, "WatchForRVString"};
  Action ExecuteOnClosedButtonClicked{this, "ExecuteOnClosedButtonClicked"};
  Action ExecuteOnAddButtonClicked{this, "ExecuteOnAddButtonClicked"};
};

// Shows the screen in which the player doubles the income of a currency for a while. Each video adds a doubler, which
// runs after the others.
class ProfitBoosterMenuMediator {
 public:
  void PostConstruct();

 private:
  void Open(ResourceDefinition& resource);
  EntityDefinition* FindDoubler(const ResourceDefinition& resource) const;
  void Refresh();
  void Leave();
  void AddDoubler();
  void Grant(EntityDefinition& booster);
  float RunningCount() const;
  float MaxCount() const;

  Inject<IItemManager> items;
  Inject<IBoosterProxy> boosters;
  Inject<IClock> clock;
  Inject<IAdsController> ads;
  Inject<ISkipAdsController> videos;
  Inject<ISkipAdsProxy> skipAds;
  Inject<ITexts> texts;
  Inject<IUpdateController> updates;
  Inject<IUISoundPlayer> sounds;
  Inject<OpenProfitBoosterMenuSignal> open;
  Inject<OpenUiScreenSignal> openScreen;
  Inject<CloseAllUiScreensSignal> closeScreens;
  Inject<AllUiScreensClosedSignal> allClosed;
  Inject<TimerElapsedTimerComponentItemSignal> timerElapsed;
  Inject<EconomyExecuteOfferDefinitionSignal> executeOffer;
  Inject<ActivateBoostersSignal> activate;

  std::shared_ptr<ProfitBoosterMenuContext> context;  // null while the menu is closed
  ResourceDefinition* currency = nullptr;
  EntityDefinition* doubler = nullptr;  // the doubler for `currency`
  Connection timer;
  Connections connections;
};
