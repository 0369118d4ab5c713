#pragma once
#include "base/Signal.h"

// New values are in force; heard in all contexts.
struct ConfigurationLoadedSignal : Signal<> {
  static constexpr bool shared = true;
};
