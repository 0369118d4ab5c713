#pragma once
#include "configuration/IControlConfiguration.h"
#include "engine/Device.h"
#include "profile/AuthenticationSignals.h"
#include "profile/IAuthenticationController.h"
#include "profile/IProfileController.h"
#include "profile/IProfileIOController.h"
#include "profile/IProfileModel.h"
#include "runtime/IAnalytics.h"
#include "runtime/IUpdateController.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"
#include "runtime/SessionSignals.h"

// These commands connect the player with the cloud. Each ends with AuthenticationStateChangedSignal, unless the player
// takes the cloud's copy: then the game is loaded again.

// Signs in when the player asks for it in the settings, then compares the copies.
class ExecuteAuthenticationCommand {
 public:
  void Execute(CommandToken token);

 private:
  void OnAnswered(bool isSignedIn);
  void OnFailed(const Error& error);

  Inject<IControlConfiguration> controls;
  Inject<IAuthenticationController> authentication;
  Inject<IProfileModel> profile;
  Inject<IProfileController> profileController;
  Inject<IAnalyticsEventReceiver> events;
  Inject<IAnalyticsErrorConsumer> errors;
  Inject<ExecuteLoadRemoteSignal> loadRemote;
  Inject<AuthenticationStateChangedSignal> stateChanged;
  CommandToken running;
};

// Lets the player choose when this device's copy and the cloud's disagree. Until then the game goes on with its own
// copy, and the cloud keeps the other one. A player who takes the cloud's copy waits behind a curtain until it has
// come, since any progress made meanwhile would be lost.
class ExecuteLoadRemoteCommand {
 public:
  static constexpr float LongestWait = 30;  // seconds
  void Execute(CommandToken token);

 private:
  void Compare();
  void Ask();
  void KeepLocal();
  void TakeRemote();
  void OnRemoteTaken(bool isTaken);
  void ReturnToLocal();
  void Finish();

  Inject<IAuthenticationController> authentication;
  Inject<IProfileModel> profile;
  Inject<IProfileController> profileController;
  Inject<IProfileIOController> storage;
  Inject<Device> device;
  Inject<IAnalyticsEventReceiver> events;
  Inject<IAnalyticsErrorConsumer> errors;
  Inject<CreatePopupSignal> createPopup;
  Inject<OpenLoadingIndicatorScreenSignal> openCurtain;
  Inject<CloseLoadingIndicatorScreenSignal> closeCurtain;
  Inject<IUpdateController> updates;
  Inject<ReloadGameSignal> reload;
  Inject<AuthenticationStateChangedSignal> stateChanged;
  CommandToken running;
  Connection patience;  // while the player waits for the cloud's copy
  int account = 0;      // AccountChanges() when the command began
  RemoteProfileResult remote;
};

struct SignOutPopupContext final : BindingContext {
  Property<std::string> Platform{this, "Platform"};
  Action ExecuteOnConfirmClicked{this, "ExecuteOnConfirmClicked"};
  Action ExecuteOnExitClicked{this, "ExecuteOnExitClicked"};
};

// Asks the player to confirm, then signs out.
class ExecuteSignOutCommand {
 public:
  static constexpr const char* SignOutPopupName = "PopupSignOutMV";
  static constexpr int32_t PopupSortIndex = 210;
  void Execute(CommandToken token);

 private:
  void SignOut();
  void Finish();

  Inject<IAuthenticationController> authentication;
  Inject<IProfileModel> profile;
  Inject<IProfileController> profileController;
  Inject<Device> device;
  Inject<CreatePopupSignal> createPopup;
  Inject<AuthenticationStateChangedSignal> stateChanged;
  CommandToken running;
};
