#pragma once
#include "base/Context.h"

// Binds the quests of special events, with their screens and their panel in the HUD.
class SpecialEventQuestsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
