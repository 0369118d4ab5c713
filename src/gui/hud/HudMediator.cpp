#include "gui/hud/HudMediator.h"

#include "base/Log.h"

class PopupQuitApplicationMV;

namespace {

constexpr int32_t quitPopupOrder = 110;

// The numbers of the offers among the template's controls. More useful controls have lower numbers and appear first.
constexpr int32_t firstOffer = 10, lastOffer = 16;
constexpr float timeBetweenControls = 0.25f;
constexpr float longestWait = 60;

}  // namespace

void HudMediator::Initialize() {
  connections += locationChanged->Add([this](auto&&...) { Build(); });
  Build();
  connections += countdownStarted->Add([this](auto&&...) { worldMapChanged->Dispatch(); });
  connections += runningStarted->Add([this](auto&&...) { worldMapChanged->Dispatch(); });
  connections += worldMapChanged->Add([this] { Build(); });
  connections += updates->Register([this](float) { RefreshEvent(); }, 1);
}

void HudMediator::RefreshEvent() {
  const SpecialEventItem* event = specialEvents->ActiveEvent();
  hud->IsEventEndsSoon = event && specialEvents->IsSpecialEventEndsSoon(*event);
}

void HudMediator::Build() {
  Clear();
  hud = std::make_shared<HudContext>();
  hud->IsEventLocation = !IsGeneric();
  RefreshEvent();
  hud->SelectEscape = [this] { createPopup->Dispatch(PopupParameters<PopupQuitApplicationMV>({}, quitPopupOrder)); };

  AddElements(true);
  unlocking = {};
  if (tutorial->IsHudUnlocked())
    AddElements(false);
  else
    unlocking = tutorialStateChanged->Add([this](TutorialState) {
      if (tutorial->IsHudUnlocked()) Unlock();
    });
  openHud->Dispatch("HudMV", hud);
}

void HudMediator::Unlock() {
  hud->Arrived = 0;
  AddElements(false);
  secondsUnlocked = 0;
  hasTriedOne = tutorial->GetState() == TutorialState::SpeedBooster;  // whose booster must not wait
  unlocking = updates->Register([this](float) { BringIn(); }, timeBetweenControls);
}

// Shows the next control, but only while no window hides the HUD. Offers wait until the player has opened and closed a
// window, or until `longestWait` seconds have passed.
void HudMediator::BringIn() {
  secondsUnlocked += timeBetweenControls;
  if (windows->HasOpenedWindow() || windows->HasPopup()) {
    hasTriedOne |= hud->Arrived > 0;
    return;
  }
  if (hud->Arrived == firstOffer && !hasTriedOne && secondsUnlocked < longestWait) return;
  hud->Arrived = hud->Arrived + 1;
  if (hud->Arrived > lastOffer) unlocking = {};
}

void HudMediator::AddElements(bool fromStart) {
  for (const HudElements::Row& row : HudElements::Of(*context).Rows()) {
    if (row.traits.fromStart != fromStart || !(IsGeneric() ? row.traits.onGeneric : row.traits.onEvent)) continue;
    handlers.push_back(row.make(*context));
    handlers.back()->Register(*hud);
  }
}

// An exception in one handler doesn't keep the others from being unregistered.
void HudMediator::Clear() {
  for (const auto& handler : std::exchange(handlers, {})) Guarded("HudMediator", [&] { handler->Unregister(); });
}
