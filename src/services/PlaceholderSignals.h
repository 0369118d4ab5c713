#pragma once
#include <functional>

#include "base/Signal.h"

struct StoreProduct;

// Asks the player whether to buy. Who draws the dialog calls back with the answer, once.
struct ShowStoreDialogSignal : Signal<const StoreProduct&, const std::function<void(bool bought)>&> {
  static constexpr bool shared = true;
};

// Asks for the countdown that stands in for a video. Who draws it calls back: true when it ran to its end.
struct ShowVideoPlaceholderSignal : Signal<const std::function<void(bool watched)>&> {
  static constexpr bool shared = true;
};
