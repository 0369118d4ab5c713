#pragma once
#include "base/Context.h"

// The quests of special events, with their screens and their panel in the main view.
class SpecialEventQuestsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
