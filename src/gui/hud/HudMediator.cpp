/*
 * Turns the table of elements into live handlers that write to one shared context, and hands that
 * context to the HUD screen. A build goes through the table twice: the rows marked fromStart are
 * added at once, the others when the tutorial allows it. A rebuild replaces both the handlers and
 * the context.
 */
#include "gui/hud/HudMediator.h"

#include "base/Log.h"

class PopupQuitApplicationMV;

namespace {

constexpr int32_t quitPopupOrder = 110;

}  // namespace

void HudMediator::Initialize() {
  connections += locationChanged->Add([this](auto&&...) { Build(); });
  Build();
  connections += countdownStarted->Add([this](auto&&...) { worldMapChanged->Dispatch(); });
  connections += runningStarted->Add([this](auto&&...) { worldMapChanged->Dispatch(); });
  connections += worldMapChanged->Add([this] { Build(); });
  // Registered after the first Build, because RefreshEvent writes to hud, which is null until
  // then.
  connections += updates->Register([this](float) { RefreshEvent(); }, 1);
}

void HudMediator::RefreshEvent() {
  const SpecialEventItem* event = specialEvents->ActiveEvent();
  hud->IsEventEndsSoon = event && specialEvents->IsSpecialEventEndsSoon(*event);
}

void HudMediator::Build() {
  // The old handlers hold on to the old context, so they must empty their slots before it is
  // replaced.
  Clear();
  hud = std::make_shared<HudContext>();
  hud->IsEventLocation = !IsGeneric();
  RefreshEvent();
  hud->SelectEscape = [this] { createPopup->Dispatch(PopupParameters<PopupQuitApplicationMV>({}, quitPopupOrder)); };

  AddElements(true);
  // Drops a subscription left by an earlier build, which would otherwise add the late rows a
  // second time.
  unlocking = {};
  if (tutorial->IsHudUnlocked())
    AddElements(false);
  else
    unlocking = tutorialStateChanged->Add([this](TutorialState) {
      if (!tutorial->IsHudUnlocked()) return;
      unlocking = {};
      AddElements(false);
    });
  openHud->Dispatch("HudMV", hud);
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
