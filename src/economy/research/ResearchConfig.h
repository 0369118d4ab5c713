#pragma once
#include "base/Context.h"

// For the playfield's context: research points, breakthroughs and skills.
class ResearchConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
