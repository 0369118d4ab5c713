#pragma once
#include <cstdint>
#include <vector>

class EntityDefinition;
class EntityItem;
class ResourceDefinition;

// Boosters of one category and factor. They never run side by side.
struct BoosterGroup {
  std::vector<EntityDefinition*> definitions;
  int64_t elapseTime = 0;  // ticks when the last of them ends, the largest number when none ever does
};

// What the player's running boosters do to the income of a currency.
class IBoosterProxy {
 public:
  virtual ~IBoosterProxy() = default;

  // The sum of the factors, 0 while none runs.
  virtual float GetTotalBoostFactor(const ResourceDefinition& resource) const = 0;
  // A gain with the boosters, or unchanged.
  virtual int64_t GetBoostedGainAmount(int64_t gain, const ResourceDefinition& resource) const = 0;
  // Whole seconds until the first of them ends; 2147483647 when none ever does.
  virtual int32_t GetMinRemainingDuration(int64_t ticks, const ResourceDefinition& resource) const = 0;

  // Those that ran at some time between two ticks, whatever they boost; also when they have ended since. A booster
  // without a timer always runs.
  virtual std::vector<EntityItem*> GetRunningBoosters(int64_t startTicks, int64_t endTicks) const = 0;
  std::vector<EntityItem*> GetRunningBoosters(int64_t ticks) const { return GetRunningBoosters(ticks, ticks + 1); }
  virtual bool IsBoosterOf(const EntityDefinition& booster, const ResourceDefinition& resource) const = 0;
  // With what the player's skills add.
  virtual float GetBoostFactor(const EntityDefinition& booster) const = 0;
  // All groups that boost a resource, whether they run or not.
  virtual std::vector<BoosterGroup> GetBoosterGroupsElapseTime(const ResourceDefinition& resource) const = 0;
  // Ticks until the booster's group has run out; 0 when it does not run, or never ends.
  virtual int64_t GetRemainingBoosterTime(const EntityDefinition& booster, const ResourceDefinition& resource,
                                          int64_t ticks) const = 0;

  // None for what is no booster.
  virtual const std::vector<ResourceDefinition*>& GetBoostedResources(const EntityDefinition& booster) const = 0;
  // Bought or won, kept in stock, and started by the player.
  virtual bool IsMegaBooster(const EntityDefinition& booster) const = 0;
  // Earned with a video, and started at once.
  virtual bool IsProfitBooster(const EntityDefinition& booster) const = 0;

  // The player's stock.
  virtual std::vector<EntityItem*> GetNotRunningAndNotScheduledBoosters() const = 0;
  // Those that have ended stay until the income of the absence that they boosted is paid, or their event is over.
  virtual std::vector<EntityItem*> GetFinishedBoosters(int64_t ticks) const = 0;
  virtual void RemoveBooster(EntityItem& booster) = 0;
};
