#pragma once
#include <cstdint>

// The ids of the rewards by which analytics see that a payment brought the player currency.
struct PaymentRewards {
  int64_t hardCurrency = 1193;  // these two until a catalogue names its own; 0 when it has none
  int64_t softCurrency = 1194;
};
