/*
 * Opens, closes and updates screens and permanent canvases below one root object. Screens come in
 * two kinds: OpenScreen() shows a row of the `Screens` table and hands arguments to its view
 * model, while ShowContext() builds a canvas by name on first use and gives it a context. Both
 * kinds are kept for reuse, so closing only disables them. In each frame, UpdateCovers() and
 * UpdateInput() refill the shared list `updated` and walk it. Initialize() must run before
 * everything else, since it creates `root` and sets `table`.
 */
#include "gui/GuiPlayfieldInteractionStateView.h"

#include <algorithm>

#include "engine/ContextHolder.h"

class PopupDiskFull;
class PopupRainbowBoostMV;
class PopupSaveFailed;
class PopupSuperSpeedMV;
class PopupSurveyMV;

namespace {

constexpr int32_t coverOrder = 290;  // the loading indicator and transitions are in front of popups
constexpr int32_t hudOrder = 10;     // in front of the overlays above the segments, as the HUD gets input before them

bool IsOpen(const std::unique_ptr<CanvasFacadeBase>& canvas) { return canvas && canvas->IsEnabled(); }

void SetContext(const CanvasFacadeBase& canvas, const ContextPointer& context) {
  ContextHolder::Of(canvas.GetCanvas()->Object()).SetContext(context);
}

}  // namespace

void GuiPlayfieldInteractionStateView::Initialize(SceneObject& parent) {
  root = parent.CreateChild("GuiPlayfieldInteractionStateView");
  floatingMessages = CanvasFactory::Build<FloatingMessageOverlayMV>(*root);
  loadingIndicator = CanvasFactory::Build<LoadingIndicatorScreenMV>(*root);
  if (loadingIndicator) loadingIndicator->SetEnabled(false);
  table = &Screens::Of(*context);
  BuildScreens();
  table->open = [this](size_t row, const auto& attach) { OpenScreen(row, attach); };
  ListenToSignals();
  if (context->IsBound<ITutorialUIOverlay>()) {
    tutorial = context->Get<ITutorialUIOverlay>();
    tutorial->Initialize(*root);
  }
  // Keeps everything hidden until GUIManagerView gets its first input.
  SetEnabled(false);
}

void GuiPlayfieldInteractionStateView::ListenToSignals() {
  connections += closeAll->Add([this] { CloseAllWindows(); });
  connections += closeScreen->Add([this](std::string_view name) { CloseScreen(name); });
  connections +=
      openScreen->Add([this](std::string_view name, const ContextPointer& shown) { ShowContext(name, shown, true); });
  connections += createScreen->Add(
      [this](std::string_view name, const ContextPointer& shown) { ShowContext(name, shown, false); });
  connections += openHud->Add([this](std::string_view name, const ContextPointer& shown) { OpenHud(name, shown); });

  connections += openSurvey->Add([this] { OpenPopup<PopupSurveyMV>(); });
  connections += openSpeedBoost->Add([this] { OpenPopup<PopupSuperSpeedMV>(); });
  connections += openRainbowBooster->Add([this] { OpenPopup<PopupRainbowBoostMV>(); });
  connections +=
      profileSignals->DiskFull.Add([this] { createPopup->Dispatch(PopupParameters<PopupDiskFull>({}, 1, true)); });
  connections += profileSignals->SavingFailed.Add(
      [this] { createPopup->Dispatch(PopupParameters<PopupSaveFailed>({}, 1, true)); });

  // Without a template there is no indicator for the handlers below to use. Connections that don't
  // need it belong above this line, or they would be skipped as well.
  if (!loadingIndicator) return;
  connections += openLoadingIndicator->Add([this](float seconds) {
    loadingIndicator->SetEnabled(true);
    loadingIndicator->canvasMV->SetTimer(seconds);
  });
  connections += closeLoadingIndicator->Add([this] { loadingIndicator->SetEnabled(false); });
  connections += loadingIndicator->canvasMV->TimerFinished.Add([this] { loadingIndicator->SetEnabled(false); });
}

