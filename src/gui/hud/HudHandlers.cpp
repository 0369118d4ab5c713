#include "gui/hud/HudHandlers.h"

#include <algorithm>

// ---- Balances

ResourceDefinition& HudCurrencyIndicatorsHandler::MainCurrency() const {
  const bool isEvent = locations->ActiveLocation() == LocationType::Event;
  const SpecialEventItem* event = isEvent ? specialEvents->ActiveEvent() : nullptr;
  return event ? *event->Definition()->mainResource : resources->SoftCurrency();
}

void HudCurrencyIndicatorsHandler::Begin() {
  main = &MainCurrency();
  element->SelectHardCurrency = [this] { openShop->Dispatch(ShopSection::SuperCash); };
  element->SelectIdleGains = [this] { openIdleGains->Dispatch(*main); };
  element->MainCurrency = std::make_shared<ResourceItemContext>(*main);
  element->HardCurrency = std::make_shared<ResourceItemContext>(resources->HardCurrency());
  RefreshStocks();
  element->MainPurse = mainPurse.context;
  element->HardPurse = hardPurse.context;
  Show();

  connections += stockChanged->Add([this](const std::vector<std::type_index>& changed) {
    stocksChanged |= std::find(changed.begin(), changed.end(), typeid(ResourceItem)) != changed.end();
  });
  connections += updates->Register(
      [this](float) {
        if (std::exchange(stocksChanged, false)) RefreshStocks();
      },
      stocksInterval);
  connections += idleGains->Add([this](const ResourceDefinition& currency, bool) { ShowIdleGains(currency); });
  connections += economy->OfferExecuted.Add([this](const EconomyOfferExecutedSignalParams& taken) {
    for (const RewardStruct& reward : taken.ExecutedRewards) Give(*reward.definition, reward.totalAmount, false);
  });
  connections +=
      idleGainsPaid->Add([this](const ResourceDefinition& currency, int64_t amount) { Give(currency, amount, true); });
  connections += updates->Register([this](float delta) { FillPurses(delta); });
  connections += updates->Register([this](float) { RefreshIncome(); }, updateInterval);
  RefreshBoost();
}

// A currency that was never earned has no item, and is shown as 0.
void HudCurrencyIndicatorsHandler::RefreshStocks() {
  for (const auto* currency : {&element->MainCurrency, &element->HardCurrency}) {
    ResourceItemContext& shown = *currency->Get();
    if (auto* item = items->GetItem<ResourceItem>(shown.resourceDefinition)) shown.Update(*item);
  }
  mainPurse.SetStock(element->MainCurrency->StockAmount);
  hardPurse.SetStock(element->HardCurrency->StockAmount);
}

void HudCurrencyIndicatorsHandler::Give(const DefinitionBase& gift, int64_t amount, bool isHeap) {
  if (&gift == main) mainPurse.Give(amount, isHeap);
  if (&gift == &resources->HardCurrency()) hardPurse.Give(amount, isHeap);
  RefreshStocks();  // the gift is already part of the stock
}

void HudCurrencyIndicatorsHandler::FillPurses(float delta) {
  const bool canBeSeen = !windows->HasPopup() && !windows->HasOpenedWindow();
  bool rings = false;  // the sound is played once for gifts that arrive together
  for (HudPurse* purse : {&mainPurse, &hardPurse}) rings |= purse->Update(delta, canBeSeen);
  if (rings) sounds->PlayClip("Sound/Coins", 0.5f);
}

void HudCurrencyIndicatorsHandler::RefreshBoost() {
  element->BoostFactor = boosters->GetTotalBoostFactor(*main);
  if (element->BoostFactor <= 0.001f) return;
  element->BoostDuration = boosters->GetMinRemainingDuration(clock->Ticks(), *main);
  element->IsBoostDurationInfinite = element->BoostDuration == std::numeric_limits<int32_t>::max();
}

void HudCurrencyIndicatorsHandler::RefreshIncome() {
  RefreshBoost();
  const int64_t income = Truncate(idleEconomy->GetResourceGainPerIdleMinute(*main));
  element->IdleCashAmount = boosters->GetBoostedGainAmount(income, *main);
}

void HudCurrencyIndicatorsHandler::ShowIdleGains(const ResourceDefinition& currency) {
  (specialEvents->IsSpecialEventResource(currency) ? element->IdleEventCashCollectedTrigger
                                                   : element->IdleCashCollectedTrigger)
      .Fire();
}

