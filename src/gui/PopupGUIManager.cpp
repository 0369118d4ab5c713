#include "gui/PopupGUIManager.h"

#include <algorithm>

#include "architecture/CanvasFactory.h"
#include "configuration/IAdConfiguration.h"
#include "engine/ContextHolder.h"
#include "gui/SmallPopups.h"

void PopupQueue::QueuePopup(const IPopupParameters& request) {
  if (!request.ForceSingle || !HasPopup(request.PrefabName)) waiting.push_back(request);
}

bool PopupQueue::HasPopup(std::string_view prefabName) const {
  const auto isMeant = [prefabName](const IPopupParameters& popup) { return popup.PrefabName == prefabName; };
  return (active && isMeant(activeParameters)) || std::any_of(waiting.begin(), waiting.end(), isMeant);
}

// Both calls may close the popup, so `active` is checked each time.
void PopupQueue::UpdateInput(SceneObject& root, IInputState& input) {
  if (active) active->Update(input.deltaTime);
  if (active) active->UpdateInput(input);
  if (active || waiting.empty()) return;
  const IPopupParameters next = std::move(waiting.front());
  waiting.pop_front();
  Show(root, next);
}

void PopupQueue::Show(SceneObject& root, const IPopupParameters& request) {
  activeParameters = request;
  active = CanvasFactory::Build<PopupMV>(root, request.PrefabName);
  if (!active) return Close();  // the requester still expects its callback
  active->SetSortingOrder(request.SortingOrder);
  PopupMV& popup = *active->canvasMV;
  completed = popup.Completed.Add([this] { Close(); });
  if (const auto* context = std::any_cast<ContextPointer>(&request.Parameters))
    ContextHolder::Of(popup.Object()).SetContext(*context);
  popup.Initialize(request.Parameters);
  if (active) active->Update(0);
}

// Closed popups leave the queue before their callbacks are called: a callback may request the same popup again, which
// must stay.
void PopupQueue::ClosePopups(std::string_view prefabName) {
  const auto isMeant = [prefabName](const IPopupParameters& popup) { return popup.PrefabName == prefabName; };
  std::vector<IPopupParameters> withdrawn;
  std::copy_if(waiting.begin(), waiting.end(), std::back_inserter(withdrawn), isMeant);
  std::erase_if(waiting, isMeant);
  if (active && isMeant(activeParameters)) Close();
  for (const IPopupParameters& popup : withdrawn)
    if (popup.ClosedCallback) popup.ClosedCallback(popup.Parameters);
}

// Often called from a button of the popup itself. The callback may request the next popup.
void PopupQueue::Close() {
  completed.Disconnect();
  active.reset();
  const IPopupParameters closed = std::exchange(activeParameters, {});
  if (closed.ClosedCallback) closed.ClosedCallback(closed.Parameters);
}

// IAdConfiguration isn't bound yet at this time, so it is only looked up when a video is shown.
void PopupGUIManager::PostConstruct() {
  connections += createPopup->Add([this](const IPopupParameters& request) { popups.QueuePopup(request); });
  connections += closePopup->Add([this](std::string_view prefabName) { popups.ClosePopups(prefabName); });
  connections += showVideo->Add([this](const std::function<void(bool)>& finished) {
    const int32_t seconds = context->Get<IAdConfiguration>()->mockAdDurationInSeconds();
    const PopupAdPlaceholderMV::PopupAdPlaceholderParameter video{seconds, [finished] { finished(true); }};
    platform.QueuePopup(PopupParameters<PopupAdPlaceholderMV>(video, platformOrder));
  });
  connections += showStoreDialog->Add([this](const StoreProduct& product, const std::function<void(bool)>& answer) {
    platform.QueuePopup(PopupParameters<StoreDialogMV>(StoreDialogMV::Question{product, answer}, platformOrder));
  });
}
