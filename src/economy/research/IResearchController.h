#pragma once
#include "economy/ISkillProvider.h"

// What the player does with his research. Everything is saved with the next save.
class IResearchController {
 public:
  virtual ~IResearchController() = default;

  // Twice as many for a watched video.
  virtual void CollectResearchPoints(bool adsBoosted) = 0;
  // Nothing happens when the points don't suffice.
  virtual void TryToBuyBreakthrough(int32_t count) = 0;
  virtual bool TryToLearnSkill(const SkillModel& skill) = 0;
  // Forgets all skills, and gives back all breakthroughs that were ever traded for points. Nothing happens when the
  // player would lose by it.
  virtual void ReSkill() = 0;

  // Gifts
  virtual void AddBreakthrough(int32_t count) = 0;
  virtual void EarnResearchPoints(int64_t newPoints) = 0;  // to be collected
};
