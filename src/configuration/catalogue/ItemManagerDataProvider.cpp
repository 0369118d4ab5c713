/*
 * Turns the player's profile into the items with which a session starts. Items() resets the ids,
 * then runs one restore step after another over shared lists. A step finds the definition of a
 * saved record by name or another stable key, adds an item with its components and copies the
 * saved values into it. A record whose definition is missing goes to `carried`, with its links to
 * other records adjusted to the new ids. Items count up from 1 and carried records count down from
 * -1, so the two can't collide. Some steps depend on earlier ones, so their order matters.
 */
#include "configuration/catalogue/ItemManagerDataProvider.h"

#include <algorithm>

#include "base/Log.h"
#include "base/Numbers.h"
#include "engine/Clock.h"

// The items are moved out at the end, so the provider holds none after the call. `carried` stays
// filled with what had no definition.
std::vector<std::unique_ptr<ItemBase>> ItemManagerDataProvider::Items() {
  *carried = {};
  lastId = 0;
  lastCarriedId = 0;
  // Null for a new player, even if there is a profile. RestoreCurrencies then reads the start
  // money from that profile itself.
  const PlayerProfile* stored = input->isNewPlayer ? nullptr : input->profile;
  // Comes before the boosters, since Carry links them to the resource records that this step puts
  // into `carried`.
  RestoreCurrencies(stored);
  if (stored) {
    RestoreBoosters(*stored);
    RestoreRainbowBoosters(stored->rainbowBoosterStates);
    // Runs after RestoreBoosters, because it replaces any membership booster which that step has
    // added.
    RestoreSubscription(stored->subscriptionState);
    // Runs after RestoreBoosters too, because it converts the old number only if no profit doubler
    // was restored.
    ConvertBoostTime(*stored);
    RestoreIdleTimeExtends(stored->idleTimeExtendStates);
    RestoreChargeModifications(stored->chargeModificationStates);
    RestoreQuests(*stored);
    if (stored->specialEventStates) RestoreSpecialEvents(*stored->specialEventStates);
    RestoreLandmarks(stored->landmarkStates);
    RestoreSuperBuildingBoosters(stored->superBuildingBoosterStates);
    if (stored->contractChallengeState) RestoreContractChallenge(*stored->contractChallengeState);
  }
  return std::move(items);
}

// Adds the item and directly after it one item for each component. An entity with two components
// that gets id 5 is followed by components 6 and 7, both with entityId 5. GetPart and RemoveAll
// rely on these rising ids. The returned reference survives later additions, since `items` holds
// pointers and the item itself doesn't move.
ItemBase& ItemManagerDataProvider::AddItem(DefinitionBase& definition) {
  ItemBase& item = *items.emplace_back(definition.MakeItem(++lastId));
  for (EntityComponentDefinitionBase* part : catalogue->GetComponents(definition.id))
    dynamic_cast<EntityComponentItemBase&>(*items.emplace_back(part->MakeItem(++lastId))).entityId = item.id;
  return item;
}

// Removes the entities of a definition together with their components. The ids are collected
// first, because a component knows only the id of its entity and not the entity's definition.
void ItemManagerDataProvider::RemoveAll(const EntityDefinition& definition) {
  std::vector<int64_t> removed;
  for (const auto& item : items)
    if (item->definition == &definition) removed.push_back(item->id);
  // The binary search works because ids rise along `items`, so `removed` is already sorted.
  // Erasing keeps the order of the remaining items, on which GetPart depends.
  std::erase_if(items, [&removed](const std::unique_ptr<ItemBase>& item) {
    const auto* part = dynamic_cast<const EntityComponentItemBase*>(item.get());
    // A component is matched by its entity's id, and other items by their own. If entity 5 is
    // removed, its components 6 and 7 go with it.
    return std::binary_search(removed.begin(), removed.end(), part ? part->entityId : item->id);
  });
}

// Searches from the end, since components follow their entity and callers ask for entities that were just added.
template <class Part>
Part* ItemManagerDataProvider::GetPart(const ItemBase& entity) const {
  // Components have higher ids than their entity, so the search can stop there. The check of
  // entityId skips components of entities that were added later.
  for (auto item = items.rbegin(); item != items.rend() && (*item)->id > entity.id; ++item)
    if (auto* part = dynamic_cast<Part*>(item->get()); part && part->entityId == entity.id) return part;
  return nullptr;
}

