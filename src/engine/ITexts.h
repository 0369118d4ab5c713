#pragma once
#include <string>
#include <string_view>

#include "base/Signal.h"

// The texts in the player's language.
class ITexts {
 public:
  virtual ~ITexts() = default;
  // Returns the text for a key. An empty key gives an empty text, an unknown one a text that shows the key. Before a
  // language is loaded, all texts are empty.
  virtual std::string GetText(std::string_view key) const = 0;

  Signal<> Changed;  // the language has changed
};
