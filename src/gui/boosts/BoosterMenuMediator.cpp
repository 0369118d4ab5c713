/*
 * Drives the booster menu: it fills one shared context, opens the screen with it and refreshes it
 * on a timer until the screens are closed. ShowPage picks the currency, on which the lists of
 * kinds and stock depend, so it has to run before the first Refresh. Clicks come back through
 * actions on the context and its rows, and lead to a popup, another screen or the start of a
 * booster. Rows and contexts are reused between refreshes where possible, so the view keeps its
 * objects while their values change.
 */
#include "gui/boosts/BoosterMenuMediator.h"

#include <algorithm>
#include <limits>
#include <tuple>

#include "architecture/items/IItemManager.h"
#include "base/Numbers.h"
#include "gui/boosts/BoosterNotificationsMediator.h"

namespace {

constexpr const char* boosterMenuName = "BoosterMenuMV";
constexpr int32_t boosterPopupOrder = 205;
constexpr float boosterMenuInterval = 1;

// Converts ticks to whole seconds. The largest 64-bit value means without end and becomes the
// largest 32-bit value. An end in the past gives 0, and so does one only 0.4 seconds away, which
// Kinds then treats as no longer running.
int32_t SecondsUntil(int64_t end, int64_t now) {
  if (end == std::numeric_limits<int64_t>::max()) return std::numeric_limits<int32_t>::max();
  return end <= now ? 0 : RoundHalfEven<int32_t>(double(end - now) / IClock::ticksPerSecond);
}

// Returns the factor without the player's skills.
float FactorOf(const std::shared_ptr<BoosterMenuItemContext>& row) {
  return row->booster->Model->GetEntityComponent<BoosterComponentDefinition>()->boostFactor;
}

}  // namespace

void BoosterMenuMediator::PostConstruct() {
  connections += open->Add([this](BoosterMenuPage page) { Open(page); });
  connections += allClosed->Add([this] { Leave(); });
}

// ---- The screen

void BoosterMenuMediator::Open(BoosterMenuPage page) {
  // Made at the first opening and kept, so later openings find the rows of the stock in their old
  // places.
  if (!context) context = MakeContext();
  // Comes before the screen opens, so that the screen starts with a filled context and a valid
  // currency.
  ShowPage(page);
  openScreen->Dispatch(boosterMenuName, context);
  timer = updates->Register([this](float) { Refresh(); }, boosterMenuInterval);
  sounds->PlayOpenMenu();
}

std::shared_ptr<BoosterMenuContext> BoosterMenuMediator::MakeContext() {
  auto made = std::make_shared<BoosterMenuContext>();
  made->ExecuteOnCloseButtonClicked = [this] { closeScreens->Dispatch(); };
  made->ExecuteOnOpenShopButtonClicked = [this] { OpenShop(); };
  made->ExecuteOnOverallButtonClicked = [this] { openOverview->Dispatch(*currency); };
  // Reads the page at the time of the click, not at the time when the context is made.
  made->StartDiscountForAdsClicked = [this] { openDiscount->Dispatch(context->CurrentPage); };
  made->ExecuteOnGlobalButtonClicked = [this] { ShowPage(BoosterMenuPage::Global); };
  made->ExecuteOnSpecialEventButtonClicked = [this] { ShowPage(BoosterMenuPage::Events); };
  made->superBuildingBooster = std::make_shared<SuperBuildingBoostetItemContext>();
  made->superBuildingBooster->ActivateButtonClicked = [this] { AskForSuperBuildingBoosters(); };
  return made;
}

void BoosterMenuMediator::ShowPage(BoosterMenuPage page) {
  const auto* event = items->Definitions().GetDefinitions<SpecialEventDefinition>().First();
  // A request for the event page falls back to the global page when no event is defined. Otherwise
  // the event's currency would be read through a null pointer.
  const bool isEvent = page == BoosterMenuPage::Events && event;
  currency = isEvent ? event->mainResource : &resources->SoftCurrency();
  context->CurrentPage = isEvent ? BoosterMenuPage::Events : BoosterMenuPage::Global;
  Refresh();
}

