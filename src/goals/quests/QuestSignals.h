#pragma once
#include <functional>

#include "base/Signal.h"
#include "configuration/catalogue/GoalDefinitions.h"

// Requests. Whoever sets goals asks for them here, and never changes a quest's state himself.

// Books the quest with its tasks. Nobody has accepted it yet when the callback, which may be empty, gets it.
struct CreateQuestSignal : Signal<QuestDefinition&, std::function<void(QuestItem&)>> {};
// Its tasks begin to count. One that is met already finishes at once.
struct AcceptQuestSignal : Signal<QuestItem&> {};
// It is gone afterwards.
struct DeclineQuestSignal : Signal<QuestItem&> {};
// Only a quest in Yield completes.
struct CompleteQuestSignal : Signal<QuestItem&> {};
struct DeleteQuestAndTasksSignal : Signal<QuestItem&> {};

// What has happened.

struct QuestCreatedSignal : Signal<QuestItem&> {};
// With the state before.
struct QuestStateChangedSignal : Signal<QuestItem&, QuestItem::QuestState> {};
struct TaskFinishedSignal : Signal<TaskItem&> {};
struct TaskProgressChangedSignal : Signal<TaskComponentItemBase&> {};
