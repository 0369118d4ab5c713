#pragma once
#include "account/support/RedeemSupportCodeCommand.h"
#include "engine/BindingContext.h"
#include "runtime/IUpdateController.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"

struct SupportCodeRequestContext final : BindingContext {
  Property<std::string> Code{this, "Code"};  // while the player types it
  Property<bool> IsSending{this, "IsSending"};
  Property<bool> IsError{this, "IsError"};        // until the next press
  Property<bool> IsRedeemed{this, "IsRedeemed"};  // until the next press
  Action SendRequest{this, "SendRequest"};
};

// The popup in which the player enters a code from the support. It stays open, and shows whether the code was accepted.
// Grants that were kept while the game was loaded again are booked without it.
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
