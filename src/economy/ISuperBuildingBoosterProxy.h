#pragma once

// What super building boosters do at the moment.
class ISuperBuildingBoosterProxy {
 public:
  virtual ~ISuperBuildingBoosterProxy() = default;

  virtual bool HasActiveSuperBuildingBooster() const = 0;
  // For bonuses of cargo and income of buildings, while one is active.
  virtual float CashBoostMultiplier() const = 0;
};
