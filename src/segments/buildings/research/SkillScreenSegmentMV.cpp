/*
 * Presents a chain of related skills as one row, showing the first that isn't learned yet. TryAdd
 * collects the chain, ModelUpdate refreshes the state and rebuilds the texts only when something
 * they depend on has changed, and Learn hands the current skill to the controller. Once it is
 * learned, the row moves on to the next one by itself.
 */
#include "segments/buildings/research/SkillScreenSegmentMV.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/Numbers.h"
#include "engine/Formats.h"

namespace {

constexpr float pauseAfterLearning = 0.5f;  // a hurried second tap was not meant for the next skill

// Turns a factor into a gain: 1.15 gives 15. Rounding is needed because the float result lies just
// below 15 and truncation would show 14.
int32_t PercentOf(const SkillModel& skill) { return RoundHalfEven<int32_t>((float(skill.EffectValue) - 1) * 100); }

}  // namespace

bool SkillScreenSegmentMV::TryAdd(const SkillModel& skill) {
  const SkillModel* first = skills.empty() ? &skill : skills.front();
  // All skills of a row share effect, stage and cargo type, so comparing with the first is enough.
  if (first->Effect != skill.Effect || first->EffectStage != skill.EffectStage || first->cargoType != skill.cargoType)
    return false;
  // Stores the address, so the skill models must outlive the row and stay in place.
  skills.push_back(&skill);
  return true;
}

// Needs at least one added skill. When all are learned, the last one stays on display.
const SkillModel& SkillScreenSegmentMV::Skill() const {
  const auto next = std::find_if(skills.begin(), skills.end(), [](const auto* skill) { return !skill->IsLearned; });
  return next != skills.end() ? **next : *skills.back();
}

void SkillScreenSegmentMV::ModelUpdate(float deltaTime) {
  pause -= deltaTime;
  const SkillModel& skill = Skill();
  CanBeLearned = provider->CanBeLearned(skill);
  // Set before the early return below, because the balance can change while the texts stay the
  // same.
  CanBeUpgraded = model->AvailableBreakthrough() >= skill.CostRP;
  ShowLockedUI = !CanBeLearned && !skill.IsLearned;
  // The language is part of the comparison, so switching it rebuilds the texts.
  const Shown current{skill.Id, skill.IsLearned, CanBeLearned, texts->GetLanguage()};
  if (shown == current) return;
  shown = current;
  ShowTexts(skill);
}

void SkillScreenSegmentMV::ShowTexts(const SkillModel& skill) {
  Name = provider->GetSkillName(skill.Id);
  Description = provider->GetSkillDescription(skill.Id);
  Icon = fmt::format("Skills/Skill{:02}", skill.IconId);
  IsCargoSkill = skill.IsCargoSkill();

  const std::string effect = texts->GetText("Research_Skill_Effect_Boost");
  const auto& all = provider->Skills();
  const auto before =
      std::find_if(all.begin(), all.end(), [&](const auto& other) { return other.Id == skill.PrerequisiteSkillId; });
  const int32_t percentBefore = skill.HasPrerequisite() && before != all.end() ? PercentOf(*before) : 0;
  // With 10% from the prerequisite and 25% from this skill, the text reads "10% => 25%"; without a
  // prerequisite it starts at 0%. A learned skill shows only its own value.
  EffectChange = skill.IsLearned ? fmt::format("{} {}%", effect, PercentOf(skill))
                                 : fmt::format("{} {}% => {}%", effect, percentBefore, PercentOf(skill));

  const int32_t depth = provider->GetSkillDepth(skill.Id);
  // At depth 2 the row shows 2 while the skill can be learned, and 3 otherwise.
  LevelString = fmt::format("{} {}", texts->GetText("Research_Skill_Level_Short"), CanBeLearned ? depth : depth + 1);
  UnlockString = texts->GetText(depth > 0 ? "Research_Skill_Upgrade" : "Research_Skill_Unlock");
  RPCost = skill.CostRP;
  if (ShowLockedUI)
    UnlockRequirements =
        texts->GetText("Research_Skill_Requires") + "\n" + provider->GetSkillName(skill.PrerequisiteSkillId);
  if (IsCargoSkill) ShowCargo();
}

void SkillScreenSegmentMV::ShowCargo() {
  const CargoAssetConfiguration* look = cargoLooks->GetConfiguration(GetCargoType(), false);
  if (!look) return;
  const std::string goods = texts->GetText(look->LocalizationKey());
  // Runs after the texts are set, because it replaces the places in them with the name of the
  // cargo.
  for (auto* text : {&Name, &Description, &UnlockRequirements}) *text = FillPlaces(text->Get(), {goods});
  CargoIcon = look->bodyHorizontal;
  CargoColor = look->color;
  CargoLogo = look->logo;
}

void SkillScreenSegmentMV::Learn() {
  // The pause is tested first, so a tap during it never reaches the controller. A refused attempt
  // starts no new pause.
  if (pause > 0 || !controller->TryToLearnSkill(Skill())) return;
  pause = pauseAfterLearning;
  HasLearned.Fire();
}
