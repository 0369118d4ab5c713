#pragma once
#include <cstdint>

// Adds up the player's extensions, with which the crew earns for longer while the player is away.
class IIdleTimeExtendProxy {
 public:
  virtual ~IIdleTimeExtendProxy() = default;
  virtual int64_t GetTotalExtendDuration() const = 0;  // ticks
};