void BoosterMenuMediator::Refresh() {
  const auto events = items->GetItems<SpecialEventItem>().Copy();
  context->IsEventTabEnabled =
      std::any_of(events.begin(), events.end(), [](const SpecialEventItem* event) { return event->IsRunning(); });
  ShowKinds();
  ShowStock();
  ShowDiscount();
  ShowSuperBuildingBooster();
}

void BoosterMenuMediator::Leave() {
  // The timer also marks the menu as open. The signal can arrive when other screens close, and
  // then there must be no closing sound.
  if (!timer) return;
  timer = {};
  sounds->PlayCloseMenu();
}

void BoosterMenuMediator::OpenPopup(ContextPointer popup, const char* name) {
  createPopup->Dispatch(PopupContextParameters(std::move(popup), name, boosterPopupOrder));
}

void BoosterMenuMediator::OpenShop() {
  closeScreens->Dispatch();
  openShop->Dispatch(ShopSection::Booster);
}

// ---- All kinds

// Shows one row for each boost factor. The booster that ends next is shown in the head instead.
void BoosterMenuMediator::ShowKinds() {
  const Rows all = Kinds();
  // Kinds puts running boosters with a timer first, ordered by their end, so the first match is
  // the one that ends next.
  const auto next =
      std::find_if(all.begin(), all.end(), [](const Row& row) { return row->IsActive && row->booster->HasTimer; });
  const bool isCounting = next != all.end();
  if (isCounting) context->TotalTimeLeftInSeconds = (*next)->RemainingDuration;
  // True without a running timer, and also when the next end is the value for "without end". In
  // the first case TotalTimeLeftInSeconds keeps its old value and has no meaning.
  context->IsInfinite = !isCounting || (*next)->RemainingDuration == std::numeric_limits<int32_t>::max();
  context->TotalBoostFactor = boosters->GetTotalBoostFactor(*currency);
  Rows shown;
  // The first row of a factor wins. If the rows have the factors 2, 2, 5 and 5 and the first is
  // counting down in the head, only the first row with 5 is listed.
  for (const Row& row : all) {
    const auto isSame = [&row](const Row& other) { return FactorOf(other) == FactorOf(row); };
    if (!(isCounting && isSame(*next)) && std::none_of(shown.begin(), shown.end(), isSame)) shown.push_back(row);
  }
  context->AllBoostersCollection = std::move(shown);
}

// Returns the kinds of boosters: first the running ones, ordered by their end, then those that the player can get.
BoosterMenuMediator::Rows BoosterMenuMediator::Kinds() {
  using enum SubscriptionConfigTypes;
  // Both conditions must hold: a subscription is active, and the configuration doesn't keep the
  // booster visible.
  const bool hidesProfitDoubler = subscriptions->HasActiveSubscription() &&
                                  !subscriptionConfiguration->GetValue(SubscriptionAdsBoosterRemainsInActivation, true);
  Rows rows;
  for (const BoosterGroup& group : boosters->GetBoosterGroupsElapseTime(*currency)) {
    // The first definition stands for the whole group, so a group must not be empty.
    EntityDefinition* booster = group.definitions.front();
    if (hidesProfitDoubler && booster->name == "Booster.ProfitDoubler") continue;
    const int32_t left = SecondsUntil(group.elapseTime, clock->Ticks());
    // While nothing of the group is running, the row stands for the booster that a bundle really
    // contains. A running one keeps its own definition.
    if (const Bundled sold = FindBundled(*booster); sold.booster && left == 0) booster = sold.booster;
    // The row may come from an earlier refresh, so the values that change are all set again below.
    const Row& row = RowOf(*booster);
    row->booster->BoostFactor = boosters->GetBoostFactor(*booster);
    row->RemainingDuration = left;
    row->IsActive = left > 0;
    // An empty function converts to false, so a row can be selected just when there is a way to
    // get the booster.
    row->CanBeSelected = bool(WayTo(*row));
    if (row->IsActive || row->CanBeSelected) rows.push_back(row);
  }
  // false sorts before true, so running rows come first, and among them those with a timer. Then
  // the shorter time wins, and then the higher factor. For example, 30 seconds left comes before
  // 90 seconds left. Rows that aren't running all have 0 seconds, so with equal timers a factor of
  // 10 comes before 3.
  const auto order = [](const Row& row) {
    return std::tuple(!row->IsActive, !row->booster->HasTimer, row->RemainingDuration.Get(), -FactorOf(row));
  };
  std::stable_sort(rows.begin(), rows.end(), [order](const Row& a, const Row& b) { return order(a) < order(b); });
  return rows;
}

