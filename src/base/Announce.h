#pragma once
#include "base/Log.h"
#include "base/Signal.h"

// Dispatches a signal. When a listener throws, the exception is logged, the listeners after it are skipped, and the
// caller goes on.
template <class... Parameters, class... Arguments>
void Announce(Signal<Parameters...>& signal, Arguments&&... arguments) {
  Guarded("Announce", [&] { signal.Dispatch(std::forward<Arguments>(arguments)...); });
}
