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

// The three flows between player and cloud. Each ends with AuthenticationStateChangedSignal, unless the player takes
// the cloud's copy: then the game is loaded anew.

// From the settings. Then the copies are compared.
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

// Lets the player choose where this device's copy and the cloud's disagree. Until then the game runs on with its own,
// and the cloud keeps the other one. Who takes the cloud's copy waits behind a curtain, since what he did until it has
// come would be lost.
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
  int account = 0;      // as AccountChanges counts
  RemoteProfileResult remote;
};

struct SignOutPopupContext final : BindingContext {
  Property<std::string> Platform{this, "Platform"};
  Action ExecuteOnConfirmClicked{this, "ExecuteOnConfirmClicked"};
  Action ExecuteOnExitClicked{this, "ExecuteOnExitClicked"};
};

// Asks before.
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
