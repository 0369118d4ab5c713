/*
 * Carries out quest requests by booking items, changing states through the proxy and registering
 * observers with the controller. The order of the last two differs: creation registers first,
 * while acceptance changes the state first.
 */
#include "goals/quests/QuestCommands.h"

#include <stdexcept>

#include "base/Log.h"

void CreateQuestCommand::Execute(QuestDefinition& definition, const std::function<void(QuestItem&)>& created) {
  LogInformation("CreateQuestCommand: Create quest " + definition.name);
  auto& quest = Book<QuestItem>(definition);
  // The link must be set before RegisterQuest, which finds the quest's tasks by this id.
  for (TaskDefinition* task : definition.TaskDefinitions()) Book<TaskItem>(*task).parentQuestItemId = quest.id;
  controller->RegisterQuest(quest);
  quests->AddQuest(quest);
  if (created) created(quest);
}

// Takes the first T among the booked items. The callback must have run when Dispatch returns,
// otherwise this throws.
template <class T>
T& CreateQuestCommand::Book(DefinitionBase& definition) {
  T* booked = nullptr;
  book->Dispatch(&definition, 1, [&booked](const ItemList& items) {
    for (ItemBase* item : items)
      if (!booked) booked = dynamic_cast<T*>(item);
  });
  if (!booked) throw std::runtime_error("CreateQuestCommand: " + definition.name + " could not be booked");
  return *booked;
}

void AcceptQuestCommand::Execute(QuestItem& quest) {
  LogInformation("ACCEPTQUESTCOMMAND Accept quests " + quest.definition->name);
  // RegisterQuest starts observers only for a running quest, so the state has to change first.
  quests->SetQuestAccepted(quest);
  controller->RegisterQuest(quest);
}

void InitializeQuestsCommand::Execute() {
  for (QuestItem* quest : items->GetItems<QuestItem>())
    if (quest->state != QuestItem::QuestState::Completed)
      Guarded("InitializeQuestsCommand", [&] { controller->RegisterQuest(*quest); });
}
