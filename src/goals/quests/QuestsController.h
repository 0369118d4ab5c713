#pragma once
#include "configuration/catalogue/BookingSignals.h"
#include "goals/quests/IQuestsController.h"
#include "goals/quests/IQuestsProxy.h"
#include "goals/quests/TaskObserver.h"

class QuestsController final : public IQuestsController {
 public:
  void RegisterQuest(QuestItem& quest) override;
  void FinishTasks(QuestItem& quest) override;
  void DeleteQuestsAndTasks(QuestItem& quest) override;

 private:
  // Exists for every task, finished or not, until its quest is deleted. `finished` is connected while the task is being
  // counted.
  struct Watch {
    std::shared_ptr<TaskObserverBase> observer;
    Connection finished;
  };
  Watch* Find(const TaskItem& task);
  void StartTaskObserver(Watch& watch);
  void FinishTask(TaskItem& task);
  void YieldIfDone(QuestItem& quest);

  Inject<ITaskObserverFactory> factory;
  Inject<IQuestsProxy> quests;
  Inject<DebitItemSignal> debit;
  std::vector<Watch> watches;
};
