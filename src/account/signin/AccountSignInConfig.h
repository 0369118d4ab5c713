#pragma once
#include "base/Context.h"

// Signing in and out, and the player's choice between this device's progress and the cloud's. For the playfield's
// context, before the session's start is bound: the copies are compared while the game starts.
class AccountSignInConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
