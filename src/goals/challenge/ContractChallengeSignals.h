#pragma once
#include <cstdint>

#include "base/Signal.h"

enum class ContractChallengeMenuType { LeaderBoard, CollectReward };
struct OpenContractChallengeMenuSignal : Signal<ContractChallengeMenuType> {
  using MenuType = ContractChallengeMenuType;
};
struct OpenContractChallengeTeaserSignal : Signal<> {};

// The same among the popups that greet the player.
struct AddContractChallengeTeaserPopupChainSignal : Signal<> {};
struct AddContractChallengeRewardPopupChainSignal : Signal<> {};
// Each of them is over: the next popup may come.
struct ContractChallengeTeaserClosedSignal : Signal<> {};
struct ContractChallengeRewardCollectedSignal : Signal<> {};

// A contract brought points: without and with the challenge's boosters.
struct ContractChallengePointsGainedSignal : Signal<int64_t, int64_t> {};
// The player can see the HUD again: let the points fly.
struct ContractChallengeShowPointsGainedSignal : Signal<> {};
