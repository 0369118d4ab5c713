#include "states/ProfileStates.h"

#include "base/Numbers.h"

void ResourceState::Describe(Members& m) {
  m("Id", Id);
  m("Name", Name);
  m("Amount", Amount);
}

void CategoryState::Describe(Members& m) {
  m("Id", Id);
  m("Name", Name);
}

void MetricState::Describe(Members& m) {
  m("CreatedTicks", CreatedTicks);
  m("Name", Name);
  m("NumberValue", NumberValue);
  m("StringValue", StringValue);
}

void ConsumedProductState::Describe(Members& m) {
  m("ProductId", ProductId);
  m("PriceInUsd", PriceInUsd);
  m("PurchaseTick", PurchaseTick);
}

void BoosterState::Describe(Members& m) {
  m("CategoryIds", CategoryIds, "long");
  m("BoostFactor", BoostFactor);
  m("TotalDuration", TotalDuration);
  m("StartedTime", StartedTime);
  m("ElapseTime", ElapseTime);
  m("BoostedResourceIDs", BoostedResourceIDs, "long");
}

void RainbowBoosterState::Describe(Members& m) {
  m("RainbowBoosterType", rainbowBoosterType);
  m("LocationIndex", LocationIndex);
  m("EndTime", EndTime);
}

void ChargeModificationState::Describe(Members& m) {
  m("DefinitionName", DefinitionName);
  m("StartedTime", StartedTime);
  m("ElapseTime", ElapseTime);
  m("LocationIndex", LocationIndex);
}

void SuperBuildingBoosterState::Describe(Members& m) {
  m("DefinitionName", DefinitionName);
  m("SoftCurrencyProductionBonus", SoftCurrencyProductionBonus);
  m("ConstructionTimeBonus", ConstructionTimeBonus);
  m("TotalDuration", TotalDuration);
  m("StartedTime", StartedTime);
  m("ElapseTime", ElapseTime);
}

void SpecialOfferState::Describe(Members& m) {
  m("DefinitionName", DefinitionName);
  m("FirstActivatedTime", FirstActivatedTime);
  m("NextInactiveTime", NextInactiveTime);
}

void QuestState::Describe(Members& m) {
  m("Id", Id);
  m("DefinitionName", DefinitionName);
  m("State", State);
  m("StartedTime", StartedTime);
  m("YieldTime", YieldTime);
  m("CompletedTime", CompletedTime);
}

void TaskState::Describe(Members& m) {
  m("Id", Id);
  m("DefinitionName", DefinitionName);
  m("ParentQuestId", ParentQuestId);
  m("StartedTime", StartedTime);
  m("FinishedTime", FinishedTime);
}

void TaskProgressState::Describe(Members& m) {
  m("ParentTaskId", ParentTaskId);
  m("CurrentAmount", CurrentAmount);
}

void TaskShortTermContractComponentState::Describe(Members& m) {
  TaskProgressState::Describe(m);
  m("RequiredAmount", RequiredAmount);
  m("CargoType", cargoType);
  m("SegmentType", segmentType);
}

void LandmarkState::Describe(Members& m) {
  m("Id", Id);
  m("DefinitionName", DefinitionName);
  m("FirstTimeEncounted", FirstTimeEncounted);
}

void SpecialEventState::Describe(Members& m) {
  m("Boosted", Boosted);
  m("BoostFinishTicks", BoostFinishTicks);
  m("Visited", Visited);
  m("Announced", Announced);
  m("QuestMenuVisited", QuestMenuVisited);
  m("MainRewardAchieved", MainRewardAchieved);
  m("DefinitionName", DefinitionName);
  m("EventDateId", EventDateId);
  m("CountdownStartedTime", CountdownStartedTime);
  m("CountdownFinishTime", CountdownFinishTime);
  m("RunningStartedTime", RunningStartedTime);
  m("ExpireTime", ExpireTime);
  m("ExpiredTime", ExpiredTime);
  m("FinishedTime", FinishedTime);
  m("MainRewardReceivedTime", MainRewardReceivedTime);
}

void ContractChallengeBoosterState::Describe(Members& m) {
  m("BoosterID", BoosterID);
  m("BoostMultiplier", BoostMultiplier);
}

void ContractChallengeBotState::Describe(Members& m) {
  m("BotID", BotID);
  m("NameIndex", NameIndex);
  m("Score", Score);
}

