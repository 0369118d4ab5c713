#pragma once
#include <functional>

#include "base/Signal.h"

// What a rewarded video is watched for.
enum class RVContext {
  None,
  RainbowBoost,
  DoubleIdle,
  BoostTime,
  ShortConstruction,
  DroneBoost,
  DoubleResearchPoints,
  WatchAds,
  RainbowBoostHudIcon,
  Discounter
};

enum class RVResult { Failed, Canceled, Success };

struct IAdsSignals {
  Signal<bool> fetched;
  Signal<RVContext> rewardVideoWatchedSuccess;
  Signal<RVContext> rewardVideoWatchedFail;
};

struct RewardVideoWatchStartedSignal : Signal<RVContext> {
  static constexpr bool shared = true;
};

// Shows rewarded videos, and knows whether one is available or has just been shown.
class IAdsController {
 public:
  virtual ~IAdsController() = default;
  // Returns true around a video: the absence that it causes pays no idle income.
  virtual bool IdleGainsBlockActive() const = 0;
  virtual void Initialize() = 0;
  virtual void ForceFetch() = 0;
  // Also returns true while the player holds an item that replaces a video.
  virtual bool GetRVAvailable(RVContext context) = 0;
  // Doesn't call back when the player closes the video early.
  virtual void ShowRV(RVContext context, std::function<void(RVResult)> callback) = 0;
  virtual void Update(float delta) = 0;
};
