/*
 * Looks up a quest's task definitions and a task's parent quest on first use, then keeps the
 * result in mutable members.
 */
#include "configuration/catalogue/GoalDefinitions.h"

#include "architecture/items/IItemManager.h"

const std::vector<TaskDefinition*>& QuestDefinition::TaskDefinitions() const {
  if (!tasks) tasks = Manager().GetDefinitions<TaskDefinition>(taskDefinitionIds);
  return *tasks;
}

QuestItem* TaskItem::ParentQuestItem() const {
  if (!parentQuest && manager) parentQuest = manager->GetItem<QuestItem>(parentQuestItemId);
  return parentQuest;
}
