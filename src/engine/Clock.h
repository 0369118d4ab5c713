#pragma once
#include <cstdint>

// UTC time in ticks of 100 ns since the first day of year 1. All game time is read from here.
class IClock {
 public:
  static constexpr int64_t ticksPerSecond = 10'000'000;
  virtual ~IClock() = default;
  virtual int64_t Ticks() const = 0;
};

// A duration in units of so many ticks, to the millisecond.
int64_t TicksOf(double units, int64_t ticksPerUnit = IClock::ticksPerSecond);

class SystemClock : public IClock {
 public:
  int64_t Ticks() const override;
};

// The system's time, moved by a number of ticks.
class OffsetClock final : public SystemClock {
 public:
  int64_t TickOffset = 0;
  int64_t Ticks() const override { return SystemClock::Ticks() + TickOffset; }
};

// Stands still until it is set.
class ExplicitClock final : public IClock {
 public:
  explicit ExplicitClock(int64_t ticks = 0) : now(ticks) {}
  int64_t Ticks() const override { return now; }
  void SetTicks(int64_t ticks) { now = ticks; }

 private:
  int64_t now;
};
