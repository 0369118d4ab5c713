#pragma once
#include "base/Context.h"
#include "shop/videos/DiscountForAdMediator.h"
#include "shop/videos/SkipAdsController.h"
#include "shop/videos/WatchAdsMenuMediator.h"

// What the player gets for videos, and for the tickets that replace them.
class VideosConfig final : public Config {
 public:
  void Configure(Context& context) override;
};

// Part of the session's start
class InitializeWatchAdsCommand {
 public:
  void Execute() { gift->Initialize(); }

 private:
  Inject<WatchAdsController> gift;
  Inject<WatchAdsMenuMediator> menu;
  Inject<DiscountForAdMediator> discount;
  Inject<SkipAdSpentNotice> skipAdSpent;
};
