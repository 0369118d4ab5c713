/*
 * Adds the records carried in a file to a player's profile, behind those it already has. Plain
 * lists are appended as they are. Boosters get the ids of the profile's categories, and tasks and
 * their progress are taken only if their parent is there. This makes the order in AppendTo matter:
 * quests, then tasks, then progress.
 */
#include "states/CarriedRecords.h"

#include <algorithm>
#include <map>
#include <set>

namespace {

template <class T>
void Append(std::vector<T>& list, const std::vector<T>& more) {
  list.insert(list.end(), more.begin(), more.end());
}

template <class T>
void Append(std::optional<std::vector<T>>& list, const std::optional<std::vector<T>>& more) {
  // With nothing to add, a list that the profile lacks stays absent instead of becoming an empty
  // one.
  if (!more || more->empty()) return;
  if (!list) list.emplace();
  Append(*list, *more);
}

// Appends only children whose parent is among `parents`: tasks of a finished quest go with the quest.
template <class State, class Child, class Parent>
void AppendChildren(std::vector<State>& list, const std::vector<State>& more, int64_t Child::*parentId,
                    const std::vector<Parent>& parents) {
  if (more.empty()) return;
  // Collects the parents' ids once, so that each child needs only a quick lookup.
  std::set<int64_t> ids;
  for (const Parent& parent : parents) ids.insert(parent.Id);
  for (const State& child : more)
    if (ids.contains(child.*parentId)) list.push_back(child);
}

// For progress records, whose parent is a task.
template <class State>
void AppendProgress(std::vector<State>& list, const std::vector<State>& more, const std::vector<TaskState>& tasks) {
  AppendChildren(list, more, &State::ParentTaskId, tasks);
}

}  // namespace

// The file holds each category only once. Where the profile has one of the same name, the boosters get its id.
void CarriedRecords::AppendBoosters(PlayerProfile& profile) const {
  // From a category's id in the file to its id in the profile.
  std::map<int64_t, int64_t> savedIds;
  for (const CategoryState& category : categoryStates) {
    auto& saved = profile.categoryStates;
    const auto known = std::find_if(saved.begin(), saved.end(),
                                    [&](const CategoryState& other) { return other.Name == category.Name; });
    // If the file has a category with id 7 and the profile has one of the same name with id 3,
    // then 7 leads to 3. A category new to the profile is added and keeps its id.
    savedIds[category.Id] = known == saved.end() ? saved.emplace_back(category).Id : known->Id;
  }
  // Changes the ids in the profile's new copy, so the carried booster itself stays as it was.
  for (const BoosterState& booster : boosterStates)
    for (int64_t& id : profile.boosterStates.emplace_back(booster).CategoryIds) id = savedIds[id];
}

// A profile without a challenge takes over the carried one whole. If both started at the same
// tick, only the booster and bot states are added. With different starts the profile's own
// challenge stays and the carried one is left out.
void CarriedRecords::AppendContractChallenge(PlayerProfile& profile) const {
  if (!contractChallengeState) return;
  auto& challenge = profile.contractChallengeState;
  if (!challenge) {
    challenge = contractChallengeState;
  } else if (challenge->StartTicks == contractChallengeState->StartTicks) {  // still the same one
    Append(challenge->ContractChallengeBoosterStates, contractChallengeState->ContractChallengeBoosterStates);
    Append(challenge->ContractChallengeBotStates, contractChallengeState->ContractChallengeBotStates);
  }
}

void CarriedRecords::AppendTo(PlayerProfile& profile) const {
  Append(profile.resourceStates, resourceStates);
  AppendBoosters(profile);
  Append(profile.rainbowBoosterStates, rainbowBoosterStates);
  Append(profile.idleTimeExtendStates, idleTimeExtendStates);
  Append(profile.chargeModificationStates, chargeModificationStates);
  Append(profile.superBuildingBoosterStates, superBuildingBoosterStates);
  Append(profile.questStates, questStates);
  // The parents are all quests now in the profile, its own and those just added. If these are 1
  // and 2, a task of quest 2 is taken and a task of quest 3 is not.
  AppendChildren(profile.taskStates, taskStates, &TaskState::ParentQuestId, profile.questStates);
  // Must follow the tasks, as progress is kept only for a task that is in the profile by now.
  AppendProgress(profile.taskFinishCargoComponentStates, taskFinishCargoComponentStates, profile.taskStates);
  AppendProgress(profile.taskUpgradeAnyComponentStates, taskUpgradeAnyComponentStates, profile.taskStates);
  AppendProgress(profile.taskShortTermContractComponentStates, taskShortTermContractComponentStates,
                 profile.taskStates);
  AppendProgress(profile.taskOwnPlayfieldObjectComponentStates, taskOwnPlayfieldObjectComponentStates,
                 profile.taskStates);
  Append(profile.landmarkStates, landmarkStates);
  // The carried list is not optional but the profile's is. Wrapping it selects the overload that
  // leaves an absent list absent when there is nothing to add.
  Append(profile.specialEventStates, std::optional(specialEventStates));
  AppendContractChallenge(profile);
  profile.boostTimeInSeconds = 0;  // only old files use it: the player has this time as boosters now
}
