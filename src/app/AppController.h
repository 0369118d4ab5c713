#pragma once
#include <atomic>

#include "base/Context.h"
#include "base/Log.h"
#include "engine/Canvas.h"
#include "engine/Device.h"
#include "engine/IAsyncOperationsResolver.h"
#include "engine/ILinks.h"
#include "engine/Settings.h"
#include "runtime/IAnalytics.h"
#include "runtime/IAppController.h"

// Turns the system's events into the application's signals, and reports the first unhandled exception of the run.
class AppController final : public IAppController {
 public:
  ~AppController() override;

  void Initialize();

  // Called by the main loop.
  void OnPause(bool paused);
  void OnFocusChanged(bool inFocus);
  void OnQuitting();
  bool IsQuitRequested() const { return quitRequested; }

  void Quit() override { quitRequested = true; }
  void OpenStorePage() override;
  void OpenUrl(std::string_view url) override;
  void MailTo(std::string_view email, std::string_view subject, std::string_view body) override;
  int GetBuildNumber() const override { return device->buildNumber; }
  void OpenTermAndConditions() override { OpenUrl(settings->legalPage); }
  void OpenPrivacyPolicy() override { OpenUrl(settings->legalPage); }
  void OpenEULA() override { OpenUrl(settings->legalPage); }

 private:
  void ReportFirstException(const std::string& text);

  Inject<IAppSignals> signals;
  Inject<IAnalyticsErrorConsumer> errors;
  Inject<IAsyncOperationsResolver> mainThread;
  Inject<ILinks> links;
  Inject<LinkSelectedSignal> linkSelected;
  Inject<Settings> settings;
  Inject<Device> device;
  Connection linkFollowed;
  LogHook earlierHook;
  bool hooked = false;
  bool quitRequested = false;
  std::atomic<bool> exceptionReported = false;
};
