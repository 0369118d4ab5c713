/*
 * Fills the HUD element for the running event and keeps it current through two signals. A changed
 * quest state may replace the whole task list, while progress updates a single entry in place.
 * Both rely on the event and the quest remembered in the handler.
 */
#include "goals/events/HudSpecialEventQuestsHandler.h"

void HudSpecialEventQuestsHandler::Begin() {
  event = events->RunningEvent();
  // Without an event nothing is connected or shown, so the methods below can rely on the pointer.
  if (!event) return;
  element->QuestMenuAlreadyVisited = event->questMenuVisited;
  element->SelectSpecialEventQuest = [this] {
    element->QuestMenuAlreadyVisited = true;
    openMenu->Dispatch(SpecialEventQuestMenuOpenMode::CurrentActive);
  };
  ShowRunningQuest();
  connections += questChanged->Add([this](const QuestItem& changed, QuestItem::QuestState) {
    // The new state is ignored: any change to an event quest leads to a fresh query for the
    // running one.
    if (eventQuests->IsSpecialEventQuest(*changed.Definition())) ShowRunningQuest();
  });
  connections += progressChanged->Add([this](const TaskComponentItemBase& task) { ShowProgress(task); });
  Show();
}

void HudSpecialEventQuestsHandler::ShowRunningQuest() {
  const QuestItem* running = eventQuests->GetRunningQuestItem(*event->Definition());
  // Remembers the new quest and stops if it is the same as before, so the entries aren't rebuilt.
  // When the quest ends and none follows, the list is replaced by an empty one.
  if (std::exchange(quest, running) == running) return;
  std::vector<std::shared_ptr<HudSpecialEventQuestsContext::TaskContext>> tasks;
  if (running)
    for (const TaskItem* task : quests->GetQuestTasks(*running)) {
      const TaskDefinitionContext definition(*task, *cargoLooks);
      auto shown = std::make_shared<HudSpecialEventQuestsContext::TaskContext>();
      shown->Model = task->GetEntityComponent<TaskComponentItemBase>();
      // Each cargo or object task must have this component, as it is read without a test.
      shown->CurrentAmount = shown->Model->currentAmount;
      shown->RequiredAmount = definition.RequiredAmount;
      shown->CargoSprite = definition.CargoSprite;
      shown->CargoSpriteColor = definition.CargoSpriteColor;
      shown->CargoLogoSprite = definition.CargoLogoSprite;
      shown->IsCargoTask = definition.kind == TaskKind::FinishCargos;
      shown->IsOwnObjectTask = definition.kind == TaskKind::OwnPlayfieldObject;
      tasks.push_back(std::move(shown));
    }
  element->Tasks = std::move(tasks);
}

void HudSpecialEventQuestsHandler::ShowProgress(const TaskComponentItemBase& task) {
  for (const auto& shown : element->Tasks) {
    // Compares addresses, not contents. Progress of a task that isn't displayed matches no entry
    // and is ignored.
    if (shown->Model != &task) continue;
    shown->CurrentAmount = task.currentAmount;
    shown->TaskProgressedTrigger.Fire();
    return;
  }
}
