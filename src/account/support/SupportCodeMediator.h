#pragma once
#include "account/support/RedeemSupportCodeCommand.h"
#include "engine/BindingContext.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"

struct SupportCodeRequestContext final : BindingContext {
  Property<std::string> Code{this, "Code"};  // as it is typed
  Property<bool> IsSending{this, "IsSending"};
  Property<bool> IsError{this, "IsError"};        // until the next press
  Property<bool> IsRedeemed{this, "IsRedeemed"};  // the same
  Action SendRequest{this, "SendRequest"};
};

// The popup in which the player enters a code from the support. It stays open, and tells what became of the code.
class SupportCodeMediator {
 public:
  static constexpr auto RequestPopupName = "PopupSupportCodeRequestMV";
  void PostConstruct();

 private:
  void Open();
  void Send();

  Inject<OpenSupportCodeRequestPopupSignal> asked;
  Inject<CreatePopupSignal> createPopup;
  Inject<RedeemSupportCodeSignal> redeem;
  std::shared_ptr<SupportCodeRequestContext> request;
  Connection connection;
};
