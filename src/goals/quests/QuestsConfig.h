#pragma once
#include "base/Context.h"

// For the playfield's context: quests, and what counts for their tasks.
class QuestsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
