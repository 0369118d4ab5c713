#pragma once
#include "economy/ISuperBuildingBoosterProxy.h"

// Runs while it multiplies the income, until the test says that it is over.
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
