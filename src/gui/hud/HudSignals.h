#pragma once
#include "base/Signal.h"
#include "states/EconomyTypes.h"

class ResourceDefinition;

// What the main view's buttons open. The modules of those screens listen.

enum class ShopSection {
  None,
  SuperCash,
  Booster,
  StarterPack,
  Subscription,
  DailyReward,
  InstantCash,
  Research,
  ContractChallenge
};
struct OpenShopSignal : Signal<ShopSection> {};
struct OpenBoosterMenuSignal : Signal<BoosterMenuPage> {};
struct OpenProfitBoosterMenuSignal : Signal<ResourceDefinition&> {};
struct OpenDailyRewardsMenuSignal : Signal<> {};
struct OpenWorldMapMenuSignal : Signal<> {};
struct OpenWorldMapBankWindowSignal : Signal<> {};  // the banks of all locations, from the world map
struct OpenResearchScreenSignal : Signal<bool> {};  // true: from the world map
struct OpenIdleGainsOverviewSignal : Signal<const ResourceDefinition&> {};