void ContractChallengeState::Describe(Members& m) {
  m("CountdownBeginTicks", CountdownBeginTicks);
  m("StartTicks", StartTicks);
  m("EndTicks", EndTicks);
  m("RewardsCollected", RewardsCollected);
  m("Score", Score);
  m("IsFirstTimeOpen", IsFirstTimeOpen);
  m("ContractChallengeBoosterStates", ContractChallengeBoosterStates, "ContractChallengeBoosterState");
  m("ContractChallengeBotStates", ContractChallengeBotStates, "ContractChallengeBotState");
}

void AnalyticsState::Describe(Members& m) {
  m("RewardVideosWatched", RewardVideosWatched);
  m("InAppPurchasesMade", InAppPurchasesMade);
  m("RewardViewWatcherGroup", rewardVideoWatcherGroup);
  m("FirstEventSent", FirstEventSent);
}

void AppRatingState::Describe(Members& m) {
  // In files LastRequestTime is an empty element. The time of the last request is in the one called IdleStartTime.
  struct Nothing {
    void Describe(Members&) {}
  } nothing;
  m("LastRequestTime", nothing);
  m("HasBeenRated", HasBeenRated);
  std::string time = ToText(LastRequestTime);
  m("IdleStartTime", time);
  if (!FromText(time, LastRequestTime)) LastRequestTime = unreadable;
}

void SubscriptionState::Describe(Members& m) {
  m("duration", subscriptionDuration);
  m("startTime", subscriptionStartDate);
}

void IdleGainState::Add(const IdleGainState& other) {
  IdleTime = AddSaturating(IdleTime, other.IdleTime);
  AccumulatedGains = AddSaturating(AccumulatedGains, other.AccumulatedGains);
  BoostedAccumulatedGains = AddSaturating(BoostedAccumulatedGains, other.BoostedAccumulatedGains);
}

void IdleGainState::Describe(Members& m) {
  m("AccumulatedGains", AccumulatedGains);
  m("BoostedAccumulatedGains", BoostedAccumulatedGains);
  m("IdleTimeSpan", IdleTime);
}

void CargoState::Describe(Members& m) {
  m("cargoLevel", cargoLevel);
  m("cargoType", cargoType);
}

void CargoStateCollection::OfSegment::Describe(Members& m) {
  m("Item1", segmentType);
  m("Item2", states, "CargoState");
}

CargoState& CargoStateCollection::Get(SegmentType segment, CargoType cargoType) {
  auto ofSegment = std::find_if(_segmentCargoStates.begin(), _segmentCargoStates.end(),
                                [segment](const OfSegment& each) { return each.segmentType == segment; });
  if (ofSegment == _segmentCargoStates.end()) ofSegment = _segmentCargoStates.insert(ofSegment, {segment, {}});
  auto& states = ofSegment->states;
  const auto last = std::find_if(states.rbegin(), states.rend(),
                                 [cargoType](const CargoState& state) { return state.cargoType == cargoType; });
  return last != states.rend() ? *last : states.emplace_back(CargoState{CargoState::DefaultLevel, cargoType});
}

void CargoStateCollection::Validate() {
  const bool trucksHaveLevels =
      std::any_of(_segmentCargoStates.begin(), _segmentCargoStates.end(),
                  [](const OfSegment& each) { return each.segmentType == SegmentType::TruckLoadingArea; });
  if (!cargo || trucksHaveLevels) return;
  _segmentCargoStates.push_back({SegmentType::TruckLoadingArea, std::move(*cargo)});
  cargo.reset();
}

void CargoStateCollection::Describe(Members& m) {
  m("cargo", cargo, "CargoState");
  m("_segmentCargoStates", _segmentCargoStates, "ValueTupleOfSegmentTypeArrayOfCargoState");
}

void ResearchStateCollection::Describe(Members& m) {
  m("SkillsLearned", SkillsLearned, "int");
  m("UncollectedResearchPoints", UncollectedResearchPoints);
  m("ResearchPoints", ResearchPoints);
  m("Breakthroughs", Breakthroughs);
  m("TotalBreakthroughBought", TotalBreakthroughBought);
  m("RPAcclamationTimerInSeconds", RPAcclamationTimerInSeconds);
}
