#pragma once
#include "base/Context.h"

// Binds INotificationsController, and the reminder of idle income, which is renewed after every purchase and every
// return to the game.
class NotificationsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
