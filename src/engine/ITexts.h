#pragma once
#include <string>
#include <string_view>

#include "base/Signal.h"

// The texts of the player's language, as canvases show them.
class ITexts {
 public:
  virtual ~ITexts() = default;
  // An empty key gives an empty text.
  virtual std::string GetText(std::string_view key) const = 0;

  Signal<> Changed;  // another language is spoken
};
