#pragma once
#include <cstdint>

// The ids of the rewards by which analytics recognise that the player got currency for a payment.
struct PaymentRewards {
  int64_t hardCurrency = 1193;  // both are defaults until a catalogue is built; 0 when it has no such reward
  int64_t softCurrency = 1194;
};
