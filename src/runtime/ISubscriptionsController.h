#pragma once
#include <cstdint>

#include "base/Signal.h"

// A membership that runs for a while.
class ISubscription {
 public:
  virtual ~ISubscription() = default;
  virtual bool IsSpeedBoostFree() const = 0;
  virtual float ConstructionSpeedModificator() const = 0;  // speeds up constructions and upgrades of buildings
  virtual int64_t StartTicks() const = 0;
  virtual int64_t DurationInSeconds() const = 0;
  virtual bool WillRenew() const = 0;
  virtual bool IsActive() const = 0;
  virtual int64_t GetSecondsLeft() const = 0;
};

// The store has reported a membership, or its end.
struct ISubscriptionsSignals {
  Signal<const ISubscription&> SubscriptionActivated;
  Signal<const ISubscription&> SubscriptionUpdated;
  Signal<const ISubscription&, bool /*renewal required*/> SubscriptionDeactivated;
};

// The player's membership.
class ISubscriptionsController {
 public:
  virtual ~ISubscriptionsController() = default;
  virtual bool IsSubscriptionAvailableForPurchase() const = 0;
  virtual const ISubscription* CurrentSubscription() const = 0;  // may have expired; null when there is none
  virtual void DeactivateSubscription(bool renewalRequired) = 0;
  bool HasActiveSubscription() const { return CurrentSubscription() && CurrentSubscription()->IsActive(); }
};
