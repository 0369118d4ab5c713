#pragma once
#include "analytics/AnalyticsComposite.h"
#include "analytics/AnalyticsController.h"
#include "analytics/AnalyticsStateProvider.h"
#include "runtime/INotificationsController.h"

// Binds the reports of a session.
class AnalyticsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};

// Parts of the session's start

// Must run when profile and items exist, and before the playfield does.
class InjectAnalyticsWithPlayfieldDataCommand {
 public:
  void Execute() { reader->InjectPlayfieldDataGetters(*provider); }

 private:
  Inject<IAnalyticsPlayfieldDataReader> reader;
  Inject<IAnalyticsStateProvider> provider;
};

class CheckIfAppLaunchedTroughNotificationCommand {
 public:
  void Execute();

 private:
  Inject<IAnalyticsEventReceiver> analytics;
  Inject<INotificationsController> notifications;
};
