#pragma once
#include <memory>
#include <string>
#include <vector>

#include "architecture/CanvasFacade.h"
#include "gui/FloatingMessages.h"
#include "gui/IGuiWindowQuery.h"
#include "gui/ITutorialUIOverlay.h"
#include "gui/OverlayCanvases.h"
#include "gui/PopupGUIManager.h"
#include "gui/Screens.h"
#include "profile/IProfileModel.h"
#include "profile/ProfileSignals.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"

// Manages all canvases with a fixed place on the screen, except popups: the HUD, the screens that signals open, and
// permanent canvases. Belongs to the GUIManagerView.
class GuiPlayfieldInteractionStateView final : public IGuiWindowQuery {
 public:
  // Builds all screens of the `Screens` table. They are hidden at first.
  void Initialize(SceneObject& parent);
  // Shows or hides the HUD and the floating messages. Hiding also closes all screens.
  void SetEnabled(bool enabled);
  // Both are called once a frame: UpdateCovers() before the popups, for canvases in front of them, and UpdateInput()
  // after the popups, for all others.
  void UpdateCovers(IInputState& input);
  void UpdateInput(IInputState& input);

  bool HasOpenedWindow() const override;
  bool HasOpenedScreen() const override;
  bool HasPopup() const override { return popups->HasPopup(); }
  bool HasPopup(std::string_view prefabName) const override { return popups->HasPopup(prefabName); }
  void CloseAllWindows();

 private:
  struct Screen {
    std::string name;
    std::unique_ptr<CanvasFacadeBase> canvas;  // null when the template is missing
    ScreenMV* viewModel = nullptr;             // only set for screens in the table
    ScreenTraits traits;
  };

  void ListenToSignals();
  void BuildScreens();
  void OpenScreen(size_t row, const std::function<void(ScreenMV&)>& attach);
  void ShowContext(std::string_view name, const ContextPointer& context, bool enabled);
  void OpenHud(std::string_view name, const ContextPointer& context);
  void CloseScreen(std::string_view name);
  void CollectScreens(bool covers);
  void UpdateCollected(IInputState& input);
  template <class Popup>
  void OpenPopup();

  Inject<Context> context;
  Inject<PopupGUIManager> popups;
  Inject<IProfileModel> profile;
  Inject<IProfileSignals> profileSignals;
  Inject<CreatePopupSignal> createPopup;
  Inject<CloseAllUiScreensSignal> closeAll;
  Inject<AllUiScreensClosedSignal> allClosed;
  Inject<CloseUIScreenSignal> closeScreen;
  Inject<OpenUiScreenSignal> openScreen;
  Inject<CreateUiScreenSignal> createScreen;
  Inject<OpenHudSignal> openHud;
  Inject<OpenSurveyScreenSignal> openSurvey;
  Inject<OpenSpeedBoostScreenSignal> openSpeedBoost;
  Inject<OpenRainbowBoosterScreenSignal> openRainbowBooster;
  Inject<OpenLoadingIndicatorScreenSignal> openLoadingIndicator;
  Inject<CloseLoadingIndicatorScreenSignal> closeLoadingIndicator;

  Screens* table = nullptr;
  Handle<SceneObject> root;
  std::vector<Screen> screens;         // in the order of the table
  std::vector<Screen> contextScreens;  // the screen that was opened last is at the end
  std::unique_ptr<CanvasFacade<DefaultMV>> hud;
  std::unique_ptr<CanvasFacade<FloatingMessageOverlayMV>> floatingMessages;
  std::unique_ptr<CanvasFacade<LoadingIndicatorScreenMV>> loadingIndicator;
  std::shared_ptr<ITutorialUIOverlay> tutorial;
  std::vector<CanvasFacadeBase*> updated;  // the canvases to update in this frame; a member to avoid new allocations
  Connections connections;
};
