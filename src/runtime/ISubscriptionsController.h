#pragma once
#include <cstdint>

#include "base/Signal.h"

// A membership that runs for a while.
class ISubscription {
 public:
  virtual ~ISubscription() = default;
  virtual bool IsSpeedBoostFree() const = 0;
  virtual float ConstructionSpeedModificator() const = 0;  // for constructions and upgrades of buildings
  virtual bool IsActive() const = 0;
  virtual int64_t GetSecondsLeft() const = 0;
};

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
  virtual const ISubscription* CurrentSubscription() const = 0;  // may have run out
  bool HasActiveSubscription() const { return CurrentSubscription() && CurrentSubscription()->IsActive(); }
};
