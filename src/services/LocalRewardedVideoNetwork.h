#pragma once
#include "base/Context.h"
#include "engine/IAsyncOperationsResolver.h"
#include "services/IRewardedVideoNetwork.h"
#include "services/PlaceholderSignals.h"

// Always has a video. A countdown stands in for it; if nothing can draw that, the video is over in the next frame.
class LocalRewardedVideoNetwork final : public IRewardedVideoNetwork {
 public:
  void Initialize(const std::string& applicationKey) override { initialized = !applicationKey.empty(); }
  // These settings are for real networks only.
  void TrackNetworkState(bool) override {}
  void SetConsent(bool) override {}
  void SetUserId(const std::string&) override {}
  void SetApplicationPaused(bool) override {}

  bool IsVideoAvailable() const override { return initialized; }
  void ShowVideo(const std::string& placement) override;

 private:
  Inject<IAsyncOperationsResolver> resolver;
  Inject<ShowVideoPlaceholderSignal> placeholder;
  bool initialized = false;
};
