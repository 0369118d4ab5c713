#pragma once
#include "architecture/items/IItemManager.h"
#include "configuration/ISubscriptionConfiguration.h"
#include "configuration/catalogue/BookingSignals.h"
#include "economy/BoosterSignals.h"
#include "engine/Clock.h"
#include "runtime/IAnalytics.h"
#include "runtime/ISubscriptionsController.h"
#include "runtime/InAppSignals.h"

// Benefits that a member has besides those of ISubscription. They depend on the present membership only, not on how it
// began: purchases can book a benefit twice, and a membership can end while the game is closed.

// Calls Establish() after everything that may have changed the membership.
class SubscriptionBenefit {
 public:
  virtual ~SubscriptionBenefit() = default;
  void PostConstruct();

 protected:
  virtual void Establish(const ISubscription* subscription) = 0;

 private:
  Inject<ISubscriptionsController> subscriptions;
  Inject<ISubscriptionsSignals> signals;
  Inject<InAppStoreInitializeSuccessSignal> storeInitialized;
  Inject<InAppStoreInitializeFailSignal> storeFailed;
  Inject<InAppPurchaseStateSignal> purchaseState;
  Connections connections;
};

// Keeps one booster active for members, which doubles all income of soft currency.
class SubscriptionsBoostersController final : public SubscriptionBenefit {
 private:
  void Establish(const ISubscription* subscription) override;
  void EndVideoBoosters();

  Inject<IItemManager> items;
  Inject<IClock> clock;
  Inject<ISubscriptionConfiguration> configuration;
  Inject<BookItemSignal> book;
  Inject<DebitItemSignal> debit;
  Inject<ActivateBoosterSignal> activate;
  Inject<ProlongBoosterSignal> prolong;
  Inject<DeactivateBoosterSignal> deactivate;
};

// Pays members for longer absences.
class SubscriptionsIdleTimeController final : public SubscriptionBenefit {
 private:
  void Establish(const ISubscription* subscription) override;

  Inject<IItemManager> items;
  Inject<BookItemSignal> book;
  Inject<DebitItemSignal> debit;
};
