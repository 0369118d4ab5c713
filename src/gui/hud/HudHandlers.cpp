/*
 * Fills the HUD's elements with the state of the game and connects their buttons to signals and
 * the camera. Begin sets the actions, subscribes through the shared connections, and shows the
 * element, except that the research button appears only when Refresh finds a lab. Stocks follow
 * signals, the payout animation runs every frame, and most other values are polled at
 * updateInterval.
 */
#include "gui/hud/HudHandlers.h"

#include <algorithm>

// ---- Balances

ResourceDefinition& HudCurrencyIndicatorsHandler::MainCurrency() const {
  const bool isEvent = locations->ActiveLocation() == LocationType::Event;
  // An event location without an active event falls back to the soft currency, so there is a
  // definition to return in that case too.
  const SpecialEventItem* event = isEvent ? specialEvents->ActiveEvent() : nullptr;
  return event ? *event->Definition()->mainResource : resources->SoftCurrency();
}

void HudCurrencyIndicatorsHandler::Begin() {
  // The other methods use this pointer and the two currency contexts below, so all three must be
  // set before RefreshStocks and the subscriptions. The currency is chosen once and not looked up
  // again.
  main = &MainCurrency();
  element->SelectHardCurrency = [this] { openShop->Dispatch(ShopSection::SuperCash); };
  element->SelectIdleGains = [this] { openIdleGains->Dispatch(*main); };
  element->MainCurrency = std::make_shared<ResourceItemContext>(*main);
  element->HardCurrency = std::make_shared<ResourceItemContext>(resources->HardCurrency());
  RefreshStocks();
  Show();

  connections += stockChanged->Add([this](const std::vector<std::type_index>& changed) {
    // Changes that concern only other types of items are ignored.
    if (std::find(changed.begin(), changed.end(), typeid(ResourceItem)) != changed.end()) RefreshStocks();
  });
  connections += idleGains->Add([this](const ResourceDefinition& currency, bool) { ShowIdleGains(currency); });
  connections += idleGainsPaid->Add([this](const ResourceDefinition& currency, int64_t amount) {
    // Definitions are compared by address. Payouts in another currency start no animation.
    if (&currency == main) BeginPayout(amount);
  });
  connections += updates->Register([this](float delta) { CountUp(delta); });
  connections += updates->Register([this](float) { RefreshIncome(); }, updateInterval);
  RefreshBoost();
}

// A currency that was never earned has no item, and is shown as 0.
void HudCurrencyIndicatorsHandler::RefreshStocks() {
  for (const auto* currency : {&element->MainCurrency, &element->HardCurrency}) {
    ResourceItemContext& shown = *currency->Get();
    if (auto* item = items->GetItem<ResourceItem>(shown.resourceDefinition)) shown.Update(*item);
  }
  // ShownStock is derived from the main stock, so it must be worked out again after each change.
  ShowMainStock();
}

// Shows an idle payout that is already in the stock: coins fly to the balance, which counts up when they arrive.
void HudCurrencyIndicatorsHandler::BeginPayout(int64_t amount) {
  // A payout that arrives during another one replaces it: the time starts again, and what was left
  // of the old amount is shown at once.
  payoutTime = 0;
  element->IdlePayout = amount;
  ShowMainStock();
}

void HudCurrencyIndicatorsHandler::CountUp(float delta) {
  if (element->IdlePayout == 0) return;
  // Comparing the time before and after the step plays the sound once, in the frame that crosses
  // 0.5 s.
  const bool wasFlying = payoutTime < firstCoinArrives;
  payoutTime += delta;
  if (wasFlying && payoutTime >= firstCoinArrives) sounds->PlayClip("Sound/Coins", 0.5f);
  if (payoutTime >= lastCoinArrives) element->IdlePayout = 0;
  ShowMainStock();
}

// Money that is earned or spent during a payout is shown at once. The result would be negative if the player has spent
// the payout before it was counted.
void HudCurrencyIndicatorsHandler::ShowMainStock() {
  // The missing part shrinks with the cube of the time left, fast at first and slowly at the end.
  // For a payout of 800 and a stock of 1000, the first 0.5 s show 200. At 1.0 s the share is 0.5,
  // its cube 0.125, so 100 are missing and 900 are shown. From 1.5 s on nothing is missing.
  const float share = (lastCoinArrives - payoutTime) / (lastCoinArrives - firstCoinArrives);
  const double left = std::clamp(share, 0.f, 1.f);
  const int64_t missing = Truncate(double(element->IdlePayout.Get()) * left * left * left);
  element->ShownStock = std::max<int64_t>(0, element->MainCurrency->StockAmount - missing);
}

void HudCurrencyIndicatorsHandler::RefreshBoost() {
  element->BoostFactor = boosters->GetTotalBoostFactor(*main);
  // Without a boost the duration keeps its old value, which doesn't matter because a factor of 0
  // hides the boost.
  if (element->BoostFactor <= 0.001f) return;
  element->BoostDuration = boosters->GetMinRemainingDuration(clock->Ticks(), *main);
  // The largest 32-bit number marks a boost without an end.
  element->IsBoostDurationInfinite = element->BoostDuration == std::numeric_limits<int32_t>::max();
}

