#include "economy/research/SkillTree.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/Log.h"
#include "base/Names.h"
#include "base/Numbers.h"

namespace {

constexpr int32_t CargoSkillsIDStart = 1000;
constexpr int32_t cargoTypeCount = int32_t(CargoType::TypeCount);

SkillModel ReadSkill(const IResearchConfiguration& sheet, int row) {
  using enum ResearchConfigType;
  const auto whole = [&](ResearchConfigType column, double fallback) {
    return Truncate<int32_t>(sheet.GetValue(row, column, fallback));
  };
  SkillModel skill;
  skill.Id = whole(ResearchSkillID, 0);
  skill.IconId = whole(ResearchSkillIconID, 0);
  skill.Effect = SkillEffect(whole(ResearchSkillEffectID, 0));
  skill.EffectStage = whole(ResearchSkillStage, 1);
  skill.EffectValue = sheet.GetValue(row, ResearchSkillEffectValue, 0);
  skill.CostRP = Truncate(sheet.GetValue(row, ResearchSkillPriceRP, 99));
  skill.TabIndex = whole(ResearchSkillTab, 1);
  skill.PrerequisiteSkillId = whole(ResearchSkillPrerequisite, 0);
  if (ToName(skill.Effect).empty()) throw std::out_of_range(fmt::format("No effect {}", int(skill.Effect)));
  return skill;
}

}  // namespace

std::vector<SkillModel> ReadSkills(const IResearchConfiguration& sheet) {
  std::vector<SkillModel> skills;
  for (int row = 0; row < sheet.GetValueMax(ResearchConfigType::ResearchSkillID); ++row) try {
      skills.push_back(ReadSkill(sheet, row));
    } catch (const std::exception& failure) {
      LogError(fmt::format(
          "SkillController: Attempted to create skill config for ID {}. Failed with error {}. Skill skipped.", row,
          failure.what()));
    }
  GenerateCargoSkills(skills);
  return skills;
}

void GenerateCargoSkills(std::vector<SkillModel>& skills) {
  const auto isTemplate = [](const SkillModel& skill) { return skill.Effect == SkillEffect::CargoCost; };
  std::vector<SkillModel> templates;
  std::copy_if(skills.begin(), skills.end(), std::back_inserter(templates), isTemplate);
  if (templates.empty())
    return LogError(
        "CargoSkillsGenerator: Unable to locate Cargo Skill Configurations. Cargo Skill generation skipped.");
  std::erase_if(skills, isTemplate);

  const auto count = int32_t(templates.size());
  for (const SkillModel& skill : skills)
    if (skill.Id >= CargoSkillsIDStart && skill.Id < CargoSkillsIDStart + cargoTypeCount * count)
      return LogError(fmt::format(
          "CargoSkillsGenerator: Skill id collision occured for ID:{}. This is indication that non CargoCost Skills "
          "was assigned reserved ID. Cargo Skill generation aborted.",
          skill.Id));

  int32_t id = CargoSkillsIDStart;
  for (int32_t kind = 1; kind < cargoTypeCount; ++kind)
    for (int32_t step = 0; step < count; ++step, ++id) {
      SkillModel& skill = skills.emplace_back(templates[size_t(step)]);
      skill.Id = id;
      skill.IconId = 0;
      skill.PrerequisiteSkillId = step > 0 ? id - 1 : 0;
      skill.cargoType = CargoType(kind);
    }
}
