/*
 * Declares the HUD element for event quests and the handler that fills it. Each task entry holds
 * display values copied from the task, plus a pointer back to the component they came from. That
 * pointer links a progress signal to its entry, so the entries must be rebuilt when another quest
 * runs.
 */
#pragma once
#include "goals/events/ISpecialEventQuestProxy.h"
#include "goals/events/SpecialEventQuestSignals.h"
#include "goals/quests/IQuestsProxy.h"
#include "goals/quests/TaskContexts.h"
#include "gui/hud/HudElementHandler.h"
#include "playfield/ISpecialEventProxy.h"

// Shows the tasks of the event's running quest, and their progress.
struct HudSpecialEventQuestsContext final : BindingContext {
  struct TaskContext final : BindingContext {
    Property<int64_t> RequiredAmount{this, "RequiredAmount"};
    Property<int64_t> CurrentAmount{this, "CurrentAmount"};
    Property<std::string> CargoSprite{this, "CargoSprite"};
    Property<Color> CargoSpriteColor{this, "CargoSpriteColor"};
    Property<std::string> CargoLogoSprite{this, "CargoLogoSprite"};
    Property<bool> IsCargoTask{this, "IsCargoTask"};
    Property<bool> IsOwnObjectTask{this, "IsOwnObjectTask"};  // when IsCargoTask is false, too: an upgrade task
    // Fired after CurrentAmount is updated, so whoever reacts to it finds the new amount. Filling
    // the list at first doesn't fire it.
    Trigger TaskProgressedTrigger{this, "TaskProgressedTrigger"};
    // Not owned. Serves as the key by which ShowProgress finds the entry.
    TaskComponentItemBase* Model = nullptr;
  };

  List<std::shared_ptr<TaskContext>> Tasks{this, "Tasks"};  // empty when no quest is running
  // Starts with the event's own flag and turns true when the player selects the element.
  Property<bool> QuestMenuAlreadyVisited{this, "QuestMenuAlreadyVisited"};
  Action SelectSpecialEventQuest{this, "SelectSpecialEventQuest"};
};

class HudSpecialEventQuestsHandler final
    : public HudElementHandler<HudSpecialEventQuestsContext, &HudContext::SpecialEventQuests> {
  void Begin() override;
  void ShowRunningQuest();
  void ShowProgress(const TaskComponentItemBase& task);

  Inject<ISpecialEventProxy> events;
  Inject<ISpecialEventQuestProxy> eventQuests;
  Inject<IQuestsProxy> quests;
  Inject<CargoAssetsConfigurationCollection> cargoLooks;
  Inject<OpenSpecialEventQuestMenuSignal> openMenu;
  Inject<QuestStateChangedSignal> questChanged;
  Inject<TaskProgressChangedSignal> progressChanged;

  // Set in Begin, and must not be null when ShowRunningQuest is called.
  SpecialEventItem* event = nullptr;
  const QuestItem* quest = nullptr;  // the quest whose tasks are shown, or nullptr
};
