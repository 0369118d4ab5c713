#pragma once
#include "base/Signal.h"

// The popup of a bundle has gone, however it was closed.
struct OneTimeOfferClosedSignal : Signal<> {};
