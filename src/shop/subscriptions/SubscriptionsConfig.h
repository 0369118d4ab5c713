#pragma once
#include "shop/subscriptions/SubscriptionBenefits.h"
#include "shop/subscriptions/SubscriptionsController.h"

class SubscriptionsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};

// Part of the session's start: they listen before store and profile tell of a membership.
class StartSubscriptionsCommand {
 public:
  void Execute() {}

 private:
  Inject<ISubscriptionsController> subscriptions;
  Inject<SubscriptionsBoostersController> boosters;
  Inject<SubscriptionsIdleTimeController> idleTime;
};
