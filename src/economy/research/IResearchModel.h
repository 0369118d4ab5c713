#pragma once
#include <cstdint>

// What the research lab has found out, and what that is worth. Points are collected, traded for breakthroughs, and
// those pay for skills.
class IResearchModel {
 public:
  virtual ~IResearchModel() = default;

  // An hour, by the lab's level; 0 until it is built.
  virtual int32_t GetResearchPointsIncome() const = 0;
  virtual int32_t GetResearchPointsIncomeNextLevel() const = 0;

  virtual int64_t UncollectedResearchPoints() const = 0;
  virtual int64_t AccumulatedResearchPoints() const = 0;
  virtual int64_t AvailableBreakthrough() const = 0;

  // Each breakthrough costs more points than the one before.
  virtual int64_t BreakthroughCost() const = 0;  // of the next one
  virtual int64_t TotalCostOfBreakthroughPack(int32_t count) const = 0;
  virtual int32_t MaximumBreakthroughAvailableForPurchase() const = 0;
  virtual bool CanBuyBreakthroughPoints(int32_t count) const = 0;

  // What the player would have after forgetting all skills: the breakthroughs that he ever got for points.
  virtual int64_t ReSkillBalance() const = 0;
  // Only when that is more than he has now.
  virtual bool CanReSkill() const = 0;
};
