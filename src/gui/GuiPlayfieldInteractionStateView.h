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

// Everything that stands still on the screen while the player looks at the playfield, except popups: the HUD, the
// screens that signals open, and what is always present. Belongs to the GUI manager.
class GuiPlayfieldInteractionStateView final : public IGuiWindowQuery {
 public:
  // Builds all screens of the table, hidden.
  void Initialize(SceneObject& parent);
  // Shows what is always present; hiding also closes all screens.
  void SetEnabled(bool enabled);
  // Once a frame: first what covers even popups, and after the popups the rest.
  void UpdateCovers(IInputState& input);
  void UpdateInput(IInputState& input);

  bool HasOpenedWindow() const override;
  bool HasPopup() const override { return popups->HasPopup(); }
  void CloseAllWindows();

 private:
  struct Screen {
    std::string name;
    std::unique_ptr<CanvasFacadeBase> canvas;  // none when its template is missing
    ScreenMV* viewModel = nullptr;             // of screens in the table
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
  std::vector<Screen> contextScreens;  // the one opened last at the end
  std::unique_ptr<CanvasFacade<DefaultMV>> hud;
  std::unique_ptr<CanvasFacade<FloatingMessageOverlayMV>> floatingMessages;
  std::unique_ptr<CanvasFacade<LoadingIndicatorScreenMV>> loadingIndicator;
  std::shared_ptr<ITutorialUIOverlay> tutorial;
  std::vector<CanvasFacadeBase*> updated;  // in this frame; kept for its memory
  Connections connections;
};
