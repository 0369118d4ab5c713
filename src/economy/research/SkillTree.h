#pragma once
#include "configuration/IResearchConfiguration.h"
#include "economy/ISkillProvider.h"

// Returns the skills of the sheet, none of them learned. The sheet has cargo skills only once; the result has a copy
// for each kind of cargo.
std::vector<SkillModel> ReadSkills(const IResearchConfiguration& sheet);

// Replaces each cargo skill by copies for all kinds of cargo, with new ids.
void GenerateCargoSkills(std::vector<SkillModel>& skills);
