#pragma once
#include "states/PlayerProfile.h"

// Records of the loaded profile that fit nothing in the present catalogue, such as a booster that a faulty sheet lacks.
// They have no effect on the game, are written again with every save, and count again once the catalogue knows them.
// Their ids are negative, unlike all others. Ids link carried records to one another. A carried task can also belong to
// a quest that is in use, and carried progress to a task that is in use.
struct CarriedRecords {
  std::vector<ResourceState> resourceStates;
  std::vector<CategoryState> categoryStates;
  std::vector<BoosterState> boosterStates;
  std::vector<RainbowBoosterState> rainbowBoosterStates;
  std::vector<IdleTimeExtendState> idleTimeExtendStates;
  std::vector<ChargeModificationState> chargeModificationStates;
  std::vector<SuperBuildingBoosterState> superBuildingBoosterStates;
  std::vector<QuestState> questStates;
  std::vector<TaskState> taskStates;
  std::vector<TaskFinishCargoComponentState> taskFinishCargoComponentStates;
  std::vector<TaskUpgradeAnyComponentState> taskUpgradeAnyComponentStates;
  std::vector<TaskShortTermContractComponentState> taskShortTermContractComponentStates;
  std::vector<TaskOwnPlayfieldObjetcComponentState> taskOwnPlayfieldObjectComponentStates;
  std::vector<LandmarkState> landmarkStates;
  std::vector<SpecialEventState> specialEventStates;
  std::optional<ContractChallengeState> contractChallengeState;  // its lists hold only unknown boosters and bots

  // Adds these records to a profile whose lists were just rebuilt from the player's items.
  void AppendTo(PlayerProfile& profile) const;

 private:
  void AppendBoosters(PlayerProfile& profile) const;
  void AppendContractChallenge(PlayerProfile& profile) const;
};
