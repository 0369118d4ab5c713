#include "shop/videos/WatchAds.h"

void WatchAdsController::Initialize() {
  connections += reset->Add([this] { StartPause(); });
  StartPause();
  connections += updates->Register([this](float) { Update(); }, 1);
}

void WatchAdsController::StartPause() {
  SetEnabled(false, configuration->WatchAdsIntervalInSeconds() * IClock::ticksPerSecond);
}

void WatchAdsController::SetEnabled(bool nowEnabled, int64_t duration) {
  finishTicks = clock->Ticks() + duration;
  if (std::exchange(enabled, nowEnabled) != nowEnabled) changed->Dispatch(nowEnabled);
}

void WatchAdsController::Update() {
  if (!FulfillsRequirement() || GetCurrentStateTimeLeft() > 0) return;
  if (enabled)
    StartPause();
  else if (ads->GetRVAvailable(RVContext::WatchAds))
    SetEnabled(true, WatchAdsEnableDuration());
}

bool WatchAdsController::FulfillsRequirement() {
  hasEnoughLanes =
      hasEnoughLanes || query->TotalLaneCount() >= configuration->WatchAdsTruckSegmentUnlockedRequirements();
  return hasEnoughLanes;
}
