/*
 * Switches the gift on and off by a single end time in ticks. Update checks that time on a timer,
 * and a reset starts a new pause at once.
 */
#include "shop/videos/WatchAds.h"

#include <algorithm>

void WatchAdsController::Initialize() {
  connections += reset->Add([this] { SetEnabled(false); });
  SetEnabled(false);
  connections += updates->Register([this](float) { Update(); }, 1);
}

int64_t WatchAdsController::StateDuration() const {
  return enabled ? WatchAdsEnableDuration() : configuration->WatchAdsIntervalInSeconds() * IClock::ticksPerSecond;
}

void WatchAdsController::SetEnabled(bool nowEnabled) {
  const bool wasEnabled = std::exchange(enabled, nowEnabled);
  // Must follow the exchange, as StateDuration depends on the new state. The time starts again
  // even if the state stays the same.
  finishTicks = clock->Ticks() + StateDuration();
  if (wasEnabled != enabled) changed->Dispatch(enabled);
}

void WatchAdsController::Update() {
  finishTicks = std::min(finishTicks, clock->Ticks() + StateDuration());  // a clock that was ahead must not prolong it
  if (!FulfillsRequirement() || GetCurrentStateTimeLeft() > 0) return;
  if (enabled)
    SetEnabled(false);
  else if (ads->GetRVAvailable(RVContext::WatchAds))
    SetEnabled(true);
}

bool WatchAdsController::FulfillsRequirement() {
  hasEnoughLanes =
      hasEnoughLanes || query->TotalLaneCount() >= configuration->WatchAdsTruckSegmentUnlockedRequirements();
  return hasEnoughLanes;
}