// `elapseTime` is the moment at which the timer ends, not a length, so callers pass the start plus
// the duration. An entity without a timer component stays as it is.
void ItemManagerDataProvider::SetTimer(const ItemBase& entity, int64_t startedTime, int64_t elapseTime) const {
  auto* timer = GetPart<TimerComponentItem>(entity);
  if (!timer) return;
  timer->startedTime = startedTime;
  timer->elapseTime = elapseTime;
}

// Currencies

void ItemManagerDataProvider::RestoreCurrencies(const PlayerProfile* stored) {
  // Stays 0 unless a new player comes with a profile that has soft currency.
  int64_t startMoney = 0;
  if (stored) {
    // A resource that isn't in the catalogue is kept under a new negative id. Carry finds it by
    // name and gives that id to the boosters that refer to it.
    for (const ResourceState& state : stored->resourceStates)
      if (auto* resource = catalogue->GetDefinition<ResourceDefinition>(state.Name))
        Add<ResourceItem>(*resource).stockAmount = state.Amount;
      else
        carried->resourceStates.push_back({--lastCarriedId, state.Name, state.Amount});
  } else if (input->profile) {
    // A new player takes over only the soft currency. Other resources in the profile are ignored.
    for (const ResourceState& state : input->profile->resourceStates)
      if (state.Name == "Currency.Soft") startMoney = state.Amount;
  }
  // AddCurrency does nothing for a currency that was added above, so an amount in resourceStates
  // wins over the separate fields of the profile. With 500 in resourceStates and 300 in `money`,
  // the player has 500.
  AddCurrency("Currency.Soft", stored ? stored->money : startMoney);
  AddCurrency("Currency.Hard", stored ? stored->hardCurrency : 0);
  AddCurrency("Currency.TropicalIsland", 0);
  AddCurrency("Currency.Breakthroughs", stored ? stored->researchStateCollection.Breakthroughs : 0);
}

// Makes sure that the currency has an item, but leaves an existing one alone. The name must be in
// the catalogue, since the definition is used without a check for null.
void ItemManagerDataProvider::AddCurrency(std::string_view name, int64_t amount) {
  auto* currency = catalogue->GetDefinition<ResourceDefinition>(name);
  const auto isOfCurrency = [currency](const auto& item) { return item->definition == currency; };
  if (std::none_of(items.begin(), items.end(), isOfCurrency)) Add<ResourceItem>(*currency).stockAmount = amount;
}

// Boosters

void ItemManagerDataProvider::RestoreBoosters(const PlayerProfile& profile) {
  // The saved times are taken over without a look at the clock, so a booster that has run out is
  // restored as well.
  for (const BoosterState& state : profile.boosterStates)
    if (EntityDefinition* booster = FindBooster(profile, state))
      SetTimer(Add<EntityItem>(*booster), state.StartedTime, state.ElapseTime);
    else
      Carry(profile, state);
}

namespace {

bool Contains(const std::vector<int64_t>& ids, int64_t id) {
  return std::find(ids.begin(), ids.end(), id) != ids.end();
}

// Returns the names of the records with these ids, sorted.
template <class State>
std::vector<std::string_view> NamesOf(const std::vector<State>& states, const std::vector<int64_t>& ids) {
  // The views point into `states`, which must outlive them. Ids without a record are left out.
  // Sorting lets callers use a binary search and compare whole lists regardless of the saved
  // order.
  std::vector<std::string_view> names;
  for (const State& state : states)
    if (Contains(ids, state.Id)) names.push_back(state.Name);
  std::sort(names.begin(), names.end());
  return names;
}

}  // namespace