// ---- Navigation

void HudNavigationHandler::Begin() {
  element->SelectTrucks = [this] { LeadTo(SegmentType::TruckLoadingArea); };
  element->SelectTrains = [this] { LeadTo(SegmentType::TrainStation); };
  element->SelectSeaport = [this] { LeadTo(SegmentType::SeaPort); };
  element->SelectAirport = [this] { LeadTo(SegmentType::Airport); };
  element->IsEventLocation = locations->ActiveLocation() == LocationType::Event;
  Show();
  if (!element->IsEventLocation) connections += updates->Register([this](float) { Refresh(); }, updateInterval);
}

void HudNavigationHandler::Refresh() {
  const auto has = [this](SegmentType kind) { return playfield->HasSegment(kind, locations->ActiveLocationIndex()); };
  element->IsTrucksSegmentAvailable = has(SegmentType::TruckLoadingArea);
  element->IsTrainsSegmentAvailable = has(SegmentType::TrainStation);
  element->IsSeaportSegmentAvailable = has(SegmentType::SeaPort);
  element->IsAirportSegmentAvailable = has(SegmentType::Airport);
}

// Leads to the last unlocked segment of a kind. When that is in the middle of the view, leads on to the one before it,
// and from the first one to the last again.
void HudNavigationHandler::LeadTo(SegmentType kind) {
  // A double tap counts as one: the view has only begun to move.
  const int64_t before = std::exchange(lastTap, clock->Ticks());
  if (std::exchange(lastKind, kind) == kind && lastTap - before < IClock::ticksPerSecond / 2) return;
  const int location = locations->ActiveLocationIndex();
  if (!playfield->HasSegment(kind, location))
    return say->Dispatch(kind == SegmentType::SeaPort ? "Lock_SeaPortElsewhere" : "Lock_AirportElsewhere",
                         camera->ViewportToWorldSpace({0.5f, 1}).Flat());
  const ISegmentViewMediator* previous = nullptr;
  for (const ISegmentViewMediator& view : locations->GetActiveSegments(kind)) {
    if (view.IsLocked()) continue;
    const float distance = std::abs(view.Position().x + view.WidthX() / 2 - camera->CameraPosition().x);
    if (previous && distance < nearby) return camera->ShowSegment(*previous);
    previous = &view;
  }
  camera->ShowSegment(kind, location);
}

// ---- Daily reward

void HudDailyRewardHandler::Begin() {
  element->SelectDailyReward = [this] { openCalendar->Dispatch(); };
  connections += updates->Register([this](float) { Refresh(); }, updateInterval);
  Refresh();
  Show();
}

void HudDailyRewardHandler::Refresh() {
  element->CanCollect = profile->Profile()->nextDailyRewardsTimestamp.UtcTicks() <= clock->Ticks();
}

// ---- Research

void HudResearchHandler::Begin() {
  element->SelectResearch = [this] { Open(); };
  connections += locationChanged->Add([this](auto&&...) { Refresh(); });
  connections += locationUnlocked->Add([this](int) { Refresh(); });
  connections += updates->Register([this](float) { Refresh(); }, updateInterval);
  Refresh();
}

// Returns whether a lab at the current location fits. If there is no lab, checks the labs of other locations that are
// being built or in use.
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
  if (isShown) element->CanLearn = skills->CanLearnAny();
  Show(isShown);
}

// In old saves, from before the world map, the lab stands among the trucks and must be built there first.
void HudResearchHandler::Open() {
  const bool isReady = HasLab([](BuildingState state) { return state == BuildingState::Active; });
  if (segments->HasOldSegments() && !isReady)
    camera->ShowSegment(SegmentType::ResearchLab, 0);
  else
    openResearch->Dispatch(false);
}

// ---- World map

void HudWorldMapHandler::Begin() {
  element->IsWorldMapEventActive = profile->Profile()->somethingNewOnWorldMap;
  element->SelectWorldmap = [this] { openMap->Dispatch(); };
  connections += updates->Register([this](float) { Refresh(); }, updateInterval);
  Refresh();
  Show();
}

void HudWorldMapHandler::Refresh() {
  element->CanOpenLocation = map->CanUnlockLocation();
  element->CanLearn = !hud->IsEventLocation && !hud->Research.Get() && skills->CanLearnAny();
}
