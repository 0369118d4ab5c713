#pragma once
#include "economy/IBoosterProxy.h"
#include "economy/IResourceProxy.h"
#include "gui/PopupMV.h"
#include "gui/hud/HudSignals.h"
#include "runtime/ScreenSignals.h"

// For popups that show what the player has bought or was given. Boosters among it are in stock, and start only when the
// player starts them: "Use" leads there.
class PopupGiftMV final : public PopupMV {
 public:
  void Initialize(const std::any& parameters) override;

  Property<bool> HasBoosters{this, "HasBoosters"};  // among the rewards that the popup shows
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
