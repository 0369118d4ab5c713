#pragma once
#include <vector>

#include "base/Signal.h"

class OfferDefinition;
class QuestItem;

// The player's decisions about the current contract
struct AcceptShortTermContractSignal : Signal<> {};
struct DeclineShortTermContractSignal : Signal<> {};
struct CollectShortTermContractRewardSignal : Signal<const std::vector<OfferDefinition*>&> {};

// Changes of the current contract
struct ShortTermContractCreatedSignal : Signal<QuestItem&> {};
struct ShortTermContractAcceptedSignal : Signal<QuestItem&> {};
struct ShortTermContractDeclinedSignal : Signal<QuestItem&> {};  // the item is deleted after the dispatch
struct ShortTermContractCompletedSignal : Signal<QuestItem&> {};

// The player opens the finished contract to choose a reward.
struct ShortTermContractWaitsForCollectRewardSignal : Signal<QuestItem&> {};
struct OpenShortTermContractPromptSignal : Signal<> {};
