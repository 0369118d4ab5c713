#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Members.h"
#include "engine/DateTimeOffset.h"
#include "engine/Decimal.h"
#include "states/Enumerations.h"

// The records in a player's profile, apart from segments. Names that end in Time or Ticks hold clock ticks, 0 for
// "never", unless they say otherwise. Ids link records of one profile and mean nothing outside of it.

struct ResourceState {
  int64_t Id = 0;
  std::string Name;  // "Currency.Soft"
  int64_t Amount = 0;
  void Describe(Members& m);
};

struct CategoryState {
  int64_t Id = 0;
  std::string Name;
  void Describe(Members& m);
};

// A fact that is remembered by name: a number, a text, or just that something happened.
struct MetricState {
  int64_t CreatedTicks = 0;
  std::string Name;
  double NumberValue = 0;
  std::string StringValue;
  void Describe(Members& m);
};

struct ConsumedProductState {
  std::string ProductId;
  Decimal PriceInUsd;
  int64_t PurchaseTick = 0;
  void Describe(Members& m);
};

// Boosts and offers

struct BoosterState {
  std::vector<int64_t> CategoryIds;
  int32_t BoostFactor = 0;
  float TotalDuration = 0;  // seconds
  int64_t StartedTime = 0;
  int64_t ElapseTime = 0;  // ticks when the booster ends
  std::vector<int64_t> BoostedResourceIDs;
  void Describe(Members& m);
};

struct RainbowBoosterState {
  RainbowBoosterType rainbowBoosterType = RainbowBoosterType::Bird;
  int32_t LocationIndex = 0;
  int64_t EndTime = 0;
  void Describe(Members& m);
};

struct IdleTimeExtendState {
  std::string DefinitionName;
  void Describe(Members& m) { m("DefinitionName", DefinitionName); }
};

struct ChargeModificationState {
  std::string DefinitionName;
  int64_t StartedTime = 0;
  int64_t ElapseTime = 0;
  int32_t LocationIndex = 0;
  void Describe(Members& m);
};

struct SuperBuildingBoosterState {
  std::string DefinitionName;
  double SoftCurrencyProductionBonus = 0;
  double ConstructionTimeBonus = 0;
  float TotalDuration = 0;  // seconds
  int64_t StartedTime = 0;
  int64_t ElapseTime = 0;
  void Describe(Members& m);
};

struct SpecialOfferState {
  std::string DefinitionName;
  int64_t FirstActivatedTime = 0;
  int64_t NextInactiveTime = 0;
  void Describe(Members& m);
};

// Quests, with the tasks that belong to them and the tasks' progress

struct QuestState {
  int64_t Id = 0;
  std::string DefinitionName;
  int32_t State = 0;
  int64_t StartedTime = 0;
  int64_t YieldTime = 0;
  int64_t CompletedTime = 0;
  void Describe(Members& m);
};

struct TaskState {
  int64_t Id = 0;
  std::string DefinitionName;
  int64_t ParentQuestId = 0;
  int64_t StartedTime = 0;
  int64_t FinishedTime = 0;
  void Describe(Members& m);
};

struct TaskProgressState {
  int64_t ParentTaskId = 0;
  int32_t CurrentAmount = 0;
  void Describe(Members& m);
};
struct TaskFinishCargoComponentState : TaskProgressState {};
struct TaskUpgradeAnyComponentState : TaskProgressState {};
struct TaskOwnPlayfieldObjetcComponentState : TaskProgressState {};

struct TaskShortTermContractComponentState : TaskProgressState {
  int32_t RequiredAmount = 0;
  CargoType cargoType = CargoType::None;
  SegmentType segmentType = SegmentType::None;
  void Describe(Members& m);
};

// World map and events

struct LandmarkState {
  int64_t Id = 0;
  std::string DefinitionName;
  bool FirstTimeEncounted = false;
  void Describe(Members& m);
};

