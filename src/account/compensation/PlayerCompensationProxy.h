#pragma once
#include "architecture/items/IDefinitionManager.h"
#include "configuration/IControlConfiguration.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "playfield/ISegmentsController.h"
#include "playfield/PlayfieldSignals.h"
#include "profile/IProfileModel.h"

// What the old world of a save is worth, and the way out of it.
class PlayerCompensationProxy {
 public:
  // Whether the player is asked to move.
  bool IsMigrationForced() const;
  // The progress on the old world: the sum of all levels there, and of what was bought.
  int32_t GetStatusOverviewValueSum() const;
  // What so much progress earns; none when it is too little.
  PlayerCompensationDefinition* GetCurrentPlayerCompensationDefinition(int32_t score) const;
  // Sets aside all that stands, and clears the playfield. The game has to be saved and loaded again.
  void ExecuteSaveMigration();

 private:
  Inject<IProfileModel> profile;
  Inject<IDefinitionManager> definitions;
  Inject<IControlConfiguration> configuration;
  Inject<ISegmentsController> segments;
  Inject<ClearSegmentsSignal> clearSegments;
};