// Finds the definition of a saved booster by the names of its categories, its factor and its duration, since ids change
// with every start. If several fit, the one that boosts the same resources is returned.
EntityDefinition* ItemManagerDataProvider::FindBooster(const PlayerProfile& profile, const BoosterState& state) const {
  // The saved ids are turned into names with the profile's own records, the only place where those
  // ids have a meaning.
  const auto categories = NamesOf(profile.categoryStates, state.CategoryIds);
  const auto resources = NamesOf(profile.resourceStates, state.BoostedResourceIDs);
  const auto isSavedCategory = [&categories](const CategoryDefinition* category) {
    return std::binary_search(categories.begin(), categories.end(), category->name);
  };
  EntityDefinition* found = nullptr;
  for (const BoosterComponentDefinition* booster : catalogue->GetDefinitions<BoosterComponentDefinition>()) {
    EntityDefinition* entity = booster->GetEntityDefinition();
    const auto* category = entity->GetEntityComponent<CategoryComponentDefinition>();
    const auto* timer = entity->GetEntityComponent<TimerComponentDefinition>();
    // Both durations are rounded, so small fractions don't prevent a match: 3600.2 in the sheets
    // fits a saved 3599.9. An entity that lacks a category or a timer can't match.
    if (!category || !timer || RoundHalfEven(booster->boostFactor) != state.BoostFactor ||
        RoundHalfEven(timer->duration) != RoundHalfEven(state.TotalDuration))
      continue;
    const auto& itsCategories = category->CategoryDefinitions();
    // One shared category is enough. A record whose categories can't be resolved therefore matches
    // no booster and is carried.
    if (std::none_of(itsCategories.begin(), itsCategories.end(), isSavedCategory)) continue;

    std::vector<std::string_view> boosted;
    for (const ResourceDefinition* resource : booster->boostedResources) boosted.push_back(resource->name);
    std::sort(boosted.begin(), boosted.end());
    // Both lists are sorted, so their order plays no part. If the record boosts A and B, a
    // candidate that boosts only A is remembered in `found`, but a later one that boosts A and B
    // is still returned.
    if (boosted == resources) return entity;
    if (!found) found = entity;
  }
  return found;
}

// Keeps a booster without a definition. `state` is a copy, so its ids can be replaced by ids that
// are valid in this session while the profile stays unchanged.
void ItemManagerDataProvider::Carry(const PlayerProfile& profile, BoosterState state) {
  auto& known = carried->categoryStates;
  std::vector<int64_t> categoryIds;
  for (const std::string_view name : NamesOf(profile.categoryStates, state.CategoryIds)) {
    // Carried boosters share one category record for each name. It is added with the next negative
    // id when the name first occurs.
    auto category = std::find_if(known.begin(), known.end(), [name](const auto& other) { return other.Name == name; });
    if (category == known.end()) category = known.insert(known.end(), {--lastCarriedId, std::string(name)});
    categoryIds.push_back(category->Id);
  }
  state.CategoryIds = std::move(categoryIds);

  std::vector<int64_t> resourceIds;
  for (const std::string_view name : NamesOf(profile.resourceStates, state.BoostedResourceIDs)) {
    // A known resource gives the id of its definition, an unknown one the negative id of its
    // carried record. RestoreCurrencies must have run, or the link to an unknown resource would be
    // lost.
    if (const auto* resource = catalogue->GetDefinition<ResourceDefinition>(name)) resourceIds.push_back(resource->id);
    for (const ResourceState& resource : carried->resourceStates)
      if (resource.Name == name) resourceIds.push_back(resource.Id);
  }
  state.BoostedResourceIDs = std::move(resourceIds);
  carried->boosterStates.push_back(std::move(state));
}

// Restores only one booster for the membership, whatever was saved. The booster of an earlier membership would also
// boost the income of the absence.
void ItemManagerDataProvider::RestoreSubscription(const SubscriptionState& state) {
  auto* definition = catalogue->GetDefinition<EntityDefinition>("Booster.SubscriptionDoubler");
  // Also takes away the timers, since they are components of the removed boosters.
  RemoveAll(*definition);
  // Without a duration, the player is left with no membership booster at all.
  if (state.subscriptionDuration <= 0) return;
  const int64_t start = state.subscriptionStartDate.UtcTicks();
  // The saved duration is in seconds, while timers use ticks. Saturating arithmetic keeps a huge
  // duration at the limit of the type, where plain arithmetic would overflow.
  const int64_t duration = MultiplySaturating(state.subscriptionDuration, IClock::ticksPerSecond);
  SetTimer(AddItem(*definition), start, AddSaturating(start, duration));
}