BoosterMenuMediator::Row& BoosterMenuMediator::RowOf(EntityDefinition& booster) {
  Row& row = kinds[&booster];
  if (!row) {
    row = std::make_shared<BoosterMenuItemContext>(booster);
    // Captures a plain pointer. A shared pointer would make the row own itself through its action,
    // and it would never be freed.
    row->ExecuteOnSelectClicked = [this, selected = row.get()] {
      if (const auto go = WayTo(*selected)) go();
    };
  }
  return row;
}

// Returns the action that leads the player to such a booster. Returns an empty function when there is no way to get it.
std::function<void()> BoosterMenuMediator::WayTo(const BoosterMenuItemContext& row) {
  EntityDefinition& booster = *row.booster->Model;
  const bool isMega = booster.IsOfCategory("Category.Booster.MegaDoublers");
  // Holds the row by reference, so the function must not outlive the row.
  if (isMega && IsStored(booster)) return [this, &row] { AskForAmount(row); };
  if (boosters->IsProfitBooster(booster))
    return [this, &booster] {
      closeScreens->Dispatch();
      openProfitBoosters->Dispatch(*boosters->GetBoostedResources(booster).front());
    };
  // The shop sells no boosters for the event's currency.
  if (boosters->IsBoosterOf(booster, resources->TropicalIslandCurrency())) {
    const SpecialOfferDefinition* offer = FindBundled(booster).offer;
    if (!offer) return {};
    return [this, offer] {
      closeScreens->Dispatch();
      openBundle->Dispatch(offer->paymentIdentifier);
    };
  }
  // Reached only by mega boosters that aren't in stock, since the first check has returned for the
  // others.
  if (isMega) return [this, &row] { SendToShop(row); };
  if (booster.IsOfCategory("Category.Booster.SubscriptionDoublers"))
    return [this] {
      closeScreens->Dispatch();
      openSubscription->Dispatch(SubscriptionMenuSender::BoosterMenu);
    };
  return {};
}

bool BoosterMenuMediator::IsStored(const EntityDefinition& booster) const {
  const auto stock = boosters->GetNotRunningAndNotScheduledBoosters();
  // Compares addresses, so two items are of one kind only if they share the same definition
  // object.
  return std::any_of(stock.begin(), stock.end(),
                     [&](const EntityItem* item) { return item->Definition() == &booster; });
}

// Returns a bundle that contains a booster with the same factor. The bundle must be for sale and belong to an active
// event that the player has visited. Returns an empty result when there is none.
BoosterMenuMediator::Bundled BoosterMenuMediator::FindBundled(const EntityDefinition& booster) const {
  if (boosters->IsProfitBooster(booster) || !boosters->IsBoosterOf(booster, resources->TropicalIslandCurrency()))
    return {};
  const float boostFactor = boosters->GetBoostFactor(booster);
  for (const SpecialEventItem* event : items->GetItems<SpecialEventItem>()) {
    // Skips events whose countdown hasn't started, that are over, or that the player hasn't
    // visited.
    if (!event->IsCountdownStarted() || event->IsFinishedOrExpiredSet() || !event->visited) continue;
    for (const auto* offer : items->Definitions().GetDefinitions<SpecialOfferDefinition>()) {
      if (offer->requiredSpecialEvent != event->Definition() || !bundles->IsOfferAvailable(offer->paymentIdentifier))
        continue;
      for (const RewardDefinition* reward : offer->ExecutedRewards()) {
        // A reward can give something other than an entity. The cast is then null and the reward
        // is skipped.
        auto* gain = dynamic_cast<EntityDefinition*>(reward->gainDefinition);
        if (gain && gain->GetEntityComponent<BoosterComponentDefinition>() &&
            boosters->GetBoostFactor(*gain) == boostFactor)
          return {offer, gain};
      }
    }
  }
  return {};
}

