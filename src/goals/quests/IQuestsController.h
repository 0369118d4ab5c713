#pragma once
#include <memory>
#include <vector>

#include "goals/quests/TaskObserver.h"

// Lets the tasks of the player's quests be counted. A quest whose tasks are all finished yields.
class IQuestsController {
 public:
  virtual ~IQuestsController() = default;

  // Of all tasks, finished or not, until their quest is deleted.
  virtual const std::vector<std::unique_ptr<TaskObserverBase>>& GetTaskObservers() const = 0;
  virtual void DeleteQuestsAndTasks(QuestItem& quest) = 0;
  // Makes the observers that are missing, and starts them if the quest runs.
  virtual void RegisterQuest(QuestItem& quest) = 0;
  virtual void StartTaskObserver(TaskObserverBase& observer) = 0;
};
