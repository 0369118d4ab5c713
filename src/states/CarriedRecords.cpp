#include "states/CarriedRecords.h"

#include <algorithm>
#include <map>

namespace {

template <class T>
void Append(std::vector<T>& list, const std::vector<T>& more) {
  list.insert(list.end(), more.begin(), more.end());
}

template <class T>
void Append(std::optional<std::vector<T>>& list, const std::optional<std::vector<T>>& more) {
  if (!more || more->empty()) return;
  if (!list) list.emplace();
  Append(*list, *more);
}

// As long as the task is there.
template <class State>
void AppendProgress(std::vector<State>& list, const std::vector<State>& more, const std::vector<TaskState>& tasks) {
  for (const State& progress : more)
    if (std::any_of(tasks.begin(), tasks.end(),
                    [&progress](const TaskState& task) { return task.Id == progress.ParentTaskId; }))
      list.push_back(progress);
}

}  // namespace

// The file knows each category once, by its name.
void CarriedRecords::AppendBoosters(PlayerProfile& profile) const {
  std::map<int64_t, int64_t> savedIds;
  for (const CategoryState& category : categoryStates) {
    auto& saved = profile.categoryStates;
    const auto known = std::find_if(saved.begin(), saved.end(),
                                    [&](const CategoryState& other) { return other.Name == category.Name; });
    savedIds[category.Id] = known == saved.end() ? saved.emplace_back(category).Id : known->Id;
  }
  for (const BoosterState& booster : boosterStates)
    for (int64_t& id : profile.boosterStates.emplace_back(booster).CategoryIds) id = savedIds[id];
}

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
  for (const TaskState& task : taskStates) {
    const auto isParent = [&task](const QuestState& quest) { return quest.Id == task.ParentQuestId; };
    // A quest that is over takes its tasks along.
    if (std::any_of(profile.questStates.begin(), profile.questStates.end(), isParent))
      profile.taskStates.push_back(task);
  }
  AppendProgress(profile.taskFinishCargoComponentStates, taskFinishCargoComponentStates, profile.taskStates);
  AppendProgress(profile.taskUpgradeAnyComponentStates, taskUpgradeAnyComponentStates, profile.taskStates);
  AppendProgress(profile.taskShortTermContractComponentStates, taskShortTermContractComponentStates,
                 profile.taskStates);
  AppendProgress(profile.taskOwnPlayfieldObjectComponentStates, taskOwnPlayfieldObjectComponentStates,
                 profile.taskStates);
  Append(profile.landmarkStates, landmarkStates);
  Append(profile.specialEventStates, std::optional(specialEventStates));
  AppendContractChallenge(profile);
  profile.boostTimeInSeconds = 0;  // of old files: the player has it as boosters now
}
