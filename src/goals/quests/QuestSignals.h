#pragma once
#include <functional>

#include "base/Signal.h"
#include "configuration/catalogue/GoalDefinitions.h"

// Requests. Modules that set goals send these signals, and never change a quest's state themselves.

// Creates the quest with its tasks. The callback may be empty; it gets the quest before it is accepted.
struct CreateQuestSignal : Signal<QuestDefinition&, std::function<void(QuestItem&)>> {};
// Starts the quest: its tasks begin to count. Tasks whose goal is already reached finish at once.
struct AcceptQuestSignal : Signal<QuestItem&> {};
// Declines and deletes the quest.
struct DeclineQuestSignal : Signal<QuestItem&> {};
// Completes the quest if it is in Yield, otherwise does nothing.
struct CompleteQuestSignal : Signal<QuestItem&> {};
struct DeleteQuestAndTasksSignal : Signal<QuestItem&> {};

// Notifications

struct QuestCreatedSignal : Signal<QuestItem&> {};
// The second argument is the state before the change.
struct QuestStateChangedSignal : Signal<QuestItem&, QuestItem::QuestState> {};
struct TaskFinishedSignal : Signal<TaskItem&> {};
struct TaskProgressChangedSignal : Signal<TaskComponentItemBase&> {};
