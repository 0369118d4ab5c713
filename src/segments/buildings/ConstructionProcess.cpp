/*
 * Counts the remaining share of a construction or upgrade from 1 down to 0, and dispatches
 * Completed when it runs out. Initialize must come first, as it supplies the functions for the
 * duration and the video bonus. Passing time and videos both go through AdvanceTime, so they end
 * the process in the same way.
 */
#include "segments/buildings/ConstructionProcess.h"

#include <algorithm>

#include "base/Log.h"

namespace {

// Repeated subtraction can leave a tiny rounding rest, which counts as finished.
constexpr double nothingLeft = 1e-8;

}  // namespace

void ConstructionProcess::Initialize(Seconds newDuration, Seconds newVideoBonus) {
  duration = std::move(newDuration);
  videoBonus = std::move(newVideoBonus);
}

void ConstructionProcess::StartProcess() {
  if (!duration) return LogError("ConstructionProcess: Start while not initialized.");
  isCompleted = false;
  state.NormalizedTime = 1;
}

void ConstructionProcess::AdvanceTime(float seconds) {
  if (!duration) return LogError("ConstructionProcess: Advance Time while not initialized.");
  if (!(seconds > 0)) return;  // negative when the clock was set back
  state.NormalizedTime = std::max(0., state.NormalizedTime - ShareOf(seconds));
  if (isCompleted || state.NormalizedTime >= nothingLeft) return;
  // Set before the dispatch, so that a listener that advances the process again can't complete it
  // twice.
  isCompleted = true;
  Completed.Dispatch();
}

void ConstructionProcess::SpeedUpProcess() { AdvanceTime(float(RVAdvanceBonusInSeconds())); }

double ConstructionProcess::NormalizedTimeAfterRVBonus() const {
  // Avoids dividing by a duration of 0, which with a bonus of 0 would give NaN.
  if (DurationInSeconds() <= 0) return 0;
  return std::max(0., state.NormalizedTime - ShareOf(float(RVAdvanceBonusInSeconds())));
}

// The boost applies to all time, also to the time that a video takes off.
double ConstructionProcess::ShareOf(float seconds) const {
  // With a multiplier of 2, a video worth 1800 seconds takes 3600 off; of a duration of 7200 that
  // is a share of 0.5.
  const float worked = (state.IsBoosted ? state.BoostMultiplier : 1) * seconds;
  return double(worked) / double(DurationInSeconds());
}

int64_t ConstructionProcess::DurationInSeconds() const { return duration ? duration() : 0; }
int64_t ConstructionProcess::RVAdvanceBonusInSeconds() const { return videoBonus ? videoBonus() : 0; }

std::chrono::duration<double> ConstructionProcess::TimeLeft() const {
  if (!duration) LogError("ConstructionProcess: TimeLeft get while not initialized.");
  // Only the share is stored, so a changed duration rescales the rest: half of 600 seconds is 300,
  // half of 1200 is 600.
  return std::chrono::duration<double>(state.NormalizedTime * double(DurationInSeconds()));
}

void ConstructionProcess::SetBoost(std::optional<float> multiplier) {
  state.IsBoosted = multiplier.has_value();
  if (multiplier) state.BoostMultiplier = *multiplier;
}

void ConstructionProcess::SetState(const ConstructionProcessState& saved) {
  state = saved;
  // A state saved with nothing left thus still dispatches Completed, at the next advance by a
  // positive time.
  isCompleted = false;
}
