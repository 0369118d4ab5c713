#pragma once
#include <cstdint>

// The player's research points and breakthroughs. The research lab finds points. The player collects them, trades them
// for breakthroughs, and pays for skills with breakthroughs.
class IResearchModel {
 public:
  virtual ~IResearchModel() = default;

  // Returns points per hour at the lab's level, 0 until the lab is built.
  virtual int32_t GetResearchPointsIncome() const = 0;
  virtual int32_t GetResearchPointsIncomeNextLevel() const = 0;

  virtual int64_t UncollectedResearchPoints() const = 0;
  virtual int64_t AccumulatedResearchPoints() const = 0;
  virtual int64_t AvailableBreakthrough() const = 0;

  // Returns the points that the next breakthrough costs. The cost depends on how many were bought before.
  virtual int64_t BreakthroughCost() const = 0;
  virtual int64_t TotalCostOfBreakthroughPack(int32_t count) const = 0;
  virtual int32_t MaximumBreakthroughAvailableForPurchase() const = 0;
  virtual bool CanBuyBreakthroughPoints(int32_t count) const = 0;

  // Returns the breakthroughs that the player would have after ReSkill: all that were ever traded for points, but not
  // those that were won or bought with gems.
  virtual int64_t ReSkillBalance() const = 0;
  // Returns true when ReSkill would leave the player with more breakthroughs than now.
  virtual bool CanReSkill() const = 0;
};
