#pragma once
#include <deque>
#include <memory>

#include "architecture/CanvasFacade.h"
#include "architecture/MVCSSConfigurableContext.h"
#include "gui/PopupMV.h"
#include "runtime/PopupSignals.h"
#include "services/LocalRewardedVideoNetwork.h"
#include "services/LocalStore.h"

// Shows requested popups one at a time, in the order of the requests.
class PopupQueue {
 public:
  void QueuePopup(const IPopupParameters& request);
  void UpdateInput(SceneObject& root, IInputState& input);
  void ClosePopups(std::string_view prefabName);
  bool HasPopup() const { return active || !waiting.empty(); }
  bool HasPopup(std::string_view prefabName) const;

 private:
  void Show(SceneObject& root, const IPopupParameters& request);
  void Close();

  std::deque<IPopupParameters> waiting;
  std::unique_ptr<CanvasFacade<PopupMV>> active;
  IPopupParameters activeParameters;
  Connection completed;
};

// Queues requests for popups from the start of the application on, and shows them as soon as there is a playfield.
// Videos and the store's dialogs, which a platform would draw itself, have their own queue in front of everything else:
// the popup that asked for them may still be open.
class PopupGUIManager {
 public:
  void PostConstruct();
  // Both are called once a frame: UpdatePlatformInput() before all other canvases, and UpdateInput() before the
  // canvases behind popups.
  void UpdatePlatformInput(IInputState& input) { platform.UpdateInput(*root, input); }
  void UpdateInput(IInputState& input) { popups.UpdateInput(*root, input); }
  bool HasPopup() const { return popups.HasPopup() || platform.HasPopup(); }
  bool HasPopup(std::string_view prefabName) const { return popups.HasPopup(prefabName); }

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
