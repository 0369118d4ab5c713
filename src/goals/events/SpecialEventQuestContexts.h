#pragma once
#include "architecture/items/ItemContexts.h"
#include "goals/quests/TaskContexts.h"

// A reward of an event's quest. `IsCollected` is true when the quest is completed.
struct SpecialEventQuestMenuEntryRewardContext final : RewardDefinitionContext {
  SpecialEventQuestMenuEntryRewardContext(RewardDefinition& reward, QuestItem::QuestState quest);

  Property<bool> IsCollected{this, "IsCollected"};
  Property<QuestItem::QuestState> ParentQuestState{this, "ParentQuestState"};
  Property<int32_t> BoosterDurationInSeconds{this, "BoosterDurationInSeconds"};  // 0 when the reward is no booster
};

struct SpecialEventQuestTaskContext final : BindingContext {
  Property<int32_t> CurrentAmount{this, "CurrentAmount"};
  Property<int32_t> RequiredAmount{this, "RequiredAmount"};
  Property<bool> IsQuestRunning{this, "IsQuestRunning", true};
  Property<std::shared_ptr<TaskDefinitionContext>> DefinitionContext{this, "DefinitionContext"};
};

// A quest of the event's chain. The lists of tasks are only filled while the quest is running.
struct SpecialEventQuestMenuEntryContext final : BindingContext {
  using Tasks = List<std::shared_ptr<SpecialEventQuestTaskContext>>;

  Property<int32_t> QuestIndex{this, "QuestIndex"};  // from 1
  Property<int64_t> DefinitionID{this, "DefinitionID"};
  Property<QuestItem::QuestState> QuestState{this, "QuestState"};
  List<std::shared_ptr<SpecialEventQuestMenuEntryRewardContext>> RewardDefinitionContexts{this,
                                                                                          "RewardDefinitionContexts"};
  Property<int32_t> RewardsAmount{this, "RewardsAmount"};
  Tasks FinishCargosContexts{this, "FinishCargosContexts"};
  Tasks UpgradeAnyContexts{this, "UpgradeAnyContexts"};
  Tasks OwnObjectsContexts{this, "OwnObjectsContexts"};
  Property<int32_t> TasksAmount{this, "TasksAmount"};
  Property<bool> EnableStretchGoalsLine{this, "EnableStretchGoalsLine"};  // has the main reward, and more quests follow
};

struct SpecialEventQuestMenuContext final : BindingContext {
  List<std::shared_ptr<SpecialEventQuestMenuEntryContext>> SpecialEventQuestMenuEntryContexts{
      this, "SpecialEventQuestMenuEntryContexts"};
  Property<int32_t> MenuEntriesCount{this, "MenuEntriesCount"};
  Property<int32_t> TotalQuests{this, "TotalQuests"};  // number of quests up to the main reward
  Property<int32_t> CompletedQuests{this, "CompletedQuests"};
  Property<std::shared_ptr<SpecialEventQuestMenuEntryRewardContext>> MainReward{this, "MainReward"};
  Property<int64_t> SelectedDefinitionID{this, "SelectedDefinitionID"};  // the entry to scroll to
  Property<float> ScrollDuration{this, "ScrollDuration", 0.8f};
  Property<double> RemainingEventTimeInSeconds{this, "RemainingEventTimeInSeconds"};
  Property<bool> IsEventEndsSoon{this, "IsEventEndsSoon"};
  Action ExecuteOnExitButtonClicked{this, "ExecuteOnExitButtonClicked"};
};

// Used by both screens that introduce the event.
struct SpecialEventQuestTutorialScreenContext final : BindingContext {
  Property<std::shared_ptr<SpecialEventQuestMenuEntryRewardContext>> MainReward{this, "MainReward"};
  Action ExecuteOnConfirmButtonClicked{this, "ExecuteOnConfirmButtonClicked"};
  Action ExecuteOnMapButtonClicked{this, "ExecuteOnMapButtonClicked"};
};
