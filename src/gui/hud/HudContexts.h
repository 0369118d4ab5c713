#pragma once
#include "architecture/items/ItemContexts.h"

// The contexts for the HUD's template. An element is visible while its slot in HudContext holds a context.

struct HudShopContext final : BindingContext {
  Action SelectShop{this, "SelectShop"};
};
struct HudSettingsContext final : BindingContext {
  Action SelectSettings{this, "SelectSettings"};
};
struct HudDailyRewardContext final : BindingContext {
  Property<bool> CanCollect{this, "CanCollect"};  // a reward waits
  Action SelectDailyReward{this, "SelectDailyReward"};
};
struct HudBoostMenuContext final : BindingContext {
  Action SelectBoostMenu{this, "SelectBoostMenu"};
};
struct HudWorldmapContext final : BindingContext {
  Property<bool> IsWorldMapEventActive{this, "IsWorldMapEventActive"};  // there is something new on the map
  Property<bool> CanOpenLocation{this, "CanOpenLocation"};              // the next location waits to be opened
  Property<bool> CanLearn{this, "CanLearn"};                            // a skill waits, and only the map leads there
  Action SelectWorldmap{this, "SelectWorldmap"};
};

struct HudCurrencyIndicatorsContext final : BindingContext {
  Property<int64_t> IdleCashAmount{this, "IdleCashAmount"};  // income per minute, with boosts
  Property<std::shared_ptr<ResourceItemContext>> MainCurrency{this, "MainCurrency"};
  Property<std::shared_ptr<ResourceItemContext>> HardCurrency{this, "HardCurrency"};
  Property<int64_t> ShownStock{this, "ShownStock"};        // main currency; counts up while an idle payout arrives
  Property<int64_t> IdlePayout{this, "IdlePayout"};        // the payout that is arriving, otherwise 0
  Property<float> BoostFactor{this, "BoostFactor"};        // 0 hides the boost
  Property<int64_t> BoostDuration{this, "BoostDuration"};  // seconds until the first boost ends
  Property<bool> IsBoostDurationInfinite{this, "IsBoostDurationInfinite"};
  Trigger IdleCashCollectedTrigger{this, "IdleCashCollectedTrigger"};
  Trigger IdleEventCashCollectedTrigger{this, "IdleEventCashCollectedTrigger"};
  Action SelectHardCurrency{this, "SelectHardCurrency"};
  Action SelectIdleGains{this, "SelectIdleGains"};
};

struct HudNavigationContext final : BindingContext {
  Property<bool> IsEventLocation{this, "IsEventLocation"};
  Property<bool> IsTrucksSegmentAvailable{this, "IsTrucksSegmentAvailable"};
  Property<bool> IsTrainsSegmentAvailable{this, "IsTrainsSegmentAvailable"};
  Property<bool> IsSeaportSegmentAvailable{this, "IsSeaportSegmentAvailable"};
  Property<bool> IsAirportSegmentAvailable{this, "IsAirportSegmentAvailable"};
  Action SelectTrucks{this, "SelectTrucks"};
  Action SelectTrains{this, "SelectTrains"};
  Action SelectSeaport{this, "SelectSeaport"};
  Action SelectAirport{this, "SelectAirport"};
};

struct HudResearchContext final : BindingContext {
  Property<bool> CanLearn{this, "CanLearn"};  // a skill can be learned
  Action SelectResearch{this, "SelectResearch"};
};

// Slots without a type are filled by modules that this one doesn't know.
struct HudContext final : BindingContext {
  template <class Element = BindingContext>
  using Slot = Property<std::shared_ptr<Element>>;

  Slot<HudBoostMenuContext> BoostMenu{this, "BoostMenu"};
  Slot<> ContractChallenge{this, "ContractChallenge"};
  Slot<HudCurrencyIndicatorsContext> CurrencyIndicators{this, "CurrencyIndicators"};
  Slot<HudDailyRewardContext> DailyReward{this, "DailyReward"};
  Slot<> DiscountForAds{this, "DiscountForAds"};
  Slot<HudNavigationContext> Navigation{this, "Navigation"};
  Slot<> ProfitBoost{this, "ProfitBoost"};
  Slot<> RainbowBoost{this, "RainbowBoost"};
  Slot<HudResearchContext> Research{this, "Research"};
  Slot<HudSettingsContext> Settings{this, "Settings"};
  Slot<HudShopContext> Shop{this, "Shop"};
  Slot<> ShortTermContract{this, "ShortTermContract"};
  Slot<> SpecialEventQuests{this, "SpecialEventQuests"};
  Slot<> SpecialOffers{this, "SpecialOffers"};
  Slot<> SpeedBoostBird{this, "SpeedBoostBird"};
  Slot<> SpeedBoostNonBird{this, "SpeedBoostNonBird"};
  Slot<> Subscription{this, "Subscription"};
  Slot<> WatchAds{this, "WatchAds"};
  Slot<HudWorldmapContext> WorldMap{this, "WorldMap"};
  Property<bool> IsEventLocation{this, "IsEventLocation"};
  Property<bool> IsEventEndsSoon{this, "IsEventEndsSoon"};
  Action SelectEscape{this, "SelectEscape"};
};
