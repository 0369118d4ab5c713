/*
 * Puts the platform's rewarded video network behind the game's ads interface. Callers ask whether
 * a video can be shown and start one with a callback for the result; the callback and its context
 * have members of their own, so they can outlast the call.
 */
#pragma once
#include <limits>

#include "architecture/items/IItemManager.h"
#include "configuration/IControlConfiguration.h"
#include "engine/GameTime.h"
#include "engine/Settings.h"
#include "runtime/IAdsController.h"
#include "runtime/IAppController.h"
#include "runtime/gdpr/Gdpr.h"
#include "runtime/reachability/IInternetReachabilityProbe.h"
#include "services/IRewardedVideoNetwork.h"

// Shows the game's rewarded videos with the platform's video network.
class RewardedVideoNetworkAdapter final : public IAdsController {
 public:
  // Counted in frames, not seconds: 60 frames last one second at 60 frames per second and two at
  // 30.
  static constexpr int64_t IdleGainBlockFramesDuration = 60;

  bool IdleGainsBlockActive() const override;
  void Initialize() override;
  // Reports true at once; no request goes out to the network from here.
  void ForceFetch() override { signals->fetched.Dispatch(true); }
  bool GetRVAvailable(RVContext context) override;
  void ShowRV(RVContext context, std::function<void(RVResult)> callback) override;
  void Update(float) override {}

 private:
  void OnVideoEnded(bool completed);
  bool HoldsSkipAdsItem();

  Inject<IRewardedVideoNetwork> network;
  Inject<IAdsSignals> signals;
  Inject<IAppSignals> application;
  Inject<RewardVideoWatchStartedSignal> watchStarted;
  Inject<IGdprService> gdpr;
  Inject<IGdprSignals> gdprSignals;
  Inject<IInternetReachabilityProbe> reachability;
  Inject<IControlConfiguration> controls;
  Inject<IDefinitionManager> catalogue;
  Inject<IItemManager> items;
  Inject<GameTime> time;
  Inject<Settings> settings;

  Connections connections;
  const ResourceDefinition* skipAds = nullptr;
  std::function<void(RVResult)> pendingCallback;
  RVContext currentContext = RVContext::None;
  // Starts far in the past. Halving the minimum leaves room to subtract it from a frame number,
  // which would overflow with the minimum itself.
  int64_t lastAdActivityFrame = std::numeric_limits<int64_t>::min() / 2;
};