// Old files have the remaining time of the profit doubler as one number. It is converted into boosters that run one
// after the other.
void ItemManagerDataProvider::ConvertBoostTime(const PlayerProfile& profile) {
  constexpr int mostBoosters = 1000;  // limits the memory that a damaged file can use
  auto* definition = catalogue->GetDefinition<EntityDefinition>("Booster.ProfitDoubler");
  const auto isDoubler = [definition](const auto& item) { return item->definition == definition; };
  // Written as a negation so that NaN is rejected along with 0 and negative times. An existing
  // doubler also stops the conversion, so the same time isn't granted twice.
  if (!(profile.boostTimeInSeconds > 0) || std::any_of(items.begin(), items.end(), isDoubler)) return;
  const double duration = definition->GetEntityComponent<TimerComponentDefinition>()->duration;
  // At least one tick, so that the loop below moves forward even if the duration is 0.
  const int64_t step = std::max<int64_t>(Truncate(duration * double(IClock::ticksPerSecond)), 1);
  // The remaining time counts from the saved idleStartTime, not from the present moment.
  int64_t start = profile.idleStartTime.localTicks;
  const int64_t end = AddSaturating(start, Truncate(profile.boostTimeInSeconds * double(IClock::ticksPerSecond)));
  // Each booster starts where the one before it ends, and the last is cut to fit. Ten hours with a
  // duration of four give boosters of four, four and two hours. Time beyond the limit of boosters
  // is not converted.
  for (int count = 0; start < end && count < mostBoosters; ++count) {
    const int64_t next = std::min(AddSaturating(start, step), end);
    SetTimer(AddItem(*definition), start, next);
    start = next;
  }
}

void ItemManagerDataProvider::RestoreRainbowBoosters(const std::vector<RainbowBoosterState>& states) {
  for (const RainbowBoosterState& state : states) {
    // The type alone isn't enough, since a booster belongs to a location. Both values must match.
    auto* definition = Find<RainbowBoosterDefinition>([&state](const RainbowBoosterDefinition& candidate) {
      return candidate.rainbowBoosterType == state.rainbowBoosterType && candidate.locationIndex == state.LocationIndex;
    });
    if (definition)
      Add<RainbowBoosterItem>(*definition).endTime = state.EndTime;
    else
      carried->rainbowBoosterStates.push_back(state);
  }
}

void ItemManagerDataProvider::RestoreIdleTimeExtends(const std::vector<IdleTimeExtendState>& states) {
  // Nothing merges equal records: two with the same name give two items.
  for (const IdleTimeExtendState& state : states)
    if (auto* definition = catalogue->GetDefinition<IdleTimeExtendDefinition>(state.DefinitionName))
      AddItem(*definition);
    else
      carried->idleTimeExtendStates.push_back(state);
}

void ItemManagerDataProvider::RestoreChargeModifications(const std::vector<ChargeModificationState>& states) {
  for (const ChargeModificationState& state : states) {
    // The same name may stand for several locations, so a lookup by name alone could return the
    // wrong one. A record that fits no location is kept unchanged.
    auto* definition = Find<ChargeModificationDefinition>([&state](const ChargeModificationDefinition& candidate) {
      return candidate.name == state.DefinitionName && candidate.locationIndex == state.LocationIndex;
    });
    if (definition)
      SetTimer(AddItem(*definition), state.StartedTime, state.ElapseTime);
    else
      carried->chargeModificationStates.push_back(state);
  }
}

void ItemManagerDataProvider::RestoreSuperBuildingBoosters(const std::vector<SuperBuildingBoosterState>& states) {
  // The timer can be set only after AddItem, which makes the component that holds it.
  for (const SuperBuildingBoosterState& state : states)
    if (auto* definition = catalogue->GetDefinition<SuperBuildingBoosterDefinition>(state.DefinitionName))
      SetTimer(AddItem(*definition), state.StartedTime, state.ElapseTime);
    else
      carried->superBuildingBoosterStates.push_back(state);
}

// Quests

namespace {

// Finds records by the id of their parent. Each record is returned only once, even if a damaged file has two parents
// with the same id.
template <class State>
class RecordsByParent {
 public:
  // Stores pointers into `states`, so that vector must outlive this object and must not change
  // meanwhile. `parent` selects the field with the parent's id.
  RecordsByParent(const std::vector<State>& states, int64_t State::*parent) {
    // A multimap keeps entries with equal keys in the order of insertion, which gives Take the
    // order of the file.
    for (const State& state : states) byParent.emplace(state.*parent, &state);
  }
  // Removes the records of a parent and returns them in the order of the file.
  std::vector<const State*> Take(int64_t parent) {
    const auto [first, last] = byParent.equal_range(parent);
    std::vector<const State*> taken;
    for (auto record = first; record != last; ++record) taken.push_back(record->second);
    // Without this, a second parent with the same id would get the records again. If two quests
    // have id 7, the first takes all tasks of 7 and the second gets none.
    byParent.erase(first, last);
    return taken;
  }

