#pragma once
#include <string>
#include <string_view>

#include "base/Signal.h"

// What the system does to the application.
struct IAppSignals {
  Signal<bool> Pause;         // true: paused, no frames until it resumes
  Signal<bool> FocusChanged;  // true: in focus
  Signal<> Settling;          // dispatched before each save that another of these signals causes, to pay pending income
  Signal<> PrepareQuitting;
  Signal<> Quitting;
};

// Quits the application, and opens web pages and mails outside of it.
class IAppController {
 public:
  virtual ~IAppController() = default;
  // Quits at the end of this frame, after the last save is written.
  virtual void Quit() = 0;
  virtual void OpenStorePage() = 0;
  virtual void OpenUrl(std::string_view url) = 0;
  virtual void MailTo(std::string_view email, std::string_view subject, std::string_view body) = 0;
  virtual int GetBuildNumber() const = 0;  // -1 when there is none
  virtual void OpenTermAndConditions() = 0;
  virtual void OpenPrivacyPolicy() = 0;
  virtual void OpenEULA() = 0;
};
