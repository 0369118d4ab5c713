/*
 * Lists the running boosters of one resource next to its income rates, and computes everything
 * again each second while the popup is open. The context is created once and reused by later
 * openings, so it must be refreshed before the popup is dispatched, or it would show the state of
 * the previous opening.
 */
#include "gui/idle/IdleGainsOverviewMediator.h"

#include <algorithm>

#include "architecture/items/Entities.h"
#include "base/Numbers.h"

namespace {

constexpr const char* overviewName = "PopupIdleGainsOverviewMV";
constexpr int32_t overviewOrder = 200;
constexpr float overviewInterval = 1;
constexpr const char* profitDoublers = "Category.Booster.ProfitDoublers";

}  // namespace

void IdleGainsOverviewMediator::PostConstruct() {
  opening = open->Add([this](const ResourceDefinition& resource) { Open(resource); });
}

void IdleGainsOverviewMediator::Open(const ResourceDefinition& resource) {
  // Only the address is kept, and the timer reads it later, so the resource must outlive the
  // popup.
  currency = &resource;
  if (!context) {
    context = std::make_shared<IdleGainsOverviewContext>();
    context->ExecuteOnClosedButtonClicked = [this] { sounds->PlayCloseMenu(); };
  }
  Refresh();
  timer = updates->Register([this](float) { Refresh(); }, overviewInterval);
  PopupContextParameters popup(context, overviewName, overviewOrder);
  popup.ClosedCallback = [this](const std::any&) { timer = {}; };
  createPopup->Dispatch(popup);
  sounds->PlayOpenMenu();
}

// Existing rows keep their order; new ones are added at the end.
void IdleGainsOverviewMediator::Refresh() {
  // Rows are matched by the booster's model. If A and B are shown while B and C are running, A is
  // dropped, B keeps its row with a new duration, and C is added.
  Entries running = RunningBoosters();
  Entries rows;
  for (const auto& shown : context->BoosterContainerModelContextCollection) {
    const auto found = std::find_if(running.begin(), running.end(), [&](const auto& entry) {
      return entry->EntityDefinition->Model == shown->EntityDefinition->Model;
    });
    if (found == running.end()) continue;
    shown->RemainingDuration = (*found)->RemainingDuration;
    ShowInfluence(*shown);
    // What is left in running after the loop are the boosters without a row.
    running.erase(found);
    rows.push_back(shown);
  }
  rows.insert(rows.end(), running.begin(), running.end());
  context->BoosterContainerModelContextCollection = std::move(rows);

  // The boosted rate is computed from the truncated one, so both shown rates start from the same
  // whole number.
  const int64_t rate = Truncate(double(idleEconomy->GetResourceGainPerIdleMinute(*currency)));
  context->NormalIdleGainsRate = rate;
  context->BoostedIdleGainsRate = boosters->GetBoostedGainAmount(rate, *currency);
  context->TotalBoostFactor = boosters->GetTotalBoostFactor(*currency);
}

IdleGainsOverviewMediator::Entries IdleGainsOverviewMediator::RunningBoosters() const {
  const int64_t now = clock->Ticks();
  Entries entries;
  for (const BoosterGroup& group : boosters->GetBoosterGroupsElapseTime(*currency)) {
    // Skips groups that have ended, so a remaining duration is always positive, and empty ones,
    // because the first definition represents the group.
    if (group.elapseTime <= now || group.definitions.empty()) continue;
    auto entry = std::make_shared<IdleGainsOverviewEntryContext>();
    entry->EntityDefinition = std::make_shared<BoosterDefinitionContext>(*group.definitions.front());
    entry->Index = int32_t(entries.size());
    entry->RemainingDuration = double(group.elapseTime - now) / IClock::ticksPerSecond;
    ShowInfluence(*entry);
    entries.push_back(std::move(entry));
  }
  return entries;
}

// Applies to profit doublers only, and only once the skill is learned; other entries are left
// unchanged. The factor depends on the active location, so it is read again at each refresh.
void IdleGainsOverviewMediator::ShowInfluence(IdleGainsOverviewEntryContext& entry) const {
  const bool isLearned = skills->HasLearnedSkillWithEffect(SkillEffect::AdsWatchAmount);
  if (!isLearned || entry.EntityDefinition->MainCategoryName.Get() != profitDoublers) return;
  entry.InfluenceValue = float(skills->GetBoost(SkillEffect::AdsWatchAmount, locations->ActiveLocation()));
  entry.InfluenceName = "Research_Skill_Name_AdsWatchAmount";
}
