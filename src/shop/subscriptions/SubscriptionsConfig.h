#pragma once
#include "architecture/StartCommand.h"
#include "shop/subscriptions/SubscriptionBenefits.h"
#include "shop/subscriptions/SubscriptionsController.h"

class SubscriptionsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};

// Part of the session's start: these controllers must listen before the store and the profile report a membership.
using StartSubscriptionsCommand =
    StartCommand<ISubscriptionsController, SubscriptionsBoostersController, SubscriptionsIdleTimeController>;
