/*
 * Wires up the quests: a shared proxy, controller and observer factory, an observer class for each
 * bound task kind, and a command for each request signal.
 */
#include "goals/quests/QuestsConfig.h"

#include "goals/quests/QuestCommands.h"
#include "goals/quests/QuestsController.h"
#include "goals/quests/QuestsProxy.h"
#include "goals/quests/TaskObservers.h"

void QuestsConfig::Configure(Context& context) {
  context.Bind<IQuestsProxy>().To<QuestsProxy>().AsSingleton();
  context.Bind<IQuestsController>().To<QuestsController>().AsSingleton();
  context.Bind<ITaskObserverFactory>().To<TaskObserverFactory>().AsSingleton();
  // The factory asks for these by the kind that KindOf returns. They aren't singletons, because an
  // observer holds the progress of a single task. A new kind needs a binding here and a branch in
  // KindOf.
  context.Bind<TaskObserverBase>(TaskKind::FinishCargos).To<FinishCargosTaskObserver>();
  context.Bind<TaskObserverBase>(TaskKind::FinishAnyUpgrade).To<FinishAnyUpgradeTaskObserver>();
  context.Bind<TaskObserverBase>(TaskKind::OwnPlayfieldObject).To<OwnPlayfieldObjectTaskObserver>();

  context.OnSignal<CreateQuestSignal>().Run<CreateQuestCommand>();
  context.OnSignal<AcceptQuestSignal>().Run<AcceptQuestCommand>();
  context.OnSignal<DeclineQuestSignal>().Run<DeclineQuestCommand>();
  context.OnSignal<CompleteQuestSignal>().Run<CompleteQuestCommand>();
  context.OnSignal<DeleteQuestAndTasksSignal>().Run<DeleteQuestAndTasksCommand>();
}
