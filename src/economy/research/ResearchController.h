#pragma once
#include <array>

#include "base/CountOf.h"
#include "configuration/ILocalizationController.h"
#include "configuration/IResearchConfiguration.h"
#include "configuration/catalogue/BookingSignals.h"
#include "economy/EconomySignals.h"
#include "economy/IResourceProxy.h"
#include "economy/research/IResearchController.h"
#include "economy/research/IResearchModel.h"
#include "economy/research/ResearchSignals.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/PlayfieldSignals.h"
#include "profile/IProfileController.h"
#include "profile/IProfileModel.h"
#include "profile/ProfileSignals.h"
#include "runtime/IAnalytics.h"
#include "runtime/IUpdateController.h"
#include "runtime/UpdateSignals.h"

// The player's research. Points and breakthroughs are stored in the profile. This class has the skills and the factors
// that result from the learned ones.
class ResearchController final : public IResearchController, public IResearchModel, public ISkillProvider {
 public:
  void PostConstruct();

  // ---- Points
  int32_t GetResearchPointsIncome() const override;
  int32_t GetResearchPointsIncomeNextLevel() const override;
  int64_t UncollectedResearchPoints() const override { return Record().UncollectedResearchPoints; }
  int64_t AccumulatedResearchPoints() const override { return Record().ResearchPoints; }
  void CollectResearchPoints(bool adsBoosted) override;
  void EarnResearchPoints(int64_t newPoints) override;

  // ---- Breakthroughs
  int64_t AvailableBreakthrough() const override { return Record().Breakthroughs; }
  int64_t BreakthroughCost() const override { return GetBreakthroughCost(Record().TotalBreakthroughBought); }
  int64_t TotalCostOfBreakthroughPack(int32_t count) const override;
  int32_t MaximumBreakthroughAvailableForPurchase() const override;
  bool CanBuyBreakthroughPoints(int32_t count) const override {
    return count <= MaximumBreakthroughAvailableForPurchase();
  }
  int64_t ReSkillBalance() const override { return Record().TotalBreakthroughBought; }
  bool CanReSkill() const override { return ReSkillBalance() > AvailableBreakthrough(); }
  void TryToBuyBreakthrough(int32_t count) override;
  void AddBreakthrough(int32_t count) override;

  // ---- Skills
  using ISkillProvider::GetBoost;
  double GetBoost(SkillEffect effect) const override { return boosts[size_t(effect)]; }
  double GetCargoBoost(CargoType cargoType) const override { return cargoBoosts[size_t(cargoType)]; }
  bool HasLearnedSkillWithEffect(SkillEffect effect) const override;
  const std::vector<SkillModel>& Skills() const override { return skills; }
  bool CanBeLearned(const SkillModel& skill) const override;
  bool CanLearnAny() const override;
  int32_t GetSkillDepth(int32_t id) const override;
  std::string GetSkillName(int32_t id) const override { return GetSkillText("Research_Skill_Name_", id); }
  std::string GetSkillDescription(int32_t id) const override { return GetSkillText("Research_Skill_Description_", id); }
  bool TryToLearnSkill(const SkillModel& skill) override;
  void ReSkill() override;

 private:
  ResearchStateCollection& Record() const { return profile->Profile()->researchStateCollection; }

  void Update(float deltaTime);
  void AddTimeAway(int64_t seconds);
  int32_t PointsPerHour(int level) const;

  int LastPriceRow() const;
  int64_t GetBreakthroughCost(int64_t boughtNumber) const;
  void AddBoughtPack(const EconomyOfferExecutedSignalParams& executed);

  void RestoreSkills();
  void UpdateBoosts();
  const SkillModel* FindSkill(int32_t id) const;
  std::string GetSkillText(std::string_view key, int32_t id) const;

  Inject<IResearchConfiguration> configuration;
  Inject<IPlayfieldQuery> playfield;
  Inject<IProfileModel> profile;
  Inject<IProfileController> profileController;
  Inject<IProfileSignals> profileSignals;
  Inject<IUpdateController> updates;
  Inject<ILocalizationController> texts;
  Inject<IAnalyticsEventReceiver> analytics;
  Inject<IResourceProxy> resources;
  Inject<IEconomySignals> economySignals;
  Inject<BookItemSignal> book;
  Inject<ApplicationUnPausedSignal> unPaused;
  Inject<IdleTimeCalculatedSignal> returned;
  Inject<ClearSegmentsSignal> cleared;
  Inject<ResearchPointsCollectedSignal> pointsCollected;
  Inject<SkillPurchasedSignal> skillPurchased;

  std::vector<SkillModel> skills;
  // The factors of the best learned skills, by effect and by kind of cargo.
  std::array<double, countOf<SkillEffect>> boosts;
  std::array<double, size_t(CargoType::TypeCount)> cargoBoosts;
  Connections connections;
};
