/*
 * Declares the developer menu as a view model: properties hold the texts and the speed it shows,
 * actions stand for its buttons, and injected services and signals do the work. Actions that
 * simply call a private method may have their handler here; the others get theirs in Initialize,
 * so that has to run before they are of use.
 */
#pragma once
#include <functional>
#include <optional>

#include "account/compensation/PlayerCompensationMediator.h"
#include "configuration/ConfigSandbox.h"
#include "economy/IEconomyController.h"
#include "economy/IResourceProxy.h"
#include "economy/ISuperBuildingBoosterProxy.h"
#include "economy/research/IResearchController.h"
#include "engine/GameTime.h"
#include "goals/contracts/IShortTermContractsProxy.h"
#include "goals/events/ISpecialEventQuestProxy.h"
#include "goals/quests/IQuestsController.h"
#include "goals/quests/IQuestsProxy.h"
#include "gui/IAnimatedTransitionMediator.h"
#include "gui/PopupMV.h"
#include "gui/worldmap/WorldMapMenuProxy.h"
#include "playfield/ILocationMediator.h"
#include "playfield/ISpecialEventProxy.h"
#include "playfield/PlayfieldSignals.h"
#include "profile/IProfileModel.h"
#include "runtime/ISubscriptionsController.h"
#include "runtime/ITutorialManager.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"
#include "runtime/SessionSignals.h"
#include "runtime/sound/ISound.h"

// Lets developers grant money, speed up time, and switch parts of the game off and on. Only development builds have the
// button that opens this menu.
class PopupDevMenuMV final : public PopupMV {
 public:
  // The values are indices into the list of time scales; Ten is 2, which stands for scale 10.
  // TypeCount is the number of scales, not a scale.
  enum class TimeScale { Normal, Double, Ten, Fifty, Hundred, TypeCount };

  // `parameters` may hold a function that hides the button of this menu.
  void Initialize(const std::any& parameters) override;
  // Also called directly after a speed change, so that the display doesn't lag behind.
  void ModelUpdate(float deltaTime) override;

  // Parsed when AddMoney is clicked, not while typing. Text that is no number credits nothing.
  Property<std::string> AddMoneyString{this, "AddMoneyString"};
  // Starts as a copy of AutoUpgrader::intervalText, and changes are written back there.
  Property<std::string> AutoUpgradeSpeedInMillisecondsString{this, "AutoUpgradeSpeedInMillisecondsString"};
  Property<std::string> TimeModificationString{this, "TimeModificationString"};
  // Names what a click will do, not the present state: it reads "Disable" while the sandbox is on.
  Property<std::string> ConfigSandboxModeString{this, "ConfigSandboxModeString"};
  // Follows the scale of GameTime and also tells TimeSpeedChange which step comes next.
  Property<TimeScale> TimeSpeed{this, "TimeSpeed"};

  Action OnCancelClicked{this, "OnCancelClicked", [this] { Close(); }};
  // Calls hideButton, if there is one, before closing; OnCancelClicked closes and leaves the
  // button alone.
  Action HideDevMenu{this, "HideDevMenu"};
  Action OnResetProgressClicked{this, "OnResetProgressClicked"};
  Action AddMoney{this, "AddMoney"};
  Action AddHardCurrency{this, "AddHardCurrency"};
  // Concerns the active location only.
  Action RemoveAllMoney{this, "RemoveAllMoney"};
  Action AddSuperBuildingBooster{this, "AddSuperBuildingBooster"};
  Action AddBreakthrough{this, "AddBreakthrough"};
  Action AddResearchPoints{this, "AddResearchPoints"};
  Action ActivateSubscription{this, "ActivateSubscription"};  // only ends a running membership
  // Goes through 1, 2, 10, 50 and 100, then starts over.
  Action TimeSpeedChange{this, "TimeSpeedChange"};
  // Goes back 120 minutes, while IncreaseTime goes forward 119, so one press of each leaves the
  // shift a minute lower.
  Action DecreaseTime{this, "DecreaseTime"};
  Action IncreaseTime{this, "IncreaseTime"};
  Action ResetTime{this, "ResetTime"};
  // Closes all screens too, once the tutorial has been completed.
  Action CompleteTutorial{this, "CompleteTutorial"};
  // Applies to the quest of whichever special event is running, not to one particular event.
  Action CompleteTropicalQuest{this, "CompleteTropicalQuest", [this] { CompleteEventQuest(); }};
  Action AdvanceShortTermContract{this, "AdvanceShortTermContract"};  // leaves one cargo to deliver
  Action SwitchToLocation0{this, "SwitchToLocation0", [this] { SwitchToLocation(0); }};
  Action SwitchToLocation1{this, "SwitchToLocation1", [this] { SwitchToLocation(1); }};
  Action SwitchToLocation2{this, "SwitchToLocation2", [this] { SwitchToLocation(2); }};
  Action SwitchToLocation3{this, "SwitchToLocation3", [this] { SwitchToLocation(3); }};
  // Does nothing when the world map gives no positive ID.
  Action UnlockLocation{this, "UnlockLocation"};  // the next one of the world map
  // Flips the mode before asking for the reload, so the reload meets the new mode.
  Action SwitchConfigSandbox{this, "SwitchConfigSandbox"};
  Action CheckCompensation{this, "CheckCompensation"};  // offers the move from the old world, or shows its reward
  Action SwitchFpsCounter{this, "SwitchFpsCounter"};
  Action HideOverlays{this, "HideOverlays"};
  Action HideUI{this, "HideUI"};
  Action ToggleAutoUpgrade{this, "ToggleAutoUpgrade"};

 private:
  // Plays the closing sound. Handlers that call InvokeCompleted themselves end the popup without
  // it.
  void Close();
  void CreditMoney();
  // `ticks` is relative to the present shift, and a negative value goes back.
  void ModifyTime(int64_t ticks);
  void CompleteEventQuest();
  // Sets each matching task to one below its requirement, so 4 of 5; tasks without the contract
  // component stay as they are.
  void AdvanceContract();
  void SwitchToLocation(int locationIndex);
  void HideAllOverlays();
  void HideAllCanvases();

  Inject<IUISoundPlayer> sounds;
  Inject<IEconomyController> economy;
  Inject<IResourceProxy> resources;
  Inject<IResearchController> research;
  Inject<ISubscriptionsController> subscriptions;
  Inject<ITutorialManager> tutorial;
  Inject<IQuestsProxy> quests;
  Inject<IShortTermContractsProxy> contracts;
  Inject<ILocationMediator> locations;
  Inject<WorldMapMenuProxy> worldMap;
  Inject<ISpecialEventProxy> events;
  Inject<ISpecialEventQuestProxy> eventQuests;
  Inject<IQuestsController> questTasks;
  Inject<IProfileModel> profile;
  Inject<IAnimatedTransitionMediator> transition;
  Inject<ConfigSandbox> sandbox;
  Inject<GameTime> time;
  Inject<CreatePopupSignal> createPopup;
  Inject<SwitchLocationSignal> switchLocation;
  Inject<CloseAllUiScreensSignal> closeAllScreens;
  Inject<ReloadGameSignal> reload;
  Inject<CheckForPlayerCompensationSignal> checkCompensation;
  Inject<AddSuperBuildingBoosterSignal> addSuperBuildingBooster;
  // Empty unless Initialize was given one, so test it before calling.
  std::function<void()> hideButton;
};

// Returns a typed amount of money, limited to what a stock can hold. "1,000" is read too. Returns nullopt when the text
// is no number.
std::optional<int64_t> ParseAmount(std::string_view text);
