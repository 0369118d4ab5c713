#pragma once
#include <cstdint>

// What the player owns that lets the crew earn longer while he is away.
class IIdleTimeExtendProxy {
 public:
  virtual ~IIdleTimeExtendProxy() = default;
  virtual int64_t GetTotalExtendDuration() const = 0;  // ticks
};
