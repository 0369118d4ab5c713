#include "shop/subscriptions/SubscriptionBenefits.h"

#include <limits>

#include "architecture/items/Entities.h"
#include "base/Numbers.h"

void SubscriptionBenefit::PostConstruct() {
  const auto establish = [this] { Establish(subscriptions->CurrentSubscription()); };
  connections += signals->SubscriptionActivated.Add([=](const ISubscription&) { establish(); });
  connections += signals->SubscriptionUpdated.Add([=](const ISubscription&) { establish(); });
  connections += signals->SubscriptionDeactivated.Add([=](const ISubscription&, bool) { establish(); });
  connections += storeInitialized->Add(establish);
  connections += storeFailed->Add([=](StoreInitializationFailure) { establish(); });
  // A membership may have ended before the store delivered it.
  connections += purchaseState->Add([=](const StoreProduct&, InAppPurchaseState state) {
    if (state == InAppPurchaseState::PurchaseCompleted) establish();
  });
}

// ---- Double income

void SubscriptionsBoostersController::Establish(const ISubscription* subscription) {
  auto* doubler = items->Definitions().GetDefinition<EntityDefinition>("Booster.SubscriptionDoubler");
  const int64_t now = clock->Ticks();
  EntityItem* running = nullptr;
  EntityItem* stored = nullptr;
  for (EntityItem* booster : items->GetItems<EntityItem>(doubler).Copy()) {
    const auto* timer = booster->GetEntityComponent<TimerComponentItem>();
    // An ended booster stays until the income of the absence in which it ran is paid.
    if (timer->IsTimeSet() && timer->IsElapsed(now)) continue;
    EntityItem*& only = timer->IsTimeSet() ? running : stored;
    if (only)
      debit->Dispatch(booster, 1, {});
    else
      only = booster;
  }
  if (stored && (running || !subscription)) debit->Dispatch(stored, 1, {});
  if (running && !subscription) deactivate->Dispatch(*running);
  if (!subscription) return;

  const int64_t end =
      subscription->WillRenew()
          ? std::numeric_limits<int64_t>::max()
          : AddSaturating(subscription->StartTicks(),
                          MultiplySaturating(subscription->DurationInSeconds(), IClock::ticksPerSecond));
  if (running) {
    if (running->GetEntityComponent<TimerComponentItem>()->elapseTime != end) prolong->Dispatch(*running, end);
    return;
  }
  if (!stored) book->Dispatch(doubler, 1, {});
  activate->Dispatch({doubler, subscription->StartTicks(), end});
  EndVideoBoosters();
}

void SubscriptionsBoostersController::EndVideoBoosters() {
  if (!configuration->GetValue(SubscriptionConfigTypes::SubscriptionAdsBoosterBoostsAreRemoved, false)) return;
  const auto* earned = items->Definitions().GetDefinition<EntityDefinition>("Booster.ProfitDoubler");
  for (EntityItem* booster : items->GetItems<EntityItem>(earned).Copy()) deactivate->Dispatch(*booster);
}

// ---- Idle time

void SubscriptionsIdleTimeController::Establish(const ISubscription* subscription) {
  auto* extension = items->Definitions().GetDefinition("Subscription.VIP.IdleExtend");
  const auto held = items->GetItems(extension).Copy();
  if (subscription && held.empty()) book->Dispatch(extension, 1, {});
  for (size_t i = subscription ? 1 : 0; i < held.size(); ++i) debit->Dispatch(held[i], 1, {});
}
