#pragma once
#include <map>

#include "architecture/items/Entities.h"
#include "architecture/items/Offers.h"
#include "states/Enumerations.h"

// Definitions and items of quests, short-term contracts, the contract challenge and special events. The catalogue has
// the definitions, the player owns the items. Times and durations are ticks of the clock. A time is 0 until the event
// happens.

// Quests

class TaskDefinition : public DefinitionOf<class TaskItem, EntityDefinition> {
 public:
  using DefinitionOf::DefinitionOf;
  std::vector<OfferDefinition*> possibleRewardOffers;
};

class QuestDefinition : public DefinitionOf<class QuestItem, EntityDefinition> {
 public:
  using DefinitionOf::DefinitionOf;
  std::vector<int64_t> taskDefinitionIds;
  // Returns the tasks in the order of taskDefinitionIds.
  const std::vector<TaskDefinition*>& TaskDefinitions() const;

 private:
  mutable std::optional<std::vector<TaskDefinition*>> tasks;
};

class QuestItem : public ItemOf<QuestDefinition, PersistenceType::Archivable, EntityItem> {
 public:
  using ItemOf::ItemOf;
  enum class QuestState { Undefined, Unaccepted, Running, Yield, Completed, Declined };
  int64_t startedTime = 0;
  int64_t yieldTime = 0;
  int64_t completedTime = 0;
  QuestState state = QuestState::Undefined;

  bool IsAccepted() const { return startedTime > 0; }
  bool IsRunning() const { return startedTime > 0 && completedTime <= 0; }
  bool IsFinished() const { return completedTime > 0; }
};

class QuestRewardsComponentDefinition
    : public DefinitionOf<class QuestRewardsComponentItem, EntityComponentDefinitionBase> {
 public:
  using DefinitionOf::DefinitionOf;
  std::vector<OfferDefinition*> offerDefinitions;
};
class QuestRewardsComponentItem
    : public ItemOf<QuestRewardsComponentDefinition, PersistenceType::Removable, EntityComponentItemBase> {
 public:
  using ItemOf::ItemOf;
};

// Tasks

class TaskItem : public ItemOf<TaskDefinition, PersistenceType::Archivable, EntityItem> {
 public:
  using ItemOf::ItemOf;
  int64_t parentQuestItemId = 0;
  int64_t startedTime = 0;
  int64_t finishedTime = 0;
  // Returns nullptr until the quest is registered.
  QuestItem* ParentQuestItem() const;

 private:
  mutable QuestItem* parentQuest = nullptr;
};

class TaskComponentDefinitionBase : public DefinitionOf<class TaskComponentItemBase, EntityComponentDefinitionBase> {
 public:
  using DefinitionOf::DefinitionOf;
};
class TaskComponentItemBase
    : public ItemOf<TaskComponentDefinitionBase, PersistenceType::Removable, EntityComponentItemBase> {
 public:
  using ItemOf::ItemOf;
  int32_t currentAmount = 0;  // the player's progress towards the required amount
};

// A task to deliver an amount of one kind of cargo at one kind of segment.
class TaskFinishCargosComponentDefinition
    : public DefinitionOf<class TaskFinishCargosComponentItem, TaskComponentDefinitionBase> {
 public:
  using DefinitionOf::DefinitionOf;
  int32_t requiredAmount = 0;
  CargoType cargoType = CargoType::None;
  SegmentType segmentType = SegmentType::None;
};
class TaskFinishCargosComponentItem
    : public ItemOf<TaskFinishCargosComponentDefinition, PersistenceType::Removable, TaskComponentItemBase> {
 public:
  using ItemOf::ItemOf;
};

// A task to own a number of objects, such as trucks, at locations of the given types.
class TaskOwnPlayfieldObjectComponentDefinition
    : public DefinitionOf<class TaskOwnPlayfieldObjectComponentItem, TaskComponentDefinitionBase> {
 public:
  using DefinitionOf::DefinitionOf;
  enum class PlayfieldObject { None, Truck };
  int32_t requiredAmount = 0;
  std::vector<LocationType> observedLocationTypes;
  std::vector<PlayfieldObject> observedPlayfieldObjects;
};
class TaskOwnPlayfieldObjectComponentItem
    : public ItemOf<TaskOwnPlayfieldObjectComponentDefinition, PersistenceType::Removable, TaskComponentItemBase> {
 public:
  using ItemOf::ItemOf;
};

