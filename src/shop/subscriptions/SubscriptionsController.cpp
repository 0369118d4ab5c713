#include "shop/subscriptions/SubscriptionsController.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/Log.h"
#include "base/Numbers.h"
#include "states/PlayerProfile.h"

namespace {

constexpr int64_t secondsPerWeek = 7 * 86400;

bool IsExpired(const std::optional<SubscriptionInformation>& known) {
  return known && known->isExpired == StoreAnswer::Yes;
}

}  // namespace

// ---- A membership

bool Subscription::IsActive() const { return GetSecondsLeft() > 0; }

int64_t Subscription::GetSecondsLeft() const {
  const int64_t elapsed = SubtractSaturating(clock->Ticks(), startTicks) / IClock::ticksPerSecond;
  return std::max<int64_t>(SubtractSaturating(duration, elapsed), 0);
}

// ---- The player's

void SubscriptionsController::PostConstruct() {
  connections += profileSignals->ProfileChanged.Add([this](PlayerProfile& profile) { RestoreFrom(profile); });
  connections += prepareProfile->Add([this](PlayerProfile& profile) { WriteTo(profile); });
  connections += productsLoaded->Add([this](std::span<const StoreProduct> products) { JudgeOwnedProducts(products); });
  connections += purchaseState->Add([this](const StoreProduct& product, InAppPurchaseState state) {
    const bool isBought = state == InAppPurchaseState::PurchaseCompleted;
    if (product.kind != ProductKind::Subscription || (!isBought && state != InAppPurchaseState::OwnedPurchaseRestored))
      return;
    if (isBought) analytics->ReceiveEvent("Subscription_Purchased (" + product.id + ")");
    UpdateSubscriptionStatus(product);
  });
  connections += purchase->Add([this](const StoreProduct& product) { adapter->Purchase(product); });
  connections += frames->Register([this](float) { Update(); });
}

bool SubscriptionsController::IsSubscriptionAvailableForPurchase() const {
  return configuration->GetValue(SubscriptionConfigTypes::SubscriptionEnabled, false) &&
         listings->HasAvailableSubscription() && adapter->State() == InAppStoreAdapterState::Initialized;
}

// The profile's membership counts until the store has answered, and while the store can't be reached.
void SubscriptionsController::RestoreFrom(const PlayerProfile& profile) {
  const SubscriptionState& saved = profile.subscriptionState;
  const Subscription known(*clock, saved.subscriptionStartDate.UtcTicks(), saved.subscriptionDuration, true);
  LogInformation(
      fmt::format("SUB PROFILE Start: {}, Active: {}", ToText(saved.subscriptionStartDate), known.IsActive()));
  if (known.IsActive()) current = known;
}

void SubscriptionsController::WriteTo(PlayerProfile& profile) const {
  profile.subscriptionState = {};
  if (!HasActiveSubscription()) return;
  profile.subscriptionState.subscriptionStartDate = DateTimeOffset::FromUtcTicks(current->StartTicks());
  profile.subscriptionState.subscriptionDuration = current->DurationInSeconds();
}

// ---- What the store says

// Judges all products together: an expired membership says nothing about another one that still runs.
void SubscriptionsController::JudgeOwnedProducts(std::span<const StoreProduct> products) {
  bool ownsAny = false;
  bool hasExpired = false;
  for (const StoreProduct& product : products) {
    if (product.kind != ProductKind::Subscription || product.receipt.empty()) continue;
    if (IsExpired(store->GetSubscription(product.id))) {
      hasExpired = true;
      continue;
    }
    ownsAny = true;
    UpdateSubscriptionStatus(product);
  }
  if (!ownsAny) DeactivateSubscription(hasExpired);
}

void SubscriptionsController::UpdateSubscriptionStatus(const StoreProduct& product) {
  const bool wasMember = HasActiveSubscription();
  const auto known = store->GetSubscription(product.id);
  if (IsExpired(known)) {
    if (!TryRenew()) DeactivateSubscription(true);
    return;
  }
  current = known ? Read(*known) : Replacement();
  if (!known)
    LogWarning(fmt::format(
        "SubscriptionsController: Error while trying to parse subscription info with exception The store knows nothing "
        "of {}. Replacement Subscription object created to ensure subscription functionality. ",
        product.id));
  signals->SubscriptionActivated.Dispatch(*current);
  if (known && !wasMember) openPopup->Dispatch(SubscriptionPopupType::Purchased);
  if (current) signals->SubscriptionUpdated.Dispatch(*current);
  progress->Save(false);
}

Subscription SubscriptionsController::Read(const SubscriptionInformation& information) const {
  const bool renews = information.isAutoRenewing == StoreAnswer::Yes && information.isCancelled == StoreAnswer::No;
  const Subscription paid(*clock, information.purchaseDate.UtcTicks(), information.periodSeconds, renews);
  if (paid.IsActive()) return paid;
  // The player has paid, and gets a replacement although no time is left.
  LogWarning(
      fmt::format("SubscriptionsController: Initialized valid subscription has less no seconds left after "
                  "initialization. Replacement sub created. ID:{} Purchased:{} Expire:{} Duration:{}",
                  information.productId, ToText(information.purchaseDate), ToText(information.expireDate),
                  information.periodSeconds));
  return Replacement();
}

Subscription SubscriptionsController::Replacement() const {
  return Subscription(*clock, clock->Ticks(), secondsPerWeek, true);
}

// ---- The end

void SubscriptionsController::Update() {
  if (!current || current->IsActive() || TryRenew()) return;
  DeactivateSubscription(true);
}

// Takes the first membership that the store reports as running. Returns false when there is none.
bool SubscriptionsController::TryRenew() {
  for (const StoreProduct& product : listings->GetAll()) {
    if (product.kind != ProductKind::Subscription) continue;
    const auto known = store->GetSubscription(product.id);
    if (!known || IsExpired(known)) continue;
    const Subscription next(*clock, known->purchaseDate.UtcTicks(), known->periodSeconds, true);
    if (!next.IsActive()) continue;
    current = Read(*known);
    signals->SubscriptionActivated.Dispatch(*current);
    if (current) signals->SubscriptionUpdated.Dispatch(*current);
    progress->Save(false);
    return true;
  }
  return false;
}

void SubscriptionsController::DeactivateSubscription(bool renewalRequired) {
  if (!current) return;
  const Subscription ended = *std::exchange(current, std::nullopt);
  signals->SubscriptionDeactivated.Dispatch(ended, renewalRequired);
  progress->Save(false);
}
