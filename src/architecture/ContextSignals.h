#pragma once
#include "base/Signal.h"

// Each context has its own object of these.
struct ContextStartSignal : Signal<> {};    // once, at the end of the context's start
struct ContextEnableSignal : Signal<> {};   // it became live
struct ContextDisableSignal : Signal<> {};  // it was suspended
struct SetViewsActiveSignal : Signal<bool> {};
