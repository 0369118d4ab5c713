/*
 * Uses a ticket in place of a video when the player has one, and passes the request on to the ads
 * controller otherwise. The proxy finds the ticket's definition and its stock. A used ticket is
 * announced by a signal, which brings up a short notice.
 */
#include "shop/videos/SkipAdsController.h"

#include "architecture/CanvasFactory.h"

namespace {

constexpr float noticeSeconds = 2;
constexpr double pauseAfterTicket = 0.5;  // seconds; a hurried second tap must not use another ticket

}  // namespace

ResourceDefinition& SkipAdsProxy::SkipAdsDefinition() const {
  if (!definition) definition = items->Definitions().GetDefinition<ResourceDefinition>("Resource.SkipAds");
  return *definition;
}

ResourceItem* SkipAdsProxy::SkipAdsItem() const { return items->GetItem<ResourceItem>(&SkipAdsDefinition()); }

int64_t SkipAdsProxy::GetSkipAdsStockAmount() const {
  return items->GetDefinitionTotalStockAmount(&SkipAdsDefinition());
}

void SkipAdsController::ShowRV(RVContext context, std::function<void(RVResult)> callback) {
  // A call within the pause is dropped and its callback never runs. After a ticket used at 10.0, a
  // tap at 10.3 does nothing and one at 10.5 counts.
  if (time->realSeconds < pauseEnd) return;
  if (skipAds->GetSkipAdsStockAmount() <= 0) return ads->ShowRV(context, std::move(callback));
  // Set before the debit, so that the pause already holds while the debit's listeners run.
  pauseEnd = time->realSeconds + pauseAfterTicket;
  debit->Dispatch(skipAds->SkipAdsItem(), 1, [this, context, callback = std::move(callback)](const ItemList&) {
    spent->Dispatch(context);
    if (callback) callback(RVResult::Success);
    profile->Save(true);  // saves the used ticket together with its reward
  });
}

void SkipAdSpentNotice::PostConstruct() {
  listener = spent->Add([this](RVContext) {
    notice = CanvasFactory::Build<DefaultMV>(scene->Root(), "PopupSkipAdSpentMV");
    end = updates->Register([this](float) { notice = nullptr; }, 0, noticeSeconds, 1);
  });
}
