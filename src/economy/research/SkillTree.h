#pragma once
#include "configuration/IResearchConfiguration.h"
#include "economy/ISkillProvider.h"

// The skills that the sheet describes, none of them learned. Those for cargo stand there once, for all kinds.
std::vector<SkillModel> ReadSkills(const IResearchConfiguration& sheet);

// Replaces the skills for cargo by a copy for each kind, with ids of their own.
void GenerateCargoSkills(std::vector<SkillModel>& skills);
