#include "gui/hud/HudHandlers.h"

#include <algorithm>

// ---- Balances

ResourceDefinition& HudCurrencyIndicatorsHandler::MainCurrency() const {
  const bool isEvent = locations->ActiveLocation() == LocationType::Event;
  const SpecialEventItem* event = isEvent ? specialEvents->ActiveEvent() : nullptr;
  return event ? *event->Definition()->mainResource : resources->SoftCurrency();
}

void HudCurrencyIndicatorsHandler::Register(HudContext& hud) {
  slot = &hud.CurrencyIndicators;
  main = &MainCurrency();
  indicators = std::make_shared<HudCurrencyIndicatorsContext>();
  indicators->SelectHardCurrency = [this] { openShop->Dispatch(ShopSection::SuperCash); };
  indicators->SelectIdleGains = [this] { openIdleGains->Dispatch(*main); };
  indicators->MainCurrency = std::make_shared<ResourceItemContext>(*main);
  indicators->HardCurrency = std::make_shared<ResourceItemContext>(resources->HardCurrency());
  *slot = indicators;

  connections += stockChanged->Add([this](const std::vector<std::type_index>& changed) {
    if (std::find(changed.begin(), changed.end(), typeid(ResourceItem)) != changed.end()) RefreshStocks();
  });
  connections += idleGains->Add([this](const ResourceDefinition& currency, bool) { ShowIdleGains(currency); });
  connections += updates->Register([this](float) { RefreshIncome(); }, updateInterval);
  RefreshBoost();
  RefreshStocks();
}

void HudCurrencyIndicatorsHandler::Unregister() {
  connections.Clear();
  if (auto* filled = std::exchange(slot, nullptr)) *filled = nullptr;
}

// The player has no item of a currency that was never earned: it shows 0 until there is one.
void HudCurrencyIndicatorsHandler::RefreshStocks() {
  for (const auto* currency : {&indicators->MainCurrency, &indicators->HardCurrency}) {
    ResourceItemContext& shown = *currency->Get();
    if (auto* item = items->GetItem<ResourceItem>(shown.resourceDefinition)) shown.Update(*item);
  }
}

void HudCurrencyIndicatorsHandler::RefreshBoost() {
  indicators->BoostFactor = boosters->GetTotalBoostFactor(*main);
  if (indicators->BoostFactor <= 0.001f) return;
  indicators->BoostDuration = boosters->GetMinRemainingDuration(clock->Ticks(), *main);
  indicators->IsBoostDurationInfinite = indicators->BoostDuration == std::numeric_limits<int32_t>::max();
}

void HudCurrencyIndicatorsHandler::RefreshIncome() {
  RefreshBoost();
  const int64_t income = Truncate(idleEconomy->GetResourceGainPerIdleMinute(*main));
  indicators->IdleCashAmount = boosters->GetBoostedGainAmount(income, *main);
}

void HudCurrencyIndicatorsHandler::ShowIdleGains(const ResourceDefinition& currency) {
  (specialEvents->IsSpecialEventResource(currency) ? indicators->IdleEventCashCollectedTrigger : indicators->IdleCashCollectedTrigger)
      .Fire();
}

// ---- Navigation

void HudNavigationHandler::Register(HudContext& hud) {
  slot = &hud.Navigation;
  navigation = std::make_shared<HudNavigationContext>();
  navigation->SelectTrucks = [this] { Show(SegmentType::TruckLoadingArea); };
  navigation->SelectTrains = [this] { Show(SegmentType::TrainStation); };
  navigation->SelectSeaport = [this] { Show(SegmentType::SeaPort); };
  navigation->SelectAirport = [this] { Show(SegmentType::Airport); };
  navigation->IsEventLocation = locations->ActiveLocation() == LocationType::Event;
  *slot = navigation;
  if (!navigation->IsEventLocation) timer = updates->Register([this](float) { Refresh(); }, updateInterval);
}

void HudNavigationHandler::Unregister() {
  timer.Disconnect();
  if (auto* filled = std::exchange(slot, nullptr)) *filled = nullptr;
}

void HudNavigationHandler::Refresh() {
  const auto has = [this](SegmentType kind) { return playfield->HasSegment(kind, locations->ActiveLocationIndex()); };
  navigation->IsTrucksSegmentAvailable = has(SegmentType::TruckLoadingArea);
  navigation->IsTrainsSegmentAvailable = has(SegmentType::TrainStation);
  navigation->IsSeaportSegmentAvailable = has(SegmentType::SeaPort);
  navigation->IsAirportSegmentAvailable = has(SegmentType::Airport);
}

void HudNavigationHandler::Show(SegmentType kind) { camera->ShowSegment(kind, locations->ActiveLocationIndex()); }

// ---- Research

void HudResearchHandler::Register(HudContext& hud) {
  slot = &hud.Research;
  connections += locationChanged->Add([this](auto&&...) { Refresh(); });
  connections += locationUnlocked->Add([this](int) { Refresh(); });
  connections += updates->Register([this](float) { Refresh(); }, updateInterval);
  Refresh();
}

void HudResearchHandler::Unregister() {
  connections.Clear();
  if (auto* filled = std::exchange(slot, nullptr)) *filled = nullptr;
}

// The lab on screen; without one, those that are being built or in use.
template <class Condition>
bool HudResearchHandler::HasLab(Condition fits) const {
  const auto onScreen = locations->GetActiveSegments(SegmentType::ResearchLab);
  for (const ISegmentViewMediator& lab : onScreen)
    if (fits(lab.Segment().GetBuildingState())) return true;
  if (!onScreen.IsEmpty()) return false;
  for (const ISegment& lab : SegmentList<ISegment>(playfield->Segments(), KindsOf(SegmentType::ResearchLab)))
    if (lab.GetBuildingState() > BuildingState::Unlocked && fits(lab.GetBuildingState())) return true;
  return false;
}

void HudResearchHandler::Refresh() {
  const bool isShown = HasLab([](BuildingState) { return true; });
  if (isShown != (slot->Get() != nullptr)) {
    auto research = isShown ? std::make_shared<HudResearchContext>() : nullptr;
    if (research) research->SelectResearch = [this] { Open(); };
    *slot = std::move(research);
  }
  if (isShown) slot->Get()->CanLearn = skills->CanLearnAny();
}

// Before there was a world map, the lab stood among the trucks and had to be built there.
void HudResearchHandler::Open() {
  const bool isReady = HasLab([](BuildingState state) { return state == BuildingState::Active; });
  if (segments->HasOldSegments() && !isReady)
    camera->ShowSegment(SegmentType::ResearchLab, 0);
  else
    openResearch->Dispatch(false);
}
