#pragma once
#include "app/loading/LoadingSignals.h"
#include "app/loading/LoadingUpdateController.h"
#include "architecture/MVCSSConfigurableContext.h"
#include "configuration/IControlConfiguration.h"
#include "configuration/IRemoteConfigurationProvider.h"
#include "engine/Device.h"
#include "engine/Files.h"
#include "engine/IAsyncOperationsResolver.h"
#include "profile/IAuthenticationController.h"
#include "profile/IProfileIOController.h"
#include "runtime/IAdsController.h"
#include "runtime/IAnalytics.h"
#include "runtime/IAppController.h"
#include "runtime/reachability/IInternetReachabilityProbe.h"
#include "services/IRewardedVideoNetwork.h"

// The steps of the loading sequence, in their order. The consent prompt and the start of analytics come between them.

class InitializeLoadingUpdateControllerCommand {
 public:
  void Execute() { updates->Initialize(*contextView); }

 private:
  Inject<LoadingUpdateController> updates;
  Inject<SceneObject, ContextElement::ContextView> contextView;
};

// Lets the engine draw a few frames before the work begins.
class WaitFrameUpdateCommand {
 public:
  static constexpr int FramesToWait = 3;
  void Execute(CommandToken token);

 private:
  Inject<LoadingUpdateController> updates;
  Connection updated;
  int frameCount = 0;
};

// Two games with one data folder would overwrite each other's progress, so the second one shows a notice and ends. If
// the folder can't be written, the game can be played, but the player is told that nothing will be saved.
class CheckOnlyInstanceCommand {
 public:
  void Execute(CommandToken token);

 private:
  Inject<Files> files;
  Inject<IAppController> application;
  Inject<ShowLoadingNoticeSignal> notice;
};

// Injecting the probe creates it. It then runs until the game ends or is loaded again.
class InitializeInternetReachabilityProbeCommand {
 public:
  void Execute();

 private:
  Inject<IInternetReachabilityProbe> probe;
};

class InitializeAdsCommand {
 public:
  void Execute();

 private:
  Inject<IAdsController> ads;
};

class SetAdNetworkUserID {
 public:
  void Execute() { network->SetUserId(users->UserID()); }

 private:
  Inject<IRewardedVideoNetwork> network;
  Inject<IAnalyticsUserIDProvider> users;
};

// Loads configuration and profile, and moves the progress bar. Failures are shown to the player, who can try again or
// start anew.
class ProcessLoadingCommand {
 public:
  void Execute(CommandToken token);

 private:
  void Progress(float share);
  void LoadConfiguration();
  void LoadProfile();
  void TellOfProfile();
  void SignIn();  // for progress that the player keeps in the cloud
  void FinishSignIn(std::string_view outcome);
  void FinishProgress();

  Inject<IConfigurationManager> configuration;
  Inject<IRemoteConfigurationProvider> remoteConfiguration;
  Inject<IAdsController> ads;
  Inject<IProfileIOController> profiles;
  Inject<IControlConfiguration> controls;
  Inject<IAuthenticationController> authentication;
  Inject<IAnalyticsEventReceiver> events;
  Inject<IAnalyticsErrorConsumer> errors;
  Inject<LoadingSequenceProgressedSignal> progressed;
  Inject<LoadingAnimationCompletedSignal> animationCompleted;
  Inject<ShowLoadingNoticeSignal> notice;

  CommandToken running;
  Connection barDrawn;
  float progress = 0;
};

// Ends the loading sequence, unless the configuration asks for a newer version of the game.
class VerifyMinimumVersionCommand {
 public:
  void Execute();

 private:
  bool IsVersionSufficient() const;

  Inject<Device> device;
  Inject<IControlConfiguration> controls;
  Inject<IAnalyticsEventReceiver> events;
  Inject<IAnalyticsErrorConsumer> errors;
  Inject<LoadingSequenceCompletedSignal> completed;
  Inject<ShowForceUpdatePopupSignal> forceUpdate;
};
