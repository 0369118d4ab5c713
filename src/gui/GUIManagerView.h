#pragma once
#include <memory>
#include <vector>

#include "architecture/ContextSignals.h"
#include "gui/GuiPlayfieldInteractionStateView.h"
#include "gui/PopupGUIManager.h"
#include "playfield/PlayfieldSignals.h"
#include "playfield/input/IInputModel.h"

// Updates every canvas of the playfield and passes it the touches, in this order: videos and the store's dialogs,
// canvases in front of popups, popups, screens, HUD, overlays above the segments, blocker. Touches that no canvas takes
// go to the playfield's camera.
// Created at the session's start.
class GUIManagerView final : public Component {
 public:
  void Created() override;

 private:
  void UpdateInput(IInputState& input);
  void AddOverlay(const std::shared_ptr<ICanvasFacade>& overlay);

  Inject<NewInputSignal, ViewChannel::Gui> newInput;
  Inject<SetViewsActiveSignal> setViewsActive;
  Inject<OverlayUICreatedSignal> overlayCreated;
  Inject<ScreenOverlayBlockerChangeStateSignal> blockerChanged;
  Inject<PopupGUIManager> popups;
  Inject<GuiPlayfieldInteractionStateView> screens;

  Handle<SceneObject> overlaysRoot;
  std::vector<std::shared_ptr<ICanvasFacade>> overlays;
  std::unique_ptr<CanvasFacade<OverlayBlockerMV>> blocker;
  bool isRunning = false;
};