struct SpecialEventState {
  bool Boosted = false;
  int64_t BoostFinishTicks = 0;
  bool Visited = false;
  bool Announced = false;
  bool QuestMenuVisited = false;
  bool MainRewardAchieved = false;
  std::string DefinitionName;
  int32_t EventDateId = 0;
  int64_t CountdownStartedTime = 0;
  int64_t CountdownFinishTime = 0;
  int64_t RunningStartedTime = 0;
  int64_t ExpireTime = 0;
  int64_t ExpiredTime = 0;
  int64_t FinishedTime = 0;
  int64_t MainRewardReceivedTime = 0;
  void Describe(Members& m);
};

struct ContractChallengeBoosterState {
  int64_t BoosterID = 0;
  float BoostMultiplier = 0;
  void Describe(Members& m);
};

// A simulated opponent.
struct ContractChallengeBotState {
  int64_t BotID = 0;
  int32_t NameIndex = 0;
  int64_t Score = 0;
  void Describe(Members& m);
};

struct ContractChallengeState {
  int64_t CountdownBeginTicks = 0;
  int64_t StartTicks = 0;
  int64_t EndTicks = 0;
  bool RewardsCollected = false;
  int64_t Score = 0;
  bool IsFirstTimeOpen = false;
  std::optional<std::vector<ContractChallengeBoosterState>> ContractChallengeBoosterStates;
  std::optional<std::vector<ContractChallengeBotState>> ContractChallengeBotStates;
  void Describe(Members& m);
};

struct CompensationRewardState {
  // The score of the player's old progress, by which the reward was chosen. 0 once the reward was shown.
  int32_t OverviewValueSum = 0;
  void Describe(Members& m) { m("OverviewValueSum", OverviewValueSum); }
};

// The player's habits

struct AnalyticsState {
  int32_t RewardVideosWatched = 0;
  int32_t InAppPurchasesMade = 0;
  RewardVideoWatcherGroup rewardVideoWatcherGroup = RewardVideoWatcherGroup::None;
  bool FirstEventSent = false;
  void Describe(Members& m);
};

struct AppRatingState {
  static constexpr DateTimeOffset unreadable{-1};  // a time that could not be read; replaced after loading

  DateTimeOffset LastRequestTime;
  bool HasBeenRated = false;
  void Describe(Members& m);
};

struct SubscriptionState {
  int64_t subscriptionDuration = 0;  // seconds
  DateTimeOffset subscriptionStartDate;
  void Describe(Members& m);
};

// Economy

// Income that was earned while the player was away, and has not been collected.
struct IdleGainState {
  int64_t AccumulatedGains = 0;
  int64_t BoostedAccumulatedGains = 0;
  int64_t IdleTime = 0;  // the time for which this income is paid, in ticks

  void Add(const IdleGainState& other);
  void Reset() { *this = {}; }
  void Describe(Members& m);
};

struct CargoState {
  static constexpr int32_t DefaultLevel = 0;

  int32_t cargoLevel = DefaultLevel;
  CargoType cargoType = CargoType::None;
  void Describe(Members& m);
};

// The level of each kind of cargo. Each kind of segment has its own levels.
struct CargoStateCollection {
  struct OfSegment {
    SegmentType segmentType = SegmentType::None;
    std::vector<CargoState> states;
    void Describe(Members& m);
  };

  std::optional<std::vector<CargoState>> cargo;  // from old files, where all segments shared the levels
  std::vector<OfSegment> _segmentCargoStates;

  // Returns the state of a kind of cargo, and adds it when it is missing. The reference is valid until the next call.
  CargoState& Get(SegmentType segment, CargoType cargoType);
  // Moves the shared levels of an old file to the trucks, unless trucks have levels already.
  void Validate();
  void Describe(Members& m);
};

struct ResearchStateCollection {
  std::vector<int32_t> SkillsLearned;
  int64_t UncollectedResearchPoints = 0;
  int64_t ResearchPoints = 0;
  int64_t Breakthroughs = 5;
  int64_t TotalBreakthroughBought = 0;
  double RPAcclamationTimerInSeconds = 0;

  void Reset() { *this = {}; }
  void Describe(Members& m);
};
