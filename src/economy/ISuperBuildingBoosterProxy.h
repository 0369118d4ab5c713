#pragma once
#include <cstdint>

#include "base/Signal.h"

class SuperBuildingBoosterItem;

// Puts another one into the player's stock.
struct AddSuperBuildingBoosterSignal : Signal<> {};
// Starts one of the stored ones, or lets it follow those that run.
struct SuperBuildingBoostActivatedSignal : Signal<> {};
// The next booster of a chain runs, or none is left.
struct SuperBuildingBoostStartedSignal : Signal<SuperBuildingBoosterItem*> {};
struct SuperBuildingBoostFinishedSignal : Signal<SuperBuildingBoosterItem&> {};

// Super building boosters: buildings are built faster and earn more, and so does cargo. They run one after the other.
class ISuperBuildingBoosterProxy {
 public:
  virtual ~ISuperBuildingBoosterProxy() = default;

  virtual bool HasActiveSuperBuildingBooster() const = 0;
  // For bonuses of cargo and income of buildings, while one is active.
  virtual float CashBoostMultiplier() const = 0;
  // For constructions and upgrades of buildings.
  virtual float ConstructionTimeMultiplier() const = 0;

  // When the last chain of them ended or will end, in ticks; 0 when there never was one.
  virtual int64_t LastElapseTime() const = 0;
  // Ticks until the end of the chain, 0 when none runs.
  int64_t GetTotalDurationLeft(int64_t ticks) const { return LastElapseTime() > ticks ? LastElapseTime() - ticks : 0; }

  virtual int32_t GetStoredBoostersCount() const = 0;
  // Seconds.
  virtual float SingleBoosterActiveTime() const = 0;
  float CalculateTotalTime(int32_t boosters) const { return SingleBoosterActiveTime() * float(boosters); }
};
