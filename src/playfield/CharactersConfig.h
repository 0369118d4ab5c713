#pragma once
#include "base/Context.h"

// Binds the names and looks of drivers and workers in the playfield's context.
class CharactersConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
