#pragma once
#include "base/Context.h"

// Binds signing in and out, and the player's choice between this device's progress and the cloud's. Must come before
// the session's start is bound in the playfield's context: the copies are compared while the game starts.
class AccountSignInConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
