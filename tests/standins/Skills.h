/*
 * Answers questions about skills with neutral values: no skill is learned or can be learned, and
 * boosts are 1 unless a test sets one of the two factors. The calls that would change the research
 * do nothing.
 */
#pragma once
#include "economy/research/IResearchController.h"

// A player without a skill tree. Two kinds of skills have the factors that a test sets.
struct StandInSkills final : ISkillProvider, IResearchController {
  double cargoFactor = 1;
  double adsWatchAmount = 1;
  std::vector<SkillModel> skills;
  // Just the effect AdsWatchAmount reads its field. Other effects get 1, which changes nothing in
  // a product.
  double GetBoost(SkillEffect effect) const override {
    return effect == SkillEffect::AdsWatchAmount ? adsWatchAmount : 1;
  }
  // One factor for whatever cargo type is asked.
  double GetCargoBoost(CargoType) const override { return cargoFactor; }
  bool HasLearnedSkillWithEffect(SkillEffect) const override { return false; }
  const std::vector<SkillModel>& Skills() const override { return skills; }
  bool CanBeLearned(const SkillModel&) const override { return false; }
  bool CanLearnAny() const override { return false; }
  int32_t GetSkillDepth(int32_t) const override { return 0; }
  std::string GetSkillName(int32_t) const override { return {}; }
  std::string GetSkillDescription(int32_t) const override { return {}; }

  void CollectResearchPoints(bool) override {}
  void TryToBuyBreakthrough(int32_t) override {}
  bool TryToLearnSkill(const SkillModel&) override { return false; }
  void ReSkill() override {}
  void AddBreakthrough(int32_t) override {}
  void EarnResearchPoints(int64_t) override {}
};
