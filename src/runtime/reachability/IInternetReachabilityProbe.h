#pragma once
#include "base/Signal.h"

struct InternetReachabilityStatusChangedSignal : Signal<bool> {
  static constexpr bool shared = true;
};

// Tells whether the internet can really be reached, not just a local network.
class IInternetReachabilityProbe {
 public:
  virtual ~IInternetReachabilityProbe() = default;
  virtual bool IsInternetReachable() const = 0;
};
