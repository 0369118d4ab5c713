/*
 * Supplies idle earnings and boosters with neutral answers, so that code that depends on them runs
 * without changing any amounts. The idle economy is meant to be derived from, while the boosters
 * are steered through `factor` alone.
 */
#pragma once
#include "economy/IBoosterProxy.h"
#include "economy/IIdleEconomyManager.h"
#include "engine/Clock.h"

// A crew that earns no money while the player is away. Tests override the functions that they need.
struct StandInIdleEconomy : IIdleEconomyManager {
  bool IdleGainsEnabled() const override { return true; }
  float GetResourceGainPerIdleMinute(const ResourceDefinition&) const override { return 0; }
  float GetResourceGainPerIdleMinuteForLocation(const ResourceDefinition&, int) const override { return 0; }
  float HotelBonusPerMinute() const override { return 0; }
  // One day in clock ticks. The two functions below call this one, so a test that overrides it
  // changes all three limits together.
  int64_t MaxIdleTimeSpanBaseValue() const override { return 24 * 3600 * IClock::ticksPerSecond; }
  int64_t MaxIdleTimeSpan() const override { return MaxIdleTimeSpanBaseValue(); }
  int64_t GetTotallyMaxBoostedIdleTime() const override { return MaxIdleTimeSpanBaseValue(); }
  float SimulateGainPerIdleMinute(const ICraneModel&, int) const override { return 0; }
  float SimulateGainPerIdleMinute(const CargoTransporterModel&, int) const override { return 0; }
  bool IsEarningPart(PartVisitor, const bool&) const override { return false; }
};

struct StandInBoosters : IBoosterProxy {
  // Changes the factors and the boosted gain, but not the lists: no running booster is reported
  // even if this is set.
  float factor = 0;  // total factor of running boosters; 0 if no booster runs
  float GetTotalBoostFactor(const ResourceDefinition&) const override { return factor; }
  int64_t GetBoostedGainAmount(int64_t gain, const ResourceDefinition&) const override {
    // Without a booster the gain stays as it is, where multiplying by 0 would wipe it out. With a
    // factor of 1.5, a gain of 3 gives 4.5, which is cut to 4. The product is a float, so gains
    // above 16777216 may lose their last digits.
    return factor == 0 ? gain : int64_t(float(gain) * factor);
  }
  int32_t GetMinRemainingDuration(int64_t, const ResourceDefinition&) const override { return 0; }
  std::vector<EntityItem*> GetRunningBoosters(int64_t, int64_t) const override { return {}; }
  bool IsBoosterOf(const EntityDefinition&, const ResourceDefinition&) const override { return true; }
  float GetBoostFactor(const EntityDefinition&) const override { return factor; }
  std::vector<BoosterGroup> GetBoosterGroupsElapseTime(const ResourceDefinition&) const override { return {}; }
  int64_t GetRemainingBoosterTime(const EntityDefinition&, const ResourceDefinition&, int64_t) const override {
    return 0;
  }
  const std::vector<ResourceDefinition*>& GetBoostedResources(const EntityDefinition&) const override { return none; }
  bool IsMegaBooster(const EntityDefinition&) const override { return false; }
  bool IsProfitBooster(const EntityDefinition&) const override { return false; }
  std::vector<EntityItem*> GetNotRunningAndNotScheduledBoosters() const override { return {}; }
  std::vector<EntityItem*> GetFinishedBoosters(int64_t) const override { return {}; }
  void RemoveBooster(EntityItem&) override {}

 private:
  // GetBoostedResources returns a reference, so the empty list has to live as long as this object.
  std::vector<ResourceDefinition*> none;
};
