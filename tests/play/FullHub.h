#pragma once
#include <filesystem>

#include "engine/Base64.h"
#include "engine/Files.h"
#include "profile/ProfileSerializer.h"
#include "states/PlayerProfile.h"
#include "states/TruckStates.h"

inline void SaveProfile(const std::filesystem::path& data, PlayerProfile& profile) {
  Files files(data);
  files.CreateFolder("Profile");
  files.Write("Profile/PlayerProfile.zrs", ToBase64(ProfileSerializer::Serialize(profile)));
}

// Saves a profile whose last location has everything that trucks can have: all lanes, cranes, belts and levels.
inline void SaveFullHub(const std::filesystem::path& data, int64_t now, int areas = 4, int lanes = 5) {
  PlayerProfile profile =
      CreateDefaultProfile({1, "Currency.Soft", 1000}, Language::English, 1, CargoType::Green, "bench", now);
  profile.tutorialState = TutorialState::Completed;
  profile.playfieldSegmentStates.clear();
  for (int area = 0; area < areas; ++area) {
    auto state = std::make_unique<TruckLoadingAreaPersistentState>();
    state->LocationIndex = 3;
    state->laneCount = lanes;
    state->craneState.unlocked = true;
    state->craneState.speedLevel = 99;  // the highest there is
    state->conveyorState.speed = state->conveyorState.maxSpeed = 99;
    state->truckStates.emplace();
    for (int lane = 0; lane < lanes; ++lane) {
      TruckState truck;
      truck.state = TruckModelState::ReturnedFromDelivery;
      truck.cargoLevel = 99;
      truck.speedLevel = 99;
      truck.LaneIndexState.emplace().LaneIndex = lane;
      state->truckStates->push_back(truck);
    }
    profile.playfieldSegmentStates.push_back(std::move(state));
  }
  SaveProfile(data, profile);
}
