/*
 * Passes pausing, focus changes and quitting on as signals, opens links, and reports the first
 * logged exception. Settling is announced before the signal for leaving, so its listeners finish
 * first; a return to the game sends no Settling.
 */
#include "app/AppController.h"

#include "base/Announce.h"
#include "engine/Error.h"

AppController::~AppController() {
  // Without the flag, destroying an uninitialized controller would replace the current hook with
  // an empty one.
  if (hooked) SetLogHook(earlierHook);
}

void AppController::Initialize() {
  linkFollowed = linkSelected->Add([this](const std::string& target) { OpenUrl(target); });
  hooked = true;
  earlierHook = SetLogHook([this](LogLevel level, const std::string& text) {
    if (earlierHook) earlierHook(level, text);
    // The atomic exchange lets one exception through even when several threads log at once, and
    // stops a report that itself logs an exception from looping. The text is copied because the
    // report runs later, on the main thread.
    if (level == LogLevel::Exception && !exceptionReported.exchange(true))
      mainThread->Resolve([this, text] { ReportFirstException(text); });
  });
}

void AppController::ReportFirstException(const std::string& text) {
  errors->ConsumeError(Error::FromMessage(text, false));
}

void AppController::OnPause(bool paused) {
  if (paused) Announce(signals->Settling);
  Announce(signals->Pause, paused);
}

void AppController::OnFocusChanged(bool inFocus) {
  if (!inFocus) Announce(signals->Settling);
  Announce(signals->FocusChanged, inFocus);
}

void AppController::OnQuitting() {
  Announce(signals->Settling);
  Announce(signals->PrepareQuitting);
  Announce(signals->Quitting);
}

void AppController::OpenStorePage() {
  if (settings->storePage.empty()) LogWarning("AppController: There is no store page to open.");
  OpenUrl(settings->storePage);
}

void AppController::OpenUrl(std::string_view url) {
  // An empty address is skipped silently, so OpenStorePage logs just its own warning.
  if (!url.empty() && !links->Open(url)) LogWarning("AppController: Nothing opens " + LinkWithoutLetter(url) + ".");
}

void AppController::MailTo(std::string_view email, std::string_view subject, std::string_view body) {
  OpenUrl(MailLink(email, subject, body));
}
