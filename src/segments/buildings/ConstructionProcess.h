#pragma once
#include <chrono>
#include <functional>
#include <optional>

#include "base/Signal.h"
#include "states/BuildingStates.h"

// The timer of one construction or upgrade. It keeps the share of the work that remains, and asks its building for the
// duration whenever it advances. Whoever owns it polls IsCompleted.
class ConstructionProcess {
 public:
  using Seconds = std::function<int64_t()>;
  void Initialize(Seconds duration, Seconds videoBonus);

  Signal<> Completed;  // once for each start

  void StartProcess();
  void AdvanceTime(float seconds);
  void SpeedUpProcess();  // by what one video takes off
  bool IsCompleted() const { return isCompleted; }
  // Completed, or saved as such: the next update takes note of it.
  bool HasNothingLeft() const;

  // 1 at the start, 0 when done.
  double NormalizedTime() const { return state.NormalizedTime; }
  double NormalizedTimeAfterRVBonus() const;
  int64_t DurationInSeconds() const;
  int64_t RVAdvanceBonusInSeconds() const;
  // Without the boost. 0 before it was initialized.
  std::chrono::duration<double> TimeLeft() const;

  // How many times faster it runs; none: at normal speed.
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
