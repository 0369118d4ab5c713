#pragma once
#include <memory>
#include <vector>

#include "architecture/ContextSignals.h"
#include "gui/GuiPlayfieldInteractionStateView.h"
#include "gui/PopupGUIManager.h"
#include "playfield/PlayfieldSignals.h"
#include "playfield/input/IInputModel.h"

// Gives every canvas of the playfield its frames and touches: popups first, then screens, HUD, what floats over the
// segments, and the blocker. What they leave goes to the playfield's camera. The session's start makes it.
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
