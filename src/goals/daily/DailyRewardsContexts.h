#pragma once
#include "configuration/catalogue/CatalogueContexts.h"

// A day in the calendar of rewards.
struct DailyRewardsItemContext final : BindingContext {
  enum class DailyRewardsState { Collected, Active, Upcoming };
  explicit DailyRewardsItemContext(OfferDefinition& day);

  Property<std::shared_ptr<OfferDefinitionContext>> OfferContext{this, "OfferDefinitionContext"};
  Property<std::shared_ptr<RewardDefinitionContext>> RewardContext{this, "RewardDefinitionContext"};  // the first one
  Property<int32_t> State{this, "State"};  // a DailyRewardsState
  // Only set when the day's only reward is a booster.
  Property<std::shared_ptr<BoosterDefinitionContext>> RewardedBooster{this, "RewardedBoosterDefinitionContext"};
  OfferDefinition& offer;
};

struct DailyRewardsContext final : BindingContext {
  using Cell = std::shared_ptr<DailyRewardsItemContext>;
  List<Cell> DailyRewardsItemDay1To6Contexts{this, "DailyRewardsItemDay1To6Contexts"};
  Property<Cell> DailyRewardsSpecialItemDay7Context{this, "DailyRewardsSpecialItemDay7Context"};
  List<Cell> DailyRewardsItemDay8To13Contexts{this, "DailyRewardsItemDay8To13Contexts"};
  Property<Cell> DailyRewardsSpecialItemDay14Context{this, "DailyRewardsSpecialItemDay14Context"};
  Property<bool> IsCollectAvailable{this, "IsCollectAvailable"};
  Property<double> RemainingSeconds{this, "RemainingSeconds"};  // until the next reward, if none is available
  Action ExecuteOnCollectButtonClicked{this, "ExecuteOnCollectButtonClicked"};
  Action ExecuteOnClosedButtonClicked{this, "ExecuteOnClosedButtonClicked"};
};
