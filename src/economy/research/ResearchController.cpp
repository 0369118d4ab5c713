#include "economy/research/ResearchController.h"

#include <algorithm>

#include "architecture/items/OfferHelper.h"
#include "base/Log.h"
#include "base/Numbers.h"
#include "economy/PurchaseResult.h"
#include "economy/research/SkillTree.h"

namespace {

// Upgrades don't interrupt the lab's work.
bool IsResearching(const ISegment* lab) {
  return lab->GetBuildingState() == BuildingState::UpgradeInProgress ||
         lab->GetBuildingState() == BuildingState::Active;
}

}  // namespace

void ResearchController::PostConstruct() {
  UpdateBoosts();
  connections += profileSignals->ProfileChanged.Add([this](PlayerProfile&) { RestoreSkills(); });
  connections += cleared->Add([this] {
    Record().Reset();
    RestoreSkills();
  });
  connections += playfield->SegmentsChanged.Add([this] {
    if (playfield->SegmentsOf(SegmentType::ResearchLab).size() > 1)
      LogError(
          "ResearchController: Two research lab exists! This is unexpected, and RP calculations do not support it.");
  });
  connections += unPaused->Add([this](int64_t seconds, IdleTimeSource) { AddTimeAway(seconds); });
  connections += returned->Add([this](int64_t seconds, IdleTimeSource) { AddTimeAway(seconds); });
  connections += economySignals->OfferExecuted.Add([this](const auto& executed) { AddBoughtPack(executed); });
  connections += book->Add([this](const DefinitionBase* gift, int64_t amount, const ItemsCallback&) {
    if (gift == &resources->Breakthroughs()) Record().Breakthroughs = AddSaturating(Record().Breakthroughs, amount);
  });
  connections += updates->Register([this](float deltaTime) { Update(deltaTime); });
}

// ---- Points

int32_t ResearchController::PointsPerHour(int level) const {
  const int rows = configuration->GetValueMax(ResearchConfigType::ResearchPointsPerHour);
  if (rows == 0) return 0;
  return Truncate<int32_t>(
      configuration->GetValue(std::min(level, rows - 1), ResearchConfigType::ResearchPointsPerHour, 0));
}

int32_t ResearchController::GetResearchPointsIncome() const {
  const auto labs = playfield->SegmentsOf(SegmentType::ResearchLab);
  const auto lab = std::find_if(labs.begin(), labs.end(), IsResearching);
  return lab != labs.end() ? PointsPerHour((*lab)->BuildingLevel()) : 0;
}

int32_t ResearchController::GetResearchPointsIncomeNextLevel() const {
  const auto labs = playfield->SegmentsOf(SegmentType::ResearchLab);
  return labs.empty() ? 0 : PointsPerHour(labs.front()->BuildingLevel() + 1);
}

void ResearchController::Update(float deltaTime) {
  const int32_t perHour = GetResearchPointsIncome();
  if (perHour <= 0) return;
  ResearchStateCollection& record = Record();
  double& timer = record.RPAcclamationTimerInSeconds;
  timer += double(deltaTime);
  const double interval = 3600. / perHour;
  if (timer <= interval) return;
  // A point is found only when more time than its interval has passed, not exactly at its end.
  const double found = std::ceil(timer / interval) - 1;
  timer = std::max(0., timer - found * interval);
  record.UncollectedResearchPoints = AddSaturating(record.UncollectedResearchPoints, Truncate(found));
}

// Time away also counts before the lab is built: a new lab begins with the points of that time.
void ResearchController::AddTimeAway(int64_t seconds) {
  if (seconds > 0) Record().RPAcclamationTimerInSeconds += double(seconds);
}

void ResearchController::CollectResearchPoints(bool adsBoosted) {
  ResearchStateCollection& record = Record();
  const int64_t gained = MultiplySaturating(std::exchange(record.UncollectedResearchPoints, 0), adsBoosted ? 2 : 1);
  record.ResearchPoints = AddSaturating(record.ResearchPoints, gained);
  const auto balance = Saturate<int32_t>(double(record.ResearchPoints));
  if (adsBoosted) analytics->ReceiveEvent("Research_AdsBoostedPointsCollected", "Count", balance);
  analytics->ReceiveEvent("Research_PointsCollected", "Count", balance);
  pointsCollected->Dispatch(gained);
}

void ResearchController::EarnResearchPoints(int64_t newPoints) {
  Record().UncollectedResearchPoints = AddSaturating(Record().UncollectedResearchPoints, newPoints);
}

// ---- Breakthroughs

int ResearchController::LastPriceRow() const {
  return configuration->GetValueMax(ResearchConfigType::ResearchBreaktroughConversionCost) - 1;
}

// Returns 0 when the sheets have no prices. After the last row its price holds for all further breakthroughs.
int64_t ResearchController::GetBreakthroughCost(int64_t boughtNumber) const {
  const int last = LastPriceRow();
  if (last < 0) return 0;
  const int row = int(std::min<int64_t>(boughtNumber, last));
  return Truncate(configuration->GetValue(row, ResearchConfigType::ResearchBreaktroughConversionCost, 0));
}

int64_t ResearchController::TotalCostOfBreakthroughPack(int32_t count) const {
  int64_t total = 0;
  int64_t next = Record().TotalBreakthroughBought;
  for (; count > 0 && next < LastPriceRow(); --count, ++next) total = AddSaturating(total, GetBreakthroughCost(next));
  return count > 0 ? AddSaturating(total, MultiplySaturating(GetBreakthroughCost(next), count)) : total;
}

