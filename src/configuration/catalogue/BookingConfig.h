#pragma once
#include "base/Context.h"

// Lets BookItemSignal and DebitItemSignal do what they ask for.
class BookingConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
