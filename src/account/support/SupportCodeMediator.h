#pragma once
#include "account/support/RedeemSupportCodeCommand.h"
#include "engine/BindingContext.h"
#include "runtime/IUpdateController.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"

struct SupportCodeRequestContext final : BindingContext {
  Property<std::string> Code{this, "Code"};  // as it is typed
  Property<bool> IsSending{this, "IsSending"};
  Property<bool> IsError{this, "IsError"};        // until the next press
  Property<bool> IsRedeemed{this, "IsRedeemed"};  // the same
  Action SendRequest{this, "SendRequest"};
};

// The popup in which the player enters a code from the support. It stays open, and tells what became of the code. What
// was granted while the game was loaded again comes without it.
class SupportCodeMediator {
 public:
  static constexpr auto RequestPopupName = "PopupSupportCodeRequestMV";
  void PostConstruct();

 private:
  void Open();
  void Send();
  void BookKept();

  Inject<OpenSupportCodeRequestPopupSignal> asked;
  Inject<CreatePopupSignal> createPopup;
  Inject<RedeemSupportCodeSignal> redeem;
  Inject<SupportCodeGrantedSignal> grant;
  Inject<IBackendController> backend;
  Inject<IProfileController> profile;
  Inject<IUpdateController> updates;
  std::shared_ptr<SupportCodeRequestContext> request;
  Connections connections;
};
