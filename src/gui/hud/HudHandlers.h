#pragma once
#include "architecture/items/IItemManager.h"
#include "configuration/catalogue/BookingSignals.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "economy/IBoosterProxy.h"
#include "economy/IIdleEconomyManager.h"
#include "economy/IResourceProxy.h"
#include "economy/ISkillProvider.h"
#include "economy/IdleCashSignals.h"
#include "engine/Clock.h"
#include "gui/hud/HudElementHandler.h"
#include "gui/hud/HudSignals.h"
#include "gui/worldmap/WorldMapMenuProxy.h"
#include "playfield/ILocationMediator.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/ISegmentsController.h"
#include "playfield/ISpecialEventProxy.h"
#include "playfield/PlayfieldSignals.h"
#include "playfield/camera/ICameraController.h"
#include "profile/IProfileModel.h"
#include "runtime/IUpdateController.h"
#include "runtime/ScreenSignals.h"
#include "runtime/sound/ISound.h"

// Shows the location's currency, the hard currency, the income per minute, and the boost.
class HudCurrencyIndicatorsHandler final
    : public HudElementHandler<HudCurrencyIndicatorsContext, &HudContext::CurrencyIndicators> {
  static constexpr float updateInterval = 0.5f;
  static constexpr float firstCoinArrives = 0.5f, lastCoinArrives = 1.5f;  // seconds after an idle payout
  void Begin() override;
  ResourceDefinition& MainCurrency() const;
  void RefreshStocks();
  void RefreshBoost();
  void RefreshIncome();
  void ShowIdleGains(const ResourceDefinition& currency);
  void BeginPayout(int64_t amount);
  void CountUp(float delta);
  void ShowMainStock();

  Inject<IItemManager> items;
  Inject<ISpecialEventProxy> specialEvents;
  Inject<IResourceProxy> resources;
  Inject<ILocationMediator> locations;
  Inject<IIdleEconomyManager> idleEconomy;
  Inject<IBoosterProxy> boosters;
  Inject<IUpdateController> updates;
  Inject<IClock> clock;
  Inject<ItemsStockChangedSignal> stockChanged;
  Inject<ProcessIdleGainsSignal> idleGains;
  Inject<OpenIdleGainsOverviewSignal> openIdleGains;
  Inject<OpenShopSignal> openShop;
  Inject<IdleGainsProcessedSignal> idleGainsPaid;
  Inject<ISoundClipPlayer> sounds;

  ResourceDefinition* main = nullptr;
  float payoutTime = 0;  // seconds since the last idle payout
};

// Buttons that move the camera to the trucks, trains, ships and airplanes of the current location.
class HudNavigationHandler final : public HudElementHandler<HudNavigationContext, &HudContext::Navigation> {
  static constexpr float updateInterval = 1;
  void Begin() override;
  void Refresh();
  void LeadTo(SegmentType kind);

  Inject<IPlayfieldQuery> playfield;
  Inject<ICameraController> camera;
  Inject<IUpdateController> updates;
  Inject<ILocationMediator> locations;
  Inject<SpawnFloatingMessageSignal> say;
};

// The button that opens the calendar of daily rewards. It has a mark while a reward can be collected.
class HudDailyRewardHandler final : public HudElementHandler<HudDailyRewardContext, &HudContext::DailyReward> {
  static constexpr float updateInterval = 0.5f;
  void Begin() override;
  void Refresh();

  Inject<IProfileModel> profile;
  Inject<IClock> clock;
  Inject<IUpdateController> updates;
  Inject<OpenDailyRewardsMenuSignal> openCalendar;
};

// The button that opens the skills. It is shown while there is a lab.
class HudResearchHandler final : public HudElementHandler<HudResearchContext, &HudContext::Research> {
  static constexpr float updateInterval = 1;
  void Begin() override;
  template <class Condition>
  bool HasLab(Condition fits) const;
  void Refresh();
  void Open();

  Inject<ISegmentsController> segments;
  Inject<ICameraController> camera;
  Inject<ILocationMediator> locations;
  Inject<IPlayfieldQuery> playfield;
  Inject<OpenResearchScreenSignal> openResearch;
  Inject<ISkillProvider> skills;
  Inject<IUpdateController> updates;
  Inject<ActiveLocationChangedSignal> locationChanged;
  Inject<WorldMapLocationUnlockedSignal> locationUnlocked;
};

// The button that opens the world map. It has a mark while there is something to do or see on the map.
class HudWorldMapHandler final : public HudElementHandler<HudWorldmapContext, &HudContext::WorldMap> {
  static constexpr float updateInterval = 1;
  void Begin() override;
  void Refresh();

  Inject<WorldMapMenuProxy> map;
  Inject<ISkillProvider> skills;
  Inject<IProfileModel> profile;
  Inject<IUpdateController> updates;
  Inject<OpenWorldMapMenuSignal> openMap;
};
