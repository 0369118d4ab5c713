/*
 * Connects the popup with the redeem command through one shared request context, whose flags tell
 * the popup how the last code went. Open resets that context, Send runs when the popup fires
 * SendRequest, and BookKept works apart from both on a repeated update.
 */
#include "account/support/SupportCodeMediator.h"

void SupportCodeMediator::PostConstruct() {
  request = std::make_shared<SupportCodeRequestContext>();
  request->SendRequest = [this] { Send(); };
  connections += asked->Add([this] { Open(); });
  connections += updates->Register([this](float) { BookKept(); }, 1);
}

void SupportCodeMediator::Open() {
  // IsSending is left alone, so a code still on its way blocks a second one even after the popup
  // is opened anew.
  request->Code = std::string();
  request->IsError = request->IsRedeemed = false;
  createPopup->Dispatch(PopupContextParameters(request, RequestPopupName, 1));
}

// The first press after an error, or after a success with nothing typed since, only clears the message.
void SupportCodeMediator::Send() {
  const bool onlyClears = request->IsError || (request->IsRedeemed && request->Code.Get().empty());
  request->IsError = request->IsRedeemed = false;
  if (onlyClears || request->IsSending) return;
  request->IsSending = true;
  const std::string code = request->Code;
  redeem->Dispatch(code, [this, code](bool success, const RedeemedItems&) {
    request->IsSending = false;
    request->IsError = !success;
    request->IsRedeemed = success;
    if (success && request->Code.Get() == code) request->Code = std::string();  // keeps a code typed since
  });
}

void SupportCodeMediator::BookKept() {
  // Asked before TakeKept, so that grants stay with the backend until the profile may be saved.
  if (!profile->IsSavingAllowed()) return;
  for (const SupportCodeResult& granted : backend->TakeKept()) grant->Dispatch(granted, [](auto&&...) {});
}
