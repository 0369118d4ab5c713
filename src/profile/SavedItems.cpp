/*
 * Copies the live game items into the plain state records of a player profile. SaveItems runs one
 * helper for each area, and each helper first empties its own part of the profile, so a repeated
 * save replaces records instead of adding to them. Most lists go through SaveEach, which finds the
 * items of one class and hands each of them, with a fresh record, to a small lambda. The helpers
 * write to separate fields and only read the items, so none depends on another having run before
 * it.
 */
#include "profile/SavedItems.h"

#include <map>

#include "architecture/items/Entities.h"
#include "architecture/items/IItemManager.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "states/PlayerProfile.h"

namespace {

// Writes one record for each item of a class.
template <class Item, class State, class Fill>
void SaveEach(const IItemManager& items, std::vector<State>& states, Fill fill) {
  // The list may still hold the records of an earlier save, which would otherwise stay in front of
  // the new ones.
  states.clear();
  // emplace_back returns a reference into `states`, so `fill` must not add to that same list:
  // growth could move the record that it is writing. Fields that `fill` leaves alone keep the
  // values of a new record.
  for (Item* item : items.GetItems<Item>()) fill(*item, states.emplace_back());
}

// Timers that never started leave zeros.
template <class State>
void SaveTimer(const EntityItem& entity, State& state) {
  const auto* timer = entity.GetEntityComponent<TimerComponentItem>();
  // Also covers entities that have no timer at all: their record stays as SaveEach created it.
  if (!timer) return;
  state.StartedTime = timer->startedTime;
  state.ElapseTime = timer->elapseTime;
}

void SaveResources(const IItemManager& items, PlayerProfile& profile) {
  profile.resourceStates.clear();
  // Goes through the definitions instead of the items, so a resource gets its record even when the
  // player holds none of it.
  for (const ResourceDefinition* resource : items.Definitions().GetDefinitions<ResourceDefinition>())
    profile.resourceStates.push_back({resource->id, resource->name, items.GetDefinitionTotalStockAmount(resource)});
}

// Fills two lists in one pass: a record for each booster, and the categories that these boosters
// use. Two boosters that both belong to categories 4 and 7 give two records with CategoryIds {4,
// 7}, but just two entries in categoryStates, not four.
void SaveBoosters(const IItemManager& items, PlayerProfile& profile) {
  profile.categoryStates.clear();
  // Adds a category once, whichever booster brings it first. The name decides what counts as the
  // same: of two categories with one name, only the first id enters this list, though both ids
  // still reach CategoryIds.
  const auto remember = [&profile](const CategoryDefinition& category) {
    for (const CategoryState& known : profile.categoryStates)
      if (known.Name == category.name) return;
    profile.categoryStates.push_back({category.id, category.name});
  };
  SaveEach<BoosterComponentItem>(items, profile.boosterStates, [&](const auto& booster, BoosterState& state) {
    const BoosterComponentDefinition* definition = booster.Definition();
    // The record keeps a 32-bit whole number, so a fraction is lost. Rounding half to even turns
    // 2.5 into 2 and 3.5 into 4.
    state.BoostFactor = RoundHalfEven<int32_t>(definition->boostFactor);
    for (const ResourceDefinition* resource : definition->boostedResources)
      state.BoostedResourceIDs.push_back(resource->id);
    const EntityItem* entity = booster.Entity();
    // The record is already in the list here. A booster without an entity keeps its factor and
    // resources, but gets no categories and no times.
    if (!entity) return;
    if (const auto* categories = entity->GetEntityComponent<CategoryComponentItem>())
      for (const CategoryDefinition* category : categories->Definition()->CategoryDefinitions()) {
        remember(*category);
        state.CategoryIds.push_back(category->id);
      }
    // The full duration comes from the timer's definition, while SaveTimer below copies the values
    // of this one timer.
    if (const auto* timer = entity->GetEntityComponent<TimerComponentItem>())
      state.TotalDuration = timer->Definition()->duration;
    SaveTimer(*entity, state);
  });
}

// The four kinds keep time differently: rainbow boosters save an end time, idle time extensions
// save none, and the other two take theirs from a timer component. Those two are entities
// themselves and go to SaveTimer directly, unlike the components in SaveBoosters.
void SaveModifiers(const IItemManager& items, PlayerProfile& profile) {
  SaveEach<RainbowBoosterItem>(items, profile.rainbowBoosterStates, [](const auto& item, RainbowBoosterState& state) {
    state.rainbowBoosterType = item.Definition()->rainbowBoosterType;
    state.LocationIndex = item.Definition()->locationIndex;
    state.EndTime = item.endTime;
  });
  SaveEach<IdleTimeExtendItem>(items, profile.idleTimeExtendStates, [](const auto& item, IdleTimeExtendState& state) {
    state.DefinitionName = item.Definition()->name;
  });
  SaveEach<ChargeModificationItem>(items, profile.chargeModificationStates,
                                   [](const auto& item, ChargeModificationState& state) {
                                     state.DefinitionName = item.Definition()->name;
                                     state.LocationIndex = item.Definition()->locationIndex;
                                     SaveTimer(item, state);
                                   });
  SaveEach<SuperBuildingBoosterItem>(items, profile.superBuildingBoosterStates,
                                     [](const auto& item, SuperBuildingBoosterState& state) {
                                       state.DefinitionName = item.Definition()->name;
                                       SaveTimer(item, state);
                                     });
}

void SaveEvents(const IItemManager& items, PlayerProfile& profile) {
  // emplace puts a new, empty list into the optional field and returns it, so the field has a
  // value after a save even when there are no events.
  SaveEach<SpecialEventItem>(items, profile.specialEventStates.emplace(),
                             [](const auto& item, SpecialEventState& state) {
                               state.Boosted = item.boosted;
                               state.BoostFinishTicks = item.boostFinishTicks;
                               state.Visited = item.visited;
                               state.Announced = item.announced;
                               state.QuestMenuVisited = item.questMenuVisited;
                               state.MainRewardAchieved = item.mainRewardAchieved;
                               state.DefinitionName = item.Definition()->name;
                               state.EventDateId = item.eventDateId;
                               state.CountdownStartedTime = item.countdownStartedTime;
                               state.CountdownFinishTime = item.countdownFinishTime;
                               state.RunningStartedTime = item.runningStartedTime;
                               state.ExpireTime = item.expireTime;
                               state.ExpiredTime = item.expiredTime;
                               state.FinishedTime = item.finishedTime;
                               state.MainRewardReceivedTime = item.mainRewardReceivedTime;
                             });
  SaveEach<LandmarkWorldMapItem>(items, profile.landmarkStates, [](const auto& item, LandmarkState& state) {
    state.Id = item.id;
    state.DefinitionName = item.Definition()->name;
    state.FirstTimeEncounted = item.firstTimeEncounted;
  });
}

template <class Component, class State>
void SaveProgress(const IItemManager& items, std::vector<State>& states) {
  SaveEach<Component>(items, states, [](const auto& component, State& state) {
    state.ParentTaskId = component.entityId;
    state.CurrentAmount = component.currentAmount;
    // Decided at compile time for each State. The branch is dropped for the other state types, so
    // they and their components needn't have these three members.
    if constexpr (std::is_same_v<State, TaskShortTermContractComponentState>) {
      state.RequiredAmount = component.requiredAmount;
      state.cargoType = component.cargoType;
      state.segmentType = component.segmentType;
    }
  });
}

// Quests, tasks and task components go into separate flat lists. Tasks refer to their quest by id,
// and components to their task, so the nesting survives without pointers.
void SaveQuests(const IItemManager& items, PlayerProfile& profile) {
  SaveEach<QuestItem>(items, profile.questStates, [](const auto& quest, QuestState& state) {
    state.Id = quest.id;
    state.DefinitionName = quest.Definition()->name;
    // Stored as a number, so giving the enumerators other values changes the meaning of profiles
    // that are already saved.
    state.State = int32_t(quest.state);
    state.StartedTime = quest.startedTime;
    state.YieldTime = quest.yieldTime;
    state.CompletedTime = quest.completedTime;
  });
  SaveEach<TaskItem>(items, profile.taskStates, [](const auto& task, TaskState& state) {
    state.Id = task.id;
    state.DefinitionName = task.Definition()->name;
    state.ParentQuestId = task.parentQuestItemId;
    state.StartedTime = task.startedTime;
    state.FinishedTime = task.finishedTime;
  });
  SaveProgress<TaskFinishCargosComponentItem>(items, profile.taskFinishCargoComponentStates);
  SaveProgress<TaskUpgradeAnyComponentItem>(items, profile.taskUpgradeAnyComponentStates);
  SaveProgress<TaskShortTermContractComponentItem>(items, profile.taskShortTermContractComponentStates);
  SaveProgress<TaskOwnPlayfieldObjectComponentItem>(items, profile.taskOwnPlayfieldObjectComponentStates);
}

void SaveContractChallenge(const IItemManager& items, PlayerProfile& profile) {
  // Comes before the search, so that an earlier challenge doesn't stay in the profile when there
  // is none now.
  profile.contractChallengeState.reset();
  const auto challenges = items.GetItems<ContractChallengeDataItem>();
  // First may be dereferenced only after this check. Without a challenge, its boosters and bots
  // aren't saved either; if there are several challenges, the first one is saved.
  if (challenges.Size() == 0) return;
  const ContractChallengeDataItem& challenge = *challenges.First();
  // Refers into the optional field, which must not be reset or filled again while `state` is in
  // use.
  ContractChallengeState& state = profile.contractChallengeState.emplace();
  state.CountdownBeginTicks = challenge.countdownBeginTicks;
  state.StartTicks = challenge.startTicks;
  state.EndTicks = challenge.endTicks;
  state.RewardsCollected = challenge.rewardsCollected;
  state.Score = challenge.score;
  state.IsFirstTimeOpen = challenge.isFirstTimeOpen;
  SaveEach<ContractChallengeBoosterItem>(items, state.ContractChallengeBoosterStates.emplace(),
                                         [](const auto& item, ContractChallengeBoosterState& booster) {
                                           booster.BoosterID = item.Definition()->boosterId;
                                           booster.BoostMultiplier = item.Definition()->boostMultiplier;
                                         });
  SaveEach<ContractChallengeBotItem>(items, state.ContractChallengeBotStates.emplace(),
                                     [](const auto& item, ContractChallengeBotState& bot) {
                                       bot.BotID = item.Definition()->botId;
                                       bot.NameIndex = item.nameIndex;
                                       bot.Score = item.score;
                                     });
}

}  // namespace

void SaveItems(const IItemManager& items, PlayerProfile& profile) {
  SaveResources(items, profile);
  SaveBoosters(items, profile);
  SaveModifiers(items, profile);
  SaveEvents(items, profile);
  SaveQuests(items, profile);
  SaveContractChallenge(items, profile);
}
