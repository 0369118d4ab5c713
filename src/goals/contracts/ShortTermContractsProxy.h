/*
 * Turns actions on contracts into signals and answers queries from the items. The action methods
 * change no state themselves: they dispatch the quest, and what follows is up to the signal's
 * listeners. The queries share one lookup of the current contract, so they agree on which contract
 * is meant.
 */
#pragma once
#include "architecture/items/IItemManager.h"
#include "configuration/IContractConfigurations.h"
#include "goals/contracts/IShortTermContractsProxy.h"
#include "goals/contracts/ShortTermContractSignals.h"
#include "goals/quests/IQuestsProxy.h"

class ShortTermContractsProxy final : public IShortTermContractsProxy {
 public:
  void AddContract(QuestItem& quest) override { created->Dispatch(quest); }
  /* This method and the three dispatches below dereference the current contract without a test, so
     one must exist before they are called. */
  void AcceptContract() override { accepted->Dispatch(*GetCurrentContractItem()); }
  void DeclineContract() override { declined->Dispatch(*GetCurrentContractItem()); }
  void ExecuteWaitsForCollectRewardsSignal() override { waitsForCollectReward->Dispatch(*GetCurrentContractItem()); }
  void CompleteContract() override { completed->Dispatch(*GetCurrentContractItem()); }

  QuestDefinition& GetContractDefinition() override;
  QuestItem* GetCurrentContractItem() override;

  int32_t GetRequiredAmount() override;
  CargoType GetRequiredCargoType() override;
  SegmentType GetRequiredSegmentType() override;
  int32_t GetCurrentAmount() override;

  bool IsContractWaitingForAccept() override;
  bool IsContractRunning() override { return IsIn(QuestItem::QuestState::Running); }
  bool IsContractWaitingForCollectReward() override { return IsIn(QuestItem::QuestState::Yield); }

 private:
  /* False when there is no contract, whatever state is asked for. */
  bool IsIn(QuestItem::QuestState state);
  /* Null when there is no contract or it has no tasks. */
  const TaskShortTermContractComponentItem* Demand();

  Inject<IItemManager> items;
  Inject<IQuestsProxy> quests;
  Inject<IShortTermContractConfiguration> configuration;
  Inject<ShortTermContractCreatedSignal> created;
  Inject<ShortTermContractAcceptedSignal> accepted;
  Inject<ShortTermContractDeclinedSignal> declined;
  Inject<ShortTermContractCompletedSignal> completed;
  Inject<ShortTermContractWaitsForCollectRewardSignal> waitsForCollectReward;

  /* Null until the first successful search, then reused for each later lookup. */
  QuestDefinition* definition = nullptr;
};
