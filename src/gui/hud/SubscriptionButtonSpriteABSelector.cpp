/*
 * Sets the picture once at the start, by a configured index; without an image or with an index out
 * of range, the picture stays as it is and an error is reported.
 */
#include "gui/hud/SubscriptionButtonSpriteABSelector.h"

#include <fmt/format.h>

#include "base/Numbers.h"
#include "engine/Error.h"

void SubscriptionButtonSpriteABSelector::Describe(Members& m) {
  m("sprites", sprites);
  m("image", image);
}

void SubscriptionButtonSpriteABSelector::Start() {
  const int64_t index = Truncate(configuration->GetControlValue(ControlTypes::SubscriptionButtonIconIndex, 0.f));
  // The index is signed, so a negative value is caught here before the conversion to size_t.
  if (image && index >= 0 && index < int64_t(sprites.size())) {
    image->picture = sprites[size_t(index)];
    return;
  }
  errors->ConsumeError(
      Error(fmt::format("Error while trying to set SubscriptionButtonSpriteABSelector. Configuration index is {} while "
                        "assigned sprites length is {}",
                        index, sprites.size())));
}
