#pragma once
#include <cstdint>

#include "base/Signal.h"

class SuperBuildingBoosterItem;

// Adds a super building booster to the player's stock.
struct AddSuperBuildingBoosterSignal : Signal<> {};
// Starts a super building booster from the stock, after the running ones if there are any.
struct SuperBuildingBoostActivatedSignal : Signal<> {};
// A super building booster has started. Null when the last booster of a chain has ended.
struct SuperBuildingBoostStartedSignal : Signal<SuperBuildingBoosterItem*> {};
struct SuperBuildingBoostFinishedSignal : Signal<SuperBuildingBoosterItem&> {};

// Super building boosters: buildings are built faster and earn more, and so does cargo. They run one after the other.
class ISuperBuildingBoosterProxy {
 public:
  virtual ~ISuperBuildingBoosterProxy() = default;

  virtual bool HasActiveSuperBuildingBooster() const = 0;
  // The factor on cargo bonuses and on the income of buildings while a booster is active.
  virtual float CashBoostMultiplier() const = 0;
  // The factor for constructions and upgrades of buildings.
  virtual float ConstructionTimeMultiplier() const = 0;

  // Returns the ticks at which the last chain of boosters ended or will end, 0 when there is no such chain.
  virtual int64_t LastElapseTime() const = 0;
  // Returns the ticks until the chain of boosters ends, 0 when no booster runs.
  int64_t GetTotalDurationLeft(int64_t ticks) const { return LastElapseTime() > ticks ? LastElapseTime() - ticks : 0; }

  virtual int32_t GetStoredBoostersCount() const = 0;
  // Returns the duration of one booster in seconds.
  virtual float SingleBoosterActiveTime() const = 0;
  float CalculateTotalTime(int32_t boosters) const { return SingleBoosterActiveTime() * float(boosters); }
};
