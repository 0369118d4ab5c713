#pragma once
#include "economy/IOneTimeOfferProxy.h"
#include "runtime/ISubscriptionsController.h"
#include "standins/Authentication.h"

// The player is a member if `speed` isn't 0.
struct StandInMembership : ISubscriptionsController, ISubscription {
  float speed = 0;
  bool IsSubscriptionAvailableForPurchase() const override { return false; }
  // Never null, even for a player who isn't a member, so callers learn about membership from
  // IsActive.
  const ISubscription* CurrentSubscription() const override { return this; }
  // IsActive and the construction speed both read this field, so 0 ends the two together.
  void DeactivateSubscription(bool) override { speed = 0; }
  bool IsSpeedBoostFree() const override { return true; }
  float ConstructionSpeedModificator() const override { return speed; }
  int64_t StartTicks() const override { return 0; }
  int64_t DurationInSeconds() const override { return 0; }
  bool WillRenew() const override { return true; }
  bool IsActive() const override { return speed > 0; }
  int64_t GetSecondsLeft() const override { return 0; }
};

struct NoOneTimeOffers final : IOneTimeOfferProxy {
  SpecialOfferDefinition* GetOneTimeOffer(std::string_view) const override { return nullptr; }
  bool FulfillsOfferRequirements(std::string_view) const override { return false; }
  bool IsOfferAvailable(std::string_view) const override { return false; }
};

// Binds stand-ins for the parts of the shop that other modules need. For tests without the shop.
class NoShopConfig final : public Config {
 public:
  void Configure(Context& context) override {
    context.Bind<IAuthenticationController>().To<StandInAuthentication>().AsSingleton();
    context.Bind<ISubscriptionsSignals>().To<ISubscriptionsSignals>().AsSingleton();
    context.Bind<IOneTimeOfferProxy>().To<NoOneTimeOffers>().AsSingleton();
    context.Bind<ISubscriptionsController>().To<StandInMembership>().AsSingleton();
  }
};
