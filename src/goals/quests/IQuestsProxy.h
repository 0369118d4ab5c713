#pragma once
#include <vector>

#include "configuration/catalogue/GoalDefinitions.h"

// Changes the states of quests and announces each change. It doesn't check whether a change is allowed: the commands
// do. Other modules should send the requests in QuestSignals.h, and use this class only for reading.
class IQuestsProxy {
 public:
  virtual ~IQuestsProxy() = default;

  virtual void AddQuest(QuestItem& quest) = 0;
  virtual void SetQuestDeclined(QuestItem& quest) = 0;
  virtual void SetQuestAccepted(QuestItem& quest) = 0;
  virtual void SetQuestYielding(QuestItem& quest) = 0;
  virtual void SetQuestCompleted(QuestItem& quest) = 0;
  virtual void SetTaskFinished(TaskItem& task) = 0;

  virtual std::vector<TaskItem*> GetQuestTasks(const QuestItem& quest) const = 0;
  // Also returns true for a quest without tasks.
  virtual bool AreAllTasksFinished(const QuestItem& quest) const = 0;
};
