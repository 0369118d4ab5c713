#pragma once
#include <string>

#include "base/Signal.h"

// Shows videos that players watch for a reward. Must be used on the main thread. Its signals come in a later frame.
class IRewardedVideoNetwork {
 public:
  virtual ~IRewardedVideoNetwork() = default;

  virtual void Initialize(const std::string& applicationKey) = 0;
  virtual void TrackNetworkState(bool track) = 0;
  virtual void SetConsent(bool given) = 0;
  virtual void SetUserId(const std::string& id) = 0;
  virtual void SetApplicationPaused(bool paused) = 0;

  virtual bool IsVideoAvailable() const = 0;
  // Leads to Rewarded or ShowFailed, or to neither when the player closes the video early.
  virtual void ShowVideo(const std::string& placement) = 0;
  Signal<const std::string& /*placement*/> Rewarded;
  Signal<const std::string& /*reason*/> ShowFailed;
};
