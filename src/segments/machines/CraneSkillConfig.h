#pragma once
#include "configuration/IMachineConfigurations.h"
#include "economy/ISkillProvider.h"

// Reads a crane's columns, and applies the skills that the player has learned.
class CraneSkillConfig {
 public:
  CraneSkillConfig(const ICraneConfiguration& columns, const ISkillProvider& learnedSkills)
      : craneConfiguration(columns), skills(learnedSkills) {}

  double GetValue(int level, CraneConfigType type, double fallback, SkillEffect effect) const {
    return craneConfiguration.GetValue(level, type, fallback) * skills.GetBoost(effect);
  }
  // Returns the highest level of a column.
  int GetValueMax(CraneConfigType type) const { return craneConfiguration.GetValueMax(type); }
  const ICraneConfiguration& Columns() const { return craneConfiguration; }

 private:
  const ICraneConfiguration& craneConfiguration;
  const ISkillProvider& skills;
};
