#pragma once
#include "economy/ISuperBuildingBoosterProxy.h"

// A building booster that runs while `cash` is above 1, until the test sets `isOver`.
struct StandInBuildingBooster final : ISuperBuildingBoosterProxy {
  float cash = 1;
  float construction = 1;
  bool isOver = false;
  int64_t end = 0;
  bool HasActiveSuperBuildingBooster() const override { return cash > 1 && !isOver; }
  float CashBoostMultiplier() const override { return cash; }
  float ConstructionTimeMultiplier() const override { return construction; }
  int64_t LastElapseTime() const override { return end; }
  int32_t GetStoredBoostersCount() const override { return 0; }
  float SingleBoosterActiveTime() const override { return 3600; }
};
