#pragma once
#include <cstdint>

// The source of all game time: UTC, in ticks of 100 ns since the first day of year 1.
class IClock {
 public:
  static constexpr int64_t ticksPerSecond = 10'000'000;
  virtual ~IClock() = default;
  virtual int64_t Ticks() const = 0;
};

// Converts a duration to ticks, rounded to a millisecond. `units` are seconds unless `ticksPerUnit` says otherwise.
int64_t TicksOf(double units, int64_t ticksPerUnit = IClock::ticksPerSecond);

class SystemClock : public IClock {
 public:
  int64_t Ticks() const override;
};

// The system's time, shifted by TickOffset.
class OffsetClock final : public SystemClock {
 public:
  int64_t TickOffset = 0;
  int64_t Ticks() const override { return SystemClock::Ticks() + TickOffset; }
};

// A clock that stands still until SetTicks() is called.
class ExplicitClock final : public IClock {
 public:
  explicit ExplicitClock(int64_t ticks = 0) : now(ticks) {}
  int64_t Ticks() const override { return now; }
  void SetTicks(int64_t ticks) { now = ticks; }

 private:
  int64_t now;
};
