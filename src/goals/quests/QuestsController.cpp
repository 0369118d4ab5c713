/*
 * Watches the tasks of quests and moves a running quest to Yield when all its tasks are finished.
 * RegisterQuest only builds observers for a quest that isn't running, and also starts them for one
 * that is. A reached goal travels from the observer through FinishTask to the proxy, and then to
 * YieldIfDone.
 */
#include "goals/quests/QuestsController.h"

#include <algorithm>

// One dispatch can finish a task, complete its quest and start the next one, which changes `watches`. So every step
// looks up the current state again, and keeps no pointer into the list.

using enum QuestItem::QuestState;

void QuestsController::RegisterQuest(QuestItem& quest) {
  const auto tasks = quests->GetQuestTasks(quest);
  // Leaves out tasks that already have a watch, so registering again on acceptance doesn't create
  // a second observer.
  std::vector<TaskItem*> unwatched;
  std::copy_if(tasks.begin(), tasks.end(), std::back_inserter(unwatched),
               [this](const TaskItem* task) { return !Find(*task); });
  for (auto& observer : factory->CreateTaskObservers(unwatched)) watches.push_back({std::move(observer), {}});

  for (TaskItem* task : tasks) {
    Watch* watch = Find(*task);
    // Tested anew for each task, since finishing the one before may have changed the quest's state
    // or removed watches.
    if (quest.state != Running || !watch || task->finishedTime > 0) continue;
    if (watch->observer->IsFinished())
      FinishTask(*task);
    else
      StartTaskObserver(*watch);
  }
  // Covers a quest without tasks, or one whose tasks had all finished earlier: the loop then never
  // calls FinishTask.
  YieldIfDone(quest);
}

void QuestsController::FinishTasks(QuestItem& quest) {
  for (TaskItem* task : quests->GetQuestTasks(quest))
    if (quest.state == Running && task->finishedTime == 0) FinishTask(*task);
}

void QuestsController::DeleteQuestsAndTasks(QuestItem& quest) {
  for (TaskItem* task : quests->GetQuestTasks(quest)) {
    debit->Dispatch(task, 1, {});
    std::erase_if(watches, [task](const Watch& watch) { return &watch.observer->ObservedTask() == task; });
  }
  debit->Dispatch(&quest, 1, {});
}

QuestsController::Watch* QuestsController::Find(const TaskItem& task) {
  const auto found = std::find_if(watches.begin(), watches.end(),
                                  [&task](const Watch& watch) { return &watch.observer->ObservedTask() == &task; });
  return found == watches.end() ? nullptr : &*found;
}

void QuestsController::StartTaskObserver(Watch& watch) {
  if (watch.finished) return;
  // This copy keeps the observer alive if a listener deletes the watch during StartObserving.
  const auto observer = watch.observer;
  // Must be connected before StartObserving, which may reach the goal at once and send the signal.
  watch.finished =
      observer->TaskObserverFinished.Add([this](TaskObserverBase& done) { FinishTask(done.ObservedTask()); });
  observer->StartObserving();
}

void QuestsController::FinishTask(TaskItem& task) {
  // A live connection marks a started observer. It is cleared before SetTaskFinished dispatches,
  // so nested calls don't stop the observer twice.
  if (Watch* watch = Find(task); watch && watch->finished) {
    watch->finished = {};
    watch->observer->StopObserving();
  }
  quests->SetTaskFinished(task);
  if (QuestItem* quest = task.ParentQuestItem()) YieldIfDone(*quest);
}

void QuestsController::YieldIfDone(QuestItem& quest) {
  if (quest.state == Running && quests->AreAllTasksFinished(quest)) quests->SetQuestYielding(quest);
}
