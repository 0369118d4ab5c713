#pragma once

class QuestItem;

// Counts the progress of the player's quests. A quest whose tasks are all finished goes to Yield.
class IQuestsController {
 public:
  virtual ~IQuestsController() = default;

  // Creates observers for the quest's tasks, and starts them if the quest is running. Tasks whose goal is already
  // reached finish at once.
  virtual void RegisterQuest(QuestItem& quest) = 0;
  // Finishes all open tasks of a running quest, as if the player had done them.
  virtual void FinishTasks(QuestItem& quest) = 0;
  virtual void DeleteQuestsAndTasks(QuestItem& quest) = 0;
};
