/*
 * Carries out what the buttons of the developer menu ask for. Initialize fills the text fields and
 * gives the actions their handlers, which mostly pass the request on to injected services.
 * ModelUpdate derives the displayed speed and sandbox label from the game's state. The time shift
 * is kept in the profile and the upgrade interval in a static of AutoUpgrader, so both outlast the
 * popup.
 */
#include "app/developer/PopupDevMenuMV.h"

#include <algorithm>
#include <charconv>

#include "app/developer/AutoUpgrader.h"
#include "app/developer/FpsCounter.h"
#include "engine/Camera.h"
#include "engine/Canvas.h"
#include "engine/Clock.h"
#include "engine/Formats.h"
#include "engine/Visual.h"

class PopupResetProgressMV;

namespace {

constexpr const char* defaultAddMoneyAmount = "10000000000";
constexpr int64_t hardCurrencyAmount = 1000;
constexpr int researchAmount = 100;  // points or breakthroughs
constexpr int64_t menuMinute = 60 * IClock::ticksPerSecond;
// Indexed by TimeScale, so both lists must keep the same order and length.
constexpr float timeScales[] = {1, 2, 10, 50, 100};

}  // namespace

// Commas and spaces are dropped first, then the rest is read as unsigned digits. "1,000" gives
// 1000, "-5" gives 0, and "12a", "-" or an empty text gives nullopt.
std::optional<int64_t> ParseAmount(std::string_view text) {
  std::string digits;
  std::copy_if(text.begin(), text.end(), std::back_inserter(digits), [](char c) { return c != ',' && c != ' '; });
  const bool isNegative = digits.starts_with('-');
  const char* end = digits.data() + digits.size();
  uint64_t amount = 0;
  // An unsigned from_chars takes no minus sign, so a leading one is stepped over; adding the bool
  // moves the start by 1 or 0.
  const auto [rest, failure] = std::from_chars(digits.data() + isNegative, end, amount);
  // A number that is too large still has its digits consumed, so it passes here and is capped
  // below.
  if (rest != end || failure == std::errc::invalid_argument) return {};
  if (isNegative) return 0;
  constexpr uint64_t most = std::numeric_limits<int64_t>::max();
  // Two caps are needed: 20 nines overflow uint64_t and are reported as out of range, while
  // 10000000000000000000 fits there but not in int64_t, so min limits it.
  return failure == std::errc::result_out_of_range ? int64_t(most) : int64_t(std::min(amount, most));
}

void PopupDevMenuMV::Initialize(const std::any& parameters) {
  // The pointer form of any_cast yields null for another type or an empty value instead of
  // throwing; hideButton then stays empty.
  if (const auto* action = std::any_cast<std::function<void()>>(&parameters)) hideButton = *action;
  sounds->PlayOpenMenu();
  AddMoneyString = std::string(defaultAddMoneyAmount);
  // Filled in only when empty, so an interval typed earlier is back when the menu opens again.
  if (AutoUpgrader::intervalText.empty())
    AutoUpgrader::intervalText = std::to_string(AutoUpgrader::defaultIntervalInMilliseconds);
  AutoUpgradeSpeedInMillisecondsString = AutoUpgrader::intervalText;
  Keep(AutoUpgradeSpeedInMillisecondsString.Changed.Add(
      [this] { AutoUpgrader::intervalText = AutoUpgradeSpeedInMillisecondsString; }));
  // Adds nothing; it is called to fill TimeModificationString.
  ModifyTime(0);

  HideDevMenu = [this] {
    if (hideButton) hideButton();
    Close();
  };
  OnResetProgressClicked = [this] {
    sounds->PlayButtonClick();
    createPopup->Dispatch(PopupParameters<PopupResetProgressMV>({}, 1));
    InvokeCompleted();
  };
  AddMoney = [this] { CreditMoney(); };
  AddHardCurrency = [this] { economy->AddMoney(hardCurrencyAmount, resources->HardCurrency()); };
  RemoveAllMoney = [this] { economy->RemoveAllMoney(locations->ActiveLocation()); };
  AddSuperBuildingBooster = [this] { addSuperBuildingBooster->Dispatch(); };
  AddBreakthrough = [this] { research->AddBreakthrough(researchAmount); };
  AddResearchPoints = [this] { research->EarnResearchPoints(researchAmount); };
  ActivateSubscription = [this] {
    if (subscriptions->HasActiveSubscription()) subscriptions->DeactivateSubscription(false);
  };
  TimeSpeedChange = [this] {
    // Wraps around: from 100, index 4, (4 + 1) % 5 leads back to 1. The ModelUpdate that follows
    // refreshes TimeSpeed at once, so another click counts from the new step.
    time->scale = timeScales[(size_t(TimeSpeed.Get()) + 1) % std::size(timeScales)];
    ModelUpdate(0);
  };
  DecreaseTime = [this] { ModifyTime(-120 * menuMinute); };
  IncreaseTime = [this] { ModifyTime(119 * menuMinute); };
  // Adding the negated shift brings it to 0 and updates the text as well.
  ResetTime = [this] { ModifyTime(-profile->Profile()->debuggingTimeModificationTicks); };
  CompleteTutorial = [this] {
    tutorial->ForceComplete();
    closeAllScreens->Dispatch();
  };
  AdvanceShortTermContract = [this] { AdvanceContract(); };
  UnlockLocation = [this] {
    if (const int next = worldMap->GetTargetUnlockLocationID(); next > 0)
      worldMap->UnlockLocation(WorldMapLocation(next));
  };
  SwitchConfigSandbox = [this] {
    sandbox->SetMode(!sandbox->GetMode());
    reload->Dispatch();
    InvokeCompleted();
  };
  CheckCompensation = [this] {
    checkCompensation->Dispatch();
    InvokeCompleted();
  };
  SwitchFpsCounter = [this] { FpsCounter::Toggle(GetScene()); };
  HideOverlays = [this] { HideAllOverlays(); };
  HideUI = [this] { HideAllCanvases(); };
  ToggleAutoUpgrade = [this] { AutoUpgrader::Toggle(GetScene()); };
}

