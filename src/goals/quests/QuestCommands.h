/*
 * Carries out quest requests without keeping any state between calls. State changes go to
 * IQuestsProxy, while observers and deletion go to IQuestsController. Declining reaches the
 * controller indirectly, through DeleteQuestAndTasksSignal.
 */
#pragma once
#include "architecture/items/IItemManager.h"
#include "configuration/catalogue/BookingSignals.h"
#include "goals/quests/IQuestsController.h"
#include "goals/quests/IQuestsProxy.h"
#include "goals/quests/QuestSignals.h"

// These commands carry out the requests in QuestSignals.h.

class CreateQuestCommand {
 public:
  void Execute(QuestDefinition& definition, const std::function<void(QuestItem&)>& created);

 private:
  // T is the item class expected from the booking, for example TaskItem for a TaskDefinition.
  template <class T>
  T& Book(DefinitionBase& definition);

  Inject<IQuestsProxy> quests;
  Inject<IQuestsController> controller;
  Inject<BookItemSignal> book;
};

class AcceptQuestCommand {
 public:
  void Execute(QuestItem& quest);

 private:
  Inject<IQuestsController> controller;
  Inject<IQuestsProxy> quests;
};

class DeclineQuestCommand {
 public:
  void Execute(QuestItem& quest) {
    // The state changes before the removal, so listeners hear of the decline while the quest and
    // its tasks are still booked.
    quests->SetQuestDeclined(quest);
    remove->Dispatch(quest);
  }

 private:
  Inject<IQuestsProxy> quests;
  Inject<DeleteQuestAndTasksSignal> remove;
};

class CompleteQuestCommand {
 public:
  void Execute(QuestItem& quest) {
    // A second request finds the state Completed and changes nothing, so a quest can't be
    // completed twice through this command.
    if (quest.state == QuestItem::QuestState::Yield) quests->SetQuestCompleted(quest);
  }

 private:
  Inject<IQuestsProxy> quests;
};

class DeleteQuestAndTasksCommand {
 public:
  void Execute(QuestItem& quest) { controller->DeleteQuestsAndTasks(quest); }

 private:
  Inject<IQuestsController> controller;
};

// Resumes the saved quests at the session's start.
class InitializeQuestsCommand {
 public:
  void Execute();

 private:
  Inject<IItemManager> items;
  Inject<IQuestsController> controller;
};
