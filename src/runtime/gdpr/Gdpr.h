#pragma once
#include <functional>
#include <string>
#include <vector>

#include "base/Context.h"
#include "engine/Preferences.h"
#include "runtime/IAnalytics.h"

struct IGdprSignals {
  Signal<std::function<void()>> ShowGdprPopup;  // the argument must be called when the player has answered
  Signal<bool> ShowGdprAccepted;                // true when the player agreed
  Signal<> GdprStatusChanged;                   // an answer was stored, in this popup or later
};

// The player's consent to the use of data. It is stored for this installation, not in the profile.
class IGdprService {
 public:
  virtual ~IGdprService() = default;
  virtual bool IsAccepted() const = 0;
  virtual void SetAccepted(bool accepted) = 0;
};

// Records what happened to the consent popup until analytics can be told.
class GdprAnalyticsEventRecorder {
 public:
  void PostConstruct();
  const std::vector<std::string>& RecordedEvents() const { return events; }

 private:
  Inject<IGdprSignals> signals;
  Connections connections;
  std::vector<std::string> events;
};

class GdprConfig final : public Config {
 public:
  void Configure(Context& context) override;
};

// Pauses the loading sequence until the player has answered the consent popup, which is shown on the first start only.
class CheckGdprViewedCommand {
 public:
  void Execute(CommandToken token);

 private:
  Inject<Preferences> preferences;
  Inject<IGdprSignals> signals;
  Inject<GdprAnalyticsEventRecorder> recorder;  // created here, before the first event that it records
};

// Reports the recorded events of the consent popup to analytics, once the session has begun.
class ReportGDPREvenetsCommand {
 public:
  void Execute();

 private:
  Inject<GdprAnalyticsEventRecorder> recorder;
  Inject<IAnalyticsEventReceiver> events;
};