// The screens close at once, but the popup is only queued and appears when its turn comes.
template <class Popup>
void GuiPlayfieldInteractionStateView::OpenPopup() {
  CloseAllWindows();
  createPopup->Dispatch(PopupParameters<Popup>({}, 1));
}

// Enabling again brings back the HUD and the messages, but not the screens that were closed.
void GuiPlayfieldInteractionStateView::SetEnabled(bool enabled) {
  root->SetActive(enabled);
  if (!enabled) CloseAllWindows();
  if (hud) hud->SetEnabled(enabled);
  if (floatingMessages) floatingMessages->SetEnabled(enabled);
}

// ---- Screens of the table

// Builds the screens that were added to the table since the last call.
void GuiPlayfieldInteractionStateView::BuildScreens() {
  // The number of built screens is also the index of the next row: with 3 screens and 5 rows, rows
  // 3 and 4 are built. A row whose template is missing is stored with a null canvas, because
  // OpenScreen() needs screens[i] to belong to row i.
  while (screens.size() < table->Rows().size()) {
    const Screens::Row& row = table->Rows()[screens.size()];
    Screen screen{std::string(row.name), nullptr, nullptr, row.traits};
    screen.canvas = row.build(*root, row.name, screen.viewModel);
    if (screen.canvas) {
      // Hidden before it is first shown, the screen makes no sound. StartNow() lets it react to signals from its first
      // opening on.
      screen.canvas->SetEnabled(false);
      screen.viewModel->StartNow();
      connections += screen.viewModel->WindowClosed.Add([this] { CloseAllWindows(); });
    }
    screens.push_back(std::move(screen));
  }
}

void GuiPlayfieldInteractionStateView::OpenScreen(size_t row, const std::function<void(ScreenMV&)>& attach) {
  // A module may have added rows after Initialize().
  BuildScreens();
  const Screen& screen = screens[row];
  const PlayerProfile* player = profile->Profile();
  // Checked before anything closes, so that a refused request leaves the current screen open. A
  // tutorial state equal to `from` is enough.
  if (!screen.canvas || !player || player->tutorialState < screen.traits.from) return;
  CloseAllWindows();
  if (screen.traits.enabledFirst) screen.canvas->SetEnabled(true);
  attach(*screen.viewModel);
  screen.canvas->SetEnabled(true);
  // Updates the new screen without advancing time. If it opens while `updated` is being walked, it
  // isn't in that list yet.
  screen.canvas->Update(0);
}

// ---- Screens that show a context

void GuiPlayfieldInteractionStateView::ShowContext(std::string_view name, const ContextPointer& shown, bool enabled) {
  // With `enabled` false, the canvas is built and gets its context, but stays hidden until a later
  // call shows it.
  auto found = std::find_if(contextScreens.begin(), contextScreens.end(),
                            [name](const Screen& screen) { return screen.name == name; });
  if (found == contextScreens.end()) {
    // A failed build stays in the list with a null canvas, so later requests for this name don't
    // try again.
    contextScreens.push_back({std::string(name), CanvasFactory::Build<DefaultMV>(*root, name), nullptr, {}});
    // push_back() may reallocate the vector, which makes the old iterator invalid.
    found = contextScreens.end() - 1;
  }
  if (!found->canvas) return;
  SetContext(*found->canvas, shown);
  found->canvas->SetEnabled(enabled);
  // Moves this screen to the end and keeps the order of the others: showing A in A, B, C gives B,
  // C, A. CollectScreens() reads the list backwards, so A then comes first among canvases of the
  // same sorting order.
  std::rotate(found, found + 1, contextScreens.end());
}

// The first successful call builds the HUD. Later calls keep that canvas, whatever the name, and
// only replace its context.
void GuiPlayfieldInteractionStateView::OpenHud(std::string_view name, const ContextPointer& shown) {
  if (!hud) {
    hud = CanvasFactory::Build<DefaultMV>(*root, name, ScreenSpaceType::Camera);
    if (!hud) return;
    hud->SetSortingOrder(hudOrder);
  }
  SetContext(*hud, shown);
  hud->SetEnabled(true);
}

