/*
 * Offers the uncollected income of a location in a popup, and passes the player's choice on as a
 * request to pay it once or doubled. Open decides whether there is enough to show, then builds one
 * context, fills it, and refreshes it every second until the popup closes. Fill and Refresh need
 * both the context and the currency to be set. The popup's model only animates the total that it
 * reads from the context.
 */
#include "gui/idle/IdleCashMediator.h"

#include <algorithm>

#include "base/Numbers.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "engine/Clock.h"

namespace {

constexpr const char* popupName = "PopupIdleCashMV";
constexpr int32_t popupOrder = 220;
constexpr float refreshInterval = 1;
constexpr float countingTime = 1.4f;
constexpr int timeMarks = 6;  // not counting the label at 0

double SecondsOf(int64_t ticks) { return double(ticks) / IClock::ticksPerSecond; }

}  // namespace

// ---- The popup

void PopupIdleCashMV::Initialize(const std::any& parameters) {
  // Parameters of another type leave gains null, and ModelUpdate then does nothing.
  if (const auto* context = std::any_cast<ContextPointer>(&parameters))
    gains = std::dynamic_pointer_cast<IdleCashContext>(*context);
}

// The amount counts up fast at first, and slower towards the end.
void PopupIdleCashMV::ModelUpdate(float deltaTime) {
  if (!gains) return;
  time = std::min(countingTime, time + deltaTime);
  const double left = 1 - double(time / countingTime);
  // The total is read in each frame, so a later Fill also changes the counted amount. For a total
  // of 1000, left is 0.5 after 0.7 s, which shows 1000 - 125 = 875; after 1.4 s it is 0 and the
  // whole total is shown.
  const int64_t total = gains->TotalAccumulatedGains;
  CountedGains = total - Truncate(double(total) * left * left * left);
  IsCounted = time >= countingTime;
}

// ---- The mediator

void IdleCashMediator::PostConstruct() {
  connections += open->Add([this] { Open(resources->GetLocationResourceDefinition()); });
  connections +=
      locationSwitched->Add([this](LocationType type, int) { Open(resources->GetLocationResourceDefinition(type)); });
  connections += countdownStarted->Add(
      [this](SpecialEventItem&) { profile->Profile()->tropicalIslandEventIdleGainState.Reset(); });
  // Fill also writes translated strings, so it is repeated for an open popup when the texts
  // change.
  connections += texts->Changed.Add([this] {
    if (context) Fill();
  });
}

void IdleCashMediator::Open(ResourceDefinition& resource) {
  const IdleGainState gain = idleCash->CurrentIdleGain(resource);
  // IdleTime is in ticks, so the minimum is converted from seconds. Boosted gains don't count
  // here: less than 1 of the basic gains opens nothing.
  if (gain.IdleTime < IIdleCashProxy::MinIdleTimeSeconds * IClock::ticksPerSecond || gain.AccumulatedGains < 1) return;
  // Must be set before Fill, which reads the gains of this currency. The collect button reads it
  // at the click, so it pays what the popup shows at that moment.
  currency = &resource;
  if (context) return Fill();  // the open popup is updated
  context = MakeContext();
  Fill();
  Refresh();  // the buttons must be final before the popup opens, so that none changes while the player taps
  timer = updates->Register([this](float) { Refresh(); }, refreshInterval);
  PopupContextParameters popup(context, popupName, popupOrder, true);
  // The timer stops together with the context, since Refresh would use a null pointer. The next
  // Open then builds a new popup.
  popup.ClosedCallback = [this](const std::any&) {
    timer = {};
    context = nullptr;
  };
  createPopup->Dispatch(popup);
  sounds->PlayOpenMenu();
}

