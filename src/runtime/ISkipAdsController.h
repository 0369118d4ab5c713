#pragma once
#include "runtime/IAdsController.h"

// The player has used a ticket instead of watching a video.
struct SkipAdSpentSignal : Signal<RVContext> {};

// Gives rewards for videos. A player who has a ticket gets the reward at once, and the ticket is used up.
class ISkipAdsController {
 public:
  virtual ~ISkipAdsController() = default;
  // The callback may be called before this returns, frames later, or never.
  virtual void ShowRV(RVContext context, std::function<void(RVResult)> callback) = 0;
};

// The tickets that replace videos.
class ISkipAdsProxy {
 public:
  virtual ~ISkipAdsProxy() = default;
  virtual int64_t GetSkipAdsStockAmount() const = 0;
};
