#pragma once
#include "architecture/items/Entities.h"
#include "architecture/items/IItemManager.h"
#include "configuration/catalogue/BookingSignals.h"
#include "economy/IBoosterProxy.h"
#include "economy/ISkillProvider.h"
#include "engine/Clock.h"

class BoosterProxy final : public IBoosterProxy {
 public:
  void PostConstruct();

  float GetTotalBoostFactor(const ResourceDefinition& resource) const override;
  int64_t GetBoostedGainAmount(int64_t gain, const ResourceDefinition& resource) const override;
  int32_t GetMinRemainingDuration(int64_t ticks, const ResourceDefinition& resource) const override;
  std::vector<EntityItem*> GetRunningBoosters(int64_t startTicks, int64_t endTicks) const override;
  bool IsBoosterOf(const EntityDefinition& booster, const ResourceDefinition& resource) const override;
  float GetBoostFactor(const EntityDefinition& booster) const override;
  std::vector<BoosterGroup> GetBoosterGroupsElapseTime(const ResourceDefinition& resource) const override;
  int64_t GetRemainingBoosterTime(const EntityDefinition& booster, const ResourceDefinition& resource,
                                  int64_t ticks) const override;
  const std::vector<ResourceDefinition*>& GetBoostedResources(const EntityDefinition& booster) const override;
  bool IsMegaBooster(const EntityDefinition& booster) const override;
  bool IsProfitBooster(const EntityDefinition& booster) const override;
  std::vector<EntityItem*> GetNotRunningAndNotScheduledBoosters() const override;
  std::vector<EntityItem*> GetFinishedBoosters(int64_t ticks) const override;
  void RemoveBooster(EntityItem& booster) override;

  // Returns the ticks at which the booster's group ends for a resource. In the past or 0 when the group doesn't run.
  int64_t GetBoostersGroupElapseTime(const EntityDefinition& booster, const ResourceDefinition& resource) const;
  // Must be called after a booster's timer was set: end times are cached.
  void TimersChanged() { areTimesKnown = false; }

 private:
  struct Booster {
    EntityDefinition* definition;
    const BoosterComponentDefinition* component;
    bool hasDuration;
    bool growsWithSkill;
    int64_t elapseTime;  // ticks when the player's last booster of this kind ends; 0 when there is none
  };
  // Boosters with the same main category and the same factor, rounded to a whole number.
  struct Group {
    const CategoryDefinition* category;
    int64_t factor;
    std::vector<Booster> boosters;
  };
  // Returns the groups in the order of their categories, with up-to-date end times.
  const std::vector<Group>& Groups() const;
  void BuildGroups() const;
  int64_t ElapseTimeOf(const EntityDefinition& booster) const;
  static int64_t ElapseTimeOf(const Group& group, const ResourceDefinition& resource);
  static const Booster* FirstOf(const Group& group, const ResourceDefinition& resource);
  float FactorOf(const Booster& booster) const;
  template <class Condition>
  std::vector<EntityItem*> Boosters(Condition fits) const;

  Inject<IItemManager> items;
  Inject<ISkillProvider> skills;
  Inject<IClock> clock;
  Inject<ItemsStockChangedSignal> stockChanged;
  Inject<DebitItemSignal> debit;

  mutable std::vector<Group> groups;  // built by the first call of Groups()
  mutable bool areTimesKnown = false;
  Connection stock;
};