// A task to make a number of upgrades at segments of the given kinds.
class TaskUpgradeAnyComponentDefinition
    : public DefinitionOf<class TaskUpgradeAnyComponentItem, TaskComponentDefinitionBase> {
 public:
  using DefinitionOf::DefinitionOf;
  int32_t requiredAmount = 0;
  std::vector<SegmentType> observedSegmentTypes;
  std::vector<LocationType> observedLocationTypes;
};
class TaskUpgradeAnyComponentItem
    : public ItemOf<TaskUpgradeAnyComponentDefinition, PersistenceType::Removable, TaskComponentItemBase> {
 public:
  using ItemOf::ItemOf;
};

// Short-term contracts

enum class CargoAmountSize { Small, Medium, Big, Massive };

// The size of a contract, and the id of the node with the size of the next contract.
struct ShortTermContractNode {
  int32_t id = 0;
  int32_t nextId = 0;
  CargoAmountSize cargoAmountSize = CargoAmountSize::Small;
};

// The possible sizes, amounts, cargo types and segments from which each contract is drawn at random.
class TaskShortTermContractComponentDefinition
    : public DefinitionOf<class TaskShortTermContractComponentItem, TaskComponentDefinitionBase> {
 public:
  using DefinitionOf::DefinitionOf;
  std::vector<ShortTermContractNode> shortTermContractNodes;
  std::map<CargoAmountSize, std::vector<int32_t>> cargoAmounts;
  std::vector<CargoType> possibleCargoTypes;
  std::vector<SegmentType> possibleSegmentTypes;
};
// A contract that was drawn for the player.
class TaskShortTermContractComponentItem
    : public ItemOf<TaskShortTermContractComponentDefinition, PersistenceType::Removable, TaskComponentItemBase> {
 public:
  using ItemOf::ItemOf;
  int32_t requiredAmount = 0;
  CargoType cargoType = CargoType::None;
  SegmentType segmentType = SegmentType::None;
};

// Contract challenge

class ContractChallengeDataDefinition : public DefinitionOf<class ContractChallengeDataItem> {
 public:
  using DefinitionOf::DefinitionOf;
  int32_t nameListEntryCount = 0;  // number of names from which bots get theirs
  std::vector<int64_t> possibleStartBotPoints;
  int64_t autoSessionPoints = 0;             // points for each bot after a session in which the player scored none
  int64_t botGainPointsLowerBoundDelay = 0;  // bounds of the time after which pending points count
  int64_t botGainPointsUpperBoundDelay = 0;
  int32_t botGainPointsAfterDelayBotCount = 0;  // number of bots, chosen at random, that get their pending points
};
class ContractChallengeDataItem : public ItemOf<ContractChallengeDataDefinition, PersistenceType::Archivable> {
 public:
  using ItemOf::ItemOf;
  int64_t countdownBeginTicks = 0;
  int64_t startTicks = 0;
  int64_t endTicks = 0;
  bool rewardsCollected = false;
  bool isCollecting = false;
  int64_t score = 0;
  int64_t sessionStartScore = 0;
  bool isFirstTimeOpen = false;
};

// The times at which challenges take place.
class ContractChallengeDeliveryDefinition : public DefinitionOf<CatalogueOnly> {
 public:
  using DefinitionOf::DefinitionOf;
  struct DeliverySet {
    int32_t id = 0;
    int64_t startDate = 0;
    int64_t endDate = 0;
  };
  int64_t countdownDuration = 0;
  int64_t runningDuration = 0;
  std::vector<DeliverySet> deliverySets;
  bool autoStartEnabled = false;
  int64_t autoStartOneTimeActivationDay = 0;
  int64_t autoStartTriggerDay = 0;
};