void HudCurrencyIndicatorsHandler::RefreshIncome() {
  RefreshBoost();
  // The income is cut to a whole number before the boosts are applied to it.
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
  // At an event location the availability of the four segments is not polled.
  if (!element->IsEventLocation) connections += updates->Register([this](float) { Refresh(); }, updateInterval);
}

void HudNavigationHandler::Refresh() {
  const auto has = [this](SegmentType kind) { return playfield->HasSegment(kind, locations->ActiveLocationIndex()); };
  element->IsTrucksSegmentAvailable = has(SegmentType::TruckLoadingArea);
  element->IsTrainsSegmentAvailable = has(SegmentType::TrainStation);
  element->IsSeaportSegmentAvailable = has(SegmentType::SeaPort);
  element->IsAirportSegmentAvailable = has(SegmentType::Airport);
}

// Leads to the last unlocked segment of a kind, or says at which location ships and airplanes are.
void HudNavigationHandler::LeadTo(SegmentType kind) {
  const int location = locations->ActiveLocationIndex();
  if (playfield->HasSegment(kind, location)) return camera->ShowSegment(kind, location);
  // The message appears at the middle of the view's upper edge.
  say->Dispatch(kind == SegmentType::SeaPort ? "Lock_SeaPortElsewhere" : "Lock_AirportElsewhere",
                camera->ViewportToWorldSpace({0.5f, 1}).Flat());
}

// ---- Daily reward

void HudDailyRewardHandler::Begin() {
  element->SelectDailyReward = [this] { openCalendar->Dispatch(); };
  connections += updates->Register([this](float) { Refresh(); }, updateInterval);
  Refresh();
  Show();
}

void HudDailyRewardHandler::Refresh() {
  // The reward counts as collectable from the exact tick of its timestamp.
  element->CanCollect = profile->Profile()->nextDailyRewardsTimestamp.UtcTicks() <= clock->Ticks();
}

// ---- Research

void HudResearchHandler::Begin() {
  element->SelectResearch = [this] { Open(); };
  connections += locationChanged->Add([this](auto&&...) { Refresh(); });
  connections += locationUnlocked->Add([this](int) { Refresh(); });
  // Whether a skill can be learned is polled, while the button's visibility changes only with the
  // two location signals above.
  connections += updates->Register([this](float) { element->CanLearn = skills->CanLearnAny(); }, updateInterval);
  Refresh();
}

// Returns whether a lab at the current location fits. If there is no lab, checks the labs of other locations that are
// being built or in use.
template <class Condition>
bool HudResearchHandler::HasLab(Condition fits) const {
  const auto onScreen = locations->GetActiveSegments(SegmentType::ResearchLab);
  for (const ISegmentViewMediator& lab : onScreen)
    if (fits(lab.Segment().GetBuildingState())) return true;
  // Labs on screen decide the answer alone. If none of them fits, labs elsewhere are not asked.
  if (!onScreen.IsEmpty()) return false;
  for (const ISegment& lab : SegmentList<ISegment>(playfield->Segments(), KindsOf(SegmentType::ResearchLab)))
    if (lab.GetBuildingState() > BuildingState::Unlocked && fits(lab.GetBuildingState())) return true;
  return false;
}

void HudResearchHandler::Refresh() {
  // Accepts a lab on screen in any state, even one not yet built. A lab elsewhere counts only when
  // its state is beyond Unlocked, a limit that HasLab sets itself.
  Show(HasLab([](BuildingState) { return true; }));
}

// In old saves, from before the world map, the lab stands among the trucks and must be built there first.
void HudResearchHandler::Open() {
  const bool isReady = HasLab([](BuildingState state) { return state == BuildingState::Active; });
  // Both conditions are needed: with old segments but an active lab, the skills open directly.
  if (segments->HasOldSegments() && !isReady)
    camera->ShowSegment(SegmentType::ResearchLab, 0);
  else
    openResearch->Dispatch(false);
}

// ---- World map

void HudWorldMapHandler::Begin() {
  // Read once, so the mark for news stays as it is until the handler begins again.
  element->IsWorldMapEventActive = profile->Profile()->somethingNewOnWorldMap;
  element->SelectWorldmap = [this] { openMap->Dispatch(); };
  connections += updates->Register([this](float) { Refresh(); }, updateInterval);
  Refresh();
  Show();
}

void HudWorldMapHandler::Refresh() {
  element->CanOpenLocation = map->CanUnlockLocation();
  // The mark for skills appears here only while the research slot is empty, since otherwise that
  // button shows it. This reads what HudResearchHandler has put into the shared HudContext, and
  // polling picks up a later change of the slot.
  element->CanLearn = !hud->IsEventLocation && !hud->Research.Get() && skills->CanLearnAny();
}
