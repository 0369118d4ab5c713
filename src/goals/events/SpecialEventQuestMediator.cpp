/*
 * Builds and opens the quest menu and the two introductions of a special event when their signals
 * arrive. OpenMenu makes a context with one entry per quest of the chain, then keeps its remaining
 * time fresh with a timer until LeaveMenu. OpenTutorial remembers the name of the introduction it
 * opens, and that name decides what confirming and closing do. Both close the other screens first,
 * and the allClosed signal resets whatever is still open.
 */
#include "goals/events/SpecialEventQuestMediator.h"

#include <algorithm>

#include "architecture/items/IItemManager.h"
#include "engine/Clock.h"

namespace {

constexpr std::string_view questMenu = "SpecialEventQuestMenuMV";
constexpr std::string_view questTutorial = "TropicalIslandEventTutorialMenuMV";
constexpr std::string_view eventAnnouncement = "TropicalIslandEventTutorialMainScreenMenuMV";
constexpr float questMenuInterval = 0.5f;

using enum QuestItem::QuestState;

using Entries = std::vector<std::shared_ptr<SpecialEventQuestMenuEntryContext>>;
using Reward = std::shared_ptr<SpecialEventQuestMenuEntryRewardContext>;

// Returns the quest that the menu scrolls to, or the closest match when no quest is in the wanted state.
int64_t SelectEntry(const Entries& entries, SpecialEventQuestMenuOpenMode mode) {
  // The list must not be empty, which OpenMenu checks before calling.
  if (mode == SpecialEventQuestMenuOpenMode::Beginning) return entries.front()->DefinitionID;
  const bool isLastFinished = mode == SpecialEventQuestMenuOpenMode::LastFinished;
  // Searches from the end, first for the wanted state and then for the other one. With Completed,
  // Completed, Running, Unaccepted, LastFinished gives the second quest and CurrentActive the
  // third. If neither state occurs, the last quest is taken.
  for (auto wanted : {isLastFinished ? Completed : Running, isLastFinished ? Running : Completed})
    for (size_t i = entries.size(); i-- > 0;)
      if (entries[i]->QuestState == wanted) return entries[i]->DefinitionID;
  return entries.back()->DefinitionID;
}

// Returns nullptr when the configured quests have no main reward.
Reward MainRewardOf(const Entries& entries, const SpecialEventDefinition& event) {
  // Level 3 is index 2. Level 0 wraps around to the largest size_t, so the range check below
  // rejects it too.
  const auto place = size_t(event.mainRewardQuestLevel) - 1;
  if (place >= entries.size() || entries[place]->RewardDefinitionContexts.empty()) return nullptr;
  return entries[place]->RewardDefinitionContexts[0];
}

}  // namespace

void SpecialEventQuestMediator::PostConstruct() {
  connections += openMenu->Add([this](SpecialEventQuestMenuOpenMode mode) { OpenMenu(mode); });
  connections += introduceQuests->Add([this] { OpenTutorial(questTutorial); });
  connections += announceEvent->Add([this] { OpenTutorial(eventAnnouncement); });
  connections += allClosed->Add([this] {
    LeaveMenu();
    LeaveTutorial();
  });
}

// ---- The quests

void SpecialEventQuestMediator::OpenMenu(SpecialEventQuestMenuOpenMode mode) {
  const auto finished = events->GetFinishedEvents();
  SpecialEventItem* shown = events->RunningEvent();
  // Without a running event, the menu can still show one that has finished or expired.
  if (!shown && !finished.empty()) shown = finished.front();
  if (!shown) return;
  sounds->PlayOpenMenu();
  // Has to come before the new menu is stored, because the allClosed listener clears menu and
  // timer.
  closeScreens->Dispatch();
  event = shown;
  event->questMenuVisited = true;
  menu = std::make_shared<SpecialEventQuestMenuContext>();
  menu->ExecuteOnExitButtonClicked = [this] {
    sounds->PlayButtonClick();
    closeScreen->Dispatch(questMenu);
    LeaveMenu();
  };
  const Entries entries = MakeEntries(*event->Definition());
  const auto completed =
      std::count_if(entries.begin(), entries.end(), [](const auto& entry) { return entry->QuestState == Completed; });
  menu->SpecialEventQuestMenuEntryContexts = entries;
  menu->MenuEntriesCount = int32_t(entries.size());
  menu->TotalQuests = event->Definition()->mainRewardQuestLevel;
  // The chain may go on after the main reward: with 7 quests completed and a level of 5, the menu
  // shows 5 of 5.
  menu->CompletedQuests = std::min(int32_t(completed), menu->TotalQuests.Get());
  menu->MainReward = MainRewardOf(entries, *event->Definition());
  if (!entries.empty()) menu->SelectedDefinitionID = SelectEntry(entries, mode);
  // Fills in the time before the screen opens, instead of leaving it at its default until the
  // timer's first call.
  RefreshTime();
  timer = updates->Register([this](float) { RefreshTime(); }, questMenuInterval);
  openScreen->Dispatch(questMenu, menu);
}

