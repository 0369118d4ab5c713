#pragma once
#include <optional>

#include "engine/Geometry.h"
#include "goals/GoalRewards.h"
#include "goals/events/ISpecialEventQuestProxy.h"
#include "goals/events/SpecialEventQuestSignals.h"
#include "goals/quests/QuestSignals.h"
#include "gui/worldmap/WorldMapSignals.h"
#include "playfield/ISpecialEventProxy.h"
#include "playfield/SpecialEventSignals.h"
#include "runtime/IUpdateController.h"

// Leads the player through the quests of the running event. Each quest is paid as soon as it is done, and the next one
// begins.
class SpecialEventQuestController final {
 public:
  // Must be called once, after quests and events are initialized.
  void Initialize();

 private:
  // Seconds before the rewards are shown: the coins of the last cargo land first.
  static constexpr float rewardDelay = 0.8f;

  void StartNextQuest();
  void Complete(QuestItem& quest);
  void Pay(const QuestItem& quest);
  void ShowRewards(const std::vector<GoalRewards::Collected>& collected, std::optional<Vector2> landmarkPlace);

  Inject<ISpecialEventProxy> events;
  Inject<ISpecialEventQuestProxy> quests;
  Inject<GoalRewards> rewards;
  Inject<IUpdateController> updates;
  Inject<SpecialEventRunningStartedSignal> eventStarted;
  Inject<QuestStateChangedSignal> questChanged;
  Inject<AcceptQuestSignal> accept;
  Inject<CompleteQuestSignal> complete;
  Inject<SpecialEventQuestFinishedSignal> questFinished;
  Inject<UnlockWorldMapBuildingSignal> unlockBuilding;
  Inject<SlideMapToParticularPositionSignal> slideMap;
  std::vector<Connection> reveals;  // one for each quest whose rewards have not been shown yet
  Connections connections;
};

// Runs at the session's start, after everything else that sets goals.
class InitializeSpecialEventQuestCommand {
 public:
  void Execute() { controller->Initialize(); }

 private:
  Inject<SpecialEventQuestController> controller;
};
