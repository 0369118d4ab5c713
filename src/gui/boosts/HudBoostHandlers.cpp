/*
 * Keeps three boost buttons of the HUD up to date by polling. Each handler sets its click actions
 * and registers an update in Begin; the update then decides whether the element is shown and, for
 * the speed and rainbow boosts, copies the state and remaining time into it. Clicks start a boost
 * or open a screen through signals.
 */
#include "gui/boosts/HudBoostHandlers.h"

#include <cmath>

#include "base/Numbers.h"

namespace {

float TimeLeftOf(const ISpeedBoost& boost) {
  return boost.IsSpeedBoosted() ? boost.SpeedBoostSecondsLeft() : boost.BoostInactivitySecondsLeft();
}

}  // namespace

// ---- Speed

void HudSpeedBoostHandler::Begin() {
  element->SelectSpeedBoostBird = [this] { Select(); };
  nonBird->SelectSpeedBoost = [this] { Select(); };
  connections += updates->Register([this](float) { Refresh(); }, updateInterval);
}

void HudSpeedBoostHandler::Unregister() {
  // The base class is given only the SpeedBoostBird slot, so the slot of the other variant has to
  // be cleared here.
  if (hud) hud->SpeedBoostNonBird = nullptr;
  HudElementHandler::Unregister();
}

void HudSpeedBoostHandler::Refresh() {
  const bool isOffered = ads->GetRVAvailable(RVContext::RainbowBoost) && tutorial->IsHudUnlocked();
  const bool hasBird = boost->IsRainbowBirdEnabled();
  const bool isMember = subscriptions->HasActiveSubscription();
  // With the bird enabled, a player without a subscription sees this element only while the boost
  // runs. Since the two conditions need opposite values of hasBird, both variants can't show at
  // once.
  const bool showsBird = isOffered && hasBird && (isMember || boost->IsSpeedBoosted());
  const bool showsNonBird = isOffered && !hasBird && !IsOnEvent();
  if (showsBird) {
    element->IsSubscriptionActive = isMember;
    element->IsTropicalEventLocation = IsOnEvent();
    Update(*element);
  }
  if (showsNonBird) Update(*nonBird);
  Show(showsBird);
  hud->SpeedBoostNonBird = showsNonBird ? nonBird : nullptr;
}

// A template because the two contexts share no base class for these properties, only their names.
template <class Look>
void HudSpeedBoostHandler::Update(Look& look) const {
  look.IsSpeedBoosted = boost->IsSpeedBoosted();
  look.IsBoostInactive = boost->IsBoostInactive();
  look.TimeLeft = Truncate<int32_t>(double(TimeLeftOf(*boost)));
}

void HudSpeedBoostHandler::Select() {
  if (boost->IsBoostInactive()) return;
  // The order matters: the current subscription is dereferenced only after an active one is
  // confirmed.
  const bool isFree =
      subscriptions->HasActiveSubscription() && subscriptions->CurrentSubscription()->IsSpeedBoostFree();
  if (isFree)
    start->Dispatch();
  else
    openPopup->Dispatch();
}

// ---- Rainbow

void HudRainbowBoostHandler::Begin() {
  element->SelectRainbowBoost = [this] { openPopup->Dispatch(); };
  connections += updates->Register([this](float) { Refresh(); });
}

void HudRainbowBoostHandler::Refresh() {
  const bool isShown =
      boost->IsSpeedBoosted() || boost->IsBoostInactive() || ads->GetRVAvailable(RVContext::RainbowBoost);
  if (isShown) {
    element->IsActive = boost->IsSpeedBoosted();
    // Whole seconds, because each change updates the text.
    element->TimeLeft = std::floor(TimeLeftOf(*boost));
  }
  Show(isShown);
}

// ---- Profit

void HudProfitBoostHandler::Begin() {
  currency = &resources->GetLocationResourceDefinition();
  element->SelectProfitBoost = [this] {
    // Screens are closed first, because the profit menu drops its context when it hears that all
    // screens are closed. Closing after opening would take the new menu down too.
    closeScreens->Dispatch();
    openMenu->Dispatch(*currency);
  };
  connections += updates->Register([this](float) { Show(IsShown()); }, updateInterval);
}

bool HudProfitBoostHandler::IsShown() const {
  // Relies on the order of the TutorialState values: a state inserted before ConveyorUpgrade hides
  // the button as well.
  if (tutorial->GetState() <= TutorialState::ConveyorUpgrade) return false;
  // Past the tutorial, the button is hidden only if three things meet: the location uses the soft
  // currency, a subscription is active and the setting is off.
  return currency != &resources->SoftCurrency() || !subscriptions->HasActiveSubscription() ||
         configuration->GetValue(SubscriptionConfigTypes::SubscriptionAdsBoosterRemainsInHud, true);
}
