/*
 * Runs the menu in which videos or skip tickets add income doublers for one currency. Open picks
 * the doubler and creates the context, and Refresh fills it, called by a timer, elapsed boosters
 * and text changes. Adding goes from the button through a video to an offer, whose completion
 * activates the doubler. A null context means that the menu is closed, and Leave returns to that
 * state.
 */
#include "gui/boosts/ProfitBoosterMenuMediator.h"

#include "architecture/items/Entities.h"
#include "architecture/items/Offers.h"
#include "base/Numbers.h"

namespace {

constexpr const char* profitMenuName = "ProfitBoosterMenuMV";
constexpr float profitMenuInterval = 0.5f;

}  // namespace

void ProfitBoosterMenuMediator::PostConstruct() {
  connections += open->Add([this](ResourceDefinition& resource) { Open(resource); });
  connections += allClosed->Add([this] { Leave(); });
  connections += timerElapsed->Add([this](TimerComponentItem*) { Refresh(); });
  connections += texts->Changed.Add([this] { Refresh(); });
}

void ProfitBoosterMenuMediator::Open(ResourceDefinition& resource) {
  EntityDefinition* found = FindDoubler(resource);
  if (!found) return;
  currency = &resource;
  doubler = found;
  // If the menu is already open, the context and its timer are reused and only the currency and
  // doubler change, so there is never a second timer.
  if (!context) {
    context = std::make_shared<ProfitBoosterMenuContext>();
    context->ExecuteOnClosedButtonClicked = [this] { closeScreens->Dispatch(); };
    context->ExecuteOnAddButtonClicked = [this] { AddDoubler(); };
    timer = updates->Register([this](float) { Refresh(); }, profitMenuInterval);
  }
  Refresh();
  openScreen->Dispatch(profitMenuName, context);
  sounds->PlayOpenMenu();
}

EntityDefinition* ProfitBoosterMenuMediator::FindDoubler(const ResourceDefinition& resource) const {
  for (const auto* component : items->Definitions().GetDefinitions<BoosterComponentDefinition>())
    if (EntityDefinition* booster = component->GetEntityDefinition();
        boosters->IsProfitBooster(*booster) && boosters->IsBoosterOf(*booster, resource))
      return booster;
  return nullptr;
}

void ProfitBoosterMenuMediator::Refresh() {
  // Signals and late video results arrive while the menu is closed too. Before the first opening,
  // currency and doubler are also null.
  if (!context) return;
  const int64_t tickets = skipAds->GetSkipAdsStockAmount();
  const bool isMaxed = RunningCount() >= MaxCount();
  const bool canAdd = tickets > 0 || ads->GetRVAvailable(RVContext::BoostTime);
  using enum ProfitBoosterMenuContext::AddState;
  // The maximum is checked first, so a full queue shows Maxed even when tickets are left. Below
  // it, with no tickets and no video, the state is Ads.
  context->ButtonState = isMaxed ? Maxed : canAdd ? Add : Ads;
  context->CurrencyAsset = currency->asset;
  context->CurrentProfitDoublersCount = RunningCount();
  context->MaxProfitDoublersCount = MaxCount();
  context->BoostFactor = boosters->GetBoostFactor(*doubler);
  context->RemainingTime =
      double(boosters->GetRemainingBoosterTime(*doubler, *currency, clock->Ticks())) / IClock::ticksPerSecond;
  context->SkipAdsBannerActive = tickets > 0 && !isMaxed;
  context->SkipAdsAmount = Saturate<int32_t>(double(tickets));
  // Reads SkipAdsBannerActive back from the context, so it must stay after the line that sets it.
  context->WatchForRVString = texts->GetText(context->SkipAdsBannerActive ? "Skip_Ad_Button" : "Boost_Button_AddTime");
}

void ProfitBoosterMenuMediator::Leave() {
  // Also keeps the closing sound from playing when other screens were closed and this menu wasn't
  // open.
  if (!context) return;
  timer = {};
  context = nullptr;
  sounds->PlayCloseMenu();
}

// ---- Doublers

float ProfitBoosterMenuMediator::RunningCount() const {
  int count = 0;
  // Scheduled doublers count as well, since they already take up room under the limit. Every item
  // of the doubler must have a timer component, as the pointer isn't checked.
  for (const EntityItem* item : items->GetItems<EntityItem>(doubler))
    count += item->GetEntityComponent<TimerComponentItem>()->IsRunningOrScheduled(clock->Ticks());
  return float(count);
}

float ProfitBoosterMenuMediator::MaxCount() const {
  const auto* definition = doubler->GetEntityComponent<TimerComponentDefinition>();
  // The limit is a total time, so dividing by one duration gives a count: 36000 / 7200 = 5. The
  // fraction is kept: 10000 / 4000 = 2.5 still allows a third doubler, because 2 is below 2.5. A
  // duration of 0 gives 0, which shows as Maxed.
  return definition->duration > 0 ? float(definition->limit) / definition->duration : 0;
}

// The doubler is captured because the menu may be closed or show another currency when the video ends.
void ProfitBoosterMenuMediator::AddDoubler() {
  sounds->PlayButtonClick();
  // Checked again at the click, because the button may show a state that is up to one timer
  // interval old.
  if (RunningCount() >= MaxCount()) return Refresh();
  videos->ShowRV(RVContext::BoostTime, [this, booster = doubler](RVResult result) {
    if (result == RVResult::Success) Grant(*booster);
  });
}

void ProfitBoosterMenuMediator::Grant(EntityDefinition& booster) {
  for (OfferDefinition* offer : items->Definitions().GetDefinitions<OfferDefinition>()) {
    // Finds the first offer that sells this doubler and stops there, so one video grants one
    // offer. If no offer matches, nothing is granted.
    if (offer->offeredDefinition != &booster) continue;
    executeOffer->Dispatch(offer, this, PurchaseType::ProfitBooster, [this, &booster](const auto&) {
      // Activation waits for the completion callback, because the offer has to deliver the doubler
      // before it can be started.
      activate->Dispatch(&booster, 1);
      Refresh();
    });
    return;
  }
}
