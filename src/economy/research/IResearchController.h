#pragma once
#include "economy/ISkillProvider.h"

// The player's actions in research. They don't save the profile themselves.
class IResearchController {
 public:
  virtual ~IResearchController() = default;

  // Collects the points that the lab has found; twice as many with `adsBoosted`, for a watched video.
  virtual void CollectResearchPoints(bool adsBoosted) = 0;
  // Does nothing when the player has too few points.
  virtual void TryToBuyBreakthrough(int32_t count) = 0;
  virtual bool TryToLearnSkill(const SkillModel& skill) = 0;
  // Forgets all skills, and gives back all breakthroughs that were ever traded for points or added by AddBreakthrough.
  // Does nothing when the player would not have more breakthroughs afterwards.
  virtual void ReSkill() = 0;

  // Gifts
  virtual void AddBreakthrough(int32_t count) = 0;
  virtual void EarnResearchPoints(int64_t newPoints) = 0;  // adds points that the player must still collect
};
