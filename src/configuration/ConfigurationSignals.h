#pragma once
#include "base/Signal.h"

// New configuration values were loaded. The signal is shared by all contexts.
struct ConfigurationLoadedSignal : Signal<> {
  static constexpr bool shared = true;
};
