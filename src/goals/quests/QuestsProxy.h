/*
 * Implements IQuestsProxy on top of the item manager and keeps no list of quests or tasks, so
 * GetQuestTasks searches the items on each call.
 */
#pragma once
#include "architecture/items/IItemManager.h"
#include "engine/Clock.h"
#include "goals/quests/IQuestsProxy.h"
#include "goals/quests/QuestSignals.h"

class QuestsProxy final : public IQuestsProxy {
 public:
  void AddQuest(QuestItem& quest) override;
  void SetQuestDeclined(QuestItem& quest) override;
  void SetQuestAccepted(QuestItem& quest) override;
  void SetQuestYielding(QuestItem& quest) override;
  void SetQuestCompleted(QuestItem& quest) override;
  void SetTaskFinished(TaskItem& task) override;
  std::vector<TaskItem*> GetQuestTasks(const QuestItem& quest) const override;
  bool AreAllTasksFinished(const QuestItem& quest) const override;

 private:
  /* Stores and announces the state. Set the time that belongs to the change first, since listeners
     run before this returns. */
  void SetState(QuestItem& quest, QuestItem::QuestState state);

  Inject<IClock> clock;
  Inject<IItemManager> items;
  Inject<QuestCreatedSignal> created;
  Inject<QuestStateChangedSignal> stateChanged;
  Inject<TaskFinishedSignal> taskFinished;
};
