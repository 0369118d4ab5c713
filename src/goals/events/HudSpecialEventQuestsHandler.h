#pragma once
#include "goals/events/ISpecialEventQuestProxy.h"
#include "goals/events/SpecialEventQuestSignals.h"
#include "goals/quests/IQuestsProxy.h"
#include "goals/quests/TaskContexts.h"
#include "gui/hud/HudElementHandler.h"
#include "playfield/ISpecialEventProxy.h"

// What the running quest of the event asks for, and how far the player is.
struct HudSpecialEventQuestsContext final : BindingContext {
  struct TaskContext final : BindingContext {
    Property<int64_t> RequiredAmount{this, "RequiredAmount"};
    Property<int64_t> CurrentAmount{this, "CurrentAmount"};
    Property<std::string> CargoSprite{this, "CargoSprite"};
    Property<Color> CargoSpriteColor{this, "CargoSpriteColor"};
    Property<std::string> CargoLogoSprite{this, "CargoLogoSprite"};
    Property<bool> IsCargoTask{this, "IsCargoTask"};
    Property<bool> IsOwnObjectTask{this, "IsOwnObjectTask"};  // neither of them: an upgrade task
    Trigger TaskProgressedTrigger{this, "TaskProgressedTrigger"};
    TaskComponentItemBase* Model = nullptr;
  };

  List<std::shared_ptr<TaskContext>> Tasks{this, "Tasks"};  // none between two quests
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

  SpecialEventItem* event = nullptr;
  const QuestItem* quest = nullptr;  // the one that is shown
};
