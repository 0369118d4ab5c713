/*
 * Opens the gift's menu, plays the video and books the offer as its reward. Open makes a context
 * and Leave drops it, however the menu is closed. A video may outlast the menu, so its callback
 * keeps its own hold on the context.
 */
#include "shop/videos/WatchAdsMenuMediator.h"

#include "base/Numbers.h"

namespace {

constexpr std::string_view giftMenu = "WatchAdsMenuMV";
constexpr const char* failedPopup = "PopupWatchAdsFailedMV";
constexpr int32_t failedOrder = 1;

}  // namespace

WatchAdsContext::WatchAdsContext(OfferDefinition& gift) {
  WatchAdsRewardsItemContext = std::make_shared<DailyRewardsItemContext>(gift);
}

void WatchAdsMenuMediator::PostConstruct() {
  connections += open->Add([this] { Open(); });
  connections += allClosed->Add([this] { Leave(); });
  connections += texts->Changed.Add([this] {
    if (context) ShowTickets();
  });
}

void WatchAdsMenuMediator::Open() {
  // The first offer whose name has this prefix is the gift. Later ones are ignored.
  for (OfferDefinition* offer : definitions->GetDefinitions<OfferDefinition>()) {
    if (!offer->name.starts_with("Offer.WatchAds")) continue;
    context = std::make_shared<WatchAdsContext>(*offer);
    break;
  }
  if (!context) return;
  ShowTickets();
  context->ExecuteOnWatchAdsClicked = [this] { Watch(); };
  context->ExecuteOnClosedButtonClicked = [this] {
    sounds->PlayButtonClick();
    closeScreen->Dispatch(giftMenu);
    // Closing the screen may already have led here through the signal for all closed screens. A
    // second call finds no context and does nothing.
    Leave();
  };
  sounds->PlayOpenMenu();
  openScreen->Dispatch(giftMenu, context);
}

void WatchAdsMenuMediator::ShowTickets() {
  const int64_t tickets = skipAds->GetSkipAdsStockAmount();
  context->SkipAdsBannerActive = tickets > 0;
  context->SkipAdsAmount = Saturate<int32_t>(double(tickets));
  context->WatchForRVString = texts->GetText(tickets > 0 ? "Skip_Ad_Button" : "IdleCash_Subscription_Button");
}

// Called however the menu was closed. The next gift comes after a full pause.
void WatchAdsMenuMediator::Leave() {
  // The context is cleared before the signal goes out, so one opening of the menu causes one reset
  // here.
  if (std::exchange(context, nullptr)) reset->Dispatch();
}

void WatchAdsMenuMediator::Watch() {
  sounds->PlayButtonClick();
  // The pause begins with the video, whatever its result. Leave starts it anew if the menu closes
  // later.
  reset->Dispatch();
  // The copy in `shown` keeps the context, through which the gift is reached, alive if the menu
  // closes during the video.
  videos->ShowRV(RVContext::WatchAds, [this, shown = context](RVResult result) {
    OfferDefinition& gift = shown->WatchAdsRewardsItemContext->offer;
    if (result == RVResult::Failed)
      createPopup->Dispatch(PopupContextParameters(std::make_shared<WatchAdsContext>(gift), failedPopup, failedOrder));
    if (result == RVResult::Success) Give(gift);
  });
}

void WatchAdsMenuMediator::Give(OfferDefinition& gift) {
  const std::shared_ptr<OfferItem> offer = offers->CreateSingle(&gift);
  execute->Dispatch(offer, this, PurchaseType::WatchAds, {});
  // An offer that wasn't booked shows no reward, and the menu stays open.
  if (offer->state != OfferState::Booked) return;
  rewards->ShowCollected(std::make_shared<OfferItemContext>(offer));
  // The player may have left the menu during the video. Then there is nothing to close.
  if (!context) return;
  closeScreen->Dispatch(giftMenu);
  Leave();
}
