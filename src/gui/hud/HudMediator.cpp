#include "gui/hud/HudMediator.h"

class PopupQuitApplicationMV;

namespace {

constexpr int32_t quitPopupOrder = 110;

// For elements that are only a button.
template <class Element>
class HudSimpleHandler final : public IHudHandler {
 public:
  explicit HudSimpleHandler(HudContext::Slot<Element>& filled) : slot(filled) {}
  void Unregister() override { slot = nullptr; }

 private:
  HudContext::Slot<Element>& slot;
};

}  // namespace

void HudMediator::Initialize() {
  connections += locationChanged->Add([this](auto&&...) { Build(); });
  Build();
  connections += countdownStarted->Add([this](auto&&...) { worldMapChanged->Dispatch(); });
  connections += runningStarted->Add([this](auto&&...) { worldMapChanged->Dispatch(); });
  connections += worldMapChanged->Add([this] { Build(); });
  connections += updates->Register(
      [this](float) {
        if (const SpecialEventItem* event = ActiveEvent()) hud->IsEventEndsSoon = EndsSoon(*event);
      },
      1);
}

void HudMediator::Build() {
  handlers.UnregisterAll();
  hud = std::make_shared<HudContext>();
  const SpecialEventItem* event = ActiveEvent();
  hud->IsEventLocation = !IsGeneric();
  hud->IsEventEndsSoon = event && EndsSoon(*event);
  hud->SelectEscape = [this] { createPopup->Dispatch(PopupParameters<PopupQuitApplicationMV>({}, quitPopupOrder)); };

  if (IsGeneric()) AddSimple(&HudContext::Shop)->SelectShop = [this] { openShop->Dispatch(ShopSection::Subscription); };
  Add<HudCurrencyIndicatorsHandler>(MainCurrency(), resources->HardCurrency());
  AddSimple(&HudContext::Settings)->SelectSettings = [this] { openSettings->Dispatch(); };

  unlocking = {};
  if (tutorial->IsHudUnlocked())
    AddUnlockedElements();
  else
    unlocking = tutorialStateChanged->Add([this](TutorialState) {
      if (!tutorial->IsHudUnlocked()) return;
      unlocking = {};
      AddUnlockedElements();
    });
  openHud->Dispatch("HudMV", hud);
}

void HudMediator::AddUnlockedElements() {
  if (IsGeneric()) {
    AddSimple(&HudContext::DailyReward)->SelectDailyReward = [this] { openDailyRewards->Dispatch(); };
    Add<HudResearchHandler>();
  }
  Add<HudNavigationHandler>();
  AddSimple(&HudContext::BoostMenu)->SelectBoostMenu = [this] {
    openBoosterMenu->Dispatch(IsGeneric() ? BoosterMenuPage::Global : BoosterMenuPage::Events);
  };
  const auto worldMap = AddSimple(&HudContext::WorldMap);
  worldMap->IsWorldMapEventActive = profile->Profile()->somethingNewOnWorldMap;
  worldMap->SelectWorldmap = [this] { openWorldMap->Dispatch(); };
}

template <class Handler, class... Arguments>
void HudMediator::Add(Arguments&... arguments) {
  const std::shared_ptr<Handler> handler = context->Make<Handler>();
  handlers.Add(handler);
  handler->Register(*hud, arguments...);
}

template <class Element>
std::shared_ptr<Element> HudMediator::AddSimple(HudContext::Slot<Element> HudContext::*slot) {
  const auto element = std::make_shared<Element>();
  (*hud).*slot = element;
  handlers.Add(std::make_shared<HudSimpleHandler<Element>>((*hud).*slot));
  return element;
}

ResourceDefinition& HudMediator::MainCurrency() const {
  const SpecialEventItem* event = IsGeneric() ? nullptr : ActiveEvent();
  return event ? *event->Definition()->mainResource : resources->SoftCurrency();
}

// ---- Special events

SpecialEventItem* HudMediator::ActiveEvent() const {
  for (SpecialEventItem* event : items->GetItems<SpecialEventItem>())
    if (event->IsCountdownStarted() && !event->IsFinishedOrExpiredSet()) return event;
  return nullptr;
}

bool HudMediator::EndsSoon(const SpecialEventItem& event) const {
  if (!event.IsRunning()) return false;
  for (const SpecialEventDateDefinition* date : items->Definitions().GetDefinitions<SpecialEventDateDefinition>())
    if (date->specialEvent == event.Definition() && date->specialEventDateId == event.eventDateId)
      return event.expireTime - clock->Ticks() < date->eventEndsSoonDuration;
  return false;
}
