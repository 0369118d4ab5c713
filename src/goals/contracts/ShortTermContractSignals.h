#pragma once
#include <vector>

#include "base/Signal.h"

class OfferDefinition;
class QuestItem;

// What the player decides about the current contract.
struct AcceptShortTermContractSignal : Signal<> {};
struct DeclineShortTermContractSignal : Signal<> {};
struct CollectShortTermContractRewardSignal : Signal<const std::vector<OfferDefinition*>&> {};

// What became of it.
struct ShortTermContractCreatedSignal : Signal<QuestItem&> {};
struct ShortTermContractAcceptedSignal : Signal<QuestItem&> {};
struct ShortTermContractDeclinedSignal : Signal<QuestItem&> {};  // it exists until the dispatch returns
struct ShortTermContractCompletedSignal : Signal<QuestItem&> {};

// The player looks at it.
struct ShortTermContractWaitsForCollectRewardSignal : Signal<QuestItem&> {};
struct OpenShortTermContractPromptSignal : Signal<> {};