int32_t ResearchController::MaximumBreakthroughAvailableForPurchase() const {
  int64_t points = Record().ResearchPoints;
  int64_t next = Record().TotalBreakthroughBought;
  int32_t count = 0;
  for (; next < LastPriceRow(); ++next, ++count) {
    const int64_t price = GetBreakthroughCost(next);
    if (price <= 0 || price > points) return count;
    points -= price;
  }
  const int64_t price = GetBreakthroughCost(next);
  return price > 0 ? Saturate<int32_t>(double(AddSaturating(count, points / price))) : count;
}

void ResearchController::TryToBuyBreakthrough(int32_t count) {
  if (count <= 0 || !CanBuyBreakthroughPoints(count)) return;
  Record().ResearchPoints -= TotalCostOfBreakthroughPack(count);
  AddBreakthrough(count);
  analytics->ReceiveEvent("Research_BreaktroughBought", "Count", count);
}

void ResearchController::AddBreakthrough(int32_t count) {
  ResearchStateCollection& record = Record();
  record.Breakthroughs = AddSaturating(record.Breakthroughs, count);
  record.TotalBreakthroughBought = AddSaturating(record.TotalBreakthroughBought, count);
}

// Adds breakthroughs that were bought with gems. They don't raise the price of the next ones.
void ResearchController::AddBoughtPack(const EconomyOfferExecutedSignalParams& executed) {
  const OfferItem& offer = *executed.offerItem;
  if (offer.Definition()->offeredDefinition != &resources->Breakthroughs()) return;
  Record().Breakthroughs = AddSaturating(Record().Breakthroughs, OfferHelper::GetTotalAmount(offer));
  profileController->Save(true);
}

// ---- Skills

// Marks exactly the skills of the profile as learned. Marks of another profile are removed.
void ResearchController::RestoreSkills() {
  if (skills.empty()) skills = ReadSkills(*configuration);
  for (SkillModel& skill : skills) skill.IsLearned = false;
  for (const int32_t id : Record().SkillsLearned) {
    const auto learned = std::find_if(skills.begin(), skills.end(), [id](const auto& skill) { return skill.Id == id; });
    if (learned != skills.end()) learned->IsLearned = true;
  }
  UpdateBoosts();
}

void ResearchController::UpdateBoosts() {
  boosts.fill(1);
  cargoBoosts.fill(1);
  for (const SkillModel& skill : skills) {
    if (!skill.IsLearned || skill.Effect == SkillEffect::none) continue;
    double& boost = skill.IsCargoSkill() ? cargoBoosts[size_t(skill.cargoType)] : boosts[size_t(skill.Effect)];
    boost = std::max(boost, skill.EffectValue);
  }
}

const SkillModel* ResearchController::FindSkill(int32_t id) const {
  const auto found = std::find_if(skills.begin(), skills.end(), [id](const auto& skill) { return skill.Id == id; });
  return found != skills.end() ? &*found : nullptr;
}

bool ResearchController::HasLearnedSkillWithEffect(SkillEffect effect) const {
  return std::any_of(skills.begin(), skills.end(),
                     [effect](const auto& skill) { return skill.IsLearned && skill.Effect == effect; });
}

bool ResearchController::CanBeLearned(const SkillModel& skill) const {
  if (skill.IsLearned) return false;
  if (!skill.HasPrerequisite()) return true;
  const SkillModel* before = FindSkill(skill.PrerequisiteSkillId);
  return before && before->IsLearned;
}

bool ResearchController::CanLearnAny() const {
  const std::vector<CargoType> goods = playfield->GetAvailableCargoTypes(LocationType::Generic);
  return std::any_of(skills.begin(), skills.end(), [&](const SkillModel& skill) {
    return skill.CostRP <= Record().Breakthroughs && CanBeLearned(skill) &&
           (!skill.IsCargoSkill() || std::find(goods.begin(), goods.end(), skill.cargoType) != goods.end());
  });
}

// The depth is limited, since prerequisites in faulty sheets could form a circle.
int32_t ResearchController::GetSkillDepth(int32_t id) const {
  int32_t depth = 0;
  for (const SkillModel* skill = FindSkill(id); skill && skill->HasPrerequisite() && depth < int32_t(skills.size());
       skill = FindSkill(skill->PrerequisiteSkillId))
    ++depth;
  return depth;
}

std::string ResearchController::GetSkillText(std::string_view key, int32_t id) const {
  if (const SkillModel* skill = FindSkill(id)) return texts->GetText(std::string(key).append(ToName(skill->Effect)));
  LogError("SkillController: Unable to find skill with id " + std::to_string(id) + ".");
  return "Undefined Skill";
}

bool ResearchController::TryToLearnSkill(const SkillModel& wanted) {
  const SkillModel* skill = FindSkill(wanted.Id);
  ResearchStateCollection& record = Record();
  if (!skill || !CanBeLearned(*skill) || record.Breakthroughs < skill->CostRP) return false;
  record.Breakthroughs -= skill->CostRP;
  record.SkillsLearned.push_back(skill->Id);
  RestoreSkills();
  skillPurchased->Dispatch();
  analytics->ReceiveEvent("Research_BreaktroughSpent", "Count", Saturate<int32_t>(double(skill->CostRP)));
  const AnalyticsEventParameter details[] = {{"Id", std::to_string(skill->Id)},
                                             {"Effect", std::string(ToName(skill->Effect))},
                                             {"Level", std::to_string(skill->EffectStage)}};
  analytics->ReceiveEvent("Research_SkillLearned", details);
  return true;
}

void ResearchController::ReSkill() {
  if (!CanReSkill()) return;
  Record().Breakthroughs = ReSkillBalance();
  Record().SkillsLearned.clear();
  RestoreSkills();
}
