#pragma once
#include "Player.h"
#include "playfield/IBuilding.h"
#include "playfield/IPlayfieldQuery.h"
#include "states/BuildingStates.h"
#include "states/PlayerProfile.h"

// Adds a building to the profile. Construction and upgrades are half done.
template <class State>
void SaveBuilding(PlayerProfile& profile, int location, BuildingState buildingState, int level = 0,
                  SegmentType line = SegmentType::TruckLoadingArea) {
  auto building = std::make_unique<State>();
  building->LocationIndex = location;
  building->buildingState = buildingState;
  building->level = level;
  building->ContextType = line;
  building->constructionProcess.NormalizedTime = building->upgradeProcess.NormalizedTime = 0.5;
  profile.playfieldSegmentStates.push_back(std::move(building));
}

// Returns the first building of a class at a location. Throws when there is none.
template <class Building>
Building& TheBuilding(Player& player, int location) {
  for (IBuilding& building : player.Get<IPlayfieldQuery>()->GetBuildings(location))
    if (auto* found = dynamic_cast<Building*>(&building)) return *found;
  throw std::logic_error("no such building");
}
