#pragma once
#include <deque>
#include <memory>

#include "architecture/CanvasFacade.h"
#include "architecture/MVCSSConfigurableContext.h"
#include "gui/PopupMV.h"
#include "runtime/PopupSignals.h"
#include "services/LocalRewardedVideoNetwork.h"
#include "services/LocalStore.h"

// Shows requested popups one after the other, the oldest request first.
class PopupQueue {
 public:
  void QueuePopup(const IPopupParameters& request);
  void UpdateInput(SceneObject& root, IInputState& input);
  void ClosePopups(std::string_view prefabName);
  bool HasPopup() const { return active || !waiting.empty(); }

 private:
  void Show(SceneObject& root, const IPopupParameters& request);
  void Close();

  std::deque<IPopupParameters> waiting;
  std::unique_ptr<CanvasFacade<PopupMV>> active;
  IPopupParameters activeParameters;
  Connection completed;
};

// Collects the requests for popups from the start of the application on, and shows them as soon as there is a playfield
// to show them over. What the platform would draw itself, videos and the store's dialogs, stands in a queue of its own,
// in front of everything: the popup that asked for it may still be open.
class PopupGUIManager {
 public:
  void PostConstruct();
  // Once a frame: the platform's before anyone else gets the input, popups before all that lies behind them.
  void UpdatePlatformInput(IInputState& input) { platform.UpdateInput(*root, input); }
  void UpdateInput(IInputState& input) { popups.UpdateInput(*root, input); }
  bool HasPopup() const { return popups.HasPopup() || platform.HasPopup(); }

 private:
  static constexpr int32_t platformOrder = 1000;

  Inject<SceneObject, ContextElement::ContextView> root;
  Inject<CreatePopupSignal> createPopup;
  Inject<ClosePopupSignal> closePopup;
  Inject<ShowVideoPlaceholderSignal> showVideo;
  Inject<ShowStoreDialogSignal> showStoreDialog;
  Inject<Context> context;

  PopupQueue popups;
  PopupQueue platform;
  Connections connections;
};
