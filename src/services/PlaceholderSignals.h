#pragma once
#include <functional>

#include "base/Signal.h"

struct StoreProduct;

// Asks the player whether to buy. The listener that draws the dialog must call back once, with the answer.
struct ShowStoreDialogSignal : Signal<const StoreProduct&, const std::function<void(bool bought)>&> {
  static constexpr bool shared = true;
};

// Shows a countdown in place of a video. The listener that draws it calls back: true when it ran to its end.
struct ShowVideoPlaceholderSignal : Signal<const std::function<void(bool watched)>&> {
  static constexpr bool shared = true;
};
