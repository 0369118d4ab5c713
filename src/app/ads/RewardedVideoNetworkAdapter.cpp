#include "app/ads/RewardedVideoNetworkAdapter.h"

#include "architecture/items/Resources.h"
#include "base/CountOf.h"

namespace {

constexpr const char* placements[] = {"",
                                      "Rainbow_Boost",
                                      "Idle_Cash_Doubler",
                                      "Overall_Boost",
                                      "Speed_Up",
                                      "Boost_Drone",
                                      "ResearchPoints_Doubler",
                                      "Special_Reward",
                                      "Rainbow_Boost_HudIcon",
                                      "Discounter"};
static_assert(std::size(placements) == countOf<RVContext>);

}  // namespace

void RewardedVideoNetworkAdapter::Initialize() {
  network->Initialize(settings->adNetworkKey);
  network->TrackNetworkState(true);
  network->SetConsent(gdpr->IsAccepted());
  connections += network->Rewarded.Add([this](const auto&) { OnVideoEnded(true); });
  connections += network->ShowFailed.Add([this](const auto&) { OnVideoEnded(false); });
  connections += gdprSignals->GdprStatusChanged.Add([this] { network->SetConsent(gdpr->IsAccepted()); });
  connections += application->Pause.Add([this](bool paused) { network->SetApplicationPaused(paused); });
}

bool RewardedVideoNetworkAdapter::IdleGainsBlockActive() const {
  return time->frame <= lastAdActivityFrame + IdleGainBlockFramesDuration;
}

bool RewardedVideoNetworkAdapter::GetRVAvailable(RVContext) {
  if (HoldsSkipAdsItem()) return true;
  const bool reachable = !controls->GetControlValue(ControlTypes::AdsForceRequireInternetConnection, true) ||
                         reachability->IsInternetReachable();
  return reachable && network->IsVideoAvailable();
}

void RewardedVideoNetworkAdapter::ShowRV(RVContext context, std::function<void(RVResult)> callback) {
  pendingCallback = std::move(callback);
  lastAdActivityFrame = time->frame;
  currentContext = context;
  watchStarted->Dispatch(context);
  network->ShowVideo(placements[size_t(context)]);
}

void RewardedVideoNetworkAdapter::OnVideoEnded(bool completed) {
  lastAdActivityFrame = time->frame;
  // Cleared first, since a listener may ask for the next video.
  const auto callback = std::exchange(pendingCallback, nullptr);
  const RVContext context = std::exchange(currentContext, RVContext::None);
  if (completed)
    signals->rewardVideoWatchedSuccess.Dispatch(context);
  else
    signals->rewardVideoWatchedFail.Dispatch(context);
  if (callback) callback(completed ? RVResult::Success : RVResult::Failed);
}

bool RewardedVideoNetworkAdapter::HoldsSkipAdsItem() {
  if (!skipAds) skipAds = catalogue->GetDefinition<ResourceDefinition>("Resource.SkipAds");
  return skipAds && items->GetDefinitionTotalStockAmount(skipAds) > 0;
}
