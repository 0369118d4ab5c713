#include "shop/hud/HudOfferHandlers.h"

#include "configuration/catalogue/WorldDefinitions.h"

namespace {

constexpr float offersInterval = 0.5f;
constexpr float ticksPerMillisecond = IClock::ticksPerSecond / 1000;

}  // namespace

// ---- Discount

void HudDiscountForAdsHandler::Register(HudContext& hud) {
  filled = &hud;
  connections += started->Add([this](ChargeModificationItem&) { Refresh(); });
  connections += finished->Add([this](ChargeModificationItem&) { Refresh(); });
  connections += locationChanged->Add([this](auto&&...) { Refresh(); });
  connections += updates->Register([this](float) { Refresh(); }, offersInterval, offersInterval);
  // The answer may come before this returns, or never.
  registerUnlock->Dispatch(UnlockCriteriaType::DiscountForAds, this, [this](const UnlockedInformation&) {
    element = std::make_shared<HudDiscountForAdsContext>();
    element->SelectDiscountForAds = [this] { openPopup->Dispatch(Page()); };
    filled->DiscountForAds = element;
    Refresh();
  });
}

void HudDiscountForAdsHandler::Unregister() {
  connections.Clear();
  unregisterUnlock->Dispatch(UnlockCriteriaType::DiscountForAds, this);
  element = nullptr;
  if (HudContext* left = std::exchange(filled, nullptr)) left->DiscountForAds = nullptr;
}

BoosterMenuPage HudDiscountForAdsHandler::Page() const {
  return location->CurrentLocationType() == LocationType::Event ? BoosterMenuPage::Events : BoosterMenuPage::Global;
}

void HudDiscountForAdsHandler::Refresh() {
  if (!element) return;
  const ChargeModificationDefinition* discount = discounts->FindDiscountForAds(Page());
  const int64_t left = discount ? discounts->GetDurationLeft(*discount) : 0;
  element->TimeLeft = float(left / IClock::ticksPerSecond);  // in whole seconds: each change writes the text anew
  element->IsActive = left > 0;
}

// ---- Gift

void HudWatchAdsHandler::Register(HudContext& hud) {
  filled = &hud;
  Show(gift->Enabled());
  connections += stateChanged->Add([this](bool enabled) { Show(enabled); });
  connections += updates->Register([this](float) { Refresh(); });
}

void HudWatchAdsHandler::Unregister() {
  connections.Clear();
  element = nullptr;
  if (HudContext* left = std::exchange(filled, nullptr)) left->WatchAds = nullptr;
}

void HudWatchAdsHandler::Show(bool enabled) {
  if (enabled == bool(element)) return;
  element = enabled ? std::make_shared<HudWatchAdsContext>() : nullptr;
  if (element) {
    element->TotalDuration = float(gift->WatchAdsEnableDuration()) / ticksPerMillisecond;
    element->SelectWatchAds = [this] { openMenu->Dispatch(); };
    Refresh();
  }
  filled->WatchAds = element;
}

void HudWatchAdsHandler::Refresh() {
  if (element) element->DurationLeft = float(gift->GetCurrentStateTimeLeft()) / ticksPerMillisecond;
}

// ---- Membership

void HudSubscriptionHandler::Register(HudContext& hud) {
  filled = &hud;
  element = std::make_shared<HudSubscriptionContext>();
  element->SelectSubscription = [this] {
    analytics->ReceiveEvent("Subscription_Button_Clicked");
    openMenu->Dispatch(SubscriptionMenuSender::HUD);
  };
  timer = updates->Register(
      [this](float) {
        const bool isOffered =
            !subscriptions->HasActiveSubscription() && subscriptions->IsSubscriptionAvailableForPurchase();
        filled->Subscription = isOffered ? element : nullptr;
      },
      offersInterval);
}

void HudSubscriptionHandler::Unregister() {
  timer = {};
  if (HudContext* left = std::exchange(filled, nullptr)) left->Subscription = nullptr;
}
