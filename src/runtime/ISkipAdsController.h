#pragma once
#include "runtime/IAdsController.h"

// A token has taken the place of the video for this.
struct SkipAdSpentSignal : Signal<RVContext> {};

// Rewards for videos: whoever holds a token that replaces one is rewarded at once, and it is spent.
class ISkipAdsController {
 public:
  virtual ~ISkipAdsController() = default;
  // The callback may come before this returns, frames later, or never.
  virtual void ShowRV(RVContext context, std::function<void(RVResult)> callback) = 0;
};

// The tokens.
class ISkipAdsProxy {
 public:
  virtual ~ISkipAdsProxy() = default;
  virtual int64_t GetSkipAdsStockAmount() const = 0;
};
