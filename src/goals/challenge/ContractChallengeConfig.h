#pragma once
#include "base/Context.h"

// Binds the contract challenge, a race for points against other hauliers, in the playfield's context.
class ContractChallengeConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