// ---- Stock

// Lists the boosters in stock by their factor, the lowest first. Rows that are already shown keep their places; later
// ones are added at the end.
void BoosterMenuMediator::ShowStock() {
  std::vector<EntityDefinition*> stock;  // a kind is listed once for each booster
  for (const EntityItem* item : boosters->GetNotRunningAndNotScheduledBoosters())
    if (boosters->IsMegaBooster(*item->Definition()) && boosters->IsBoosterOf(*item->Definition(), *currency))
      stock.push_back(item->Definition());
  std::stable_sort(stock.begin(), stock.end(), [this](const EntityDefinition* a, const EntityDefinition* b) {
    return boosters->GetBoostFactor(*a) < boosters->GetBoostFactor(*b);
  });
  // Counts the copies of a kind. A stock of A, A, A and B gives a row for A with the amount 3 and
  // one for B with 1.
  const auto amountOf = [&stock](const Row& row) {
    return int32_t(std::count(stock.begin(), stock.end(), row->booster->Model));
  };
  Rows rows;
  // Shown rows with nothing left in stock are dropped here, which includes rows of the other
  // page's currency.
  for (const Row& shown : context->BoosterMenuItemContextCollection)
    if (amountOf(shown) > 0) rows.push_back(shown);
  // Checks against the rows added so far, so the repeated entries of a kind add only one row.
  for (EntityDefinition* booster : stock)
    if (std::none_of(rows.begin(), rows.end(), [booster](const Row& row) { return row->booster->Model == booster; }))
      rows.push_back(StockRow(*booster));
  for (const Row& row : rows) row->StockAmount = amountOf(row);
  context->BoosterMenuItemContextCollection = std::move(rows);
}

BoosterMenuMediator::Row BoosterMenuMediator::StockRow(EntityDefinition& booster) {
  auto row = std::make_shared<BoosterMenuItemContext>(booster);
  row->ExecuteOnSelectClicked = [this, selected = row.get()] { AskForAmount(*selected); };
  return row;
}

// Also called for rows of kinds, whose StockAmount isn't filled in. The popup then stays at one
// booster and can't go higher.
void BoosterMenuMediator::AskForAmount(const BoosterMenuItemContext& row) {
  const auto popup = std::make_shared<BoosterMenuItemSelectedPopupContext>(row);
  popup->ExecuteOnCancelClicked = [this] { sounds->PlayCloseMenu(); };
  // A plain pointer again, as the popup owns this function.
  popup->ExecuteOnActivateClicked = [this, asked = popup.get()] {
    activate->Dispatch(asked->booster->Model, asked->SelectedAmount);
    // Shows the new state at once instead of at the next tick of the timer.
    Refresh();
  };
  OpenPopup(popup, "PopupSelectedBoosterMV");
}

void BoosterMenuMediator::SendToShop(const BoosterMenuItemContext& row) {
  const auto popup = std::make_shared<GoToShopPopupContext>(row);
  popup->ExecuteOnCancelClicked = [this] { sounds->PlayCloseMenu(); };
  popup->ExecuteOnGoToShopClicked = [this] { OpenShop(); };
  OpenPopup(popup, "PopupGoToShopMV");
}

// ---- The discount for a video

