/*
 * Reports whether a notification brought the player into the game, once for the launch and again
 * for each return from the pause. The command for returns compares the current intent with the one
 * remembered in AwakenedIntent and with that of the launch. Configure binds this together with the
 * state provider and the controller of the session.
 */
#include "analytics/AnalyticsConfig.h"

#include "runtime/UpdateSignals.h"

namespace {

// The intent of the notification that last brought the player back. Each notification counts for one return only.
struct AwakenedIntent {
  std::string last;
};

class CheckIfAppAwakenedTroughNotificationCommand {
 public:
  void Execute(int64_t, IdleTimeSource) {
    const std::string intent =
        notifications->IsNotificationIntentExists() ? notifications->CurrentNotificationIntent() : std::string();
    // The launch intent belongs to Application_Launched and doesn't count again. If later returns
    // carry the intents A, A and B, they report True, False and True.
    const bool isReason =
        !intent.empty() && intent != awakened->last && intent != notifications->LaunchNotificationIntent();
    analytics->ReceiveEvent("Application_Awakened", "IsAwakenedFromNotification", isReason ? "True" : "False");
    // Stored only after the comparison, or each intent would equal itself.
    awakened->last = intent;
  }

 private:
  Inject<IAnalyticsEventReceiver> analytics;
  Inject<INotificationsController> notifications;
  Inject<AwakenedIntent> awakened;
};

}  // namespace

void AnalyticsConfig::Configure(Context& context) {
  context.Bind<IAnalyticsStateProvider>().To<AnalyticsStateProvider>().AsSingleton();
  context.Bind<AnalyticsController>().To<AnalyticsController>().AsSingleton();
  // A singleton, so that the last intent outlasts a single run of the command.
  context.Bind<AwakenedIntent>().To<AwakenedIntent>().AsSingleton();
  context.OnSignal<ApplicationUnPausedSignal>().Run<CheckIfAppAwakenedTroughNotificationCommand>();
}

void CheckIfAppLaunchedTroughNotificationCommand::Execute() {
  analytics->ReceiveEvent("Application_Launched", "IsLaunchedTroughNotification",
                          notifications->IsNotificationIntentExists() ? "True" : "False");
}