class ContractChallengeBotDefinition : public DefinitionOf<class ContractChallengeBotItem> {
 public:
  using DefinitionOf::DefinitionOf;
  // The multiplier holds from `startTicks` until before `endTicks`, both counted from the start of the challenge.
  struct ScoreMultiplier {
    int64_t startTicks = 0;
    int64_t endTicks = 0;
    float multiplier = 1;
  };
  int64_t botId = 0;
  std::vector<ScoreMultiplier> scoreMultiplierTickRangePairs;
};
class ContractChallengeBotItem : public ItemOf<ContractChallengeBotDefinition, PersistenceType::Archivable> {
 public:
  using ItemOf::ItemOf;
  int64_t score = 0;
  int64_t nextScore = 0;  // the score including pending points, which don't count yet
  int32_t nameIndex = 0;
};

class ContractChallengeBoosterDefinition : public DefinitionOf<class ContractChallengeBoosterItem> {
 public:
  using DefinitionOf::DefinitionOf;
  int64_t boosterId = 0;
  float boostMultiplier = 0;
};
class ContractChallengeBoosterItem : public ItemOf<ContractChallengeBoosterDefinition, PersistenceType::Archivable> {
 public:
  using ItemOf::ItemOf;
};

// The reward for a final rank.
class ContractChallengeRewardDefinition : public DefinitionOf<CatalogueOnly> {
 public:
  using DefinitionOf::DefinitionOf;
  int32_t rewardIconType = 0;
  int32_t rank = 0;
  OfferDefinition* offerDefinition = nullptr;
};

// Special events

class SpecialEventDefinition : public DefinitionOf<class SpecialEventItem, EntityDefinition> {
 public:
  using DefinitionOf::DefinitionOf;
  std::string startNotificationTitleTag;
  std::string startNotificationBodyTag;
  int64_t startDateTime = 0;
  bool enabled = false;
  int32_t mainRewardQuestLevel = 0;
  // A reward of the quest at mainRewardQuestLevel. Only one is offered at a time, until the player has won it or has
  // missed it in `mostMisses` runs of the event.
  struct MainReward {
    OfferDefinition* offer;
    int64_t mostMisses;
  };
  std::vector<MainReward> mainRewards;
  QuestRewardsComponentDefinition* mainQuestRewards = nullptr;
  int64_t mainResourceStartAmount = 0;
  ResourceDefinition* mainResource = nullptr;  // the event's currency
  bool autoStartEnabled = false;
  int64_t oneTimeActivationDay = 0;
  int64_t autoStartTriggerDay = 0;
};

// One scheduled run of an event.
class SpecialEventDateDefinition : public DefinitionOf<CatalogueOnly, EntityDefinition> {
 public:
  using DefinitionOf::DefinitionOf;
  SpecialEventDefinition* specialEvent = nullptr;
  int32_t specialEventDateId = 0;
  int64_t deliveryStartDate = 0;
  int64_t deliveryEndDate = 0;
  int64_t eventCountdownDuration = 0;
  int64_t eventRunningDuration = 0;
  int64_t eventEndsSoonDuration = 0;
  bool isAutoStartDefinition = false;
};

class SpecialEventItem : public ItemOf<SpecialEventDefinition, PersistenceType::Archivable, EntityItem> {
 public:
  using ItemOf::ItemOf;
  bool boosted = false;
  int64_t boostFinishTicks = 0;
  bool visited = false;
  bool announced = false;
  bool questMenuVisited = false;
  bool mainRewardAchieved = false;
  int32_t eventDateId = 0;
  int64_t countdownStartedTime = 0;
  int64_t countdownFinishTime = 0;
  int64_t runningStartedTime = 0;
  int64_t expireTime = 0;   // when the event is planned to end
  int64_t expiredTime = 0;  // when the event ended without its main reward
  int64_t finishedTime = 0;
  int64_t mainRewardReceivedTime = 0;

  bool IsCountdownStarted() const { return countdownStartedTime > 0; }
  bool IsRunningStarted() const { return runningStartedTime > 0; }
  bool IsRunning() const { return IsRunningStarted() && !IsFinishedOrExpiredSet(); }
  bool IsMainRewardReceived() const { return mainRewardReceivedTime > 0; }
  bool IsFinishedOrExpiredSet() const { return expiredTime > 0 || finishedTime > 0; }
};