void BoosterMenuMediator::ShowDiscount() {
  ChargeModificationDefinition* definition = discounts->FindDiscountForAds(context->CurrentPage);
  if (!definition) return;
  // Makes a new context only when the definition changes, so the view isn't given a new object at
  // each refresh. The running discount below follows the same rule.
  if (!context->discount.Get() || context->discount->Model != definition)
    context->discount = std::make_shared<ChargeModificationDefinitionContext>(*definition);
  auto* running = items->GetItem<ChargeModificationItem>(definition);
  if (!running) {
    context->runningDiscount = nullptr;
    return;
  }
  if (!context->runningDiscount.Get() || context->runningDiscount->Model != running)
    context->runningDiscount = std::make_shared<ChargeModificationItemContext>(*running);
  context->runningDiscount->RemainingDuration =
      float(double(discounts->GetDurationLeft(*definition)) / IClock::ticksPerSecond);
}

// ---- Super building boosters

void BoosterMenuMediator::ShowSuperBuildingBooster() {
  SuperBuildingBoostetItemContext& row = *context->superBuildingBooster.Get();
  const int64_t left = superBuildingBoosters->GetTotalDurationLeft(clock->Ticks());
  row.BoostersInStock = superBuildingBoosters->GetStoredBoostersCount();
  row.BoosterIsActive = left > 0;
  // The time left arrives in ticks and is converted, while the duration of a single booster is
  // used as it is.
  row.RemainingTime =
      left > 0 ? float(double(left) / IClock::ticksPerSecond) : superBuildingBoosters->SingleBoosterActiveTime();
}

void BoosterMenuMediator::AskForSuperBuildingBoosters() {
  const auto popup = std::make_shared<SuperBuildingConfirmUsagePopupContext>();
  popup->SoftCurrencyBoostFactor = superBuildingBoosters->CashBoostMultiplier();
  popup->ConstructionTimeBoostFactor = superBuildingBoosters->ConstructionTimeMultiplier();
  popup->SingleBoosterTime = superBuildingBoosters->SingleBoosterActiveTime();
  popup->ExecuteOnCloseButtonClicked = [this] { sounds->PlayCloseMenu(); };
  popup->ExecutePlusButtonClicked = [this, asked = popup.get()] { Select(*asked, asked->SelectedBoosters + 1); };
  popup->ExecuteMinusButtonClicked = [this, asked = popup.get()] { Select(*asked, asked->SelectedBoosters - 1); };
  popup->ExecuteUseButtonClicked = [this, asked = popup.get()] { UseSuperBuildingBoosters(*asked); };
  // Fills in the amounts before the popup opens, so it starts with one booster, or none if the
  // stock is empty.
  Select(*popup, 1);
  OpenPopup(popup, "PopupSuperBuildingBoosterConfirmUsageMV");
}

// Selects at least one booster, but no more than there are in stock.
void BoosterMenuMediator::Select(SuperBuildingConfirmUsagePopupContext& popup, int32_t amount) const {
  const int32_t stored = superBuildingBoosters->GetStoredBoostersCount();
  // The stock is applied last and wins over the minimum of 1. With 3 in stock, asking for 5 gives
  // 3 and asking for 0 gives 1; with an empty stock the result is 0.
  const int32_t selected = std::min(std::max(amount, 1), stored);
  popup.StoredBoosters = stored;
  popup.SelectedBoosters = selected;
  popup.CanPressPlus = selected < stored;
  popup.CanPressMinus = selected > 1;
  popup.TotalTime = Truncate<int32_t>(double(superBuildingBoosters->CalculateTotalTime(selected)));
}

void BoosterMenuMediator::UseSuperBuildingBoosters(SuperBuildingConfirmUsagePopupContext& popup) {
  // Selects the same amount again, because the stock may have shrunk while the popup was open. A
  // result of 0 means there is nothing to start.
  Select(popup, popup.SelectedBoosters);
  const int32_t used = popup.SelectedBoosters;
  if (used == 0) return;
  createPopup->Dispatch(BuildingBoosterNotice(*superBuildingBoosters, used));
  // The signal carries no amount, so it is sent once for each booster.
  for (int32_t i = 0; i < used; ++i) activateSuperBuildingBooster->Dispatch();
  // Brings the popup in line with the stock that is left, starting again from one.
  Select(popup, 1);
  Refresh();
}
