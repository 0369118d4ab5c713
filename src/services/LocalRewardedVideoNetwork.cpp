/*
 * Imitates a video request, with the placeholder deciding whether it was watched to the end.
 */
#include "services/LocalRewardedVideoNetwork.h"

void LocalRewardedVideoNetwork::ShowVideo(const std::string& placement) {
  resolver->Resolve([this, placement] {
    if (!initialized) return ShowFailed.Dispatch("The network was not initialized.");
    const auto finish = [this, placement](bool watched) {
      // Resolved again, so that Rewarded isn't sent from inside the placeholder's own call.
      if (watched) resolver->Resolve([this, placement] { Rewarded.Dispatch(placement); });
    };
    if (placeholder->HasListeners())
      placeholder->Dispatch(finish);
    else
      finish(true);
  });
}
