#pragma once
#include <cstdint>

// The device's local time.
class ITimeZone {
 public:
  virtual ~ITimeZone() = default;
  // By how many ticks local clocks are ahead of UTC at that moment.
  virtual int64_t OffsetAt(int64_t utcTicks) const = 0;
};

// The first moment of the local day after the one that is now, as UTC. Where clocks skip midnight, it comes after it.
int64_t NextLocalMidnight(const ITimeZone& zone, int64_t utcNow);
