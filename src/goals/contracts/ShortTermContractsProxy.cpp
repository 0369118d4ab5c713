/*
 * Looks up the current contract and reads its demand. Only the definition is cached. Each query
 * searches the items again, so answers follow a contract's state without a refresh. The amount and
 * type getters go through Demand, the state checks through IsIn.
 */
#include "goals/contracts/ShortTermContractsProxy.h"

#include <stdexcept>

QuestDefinition& ShortTermContractsProxy::GetContractDefinition() {
  if (definition) return *definition;
  for (QuestDefinition* quest : items->Definitions().GetDefinitions<QuestDefinition>())
    if (quest->IsOfCategory("Category.Quests.ShortTermContracts")) return *(definition = quest);
  // Without a definition each lookup of the current contract throws as well, because
  // GetCurrentContractItem comes through here.
  throw std::logic_error("The catalogue lacks short-term contracts");
}

QuestItem* ShortTermContractsProxy::GetCurrentContractItem() {
  QuestItem* newest = nullptr;
  // The last item wins, so the result depends on the order in which GetItems lists them.
  for (QuestItem* contract : items->GetItems<QuestItem>(&GetContractDefinition())) newest = contract;
  return newest;
}

const TaskShortTermContractComponentItem* ShortTermContractsProxy::Demand() {
  const QuestItem* contract = GetCurrentContractItem();
  if (!contract) return nullptr;
  const auto tasks = quests->GetQuestTasks(*contract);
  // Only the first task counts. The getters test the result for null and then answer 0 or None.
  return tasks.empty() ? nullptr : tasks.front()->GetEntityComponent<TaskShortTermContractComponentItem>();
}

int32_t ShortTermContractsProxy::GetRequiredAmount() {
  const auto* demand = Demand();
  return demand ? demand->requiredAmount : 0;
}

CargoType ShortTermContractsProxy::GetRequiredCargoType() {
  const auto* demand = Demand();
  return demand ? demand->cargoType : CargoType::None;
}

SegmentType ShortTermContractsProxy::GetRequiredSegmentType() {
  const auto* demand = Demand();
  return demand ? demand->segmentType : SegmentType::None;
}

int32_t ShortTermContractsProxy::GetCurrentAmount() {
  const auto* demand = Demand();
  return demand ? demand->currentAmount : 0;
}

bool ShortTermContractsProxy::IsContractWaitingForAccept() {
  // The switch holds back offers only: a running contract is still reported when the feature is
  // off.
  return IsIn(QuestItem::QuestState::Unaccepted) &&
         configuration->GetValue(0, ShortTermContractConfigType::ShortTermContractFeatureEnabled, 0) != 0;
}

bool ShortTermContractsProxy::IsIn(QuestItem::QuestState state) {
  const QuestItem* contract = GetCurrentContractItem();
  return contract && contract->state == state;
}
