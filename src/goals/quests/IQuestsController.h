#pragma once

class QuestItem;

// Lets the tasks of the player's quests be counted. A quest whose tasks are all finished yields.
class IQuestsController {
 public:
  virtual ~IQuestsController() = default;

  // Prepares its tasks for counting, and begins with it if the quest runs. What is met already is finished at once.
  virtual void RegisterQuest(QuestItem& quest) = 0;
  // As if the player had done all that a running quest still asks for.
  virtual void FinishTasks(QuestItem& quest) = 0;
  virtual void DeleteQuestsAndTasks(QuestItem& quest) = 0;
};
