#pragma once
#include <chrono>
#include <functional>
#include <optional>

#include "base/Signal.h"
#include "states/BuildingStates.h"

// The timer of one construction or upgrade. It keeps the share of the work that remains, and asks its building for the
// duration whenever it advances. The building polls IsCompleted.
class ConstructionProcess {
 public:
  using Seconds = std::function<int64_t()>;
  void Initialize(Seconds duration, Seconds videoBonus);

  Signal<> Completed;  // once for each start

  void StartProcess();
  void AdvanceTime(float seconds);
  void SpeedUpProcess();  // by what one video takes off
  bool IsCompleted() const { return isCompleted; }

  // 1 at the start, 0 when done.
  double NormalizedTime() const { return state.NormalizedTime; }
  double NormalizedTimeAfterRVBonus() const;
  int64_t DurationInSeconds() const;
  int64_t RVAdvanceBonusInSeconds() const;
  // The time left at normal speed, without the boost. 0 before Initialize().
  std::chrono::duration<double> TimeLeft() const;

  // Sets how many times faster the work goes; nullopt for normal speed.
  void SetBoost(std::optional<float> multiplier);
  const ConstructionProcessState& GetState() const { return state; }
  void SetState(const ConstructionProcessState& saved);

 private:
  double ShareOf(float seconds) const;

  ConstructionProcessState state;
  Seconds duration;
  Seconds videoBonus;
  bool isCompleted = false;
};
