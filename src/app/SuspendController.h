#pragma once
#include "app/FrameUpdateAgent.h"
#include "architecture/MVCSSConfigurableContext.h"
#include "economy/IRainbowBoostManager.h"
#include "runtime/IAdsController.h"
#include "runtime/IAnalytics.h"
#include "runtime/IAppController.h"
#include "runtime/sound/ISound.h"

// Keeps the session from running on while the player is away or watches a video: the music stops, and boosts wait.
class SuspendController {
 public:
  static constexpr float MaxSuspensionTime = 60;
  void PostConstruct();

 private:
  void Suspend();
  void Finish();
  void SetSuspended(bool isSuspended);
  void Update(float delta);

  Inject<SceneObject, ContextElement::ContextView> contextRoot;
  Inject<IAppSignals> application;
  Inject<IAdsSignals> ads;
  Inject<RewardVideoWatchStartedSignal> watchStarted;
  Inject<IMusicPlayer> music;
  Inject<ISpeedBoostManager> speedBoost;
  Inject<IRainbowBoostManager> rainbowBoost;
  Inject<IAnalyticsEventReceiver> events;
  Connections connections;
  bool suspended = false;
  float suspensionTime = 0;
};