// ---- Closing

void GuiPlayfieldInteractionStateView::CloseScreen(std::string_view name) {
  // Unlike CloseAllWindows(), this also closes a canvas at or above coverOrder, and it doesn't
  // send allClosed.
  for (auto* list : {&contextScreens, &screens})
    for (Screen& screen : *list)
      if (screen.canvas && screen.name == name) screen.canvas->SetEnabled(false);
}

// Doesn't stop running transitions: they cover the change that closes the screens.
void GuiPlayfieldInteractionStateView::CloseAllWindows() {
  // Sent while the screens are still enabled, and also when none is open.
  allClosed->Dispatch();
  for (auto* list : {&screens, &contextScreens})
    for (size_t i = 0; i < list->size(); ++i)
      if (CanvasFacadeBase* canvas = (*list)[i].canvas.get(); canvas && canvas->SortingOrder() < coverOrder)
        canvas->SetEnabled(false);
}

bool GuiPlayfieldInteractionStateView::HasOpenedWindow() const {
  // Context screens are created with default traits, so each open one counts as a window.
  const auto isOpenWindow = [](const Screen& screen) { return screen.traits.isWindow && IsOpen(screen.canvas); };
  return std::any_of(screens.begin(), screens.end(), isOpenWindow) ||
         std::any_of(contextScreens.begin(), contextScreens.end(), isOpenWindow);
}

bool GuiPlayfieldInteractionStateView::HasOpenedScreen() const {
  const auto isOpen = [](const Screen& screen) { return IsOpen(screen.canvas); };
  return std::any_of(screens.begin(), screens.end(), isOpen) ||
         std::any_of(contextScreens.begin(), contextScreens.end(), isOpen);
}

// ---- Input

// Collects the enabled canvases. Those in front get the input first, so that a touch never reaches a control behind
// another canvas. Canvases that open during the update are updated from the next frame on.
void GuiPlayfieldInteractionStateView::CollectScreens(bool covers) {
  // The raw pointers stay valid during the walk, as closing a canvas doesn't destroy it and
  // reordering a list moves only its owner.
  updated.clear();
  const auto add = [this, covers](CanvasFacadeBase* canvas) {
    // An order of 290 is collected only for covers, an order of 289 only for the others.
    if (canvas && canvas->IsEnabled() && (canvas->SortingOrder() >= coverOrder) == covers) updated.push_back(canvas);
  };
  add(loadingIndicator.get());
  for (size_t i = contextScreens.size(); i-- > 0;) add(contextScreens[i].canvas.get());
  for (const Screen& screen : screens) add(screen.canvas.get());
  // The sort is stable, so canvases of equal order keep the sequence in which they were added: the
  // indicator, context screens from the newest to the oldest, then the table's screens.
  std::stable_sort(updated.begin(), updated.end(), [](const CanvasFacadeBase* a, const CanvasFacadeBase* b) {
    return a->SortingOrder() > b->SortingOrder();
  });
}

void GuiPlayfieldInteractionStateView::UpdateCollected(IInputState& input) {
  for (CanvasFacadeBase* canvas : updated) {
    canvas->Update(input.deltaTime);
    canvas->UpdateInput(input);
  }
}

void GuiPlayfieldInteractionStateView::UpdateCovers(IInputState& input) {
  CollectScreens(true);
  UpdateCollected(input);
}

void GuiPlayfieldInteractionStateView::UpdateInput(IInputState& input) {
  CollectScreens(false);
  // Added after sorting, so that the HUD gets input after all screens, whatever their sorting
  // order.
  if (hud) updated.push_back(hud.get());
  if (floatingMessages) updated.push_back(floatingMessages.get());
  UpdateCollected(input);
  if (tutorial) tutorial->UpdateInput(input);
}
