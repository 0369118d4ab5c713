#pragma once
#include "base/Context.h"

// Binds the commands that carry out BookItemSignal and DebitItemSignal.
class BookingConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
