#pragma once
#include "configuration/IMachineConfigurations.h"
#include "economy/ISkillProvider.h"

// A crane's columns, with what the player's skills make of them.
class CraneSkillConfig {
 public:
  CraneSkillConfig(const ICraneConfiguration& columns, const ISkillProvider& learnedSkills)
      : craneConfiguration(columns), skills(learnedSkills) {}

  double GetValue(int level, CraneConfigType type, double fallback, SkillEffect effect) const {
    return craneConfiguration.GetValue(level, type, fallback) * skills.GetBoost(effect);
  }
  // The highest level.
  int GetValueMax(CraneConfigType type) const { return craneConfiguration.GetValueMax(type); }
  const ICraneConfiguration& Columns() const { return craneConfiguration; }

 private:
  const ICraneConfiguration& craneConfiguration;
  const ISkillProvider& skills;
};
