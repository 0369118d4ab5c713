#pragma once
#include "base/Context.h"

// INotificationsController, and the reminder of idle income, which follows every purchase and return to the game.
class NotificationsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
