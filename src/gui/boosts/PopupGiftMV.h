#pragma once
#include "economy/IBoosterProxy.h"
#include "economy/IResourceProxy.h"
#include "gui/PopupMV.h"
#include "gui/hud/HudSignals.h"
#include "runtime/ScreenSignals.h"

// The view model of popups that show what the player has bought or was given. Boosters are added to the stock and don't
// start by themselves: the button "Use" opens the booster menu.
class PopupGiftMV final : public PopupMV {
 public:
  void Initialize(const std::any& parameters) override;

  Property<bool> HasBoosters{this, "HasBoosters"};  // the shown rewards contain boosters
  Action OnCloseSelected{this, "OnCloseSelected", [this] { InvokeCompleted(); }};
  Action OnUseSelected{this, "OnUseSelected", [this] { OpenBoosters(); }};

 private:
  void OpenBoosters();

  Inject<IBoosterProxy> boosters;
  Inject<IResourceProxy> resources;
  Inject<CloseAllUiScreensSignal> closeScreens;
  Inject<OpenBoosterMenuSignal> openBoosters;

  BoosterMenuPage page = BoosterMenuPage::Global;
};
