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

// Rewarded videos: is there one, show it, and is the game just back from one.
class IAdsController {
 public:
  virtual ~IAdsController() = default;
  // Around a video; the absence that follows it pays no idle income.
  virtual bool IdleGainsBlockActive() const = 0;
  virtual void Initialize() = 0;
  virtual void ForceFetch() = 0;
  // Also true while the player holds an item that replaces a video.
  virtual bool GetRVAvailable(RVContext context) = 0;
  // A video that is closed early reports nothing.
  virtual void ShowRV(RVContext context, std::function<void(RVResult)> callback) = 0;
  virtual void Update(float delta) = 0;
};