void PopupDevMenuMV::ModelUpdate(float) {
  const auto scale = std::find(std::begin(timeScales), std::end(timeScales), time->scale);
  // A scale that isn't in the list, such as 3, is shown as Normal, and the next click then sets 2.
  TimeSpeed = scale == std::end(timeScales) ? TimeScale::Normal : TimeScale(scale - std::begin(timeScales));
  ConfigSandboxModeString = std::string(sandbox->IsSandboxMode() ? "Config Sandbox Disable" : "Config Sandbox Enable");
}

void PopupDevMenuMV::Close() {
  sounds->PlayCloseMenu();
  InvokeCompleted();
}

void PopupDevMenuMV::CreditMoney() {
  const std::optional<int64_t> amount = ParseAmount(AddMoneyString.Get());
  if (amount) economy->AddMoney(*amount, resources->GetLocationResourceDefinition());
}

void PopupDevMenuMV::AdvanceContract() {
  const QuestItem* contract = contracts->GetCurrentContractItem();
  if (!contract) return;
  for (TaskItem* task : quests->GetQuestTasks(*contract))
    if (auto* demand = task->GetEntityComponent<TaskShortTermContractComponentItem>())
      demand->currentAmount = demand->requiredAmount - 1;
}

// Adds to the shift in the profile through a reference, and stops at the limits of int64_t instead
// of wrapping. The sign is written separately from the clock text: two hours back is -7200
// seconds, shown as a minus and the clock for 7200.
void PopupDevMenuMV::ModifyTime(int64_t ticks) {
  int64_t& modification = profile->Profile()->debuggingTimeModificationTicks;
  modification = AddSaturating(modification, ticks);
  const int64_t seconds = modification / IClock::ticksPerSecond;
  TimeModificationString = (seconds < 0 ? "-" : "") + FormatClock(float(std::abs(seconds)), {.units = 4});
}

void PopupDevMenuMV::CompleteEventQuest() {
  const SpecialEventItem* event = events->RunningEvent();
  // Without a running event there is no definition to look up, so the quest is null and the click
  // does nothing.
  QuestItem* quest = event ? eventQuests->GetRunningQuestItem(*event->Definition()) : nullptr;
  if (quest) questTasks->FinishTasks(*quest);
}

void PopupDevMenuMV::SwitchToLocation(int locationIndex) {
  // The popup is gone when the transition calls back, so the callback must not use `this`.
  SwitchLocationSignal* change = switchLocation.Get();
  transition->StartTransition([change, locationIndex] { change->Dispatch(LocationType::Generic, locationIndex); });
  InvokeCompleted();
}

void PopupDevMenuMV::HideAllOverlays() {
  // Reaches the visuals listed at this moment; nothing here makes them visible again.
  for (Component* component : GetScene().Listed<Visual>())
    if (auto& visual = *static_cast<Visual*>(component); visual.sortingLayer == SortingLayer::PlayfieldOverlays)
      visual.visible = false;
  InvokeCompleted();
}

void PopupDevMenuMV::HideAllCanvases() {
  // Clears just the UI bit, so the cameras go on drawing their other layers.
  for (Component* camera : GetScene().Listed<Camera>()) static_cast<Camera*>(camera)->cullingMask &= ~MaskOf(Layer::UI);
  for (Component* canvas : GetScene().Listed<Canvas>()) static_cast<Canvas*>(canvas)->enabled = false;
  InvokeCompleted();
}
