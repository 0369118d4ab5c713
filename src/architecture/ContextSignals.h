#pragma once
#include "base/Signal.h"

// Each context has its own objects of these signals.
struct ContextStartSignal : Signal<> {};    // once, at the end of the context's start
struct ContextEnableSignal : Signal<> {};   // the context became live
struct ContextDisableSignal : Signal<> {};  // the context was suspended
struct SetViewsActiveSignal : Signal<bool> {};
