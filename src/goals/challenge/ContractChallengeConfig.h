#pragma once
#include "base/Context.h"

// For the playfield's context: the race for points against other hauliers.
class ContractChallengeConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