void SpecialEventQuestMediator::RefreshTime() {
  menu->RemainingEventTimeInSeconds = double(events->GetRemainingTimeUntilExpire(event)) / IClock::ticksPerSecond;
  menu->IsEventEndsSoon = events->IsSpecialEventEndsSoon(*event);
}

void SpecialEventQuestMediator::LeaveMenu() {
  // The timer goes first, since RefreshTime uses menu without checking it for null.
  timer = {};
  menu = nullptr;
}

Entries SpecialEventQuestMediator::MakeEntries(const SpecialEventDefinition& shown) {
  Entries entries;
  const auto& chain = eventQuests->GetEventQuestDefinitions(shown);
  for (const QuestDefinition* definition : chain) {
    entries.push_back(MakeEntry(*definition));
    const auto number = int32_t(entries.size());
    entries.back()->QuestIndex = number;
    // With a level of 5, the fifth entry gets the line in a chain of 8 quests, but not in a chain
    // of 5.
    entries.back()->EnableStretchGoalsLine = number == shown.mainRewardQuestLevel && entries.size() < chain.size();
  }
  return entries;
}

std::shared_ptr<SpecialEventQuestMenuEntryContext> SpecialEventQuestMediator::MakeEntry(
    const QuestDefinition& definition) {
  const auto* quest = items->GetItem<QuestItem>(&definition);
  // Quests later in the chain may have no item yet, because items are created when their turn
  // comes.
  const auto state = quest ? quest->state : Unaccepted;
  auto entry = std::make_shared<SpecialEventQuestMenuEntryContext>();
  entry->DefinitionID = definition.id;
  entry->QuestState = state;
  if (const auto* paid = definition.GetEntityComponent<QuestRewardsComponentDefinition>()) {
    std::vector<Reward> rewards;
    for (const OfferDefinition* offer : paid->offerDefinitions)
      for (RewardDefinition* reward : offer->ExecutedRewards())
        rewards.push_back(std::make_shared<SpecialEventQuestMenuEntryRewardContext>(*reward, state));
    entry->RewardsAmount = int32_t(rewards.size());
    entry->RewardDefinitionContexts = std::move(rewards);
  }
  // Running can only come from an existing item, so quest is not null here.
  if (state == Running) AddTasks(*entry, *quest);
  return entry;
}

void SpecialEventQuestMediator::AddTasks(SpecialEventQuestMenuEntryContext& entry, const QuestItem& quest) {
  std::map<TaskKind, std::vector<std::shared_ptr<SpecialEventQuestTaskContext>>> tasks;
  for (const TaskItem* task : quests->GetQuestTasks(quest)) {
    const auto definition = std::make_shared<TaskDefinitionContext>(*task, *cargoLooks);
    auto shown = std::make_shared<SpecialEventQuestTaskContext>();
    shown->CurrentAmount = task->GetEntityComponent<TaskComponentItemBase>()->currentAmount;
    shown->RequiredAmount = definition->RequiredAmount;
    shown->DefinitionContext = definition;
    tasks[definition->kind].push_back(std::move(shown));
    entry.TasksAmount = entry.TasksAmount + 1;
  }
  // A kind without tasks gets an empty list, since operator[] creates one.
  entry.FinishCargosContexts = tasks[TaskKind::FinishCargos];
  entry.UpgradeAnyContexts = tasks[TaskKind::FinishAnyUpgrade];
  entry.OwnObjectsContexts = tasks[TaskKind::OwnPlayfieldObject];
}

// ---- The introductions

void SpecialEventQuestMediator::OpenTutorial(std::string_view name) {
  sounds->PlayOpenMenu();
  closeScreens->Dispatch();
  auto context = std::make_shared<SpecialEventQuestTutorialScreenContext>();
  context->ExecuteOnConfirmButtonClicked = [this] { ConfirmTutorial(); };
  context->ExecuteOnMapButtonClicked = [this] {
    // Closes the introduction before the map opens, and reports it as closed if the event's
    // location is active.
    ConfirmTutorial();
    openMap->Dispatch();
  };
  if (const SpecialEventItem* running = events->RunningEvent())
    context->MainReward = MainRewardOf(MakeEntries(*running->Definition()), *running->Definition());
  // Set only after closeScreens, because the allClosed listener would otherwise take this new
  // introduction for the one being closed.
  tutorial = name;
  openScreen->Dispatch(name, context);
}

void SpecialEventQuestMediator::ConfirmTutorial() {
  sounds->PlayButtonClick();
  SpecialEventItem* running = events->RunningEvent();
  // Only the announcement marks the event as announced. This has to be checked before
  // LeaveTutorial, which clears the name.
  if (running && tutorial == eventAnnouncement) running->announced = true;
  LeaveTutorial();
}

// Called no matter how the introduction was closed: the island's trucks wait for `tutorialClosed`.
void SpecialEventQuestMediator::LeaveTutorial() {
  // The name is cleared before any signal goes out, so a nested or later call finds it empty and
  // returns. One introduction thus reports its closing at most once.
  const std::string_view left = std::exchange(tutorial, {});
  if (left.empty()) return;
  closeScreen->Dispatch(left);
  if (locations->ActiveLocation() == LocationType::Event) tutorialClosed->Dispatch();
}
