#pragma once
#include "base/Context.h"

// For the playfield's context: names and looks of drivers and workers.
class CharactersConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
