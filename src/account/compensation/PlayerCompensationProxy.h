#pragma once
#include "architecture/items/IDefinitionManager.h"
#include "configuration/IControlConfiguration.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "playfield/ISegmentsController.h"
#include "playfield/PlayfieldSignals.h"
#include "profile/IProfileModel.h"

// Measures what the player has reached in the old world, and clears that world.
class PlayerCompensationProxy {
 public:
  // Returns true when players of the old world are asked to move.
  bool IsMigrationForced() const;
  // Returns the progress in the old world: the sum of all levels there, and of everything that was bought.
  int32_t GetStatusOverviewValueSum() const;
  // Returns the reward for this much progress, or nullptr when it is too little.
  PlayerCompensationDefinition* GetCurrentPlayerCompensationDefinition(int32_t score) const;
  // Copies the playfield's state into a backup in the profile, and clears the playfield. The caller must then save and
  // reload the game.
  void ExecuteSaveMigration();

 private:
  Inject<IProfileModel> profile;
  Inject<IDefinitionManager> definitions;
  Inject<IControlConfiguration> configuration;
  Inject<ISegmentsController> segments;
  Inject<ClearSegmentsSignal> clearSegments;
};
