#pragma once
#include "base/Context.h"
#include "engine/IAsyncOperationsResolver.h"
#include "services/IRewardedVideoNetwork.h"
#include "services/PlaceholderSignals.h"

// A network that always has a video. Without anybody who could draw it, a video is over in the next frame.
class LocalRewardedVideoNetwork final : public IRewardedVideoNetwork {
 public:
  void Initialize(const std::string& applicationKey) override { initialized = !applicationKey.empty(); }
  // What a real network would send along goes nowhere.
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
