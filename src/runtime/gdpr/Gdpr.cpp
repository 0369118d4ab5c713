/*
 * Stores the player's consent, and holds back loading until the consent popup is answered. The
 * recorder listens to the popup's signals and keeps event names, which ReportGDPREvenetsCommand
 * later sends to analytics.
 */
#include "runtime/gdpr/Gdpr.h"

namespace {

constexpr auto acceptedKey = "GDPRConsentAccepted";
constexpr auto promptedKey = "GDPRConsentPrompted";

class GdprService final : public IGdprService {
 public:
  bool IsAccepted() const override { return preferences->GetInt(acceptedKey) == 1; }
  void SetAccepted(bool accepted) override {
    preferences->SetInt(acceptedKey, accepted);
    // Dispatched after the value is stored, so listeners that call IsAccepted get the new answer.
    // It also comes when the answer hasn't changed.
    signals->GdprStatusChanged.Dispatch();
  }

 private:
  Inject<Preferences> preferences;
  Inject<IGdprSignals> signals;
};

}  // namespace

void GdprAnalyticsEventRecorder::PostConstruct() {
  connections += signals->ShowGdprPopup.Add([this](const auto&) { events.emplace_back("GDPR_ConsentWindow_Shown"); });
  connections += signals->ShowGdprAccepted.Add([this](bool accepted) {
    events.emplace_back(accepted ? "GDPR_ConsentWindow_Accepted" : "GDPR_ConsentWindow_Declined");
  });
}

void GdprConfig::Configure(Context& context) {
  context.Bind<IGdprSignals>().To<IGdprSignals>().AsSingleton().CrossContext();
  context.Bind<IGdprService>().To<GdprService>().AsSingleton().CrossContext();
  context.Bind<GdprAnalyticsEventRecorder>().To<GdprAnalyticsEventRecorder>().AsSingleton().CrossContext();
}

void CheckGdprViewedCommand::Execute(CommandToken token) {
  LogInformation("CheckGdprViewedCommand: Executing.");
  if (preferences->GetInt(promptedKey) == 1) return;
  // std::function needs a callable that can be copied, so the moved token lives in a shared_ptr.
  // Calling the function releases it.
  signals->ShowGdprPopup.Dispatch([held = std::make_shared<CommandToken>(std::move(token))] { held->Release(); });
}

void ReportGDPREvenetsCommand::Execute() {
  // The list isn't emptied, so running this command twice reports the events twice.
  for (const std::string& event : recorder->RecordedEvents()) events->ReceiveEvent(event);
}