 private:
  std::multimap<int64_t, const State*> byParent;
};

template <class State>
RecordsByParent<State> ByTask(const std::vector<State>& states) {
  return {states, &State::ParentTaskId};
}

}  // namespace

// Indexes the tasks by quest and the progress by task once, so that the profile isn't searched
// again for each of them. It points into the profile, which must outlive it. RestoreTask and Carry
// both take records out of it.
struct ItemManagerDataProvider::TaskRecords {
  explicit TaskRecords(const PlayerProfile& profile)
      : tasks(profile.taskStates, &TaskState::ParentQuestId),
        finishCargo(ByTask(profile.taskFinishCargoComponentStates)),
        upgradeAny(ByTask(profile.taskUpgradeAnyComponentStates)),
        shortTermContract(ByTask(profile.taskShortTermContractComponentStates)),
        ownPlayfieldObject(ByTask(profile.taskOwnPlayfieldObjectComponentStates)) {}
  RecordsByParent<TaskState> tasks;
  RecordsByParent<TaskFinishCargoComponentState> finishCargo;
  RecordsByParent<TaskUpgradeAnyComponentState> upgradeAny;
  RecordsByParent<TaskShortTermContractComponentState> shortTermContract;
  RecordsByParent<TaskOwnPlayfieldObjetcComponentState> ownPlayfieldObject;
};

void ItemManagerDataProvider::RestoreQuests(const PlayerProfile& profile) {
  // If there are quests but not a single task, no quest is restored or carried. A profile without
  // quests passes this check and simply has nothing to loop over.
  if (!profile.questStates.empty() && profile.taskStates.empty()) {
    LogError("Profile has quest states but no task states.");
    return;
  }
  TaskRecords records(profile);
  for (const QuestState& state : profile.questStates) {
    auto* definition = catalogue->GetDefinition<QuestDefinition>(state.DefinitionName);
    // Just one of the two is set below: `quest` for a known definition, `carriedId` for an unknown
    // one. It decides where the tasks go.
    QuestItem* quest = nullptr;
    int64_t carriedId = 0;
    if (definition) {
      quest = &Add<QuestItem>(*definition);
      // The saved value is converted by its number, so the order of the enumerators must not
      // change. Running, for example, has to remain 2.
      quest->state = QuestItem::QuestState(state.State);
      quest->startedTime = state.StartedTime;
      quest->yieldTime = state.YieldTime;
      quest->completedTime = state.CompletedTime;
    } else {
      LogError("Can't find QuestDefinition with name " + state.DefinitionName + ".");
      carriedId = --lastCarriedId;
      carried->questStates.push_back(state);
      // The saved id could equal the id of an item of this session, so the carried copy gets a
      // negative one.
      carried->questStates.back().Id = carriedId;
    }
    // Uses the saved id, because the task records still refer to it. The new ids exist only in the
    // item or in the carried copy.
    for (const TaskState* task : records.tasks.Take(state.Id))
      if (quest)
        RestoreTask(records, *task, *quest);
      else
        Carry(records, *task, carriedId);
  }
}

