#include "gui/boosts/HudBoostHandlers.h"

#include <cmath>

#include "base/Numbers.h"

namespace {

float TimeLeftOf(const ISpeedBoost& boost) {
  return boost.IsSpeedBoosted() ? boost.SpeedBoostSecondsLeft() : boost.BoostInactivitySecondsLeft();
}

}  // namespace

// ---- Speed

void HudSpeedBoostHandler::Register(HudContext& hud) {
  filled = &hud;
  bird = std::make_shared<HudSpeedBoostBirdContext>();
  bird->SelectSpeedBoostBird = [this] { Select(); };
  nonBird = std::make_shared<HudSpeedBoostNonBirdContext>();
  nonBird->SelectSpeedBoost = [this] { Select(); };
  timer = updates->Register([this](float) { Refresh(); }, updateInterval);
}

void HudSpeedBoostHandler::Unregister() {
  timer.Disconnect();
  if (HudContext* left = std::exchange(filled, nullptr)) {
    left->SpeedBoostBird = nullptr;
    left->SpeedBoostNonBird = nullptr;
  }
}

void HudSpeedBoostHandler::Refresh() {
  const bool isOffered = ads->GetRVAvailable(RVContext::RainbowBoost) && tutorial->IsHudUnlocked();
  const bool hasBird = boost->IsRainbowBirdEnabled();
  const bool isMember = subscriptions->HasActiveSubscription();
  const bool showsBird = isOffered && hasBird && (isMember || boost->IsSpeedBoosted());
  const bool showsNonBird = isOffered && !hasBird && !IsOnEvent();
  if (showsBird) {
    bird->IsSubscriptionActive = isMember;
    bird->IsTropicalEventLocation = IsOnEvent();
    Show(*bird);
  }
  if (showsNonBird) Show(*nonBird);
  filled->SpeedBoostBird = showsBird ? bird : nullptr;
  filled->SpeedBoostNonBird = showsNonBird ? nonBird : nullptr;
}

template <class Element>
void HudSpeedBoostHandler::Show(Element& element) const {
  element.IsSpeedBoosted = boost->IsSpeedBoosted();
  element.IsBoostInactive = boost->IsBoostInactive();
  element.TimeLeft = Truncate<int32_t>(double(TimeLeftOf(*boost)));
}

void HudSpeedBoostHandler::Select() {
  if (boost->IsBoostInactive()) return;
  const bool isFree =
      subscriptions->HasActiveSubscription() && subscriptions->CurrentSubscription()->IsSpeedBoostFree();
  isFree ? start->Dispatch() : openPopup->Dispatch();
}

// ---- Rainbow

void HudRainbowBoostHandler::Register(HudContext& hud) {
  filled = &hud;
  element = std::make_shared<HudRainbowBoostContext>();
  element->SelectRainbowBoost = [this] { openPopup->Dispatch(); };
  timer = updates->Register([this](float) { Refresh(); });
}

void HudRainbowBoostHandler::Unregister() {
  timer.Disconnect();
  if (HudContext* left = std::exchange(filled, nullptr)) left->RainbowBoost = nullptr;
}

void HudRainbowBoostHandler::Refresh() {
  const bool isShown =
      boost->IsSpeedBoosted() || boost->IsBoostInactive() || ads->GetRVAvailable(RVContext::RainbowBoost);
  if (isShown) {
    element->IsActive = boost->IsSpeedBoosted();
    // In whole seconds: each change writes the text anew.
    element->TimeLeft = std::floor(TimeLeftOf(*boost));
  }
  filled->RainbowBoost = isShown ? element : nullptr;
}

// ---- Profit

void HudProfitBoostHandler::Register(HudContext& hud) {
  filled = &hud;
  currency = &resources->GetLocationResourceDefinition();
  element = std::make_shared<HudProfitBoostContext>();
  element->SelectProfitBoost = [this] {
    closeScreens->Dispatch();
    openMenu->Dispatch(*currency);
  };
  timer = updates->Register([this](float) { Refresh(); }, updateInterval);
}

void HudProfitBoostHandler::Unregister() {
  timer.Disconnect();
  if (HudContext* left = std::exchange(filled, nullptr)) left->ProfitBoost = nullptr;
}

void HudProfitBoostHandler::Refresh() { filled->ProfitBoost = IsShown() ? element : nullptr; }

bool HudProfitBoostHandler::IsShown() const {
  if (tutorial->GetState() <= TutorialState::ConveyorUpgrade) return false;
  return currency != &resources->SoftCurrency() || !subscriptions->HasActiveSubscription() ||
         configuration->GetValue(SubscriptionConfigTypes::SubscriptionAdsBoosterRemainsInHud, true);
}
