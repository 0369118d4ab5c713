#pragma once
#include <cstdint>

// The device's local time.
class ITimeZone {
 public:
  virtual ~ITimeZone() = default;
  // Returns how many ticks local clocks are ahead of UTC at that moment.
  virtual int64_t OffsetAt(int64_t utcTicks) const = 0;
};

// Returns the first moment of the next local day, as UTC. Where clocks skip midnight, that is later than midnight.
int64_t NextLocalMidnight(const ITimeZone& zone, int64_t utcNow);