// Adds the task with its components, then fills these from the progress records that belong to the
// saved task id.
void ItemManagerDataProvider::RestoreTask(TaskRecords& records, const TaskState& state, const QuestItem& quest) {
  auto* definition = catalogue->GetDefinition<TaskDefinition>(state.DefinitionName);
  if (!definition) {
    LogError("Can't find TaskDefinition with name " + state.DefinitionName + ".");
    // Here the quest is known and only the task is not. The carried task gets the id of the
    // quest's item as its parent, so a negative id can refer to a positive one.
    Carry(records, state, quest.id);
    return;
  }
  auto& task = Add<TaskItem>(*definition);
  // The id of the new item, not the saved one, since ParentQuestItem() looks the quest up by it.
  task.parentQuestItemId = quest.id;
  task.startedTime = state.StartedTime;
  task.finishedTime = state.FinishedTime;

  // The saved task id finds the progress, and `task` receives it. This holds for each of the four
  // kinds below.
  for (const auto* saved : records.finishCargo.Take(state.Id))
    RestoreProgress<TaskFinishCargosComponentItem>(task, *saved, carried->taskFinishCargoComponentStates);
  for (const auto* saved : records.upgradeAny.Take(state.Id))
    RestoreProgress<TaskUpgradeAnyComponentItem>(task, *saved, carried->taskUpgradeAnyComponentStates);
  for (const auto* saved : records.shortTermContract.Take(state.Id))
    if (auto* contract = RestoreProgress<TaskShortTermContractComponentItem>(
            task, *saved, carried->taskShortTermContractComponentStates)) {
      // A contract is drawn at random, so its terms can't be read from the definition again. The
      // other kinds have their required amounts in their definitions.
      contract->requiredAmount = saved->RequiredAmount;
      contract->cargoType = saved->cargoType;
      contract->segmentType = saved->segmentType;
    }
  for (const auto* saved : records.ownPlayfieldObject.Take(state.Id))
    RestoreProgress<TaskOwnPlayfieldObjectComponentItem>(task, *saved, carried->taskOwnPlayfieldObjectComponentStates);
}

// Restores the progress of a task. Progress that the task no longer has a component for is kept in `unknown`, since the
// sheets may bring the component back.
template <class Part, class State>
Part* ItemManagerDataProvider::RestoreProgress(const TaskItem& task, const State& state,
                                               std::vector<State>& unknown) const {
  // Finds the component that AddItem made along with the task.
  auto* part = GetPart<Part>(task);
  if (part) {
    part->currentAmount = state.CurrentAmount;
  } else {
    LogError("Task has no " + std::string(NameOf<Part>()) + " component.");
    unknown.push_back(state);
    // The task itself was restored, so the record must refer to its new id to stay attached to it.
    unknown.back().ParentTaskId = task.id;
  }
  // Null tells the caller that there is no component to fill with further values.
  return part;
}

// Keeps a task and its progress when the task or its quest has no definition. `questId` is
// positive for a restored quest and negative for a carried one.
void ItemManagerDataProvider::Carry(TaskRecords& records, TaskState state, int64_t questId) {
  // The old id is still needed to find the progress. If the last carried id was -3, a task saved
  // as 12 becomes -4, and its progress records are found by 12 and then linked to -4.
  const int64_t savedId = std::exchange(state.Id, --lastCarriedId);
  state.ParentQuestId = questId;
  // Generic, because the four kinds of progress have different record types but share the field
  // ParentTaskId.
  const auto carry = [&](auto& progressRecords, auto& carriedStates) {
    for (const auto* progress : progressRecords.Take(savedId)) {
      carriedStates.push_back(*progress);
      carriedStates.back().ParentTaskId = state.Id;
    }
  };
  carry(records.finishCargo, carried->taskFinishCargoComponentStates);
  carry(records.upgradeAny, carried->taskUpgradeAnyComponentStates);
  carry(records.shortTermContract, carried->taskShortTermContractComponentStates);
  carry(records.ownPlayfieldObject, carried->taskOwnPlayfieldObjectComponentStates);
  // Comes last, since the lambda reads `state.Id` and the state is moved away here.
  carried->taskStates.push_back(std::move(state));
}

// Events, landmarks and the challenge

void ItemManagerDataProvider::RestoreSpecialEvents(const std::vector<SpecialEventState>& states) {
  for (const SpecialEventState& state : states) {
    auto* definition = catalogue->GetDefinition<SpecialEventDefinition>(state.DefinitionName);
    if (!definition) {
      LogError("Can't find Special Event with name " + state.DefinitionName + ".");
      // Nothing refers to this record by a new id, so it is kept exactly as saved.
      carried->specialEventStates.push_back(state);
      continue;
    }
    // The times are copied without a look at the clock. IsRunning() checks expiredTime and
    // finishedTime but not expireTime, so an event that passed its planned end during the absence
    // still counts as running here.
    auto& event = Add<SpecialEventItem>(*definition);
    event.countdownStartedTime = state.CountdownStartedTime;
    event.countdownFinishTime = state.CountdownFinishTime;
    event.runningStartedTime = state.RunningStartedTime;
    event.expireTime = state.ExpireTime;
    event.expiredTime = state.ExpiredTime;
    event.finishedTime = state.FinishedTime;
    event.mainRewardReceivedTime = state.MainRewardReceivedTime;
    event.visited = state.Visited;
    event.announced = state.Announced;
    event.questMenuVisited = state.QuestMenuVisited;
    event.mainRewardAchieved = state.MainRewardAchieved;
    event.eventDateId = state.EventDateId;
    event.boosted = state.Boosted;
    event.boostFinishTicks = state.BoostFinishTicks;
  }
}

