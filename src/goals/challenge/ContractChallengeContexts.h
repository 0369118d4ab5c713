#pragma once
#include "configuration/catalogue/CatalogueContexts.h"

// What the challenge's screens show.

struct ContractChallengeScoreEntryContext final : BindingContext {
  Property<int32_t> Rank{this, "Rank"};
  Property<int64_t> Score{this, "Score"};
  Property<bool> IsPlayer{this, "IsPlayer"};
  Property<int32_t> NameIndex{this, "NameIndex"};  // of a rival: the line of the text with their names
  Property<std::string> PlayerName{this, "PlayerName"};
  Property<bool> IsDefaultPlayerName{this, "IsDefaultPlayerName"};
  // What the rank earns
  Property<int32_t> RewardIconType{this, "RewardIconType"};
  List<std::shared_ptr<ExtendedRewardDefinitionContext>> ExtendedRewardDefinitionContexts{
      this, "ExtendedRewardDefinitionContexts"};
  Property<bool> ShowRewards{this, "ShowRewards"};
  Action ExecuteOnShowRewardsButtonClicked{this, "ExecuteOnShowRewardsButtonClicked"};
  Action ExecuteOnChangeNameButtonClicked{this, "ExecuteOnChangeNameButtonClicked"};  // the player's row
};

struct ContractChallengeMenuContext final : BindingContext {
  List<std::shared_ptr<ContractChallengeScoreEntryContext>> ContractChallengeScoreEntries{
      this, "ContractChallengeScoreEntries"};  // best first
  Property<int32_t> PlayerRank{this, "PlayerRank"};
  Property<int32_t> MenuTypeID{this, "MenuTypeID"};               // ContractChallengeMenuType
  Property<bool> IsBoosterAvailable{this, "IsBoosterAvailable"};  // the player has none yet
  Property<double> TotalTimeLeftInSeconds{this, "TotalTimeLeftInSeconds"};
  Action ExecuteOnExitButtonClicked{this, "ExecuteOnExitButtonClicked"};
  Action ExecuteOnSpecialBoosterButtonClicked{this, "ExecuteOnSpecialBoosterButtonClicked"};
  Action ExecuteOnCollectRewardButtonClicked{this, "ExecuteOnCollectRewardButtonClicked"};
};

struct ContractChallengeTeaserContext final : BindingContext {
  Property<double> TotalTimeLeftInSeconds{this, "TotalTimeLeftInSeconds"};
};
