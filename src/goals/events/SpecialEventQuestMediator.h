/*
 * Declares the link between the event signals and the screens they open. PostConstruct has to run
 * before any of them is heard. The open menu is described by event, menu and timer together, the
 * open introduction by tutorial alone, and the Leave methods reset these. Quest and event data
 * come from the proxies and are copied into contexts when a screen opens; afterwards only the
 * remaining time is refreshed.
 */
#pragma once
#include "architecture/items/IItemManager.h"
#include "goals/events/ISpecialEventQuestProxy.h"
#include "goals/events/SpecialEventQuestContexts.h"
#include "goals/events/SpecialEventQuestSignals.h"
#include "goals/quests/IQuestsProxy.h"
#include "gui/hud/HudSignals.h"
#include "playfield/ILocationMediator.h"
#include "playfield/ISpecialEventProxy.h"
#include "playfield/SpecialEventSignals.h"
#include "runtime/IUpdateController.h"
#include "runtime/ScreenSignals.h"
#include "runtime/sound/ISound.h"

// Opens the screens of a special event: the list of quests, and the two introductions.
class SpecialEventQuestMediator final {
 public:
  void PostConstruct();

 private:
  using Entries = std::vector<std::shared_ptr<SpecialEventQuestMenuEntryContext>>;

  void OpenMenu(SpecialEventQuestMenuOpenMode mode);
  void RefreshTime();
  void LeaveMenu();
  Entries MakeEntries(const SpecialEventDefinition& event);
  std::shared_ptr<SpecialEventQuestMenuEntryContext> MakeEntry(const QuestDefinition& definition);
  // Expects a running quest and adds to the entry's TasksAmount, so it is called once per entry.
  void AddTasks(SpecialEventQuestMenuEntryContext& entry, const QuestItem& quest);

  void OpenTutorial(std::string_view name);
  void ConfirmTutorial();
  void LeaveTutorial();

  Inject<ISpecialEventProxy> events;
  Inject<ISpecialEventQuestProxy> eventQuests;
  Inject<IQuestsProxy> quests;
  Inject<IItemManager> items;
  Inject<ILocationMediator> locations;
  Inject<CargoAssetsConfigurationCollection> cargoLooks;
  Inject<IUpdateController> updates;
  Inject<IUISoundPlayer> sounds;
  Inject<OpenSpecialEventQuestMenuSignal> openMenu;
  Inject<OpenSpecialEventQuestTutorialScreenSignal> introduceQuests;
  Inject<OpenSpecialEventMainScreenTutorialSignal> announceEvent;
  Inject<SpecialEventQuestTutorialScreenClosedSignal> tutorialClosed;
  Inject<OpenWorldMapMenuSignal> openMap;
  Inject<OpenUiScreenSignal> openScreen;
  Inject<CloseUIScreenSignal> closeScreen;
  Inject<CloseAllUiScreensSignal> closeScreens;
  Inject<AllUiScreensClosedSignal> allClosed;

  // LeaveMenu does not reset this pointer, so it does not tell whether the menu is open; menu
  // does.
  SpecialEventItem* event = nullptr;                   // the event that the open menu shows
  std::shared_ptr<SpecialEventQuestMenuContext> menu;  // null while the menu is closed
  // Only a view: it refers to the constants in the .cpp, and any other name passed in must live as
  // long.
  std::string_view tutorial;                           // name of the open introduction, or empty
  Connection timer;
  Connections connections;
};
