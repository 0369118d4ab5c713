#pragma once
#include "base/Context.h"

// Binds quests and the observers of their tasks in the playfield's context.
class QuestsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
