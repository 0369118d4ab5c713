#pragma once
#include "base/Signal.h"
#include "states/EconomyTypes.h"

class ResourceDefinition;

// Signals of the HUD's buttons. The modules of the opened screens listen to them.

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
struct OpenWorldMapBankWindowSignal : Signal<> {};  // opens the banks of all locations, from the world map
struct OpenResearchScreenSignal : Signal<bool> {};  // true when opened from the world map
struct OpenIdleGainsOverviewSignal : Signal<const ResourceDefinition&> {};
