#pragma once
#include "runtime/IAdsController.h"

// There is always a video, and nobody watches it.
struct StandInVideos final : IAdsController {
  bool justWatched = false;
  bool IdleGainsBlockActive() const override { return justWatched; }
  void Initialize() override {}
  void ForceFetch() override {}
  bool GetRVAvailable(RVContext) override { return true; }
  void ShowRV(RVContext, std::function<void(RVResult)>) override {}
  void Update(float) override {}
};
