#pragma once
#include "base/Log.h"
#include "base/Signal.h"

// Tells the listeners. Whatever goes wrong there, the caller goes on.
template <class... Parameters, class... Arguments>
void Announce(Signal<Parameters...>& signal, Arguments&&... arguments) {
  Guarded("Announce", [&] { signal.Dispatch(std::forward<Arguments>(arguments)...); });
}
