#pragma once
#include "configuration/catalogue/CatalogueContexts.h"

// A row in the challenge's table of ranks.

struct ContractChallengeScoreEntryContext final : BindingContext {
  Property<int32_t> Rank{this, "Rank"};
  Property<int64_t> Score{this, "Score"};
  Property<bool> IsPlayer{this, "IsPlayer"};
  Property<int32_t> NameIndex{this, "NameIndex"};  // rivals only: the line in the text with their names
  Property<std::string> PlayerName{this, "PlayerName"};
  Property<bool> IsDefaultPlayerName{this, "IsDefaultPlayerName"};
  // The reward for this rank
  Property<int32_t> RewardIconType{this, "RewardIconType"};
  List<std::shared_ptr<ExtendedRewardDefinitionContext>> ExtendedRewardDefinitionContexts{
      this, "ExtendedRewardDefinitionContexts"};
  Property<bool> ShowRewards{this, "ShowRewards"};
  Action ExecuteOnShowRewardsButtonClicked{this, "ExecuteOnShowRewardsButtonClicked"};
  Action ExecuteOnChangeNameButtonClicked{this, "ExecuteOnChangeNameButtonClicked"};  // only set in the player's row
};

struct ContractChallengeMenuContext final : BindingContext {
  List<std::shared_ptr<ContractChallengeScoreEntryContext>> ContractChallengeScoreEntries{
      this, "ContractChallengeScoreEntries"};  // best first
  Property<int32_t> PlayerRank{this, "PlayerRank"};
  Property<int32_t> MenuTypeID{this, "MenuTypeID"};               // ContractChallengeMenuType
  Property<bool> IsBoosterAvailable{this, "IsBoosterAvailable"};  // false once the player has one
  Property<double> TotalTimeLeftInSeconds{this, "TotalTimeLeftInSeconds"};
  Action ExecuteOnExitButtonClicked{this, "ExecuteOnExitButtonClicked"};
  Action ExecuteOnSpecialBoosterButtonClicked{this, "ExecuteOnSpecialBoosterButtonClicked"};
  Action ExecuteOnCollectRewardButtonClicked{this, "ExecuteOnCollectRewardButtonClicked"};
};

struct ContractChallengeTeaserContext final : BindingContext {
  Property<double> TotalTimeLeftInSeconds{this, "TotalTimeLeftInSeconds"};
};
