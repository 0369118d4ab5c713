#pragma once
#include "runtime/ISkipAdsController.h"

// A video is always available. It ends when the test calls `answer`.
struct StandInVideos final : IAdsController, ISkipAdsController, ISkipAdsProxy {
  bool justWatched = false;
  int64_t tickets = 0;
  std::function<void(RVResult)> answer;  // of the last video
  bool IdleGainsBlockActive() const override { return justWatched; }
  void Initialize() override {}
  void ForceFetch() override {}
  bool GetRVAvailable(RVContext) override { return true; }
  void ShowRV(RVContext, std::function<void(RVResult)> callback) override { answer = std::move(callback); }
  void Update(float) override {}
  int64_t GetSkipAdsStockAmount() const override { return tickets; }
};
