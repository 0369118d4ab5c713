/*
 * A single context object is made up front and captured by the listener, so each request shows the
 * popup with the same two actions. Revoking tells the service first, then analytics, and finally
 * takes the Exit path.
 */
#include "runtime/gdpr/RevokeGDPRMediator.h"

void RevokeGDPRMediator::PostConstruct() {
  const auto question = std::make_shared<RevokeGDPRContext>();
  question->RevokeGDPR = [this] { Revoke(); };
  question->Exit = [this] { ReturnToSettings(); };
  connection =
      asked->Add([this, question] { createPopup->Dispatch(PopupContextParameters(question, PopupRevokeGDPRName, 1)); });
}

void RevokeGDPRMediator::Revoke() {
  service->SetAccepted(false);
  events->ReceiveEvent("GDPR_ConsentWindow_Declined");
  ReturnToSettings();
}

void RevokeGDPRMediator::ReturnToSettings() {
  sounds->PlayButtonClick();
  openSettings->Dispatch();
}
