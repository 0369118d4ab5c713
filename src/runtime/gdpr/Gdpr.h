#pragma once
#include <functional>
#include <string>
#include <vector>

#include "base/Context.h"
#include "engine/Preferences.h"
#include "runtime/IAnalytics.h"

struct IGdprSignals {
  Signal<std::function<void()>> ShowGdprPopup;  // the argument runs when the player has answered
  Signal<bool> ShowGdprAccepted;                // the answer
  Signal<> GdprStatusChanged;                   // it was stored, then or later
};

// The player's consent to the use of data, kept by this installation.
class IGdprService {
 public:
  virtual ~IGdprService() = default;
  virtual bool IsAccepted() const = 0;
  virtual void SetAccepted(bool accepted) = 0;
};

// Keeps what happened to the prompt until analytics can be told.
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

// Holds the loading sequence until the player has answered, on the first start only.
class CheckGdprViewedCommand {
 public:
  void Execute(CommandToken token);

 private:
  Inject<Preferences> preferences;
  Inject<IGdprSignals> signals;
  Inject<GdprAnalyticsEventRecorder> recorder;  // from here on there is something to record
};

// Tells analytics, once the session has begun, what happened to the prompt.
class ReportGDPREvenetsCommand {
 public:
  void Execute();

 private:
  Inject<GdprAnalyticsEventRecorder> recorder;
  Inject<IAnalyticsEventReceiver> events;
};