void ItemManagerDataProvider::RestoreLandmarks(const std::vector<LandmarkState>& states) {
  for (const LandmarkState& state : states) {
    if (auto* definition = catalogue->GetDefinition<LandmarkWorldMapDefinition>(state.DefinitionName)) {
      Add<LandmarkWorldMapItem>(*definition).firstTimeEncounted = state.FirstTimeEncounted;
    } else {
      LogError("Can't find Landmark Definition with name " + state.DefinitionName + ".");
      carried->landmarkStates.push_back(state);
      // Replaces the saved id, which could equal the id of an item.
      carried->landmarkStates.back().Id = --lastCarriedId;
    }
  }
}

void ItemManagerDataProvider::RestoreContractChallenge(const ContractChallengeState& state) {
  // Starts as a full copy, which is what remains if the catalogue has no challenge. Otherwise the
  // lists of boosters and bots are reduced below to the entries without a definition.
  ContractChallengeState& unknown = carried->contractChallengeState.emplace(state);
  auto* data = catalogue->GetDefinitions<ContractChallengeDataDefinition>().First();
  if (!data) return;
  auto& challenge = Add<ContractChallengeDataItem>(*data);
  challenge.score = state.Score;
  // The session begins at the saved score, so the difference between the two scores is what the
  // player gains in this session. With 120 saved, both start at 120 and the gain is 0.
  challenge.sessionStartScore = state.Score;
  challenge.rewardsCollected = state.RewardsCollected;
  challenge.countdownBeginTicks = state.CountdownBeginTicks;
  challenge.startTicks = state.StartTicks;
  challenge.endTicks = state.EndTicks;
  challenge.isFirstTimeOpen = state.IsFirstTimeOpen;

  // `unknown` was copied from `state`, so its list exists whenever this one does and can be
  // dereferenced.
  if (state.ContractChallengeBoosterStates)
    RestoreChallengeBoosters(*state.ContractChallengeBoosterStates, *unknown.ContractChallengeBoosterStates);
  if (state.ContractChallengeBotStates)
    RestoreChallengeBots(*state.ContractChallengeBotStates, *unknown.ContractChallengeBotStates);
}

void ItemManagerDataProvider::RestoreChallengeBoosters(const std::vector<ContractChallengeBoosterState>& states,
                                                       std::vector<ContractChallengeBoosterState>& unknown) {
  // The list still has every saved booster. Without clearing it, the restored ones would be both
  // items and carried records.
  unknown.clear();
  for (const auto& saved : states) {
    auto* definition = Find<ContractChallengeBoosterDefinition>(
        [&saved](const ContractChallengeBoosterDefinition& booster) { return booster.boosterId == saved.BoosterID; });
    if (definition)
      AddItem(*definition);
    else
      unknown.push_back(saved);
  }
}

// Splits the saved bots like the boosters above: those with a definition become items, and the
// others stay in `unknown`.
void ItemManagerDataProvider::RestoreChallengeBots(const std::vector<ContractChallengeBotState>& states,
                                                   std::vector<ContractChallengeBotState>& unknown) {
  unknown.clear();
  for (const auto& saved : states) {
    // Compares the botId from the sheets, which unlike the id of an item doesn't depend on the
    // order of restoring.
    auto* definition = Find<ContractChallengeBotDefinition>(
        [&saved](const ContractChallengeBotDefinition& bot) { return bot.botId == saved.BotID; });
    if (!definition) {
      unknown.push_back(saved);
      continue;
    }
    auto& bot = Add<ContractChallengeBotItem>(*definition);
    bot.score = saved.Score;
    // Equal to the score, so a bot starts the session without pending points.
    bot.nextScore = saved.Score;
    bot.nameIndex = saved.NameIndex;
  }
}
