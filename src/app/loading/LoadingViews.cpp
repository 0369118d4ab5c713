/*
 * Joins the signals of the loading phase to its canvases. LoadingGUIView builds the loading screen
 * at once and each popup when a signal first asks for it, then passes frames and input on to those
 * that exist. Requests for consent and notices bring a callback, which is stored in the popup's
 * view model and runs when the player presses its button. These two popups are then hidden, not
 * destroyed, so the next request shows the same object again.
 */
#include "app/loading/LoadingViews.h"

#include <cmath>

#include "engine/Formats.h"

void LoadingScreenMV::Created() {
  Keep(progressed->Add([this](float target) { targetProgress = target; }));
}

void LoadingScreenMV::ModelUpdate(float deltaTime) {
  // Limits a slow frame to 0.02 of the bar: after a pause of 0.5 seconds it moves by 0.02, not by
  // half.
  const float step = std::clamp(deltaTime, 0.f, 0.02f);
  const float missing = targetProgress - LoadingProgress;
  // Within one step the target itself is taken, so the bar can't swing around it. With a step of
  // 0.02, 0.50 goes to 0.51 if that is the target; if the target is 0.30, copysign makes the step
  // negative and the bar goes to 0.48.
  LoadingProgress.Set(std::abs(missing) <= step ? targetProgress : LoadingProgress + std::copysign(step, missing),
                      true);
  LoadingProgressionString = FormatPercent(LoadingProgress * 100);
  ConfigSandBoxMode = sandbox->IsSandboxMode();
  // Dispatched again in each frame while the bar stays this high, so listeners must accept
  // repeated calls.
  if (LoadingProgress > 0.9999f) animationCompleted->Dispatch();
}

void GDPRPopup::Created() {
  LegalPage = settings->legalPage;
  // The flags start as opposites and flip together, so one click turns a refusal into consent and
  // the next turns it back.
  OnAcceptClick = [this] {
    sounds->PlayButtonClick();
    IsAccepted = !IsAccepted;
    IsRejected = !IsRejected;
  };
  OnOkClick = [this] { Confirm(); };
}

void GDPRPopup::Confirm() {
  sounds->PlayButtonClick();
  preferences->SetInt("GDPRConsentPrompted", 1);
  service->SetAccepted(IsAccepted);
  signals->ShowGdprAccepted.Dispatch(IsAccepted);
  // The member is emptied before the call, so a second press finds nothing to run and the callback
  // may store a new one.
  if (const auto callback = std::exchange(confirmed, nullptr)) callback();
}

void ForceUpdatePopup::Created() {
  HasStorePage = !settings->storePage.empty();
  OnUpdateButtonClicked = [this] { application->OpenStorePage(); };
}

void LoadingNoticePopup::Created() {
  OnConfirm = [this] {
    sounds->PlayButtonClick();
    if (const auto callback = std::exchange(confirmed, nullptr)) callback();
  };
}

void LoadingGUIView::Created() {
  Keep(enableSignal->Add([this] { Object().SetActive(true); }));
  Keep(disableSignal->Add([this] { Object().SetActive(false); }));
  Keep(forceUpdate->Add([this] {
    if (!forceUpdatePopup) forceUpdatePopup = CanvasFactory::Build<ForceUpdatePopup>(Object());
  }));
  Keep(gdprSignals->ShowGdprPopup.Add([this](std::function<void()> answered) { AskForConsent(std::move(answered)); }));
  Keep(notices->Add([this](const LoadingNotice& notice) { ShowNotice(notice); }));
  Keep(input->Add([this](IInputState& state) { PassInput(state); }));
  loadingScreen = CanvasFactory::Build<LoadingScreenMV>(Object());
}

void LoadingGUIView::Update(float delta) {
  if (loadingScreen) loadingScreen->Update(delta);
  if (gdprPopup) gdprPopup->Update(delta);
  if (noticePopup) noticePopup->Update(delta);
  if (forceUpdatePopup) forceUpdatePopup->Update(delta);
}

void LoadingGUIView::PassInput(IInputState& state) {
  // The order decides who gets the input first: the forced update comes before a notice, and a
  // notice before the question for consent.
  if (forceUpdatePopup) forceUpdatePopup->UpdateInput(state);
  if (noticePopup) noticePopup->UpdateInput(state);
  if (gdprPopup) gdprPopup->UpdateInput(state);
}

void LoadingGUIView::AskForConsent(std::function<void()> answered) {
  if (!gdprPopup) gdprPopup = CanvasFactory::Build<GDPRPopup>(Object());
  // Without a popup no button could ever run the callback, so it runs now.
  if (!gdprPopup) return answered();
  gdprPopup->canvasMV->confirmed = [this, answered = std::move(answered)] {
    gdprPopup->SetEnabled(false);
    if (answered) answered();
  };
  gdprPopup->SetEnabled(true);
}

void LoadingGUIView::ShowNotice(const LoadingNotice& notice) {
  if (!noticePopup) noticePopup = CanvasFactory::Build<LoadingNoticePopup>(Object());
  if (!noticePopup) return;
  // The keys are derived from the notice's name: "Offline" gives "Offline_Title" and
  // "Offline_Message".
  noticePopup->canvasMV->TitleKey = notice.name + "_Title";
  noticePopup->canvasMV->MessageKey = notice.name + "_Message";
  noticePopup->canvasMV->ButtonKey = notice.button;
  noticePopup->canvasMV->confirmed = [this, confirmed = notice.confirmed] {
    noticePopup->SetEnabled(false);
    if (confirmed) confirmed();
  };
  noticePopup->SetEnabled(true);
}

void LoadingCameraView::Created() {
  Keep(enableSignal->Add([this] { Object().SetActive(true); }));
  Keep(disableSignal->Add([this] { Object().SetActive(false); }));
  if (!GetScene().Instantiate(CameraPrefab, Object()))
    throw std::runtime_error(std::string("Camera Prefab not found [") + CameraPrefab + "].");
  // The camera stays off until the enable signal arrives.
  Object().SetActive(false);
}
