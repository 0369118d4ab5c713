/*
 * Turns a batch of started boosters into one popup. The mediator listens for activations, drops
 * the boosters that start by themselves and wraps the rest in a context that lists them and adds
 * up their durations. Super building boosters take a separate path: the code that starts them asks
 * BuildingBoosterNotice for the popup and dispatches it itself.
 */
#include "gui/boosts/BoosterNotificationsMediator.h"

#include "base/Numbers.h"
#include "gui/boosts/BoosterContexts.h"

namespace {

constexpr int32_t boosterNoticeOrder = 15;
constexpr int32_t buildingBoosterNoticeOrder = 205;

// Returns false for boosters of a membership, which start automatically.
bool IsStartedByPlayer(const EntityDefinition& booster) {
  return !booster.IsOfCategory("Category.Booster.SubscriptionDoublers");
}

}  // namespace

BoosterDefinitionSetContext::BoosterDefinitionSetContext(const std::vector<EntityDefinition*>& definitions) {
  std::vector<std::shared_ptr<BoosterDefinitionContext>> all;
  // Summed in 64 bits, so that many long boosters can't overflow before the total is narrowed. A
  // definition that occurs three times with 3600 seconds counts three times and gives 10800.
  int64_t seconds = 0;
  for (EntityDefinition* definition : definitions) {
    all.push_back(std::make_shared<BoosterDefinitionContext>(*definition));
    seconds += all.back()->DurationInSeconds;
  }
  if (!all.empty()) FirstBooster = all.front();
  TotalDuration = Saturate<int32_t>(double(seconds));
  Boosters = std::move(all);
}

void BoosterNotificationsMediator::PostConstruct() {
  activation = activated->Add([this](const std::vector<EntityItem*>& started) { Tell(started); });
}

void BoosterNotificationsMediator::Tell(const std::vector<EntityItem*>& started) {
  std::vector<EntityDefinition*> boosters;
  for (const EntityItem* item : started)
    if (IsStartedByPlayer(*item->Definition())) boosters.push_back(item->Definition());
  // Needed before the lines below: with an empty list FirstBooster is never set and front() would
  // be undefined.
  if (boosters.empty()) return;
  const auto notice = std::make_shared<BoosterDefinitionSetContext>(boosters);
  notice->FirstBooster->BoostFactor = proxy->GetBoostFactor(*boosters.front());  // with the player's skills
  createPopup->Dispatch(PopupContextParameters(notice, "PopupBoosterActivatedMV", boosterNoticeOrder));
}

PopupContextParameters BuildingBoosterNotice(const ISuperBuildingBoosterProxy& boosters, int32_t started) {
  const auto notice = std::make_shared<BuildingBoosterActivatedContext>();
  notice->TotalTime = Truncate<int32_t>(double(boosters.CalculateTotalTime(started)));
  notice->BuildingincomeBoost = boosters.CashBoostMultiplier();
  notice->BuildProcessBoost = boosters.ConstructionTimeMultiplier();
  return {notice, "PopupSuperBuildingBoosterActivatedMV", buildingBoosterNoticeOrder};
}
