/*
 * Writes states and times into the quest and task items and announces the changes by signals.
 * Times are stored before the dispatch, so listeners can already read them. Tasks have no state
 * here: a finishedTime above 0 marks a finished one.
 */
#include "goals/quests/QuestsProxy.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/Log.h"

using enum QuestItem::QuestState;

void QuestsProxy::AddQuest(QuestItem& quest) {
  LogInformation(fmt::format("QuestsProxy: Add quest {}, status {}", quest.definition->name, ToName(quest.state)));
  // Only a new quest gets past this line. A saved one, or a second call, keeps its state and
  // announces nothing.
  if (quest.state != Undefined) return;
  // Goes out while the state is still Undefined; the change to Unaccepted follows as a separate
  // signal.
  created->Dispatch(quest);
  SetState(quest, Unaccepted);
}

void QuestsProxy::SetQuestDeclined(QuestItem& quest) { SetState(quest, Declined); }

void QuestsProxy::SetQuestAccepted(QuestItem& quest) {
  const int64_t now = clock->Ticks();
  quest.startedTime = now;
  // The clock is read once, so the quest and its tasks share exactly the same start time.
  for (TaskItem* task : GetQuestTasks(quest)) task->startedTime = now;
  SetState(quest, Running);
}

void QuestsProxy::SetQuestYielding(QuestItem& quest) {
  quest.yieldTime = clock->Ticks();
  SetState(quest, Yield);
}

void QuestsProxy::SetQuestCompleted(QuestItem& quest) {
  quest.completedTime = clock->Ticks();
  SetState(quest, Completed);
}

void QuestsProxy::SetTaskFinished(TaskItem& task) {
  task.finishedTime = clock->Ticks();
  taskFinished->Dispatch(task);
}

std::vector<TaskItem*> QuestsProxy::GetQuestTasks(const QuestItem& quest) const {
  std::vector<TaskItem*> tasks;
  for (TaskItem* task : items->GetItems<TaskItem>())
    if (task->parentQuestItemId == quest.id) tasks.push_back(task);
  return tasks;
}

bool QuestsProxy::AreAllTasksFinished(const QuestItem& quest) const {
  const auto tasks = GetQuestTasks(quest);
  return std::all_of(tasks.begin(), tasks.end(), [](const TaskItem* task) { return task->finishedTime > 0; });
}

void QuestsProxy::SetState(QuestItem& quest, QuestItem::QuestState state) {
  // The new state is stored before the dispatch, and the old one is passed along: a quest going
  // from Running to Yield sends Running. Setting the same state again is announced too.
  const auto before = std::exchange(quest.state, state);
  LogInformation(fmt::format("QuestsProxy: Set quest state {} to {}", quest.definition->name, ToName(state)));
  stateChanged->Dispatch(quest, before);
}
