#pragma once
#include <cstdint>

#include "base/Signal.h"

enum class ContractChallengeMenuType { LeaderBoard, CollectReward };
struct OpenContractChallengeMenuSignal : Signal<ContractChallengeMenuType> {
  using MenuType = ContractChallengeMenuType;
};
struct OpenContractChallengeTeaserSignal : Signal<> {};

// Queue the teaser or the reward among the popups that greet the player.
struct AddContractChallengeTeaserPopupChainSignal : Signal<> {};
struct AddContractChallengeRewardPopupChainSignal : Signal<> {};

// A contract brought points. The arguments are the points without and with the challenge's boosters.
struct ContractChallengePointsGainedSignal : Signal<int64_t, int64_t> {};
// The player sees the HUD again: the gained points can be animated.
struct ContractChallengeShowPointsGainedSignal : Signal<> {};
