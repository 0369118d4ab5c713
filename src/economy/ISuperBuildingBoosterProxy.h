#pragma once
#include <cstdint>

#include "base/Signal.h"

class SuperBuildingBoosterItem;

// The next booster of a chain runs, or none is left.
struct SuperBuildingBoostStartedSignal : Signal<SuperBuildingBoosterItem*> {};
struct SuperBuildingBoostFinishedSignal : Signal<SuperBuildingBoosterItem&> {};

// What super building boosters do at the moment.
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
};
