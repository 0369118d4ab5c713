/*
 * Runs the popup that offers a discount for a video. Open remembers the page, builds a new
 * context, fills it through Refresh and hands it to the popup. Refresh runs again from a timer,
 * after a change of texts and after a successful video. The context pointer also tells whether the
 * popup is open, so callbacks that may come late test it before they use it.
 */
#include "shop/videos/DiscountForAdMediator.h"

#include <fmt/format.h>

#include "base/Numbers.h"
#include "engine/Clock.h"

namespace {

constexpr const char* discountPopup = "PopupDiscountForAdMV";
constexpr int32_t discountOrder = 110;

// Writes a number without its rounding error: 43, not 42.99999999999999.
std::string Short(double number) { return fmt::format("{:.15g}", number); }

}  // namespace

void DiscountForAdMediator::PostConstruct() {
  connections += openDiscount->Add([this](BoosterMenuPage openedPage) { Open(openedPage); });
  connections += texts->Changed.Add([this] {
    if (context) Refresh();
  });
}

void DiscountForAdMediator::Open(BoosterMenuPage openedPage) {
  page = openedPage;
  // Without a discount for this page no context is made and no popup appears.
  if (!discounts->FindDiscountForAds(page)) return;
  context = std::make_shared<DiscountForAdContext>();
  context->ExecuteOnWatchButtonClicked = [this] { Watch(); };
  context->ExecuteOnClosedButtonClicked = [this] { sounds->PlayCloseMenu(); };
  Refresh();
  timer = updates->Register([this](float) { Refresh(); }, 1);
  sounds->PlayOpenMenu();
  PopupContextParameters popup(context, discountPopup, discountOrder);
  popup.ClosedCallback = [this, closed = context](const std::any&) {
    // The callback holds the context of its own popup. If a newer popup has replaced it, the
    // pointers differ, and the newer one keeps its context and timer.
    if (context != closed) return;
    context = nullptr;
    timer = {};
  };
  createPopup->Dispatch(popup);
}

void DiscountForAdMediator::Refresh() {
  const ChargeModificationDefinition* discount = discounts->FindDiscountForAds(page);
  const int64_t tickets = skipAds->GetSkipAdsStockAmount();
  context->SkipAdsBannerActive = tickets > 0;
  context->SkipAdsAmount = Saturate<int32_t>(double(tickets));
  context->WatchForRVString = texts->GetText(tickets > 0 ? "Skip_Ad_Button" : "Discount_For_Ad_Watch_Button");
  context->IsRewardedVideoAvailable = ads->GetRVAvailable(RVContext::Discounter);
  // From here on a discount is needed. Without one the ticket and video values above are still
  // brought up to date, while duration and description stay as they were.
  if (!discount) return;
  context->RemainingDuration = float(discounts->GetDurationLeft(*discount) / IClock::ticksPerSecond);
  // Dividing by 60. keeps fractions: 90 seconds become 1.5 minutes.
  const double minutes = discount->GetEntityComponent<TimerComponentDefinition>()->duration / 60.;
  const std::string pattern = texts->GetText("Discount_For_Ad_Description");
  std::string description;
  // The pattern is a translated text that is only checked at run time, and fmt throws if it is
  // malformed. The description is assigned only when formatting succeeds, and is empty otherwise.
  Guarded("DiscountForAdMediator: Unable to format DescriptionString: " + pattern, [&] {
    // The modification value is the share of the price that remains: 0.57 gives "43" for the
    // percentage taken off.
    description = fmt::format(fmt::runtime(pattern), Short(100 - 100 * discount->modificationValue),
                              Short(minutes) + texts->GetText("UI_Minutes_Shortest"));
  });
  context->DescriptionString = description;
}

void DiscountForAdMediator::Watch() {
  videos->ShowRV(RVContext::Discounter, [this](RVResult result) {
    if (result != RVResult::Success) return;
    // Looks the discount up again instead of keeping a pointer from the time of the click, as a
    // video can take long.
    if (ChargeModificationDefinition* discount = discounts->FindDiscountForAds(page)) start->Dispatch(*discount);
    if (context) Refresh();
  });
}
