/*
 * Holds at most one membership, and CurrentSubscription gives it out as a pointer that is null
 * while there is none. A Subscription keeps the start, the length and the renewal flag that it was
 * built with, and a pointer to the clock. The controller can build one from saved
 * SubscriptionInformation and can end it through DeactivateSubscription.
 */
#pragma once
#include <optional>

#include "configuration/ISubscriptionConfiguration.h"
#include "engine/Clock.h"
#include "profile/IProfileController.h"
#include "profile/ProfileSignals.h"
#include "runtime/IAnalytics.h"
#include "runtime/IInAppListingProvider.h"
#include "runtime/IInAppStoreAdapter.h"
#include "runtime/ISubscriptionsController.h"
#include "runtime/IUpdateController.h"
#include "runtime/InAppSignals.h"
#include "services/IStore.h"
#include "shop/subscriptions/SubscriptionSignals.h"

class Subscription final : public ISubscription {
 public:
  // The clock is kept by address and not copied, so it must outlive the subscription.
  Subscription(const IClock& time, int64_t start, int64_t seconds, bool renews)
      : clock(&time), startTicks(start), duration(seconds), willRenew(renews) {}
  bool IsSpeedBoostFree() const override { return true; }
  float ConstructionSpeedModificator() const override { return 2; }
  int64_t StartTicks() const override { return startTicks; }
  int64_t DurationInSeconds() const override { return duration; }
  bool WillRenew() const override { return willRenew; }
  bool IsActive() const override;
  int64_t GetSecondsLeft() const override;

 private:
  // A pointer and not a reference, as a reference member would take away the assignment that
  // replacing one subscription with another needs.
  const IClock* clock;
  // In clock ticks, while duration is in seconds: the two need the same unit before they are added
  // or compared.
  int64_t startTicks;
  int64_t duration;
  bool willRenew;
};

// Learns of memberships from the store, at the start and after a purchase, and from the profile, as the store may be
// out of reach. Ends them when their time is over and the store knows of no new one.
class SubscriptionsController final : public ISubscriptionsController {
 public:
  void PostConstruct();

  bool IsSubscriptionAvailableForPurchase() const override;
  // The pointer leads into the optional itself. It is no longer valid once the membership is
  // reset, so ask for it again instead of storing it.
  const ISubscription* CurrentSubscription() const override { return current ? &*current : nullptr; }
  void DeactivateSubscription(bool renewalRequired) override;

 private:
  void RestoreFrom(const PlayerProfile& profile);
  void WriteTo(PlayerProfile& profile) const;
  void JudgeOwnedProducts(std::span<const StoreProduct> products);
  void UpdateSubscriptionStatus(const StoreProduct& product);
  void Update();
  bool TryRenew();
  Subscription Read(const SubscriptionInformation& information) const;
  Subscription Replacement() const;

  Inject<ISubscriptionConfiguration> configuration;
  Inject<IInAppListingProvider> listings;
  Inject<IInAppStoreAdapter> adapter;
  Inject<IStore> store;
  Inject<IClock> clock;
  Inject<IAnalyticsEventReceiver> analytics;
  Inject<IProfileController> progress;
  Inject<IProfileSignals> profileSignals;
  Inject<PrepareProfileSignal> prepareProfile;
  Inject<IUpdateController> frames;
  Inject<ISubscriptionsSignals> signals;
  Inject<InAppOwnedProductsLoadedSignal> productsLoaded;
  Inject<InAppPurchaseStateSignal> purchaseState;
  Inject<StartPurchaseSubscriptionSignal> purchase;
  Inject<OpenSubscriptionPopupSignal> openPopup;

  Connections connections;
  std::optional<Subscription> current;
};
