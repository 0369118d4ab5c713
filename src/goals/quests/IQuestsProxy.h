#pragma once
#include <vector>

#include "configuration/catalogue/GoalDefinitions.h"

// Every change of a quest's state goes through here, and is announced. Which changes are allowed is the commands'
// affair: other modules send the requests of QuestSignals.h, and only ask here.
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
  // True for a quest without tasks, too.
  virtual bool AreAllTasksFinished(const QuestItem& quest) const = 0;
};
