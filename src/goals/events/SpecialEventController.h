#pragma once
#include "configuration/catalogue/BookingSignals.h"
#include "economy/IIdleCashProxy.h"
#include "goals/events/SpecialEventProxy.h"
#include "goals/quests/QuestSignals.h"
#include "gui/worldmap/WorldMapSignals.h"
#include "playfield/PlayfieldSignals.h"
#include "profile/IProfileController.h"
#include "runtime/ITutorialManager.h"
#include "runtime/IUpdateController.h"
#include "runtime/UpdateSignals.h"

// Starts special events on their days, leads them from the countdown to the end, and then removes what was only useful
// during the event.
class SpecialEventController final {
 public:
  // Must be called once. Events don't start before the tutorial has unlocked the HUD.
  void Initialize();

 private:
  static constexpr float updateInterval = 1;
  void InitializeEvents();
  void Update();
  void ChooseMainReward(const SpecialEventDefinition& event);
  void DispatchSpecialEvent(SpecialEventDefinition& event);
  SpecialEventDateDefinition* GetCurrentRunningDateForEvent(const SpecialEventDefinition& event);
  bool IsAutoStartDay(const SpecialEventDefinition& event) const;
  bool MayBegin(const SpecialEventDefinition& event, const SpecialEventDateDefinition& date) const;

  void Advance(SpecialEventItem& event, int64_t now);
  void ClearFinishedEvent(const SpecialEventDefinition& event);

  Inject<ISpecialEventProxy> events;
  Inject<IItemManager> items;
  Inject<IIdleCashProxy> idleCash;
  Inject<IProfileController> profile;
  Inject<ITutorialManager> tutorial;
  Inject<IUpdateController> updates;
  Inject<IClock> clock;
  Inject<TutorialStateChangedSignal> tutorialStateChanged;
  Inject<ApplicationUnPausedSignal> playerIsBack;
  Inject<UnlockWorldMapBuildingSignal> buildingUnlocked;
  Inject<BookItemSignal> book;
  Inject<DebitItemSignal> debit;
  Inject<DeleteQuestAndTasksSignal> deleteQuest;
  Inject<RemoveSpecialEventPlayfieldStateSignal> removePlayfield;
  static constexpr int32_t noDay = -1;
  int32_t checkedDay = noDay;  // the day for which new events were last checked
  Connection unlocking;        // set while events wait for the tutorial
  Connections connections;
};

// Runs at the session's start, after quests, contracts and the challenge are initialized.
class InitializeSpecialEventCommand {
 public:
  void Execute() { events->Initialize(); }

 private:
  Inject<SpecialEventController> events;
};
