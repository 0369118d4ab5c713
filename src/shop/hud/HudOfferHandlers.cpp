/*
 * Drives three HUD elements: the discount for a video, the gift for a video and the membership
 * button. Each Begin connects the element's tap to a signal that opens a menu or popup, and
 * registers an update that keeps visibility or time current. Signals cover sudden changes, while
 * the updates cover time that merely runs out.
 */
#include "shop/hud/HudOfferHandlers.h"

#include "configuration/catalogue/WorldDefinitions.h"

namespace {

constexpr float offersInterval = 0.5f;
constexpr float ticksPerMillisecond = IClock::ticksPerSecond / 1000;

}  // namespace

// ---- Discount

void HudDiscountForAdsHandler::Begin() {
  element->SelectDiscountForAds = [this] { openPopup->Dispatch(Page()); };
  connections += started->Add([this](ChargeModificationItem&) { Refresh(); });
  connections += finished->Add([this](ChargeModificationItem&) { Refresh(); });
  connections += locationChanged->Add([this](auto&&...) { Refresh(); });
  connections += updates->Register([this](float) { Refresh(); }, offersInterval, offersInterval);
  // The callback may be called before Dispatch returns, or never.
  registerUnlock->Dispatch(UnlockCriteriaType::DiscountForAds, this, [this](const UnlockedInformation&) {
    Refresh();
    Show();
  });
}

// The callback registered in Begin captures this handler, so the criterion is withdrawn before the
// base class cleans up.
void HudDiscountForAdsHandler::Unregister() {
  unregisterUnlock->Dispatch(UnlockCriteriaType::DiscountForAds, this);
  HudElementHandler::Unregister();
}

BoosterMenuPage HudDiscountForAdsHandler::Page() const {
  return location->CurrentLocationType() == LocationType::Event ? BoosterMenuPage::Events : BoosterMenuPage::Global;
}

void HudDiscountForAdsHandler::Refresh() {
  // Without a discount the time left is 0, which also makes the element inactive.
  const ChargeModificationDefinition* discount = discounts->FindDiscountForAds(Page());
  const int64_t left = discount ? discounts->GetDurationLeft(*discount) : 0;
  // The division is between integers and drops the fraction: 90.7 seconds left show as 90.
  // IsActive looks at the ticks instead, so it stays true through the last fraction of a second.
  element->TimeLeft = float(left / IClock::ticksPerSecond);  // whole seconds, since each change writes the text anew
  element->IsActive = left > 0;
}

// ---- Gift

void HudWatchAdsHandler::Begin() {
  element->SelectWatchAds = [this] { openMenu->Dispatch(); };
  element->TotalDuration = float(gift->WatchAdsEnableDuration()) / ticksPerMillisecond;
  connections += stateChanged->Add([this](bool) { Refresh(); });
  connections += updates->Register([this](float) { Refresh(); });
  Refresh();
}

void HudWatchAdsHandler::Refresh() {
  // While the gift is off, DurationLeft keeps its last value, as the element is hidden anyway.
  if (gift->Enabled()) element->DurationLeft = float(gift->GetCurrentStateTimeLeft()) / ticksPerMillisecond;
  Show(gift->Enabled());
}

// ---- Membership

void HudSubscriptionHandler::Begin() {
  element->SelectSubscription = [this] {
    analytics->ReceiveEvent("Subscription_Button_Clicked");
    openMenu->Dispatch(SubscriptionMenuSender::HUD);
  };
  connections += updates->Register(
      [this](float) {
        Show(!subscriptions->HasActiveSubscription() && subscriptions->IsSubscriptionAvailableForPurchase());
      },
      offersInterval);
}
