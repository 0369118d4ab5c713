#pragma once
#include <cstdint>
#include <vector>

class EntityDefinition;
class EntityItem;
class ResourceDefinition;

// Boosters of the same category and factor. They run one after the other, never at the same time.
struct BoosterGroup {
  std::vector<EntityDefinition*> definitions;
  int64_t elapseTime = 0;  // ticks when the last booster ends; the largest int64_t if it never ends
};

// Answers questions about the player's boosters, which multiply the income of a currency.
class IBoosterProxy {
 public:
  virtual ~IBoosterProxy() = default;

  // Returns the sum of the running boosters' factors, 0 while no booster runs.
  virtual float GetTotalBoostFactor(const ResourceDefinition& resource) const = 0;
  // Returns the gain multiplied by the running boosters, or the same gain while no booster runs.
  virtual int64_t GetBoostedGainAmount(int64_t gain, const ResourceDefinition& resource) const = 0;
  // Returns whole seconds until the first group of this resource's running boosters ends. Without such a group, returns
  // the time until any booster ends, or 2147483647 when none will.
  virtual int32_t GetMinRemainingDuration(int64_t ticks, const ResourceDefinition& resource) const = 0;

  // Returns all boosters that ran at some time between two ticks, for any resource, even if they have ended since. A
  // booster without a timer always runs.
  virtual std::vector<EntityItem*> GetRunningBoosters(int64_t startTicks, int64_t endTicks) const = 0;
  std::vector<EntityItem*> GetRunningBoosters(int64_t ticks) const { return GetRunningBoosters(ticks, ticks + 1); }
  virtual bool IsBoosterOf(const EntityDefinition& booster, const ResourceDefinition& resource) const = 0;
  // Returns the booster's factor, including the player's skills.
  virtual float GetBoostFactor(const EntityDefinition& booster) const = 0;
  // Returns all groups that boost a resource, whether they run or not.
  virtual std::vector<BoosterGroup> GetBoosterGroupsElapseTime(const ResourceDefinition& resource) const = 0;
  // Returns the ticks until the booster's group ends; 0 when the group doesn't run or never ends.
  virtual int64_t GetRemainingBoosterTime(const EntityDefinition& booster, const ResourceDefinition& resource,
                                          int64_t ticks) const = 0;

  // Returns an empty list when the entity is no booster.
  virtual const std::vector<ResourceDefinition*>& GetBoostedResources(const EntityDefinition& booster) const = 0;
  // Mega boosters are bought or won, and kept in stock until the player starts them.
  virtual bool IsMegaBooster(const EntityDefinition& booster) const = 0;
  // Profit boosters are earned by watching a video, and start at once.
  virtual bool IsProfitBooster(const EntityDefinition& booster) const = 0;

  // Returns the boosters in stock, which the player has not started yet.
  virtual std::vector<EntityItem*> GetNotRunningAndNotScheduledBoosters() const = 0;
  // Returns the ended boosters. They are kept until the income of the absence that they boosted is paid, or until their
  // event is over.
  virtual std::vector<EntityItem*> GetFinishedBoosters(int64_t ticks) const = 0;
  virtual void RemoveBooster(EntityItem& booster) = 0;
};
