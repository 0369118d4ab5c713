#pragma once
#include "economy/BoosterSignals.h"
#include "economy/IBoosterProxy.h"
#include "economy/IResourceProxy.h"
#include "economy/ISuperBuildingBoosterProxy.h"
#include "gui/PopupMV.h"
#include "gui/hud/HudSignals.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"

// The view model of popups that show what the player has bought or was given. Boosters are added to the stock and don't
// start by themselves: the button "Use" starts one.
class PopupGiftMV final : public PopupMV {
 public:
  void Initialize(const std::any& parameters) override;

  Property<bool> HasBoosters{this, "HasBoosters"};  // the shown rewards contain boosters
  Action OnCloseSelected{this, "OnCloseSelected", [this] { InvokeCompleted(); }};
  Action OnUseSelected{this, "OnUseSelected", [this] { UseBooster(); }};

 private:
  void UseBooster();
  bool TryStart();

  Inject<IBoosterProxy> boosters;
  Inject<ISuperBuildingBoosterProxy> buildingBoosters;
  Inject<IResourceProxy> resources;
  Inject<ActivateBoostersSignal> activate;
  Inject<SuperBuildingBoostActivatedSignal> activateForBuildings;
  Inject<CreatePopupSignal> createPopup;
  Inject<CloseAllUiScreensSignal> closeScreens;
  Inject<OpenBoosterMenuSignal> openBoosters;

  EntityDefinition* booster = nullptr;  // null when there is none, or when the player must choose between several kinds
  BoosterMenuPage page = BoosterMenuPage::Global;
};
