#pragma once
#include "states/ProfileStates.h"
#include "states/SegmentStates.h"

// Everything that a player owns, in the one record that is saved. The profile model keeps the live one; modules read
// and write their own fields in place, or fill them when a save is prepared.
struct PlayerProfile {
  // The name until the player chooses one. It is also the key of the localized text that is shown instead.
  static constexpr std::string_view DefaultPlayerName = "Default_Name";

  int64_t money = 0;         // from old files; the live amounts are in resourceStates
  int64_t hardCurrency = 0;  // from old files, like money
  Language language = Language::None;
  TutorialState tutorialState = TutorialState::None;
  std::string playerName;
  DateTimeOffset creationTimestamp;
  DateTimeOffset modificationTimestamp;
  DateTimeOffset idleStartTime;
  int64_t idlePaidUntilTicks = 0;  // the latest moment at which the game was ever saved
  DateTimeOffset nextDailyRewardsTimestamp;
  DateTimeOffset discountForAdsEndTimestamp;
  std::string deviceUniqueIdentifier;  // never logged
  bool googlePlayConnected = false;
  bool iCloudConnected = false;
  float totalPlayTimeMinutes = 0;
  int32_t loginSessions = 0;
  double boostTimeInSeconds = 0;  // from old files; boosterStates replaced it
  bool musicEnabled = false;
  bool sfxEnabled = false;
  bool hideSurveyButton = false;
  std::vector<ResourceState> resourceStates;
  std::vector<CategoryState> categoryStates;
  std::vector<MetricState> metricStates;
  std::vector<ConsumedProductState> consumedProductStates;
  bool somethingNewOnWorldMap = false;
  bool doubleBoosterUsed = false;
  bool speedBoosterUsed = false;
  std::vector<BoosterState> boosterStates;
  std::vector<RainbowBoosterState> rainbowBoosterStates;
  std::vector<IdleTimeExtendState> idleTimeExtendStates;
  std::vector<ChargeModificationState> chargeModificationStates;
  std::vector<SuperBuildingBoosterState> superBuildingBoosterStates;
  std::vector<SpecialOfferState> specialOfferStates;
  std::vector<QuestState> questStates;
  std::vector<TaskState> taskStates;
  std::vector<LandmarkState> landmarkStates;
  std::vector<TaskFinishCargoComponentState> taskFinishCargoComponentStates;
  std::vector<TaskUpgradeAnyComponentState> taskUpgradeAnyComponentStates;
  std::vector<TaskShortTermContractComponentState> taskShortTermContractComponentStates;
  std::vector<TaskOwnPlayfieldObjetcComponentState> taskOwnPlayfieldObjectComponentStates;
  AnalyticsState analyticsState;
  AppRatingState appRatingState;
  IdleGainState idleGainState;
  IdleGainState tropicalIslandEventIdleGainState;
  SubscriptionState subscriptionState;
  CargoStateCollection cargoStateCollection;
  ResearchStateCollection researchStateCollection;
  SegmentStates playfieldSegmentStates;  // never empty once the profile is validated
  SegmentStates obsoletePlayfieldSegmentStatesBackup;
  std::optional<SegmentStates> eventPlayfieldSegmentStates;
  std::optional<std::vector<SpecialEventState>> specialEventStates;
  int64_t subscriptionAdvertisementWatchedTicks = 0;
  int64_t worldMapFirstTimeOpenedTicks = 0;
  int64_t debuggingTimeModificationTicks = 0;  // a duration, may be negative
  std::vector<CargoType> usedCargoTypes;
  int32_t currentShortTermContractNodeID = 0;
  std::optional<ContractChallengeState> contractChallengeState;
  CompensationRewardState compensationRewardState;

  // The order of the members is that of the file.
  void Describe(Members& m);
};

// A new player's profile. `now` is the clock's ticks.
PlayerProfile CreateDefaultProfile(const ResourceState& startingResource, Language language, int locationIndex,
                                   CargoType cargoType, std::string deviceUniqueIdentifier, int64_t now);
