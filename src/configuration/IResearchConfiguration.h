/*
 * Names the research columns and binds them to the row reader, so a skill is read as one row
 * across several columns.
 */
#pragma once
#include "configuration/IRowConfiguration.h"

enum class ResearchConfigType {
  ResearchSkillID,
  ResearchSkillIconID,
  ResearchSkillEffectID,
  ResearchSkillEffectValue,
  ResearchSkillPriceRP,
  ResearchSkillPrerequisite,
  ResearchSkillTab,
  ResearchSkillStage,
  ResearchBreaktroughConversionCost,
  ResearchPointsPerHour,
  ResearchBuildingUpgradePrice,
  ResearchTimeInMinutes,
  ResearchTimeReductionRV
};
using IResearchConfiguration = IRowConfiguration<ResearchConfigType>;
