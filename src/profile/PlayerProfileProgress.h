#pragma once
#include <cstdint>
#include <string>

#include "engine/DateTimeOffset.h"

class ITexts;
struct PlayerProfile;

// How far a player has come, in a few numbers, to choose between two copies of a profile. Events don't count.
struct PlayerProfileProgress {
  int32_t ShipsLength = 0;
  int32_t ForkliftsLength = 0;
  int32_t ShipCranesLength = 0;
  int32_t TruckLaneCount = 1;
  int32_t TruckCranesLength = 0;
  int32_t TrainStatesLength = 0;
  int32_t TrainCranesLength = 0;
  DateTimeOffset CreationTimestamp;
  DateTimeOffset ModificationTimestamp;
  int32_t LoginSessions = 0;
  int64_t SoftCurrency = 0;
  int64_t HardCurrency = 0;
  float TotalPlayTimeMinutes = 0;
};

PlayerProfileProgress ConvertToPlayerProfileProgress(const PlayerProfile* profile);

// Ships, forklifts, trains, truck lanes and the cranes of each are compared one by one.
bool IsOtherMoreAdvancedInAnySegment(const PlayerProfile& profile, const PlayerProfile& other);
bool IsOtherMoreAdvancedInAllSegments(const PlayerProfile& profile, const PlayerProfile& other);

// Returns true for a save from before there was a map, with segments at location 0. The player gets a compensation for
// it. Returns false without a profile.
bool IsObsoleteSaveGame(const PlayerProfile* profile);

// The progress as texts in the player's language.
struct PlayerProfileProgressTexts {
  std::string HardCurrency;
  std::string ModificationDate;  // empty for a profile that was never saved
  std::string Cranes;
  std::string Forklifts;
  std::string Ships;
  std::string Trains;
  std::string TruckLanes;
};
PlayerProfileProgressTexts DeconstructProfile(const PlayerProfileProgress& progress, const ITexts& localization);