std::shared_ptr<IdleCashContext> IdleCashMediator::MakeContext() {
  auto made = std::make_shared<IdleCashContext>();
  const double longest = SecondsOf(idleEconomy->GetTotallyMaxBoostedIdleTime());
  made->MaxPossibleDurationInSeconds = longest;
  std::vector<int32_t> hours;
  // Gives seven labels, cut to whole hours: a longest time of 8 hours yields 0, 1, 2, 4, 5, 6 and
  // 8.
  for (int mark = 0; mark <= timeMarks; ++mark) hours.push_back(Truncate<int32_t>(longest / 3600 * mark / timeMarks));
  made->TimeIndicators = std::move(hours);
  made->IsBankEnabled = tutorial->IsHudUnlocked() && banks->GetBoostValue() < banks->GetTotallyMaxIdleTimeBoost();
  made->ExecuteOnCollectClicked = [this] {
    sounds->PlayButtonClick();
    Collect(*currency, false);
  };
  made->ExecuteOnCollectRVBoostedClicked = [this] { CollectDoubled(); };
  made->ExecuteOnCollectRVBoostedNotAvailableClicked = [this] { sounds->PlayButtonClick(); };
  made->ExecuteOnSpecialOfferClicked = [this] { OpenSpecialOffer(); };
  return made;
}

void IdleCashMediator::Fill() {
  const IdleGainState gain = idleCash->CurrentIdleGain(*currency);
  context->AccumulatedGains = gain.AccumulatedGains;
  context->BoostedAccumulatedGains = gain.BoostedAccumulatedGains;
  context->TotalAccumulatedGains = AddSaturating(gain.AccumulatedGains, gain.BoostedAccumulatedGains);
  context->DurationInSeconds = SecondsOf(gain.IdleTime);
  context->MaxDurationInSeconds = SecondsOf(idleEconomy->MaxIdleTimeSpan());
  // The unpaid time can exceed the present limit, so the scale is capped: 10 hours with a limit of
  // 8 fill it up to 8.
  context->MaxSlideDurationInSeconds = std::min(context->DurationInSeconds.Get(), context->MaxDurationInSeconds.Get());
  // The item is replaced only for another currency, so that repeated fills keep the same object.
  if (!context->IdleResource.Get() || context->IdleResource->resourceDefinition != currency)
    context->IdleResource = std::make_shared<ResourceItemContext>(*currency);
  const int64_t tickets = skipAds->GetSkipAdsStockAmount();
  context->SkipAdsBannerActive = tickets > 0;
  context->SkipAdsAmount = Saturate<int32_t>(double(tickets));
  context->WatchForRVString = tickets > 0 ? texts->GetText("Skip_Ad_Button") : texts->GetText("Collect") + " 2x";
}

void IdleCashMediator::Refresh() {
  const int64_t gain = idleCash->CurrentIdleGain(*currency).AccumulatedGains;
  if (gain < 1) return closePopup->Dispatch(popupName);  // already collected by the video of an earlier popup
  if (gain != context->AccumulatedGains) Fill();
  // Refresh never sets this back to false, so a video button that was enabled stays enabled when
  // the video is no longer available.
  if (ads->GetRVAvailable(RVContext::DoubleIdle)) context->RvAvailable = true;
  // An offer that is already shown is kept. Members, and players who can't buy a membership now,
  // get none.
  if (context->SpecialOfferDefinition.Get() || subscriptions->HasActiveSubscription() ||
      !subscriptions->IsSubscriptionAvailableForPurchase())
    return;
  if (auto* offer = idleCash->AdvertisementOffer())
    context->SpecialOfferDefinition = std::make_shared<OfferDefinitionMenuContext>(*offer);
}

// New members are paid twice the amount, so nothing is collected until the player has left the membership menu.
void IdleCashMediator::OpenSpecialOffer() {
  if (!context || !context->SpecialOfferDefinition.Get()) return;
  const std::string id = context->SpecialOfferDefinition->PaymentIdentifier;
  // An identifier that isn't a one-time offer is taken for a membership; the early return skips
  // the Collect below.
  if (!oneTimeOffers->GetOneTimeOffer(id)) return openSubscriptionMenu->Dispatch(SubscriptionMenuSender::IdleCash);
  openOneTimeOffer->Dispatch(id);
  Collect(*currency, false);
}

// The currency is captured, since the popup may show another one when the video ends. If the video never ends, the
// money stays uncollected.
void IdleCashMediator::CollectDoubled() {
  sounds->PlayButtonClick();
  // Any result other than Success still pays the single amount.
  videos->ShowRV(RVContext::DoubleIdle,
                 [this, resource = currency](RVResult result) { Collect(*resource, result == RVResult::Success); });
}
