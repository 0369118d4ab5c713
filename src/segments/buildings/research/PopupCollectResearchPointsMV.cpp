#include "segments/buildings/research/PopupCollectResearchPointsMV.h"

void PopupCollectResearchPointsMV::ModelUpdate(float) {
  UncollectedResearchPoints = model->UncollectedResearchPoints();
  CanUseRVDoubler = ads->GetRVAvailable(RVContext::DoubleResearchPoints);
  SkipAdsAmount = tickets->GetSkipAdsStockAmount();
  SkipAdsBannerActive = SkipAdsAmount > 0;
}

// The popup is gone when the video ends. Unless the video was a success, the points wait for the next time.
void PopupCollectResearchPointsMV::WatchVideo() {
  videos->ShowRV(RVContext::DoubleResearchPoints, [research = controller.Get()](RVResult result) {
    if (result == RVResult::Success) research->CollectResearchPoints(true);
  });
  InvokeCompleted();
}
