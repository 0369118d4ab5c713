/*
 * Runs a building through its states: Locked, Unlocked, ConstructionInProgress, Active, and from
 * there UpgradeInProgress and back to Active. TryUnlock makes the first step when the segments
 * change; purchases start the two processes, which advance through Update and AddTimeAway. Only
 * Update turns a finished process into a new level and state. Purchases answer through callbacks
 * that may come late, so these hold a handle to the building and test it first.
 */
#include "segments/buildings/BuildingSegment.h"

#include <fmt/format.h>

namespace {

// The most steps GetAvailableUpgradesCount looks ahead, which also limits its result.
constexpr int mostUpgradesCounted = 8;

}  // namespace

void BuildingSegment::PostConstruct() {
  // Functions rather than numbers, so each call reads the current sheet and level. An upgrade uses
  // the entry of the current level, which rises only after the upgrade has finished.
  constructionProcess.Initialize([this] { return SecondsAt(BuildingColumn::ConstructionMinutes, 0); },
                                 [this] { return SecondsAt(BuildingColumn::ConstructionMinutesByVideo, 0); });
  upgradeProcess.Initialize([this] { return SecondsAt(BuildingColumn::UpgradeMinutes, level); },
                            [this] { return SecondsAt(BuildingColumn::UpgradeMinutesByVideo, level); });

  const auto addTimeAway = [this](int64_t seconds, IdleTimeSource) { AddTimeAway(seconds); };
  Listen(*returned, addTimeAway);
  Listen(*unPaused, addTimeAway);
  const auto updateBoost = [this](const auto&...) { UpdateBoost(); };
  Listen(subscriptionSignals->SubscriptionActivated, updateBoost);
  Listen(subscriptionSignals->SubscriptionDeactivated, updateBoost);
  Listen(*boostStarted, updateBoost);
  Listen(*boostFinished, updateBoost);
  Listen(query->SegmentsChanged, [this] { TryUnlock(); });
}

// ---- Saving, restoring, placing

void BuildingSegment::Restore(const BuildingPersistentState& saved, LocationType type, int segmentIndex) {
  index = segmentIndex;
  locationType = type;
  locationIndex = saved.LocationIndex;
  contextType = saved.ContextType;
  level = saved.level;
  // An active building has at least the first level, even if a lower one was saved.
  if (saved.buildingState == BuildingState::Active) level = std::max(level, FirstLevel());
  constructionProcess.SetState(saved.constructionProcess);
  upgradeProcess.SetState(saved.upgradeProcess);
  // Comes after the level and the processes, because its signals may lead listeners to read them.
  SetBuildingState(saved.buildingState);
  UpdateBoost();
}

void BuildingSegment::Save(BuildingPersistentState& state) const {
  state.LocationIndex = locationIndex;
  state.buildingState = buildingState;
  state.constructionProcess = constructionProcess.GetState();
  state.upgradeProcess = upgradeProcess.GetState();
  state.level = level;
  state.ContextType = contextType;
}

void BuildingSegment::SetPlacementContext(SegmentType context) {
  // Restore may already have set the same context, so the first call looks up the sheet
  // regardless; later calls do so only for a different context.
  if (std::exchange(isPlaced, true) && contextType == context) return;
  contextType = context;
  FindSheet();
}

int64_t BuildingSegment::SecondsAt(BuildingColumn column, int atLevel) const {
  // Minutes become seconds: 5 gives 300, and a huge value saturates.
  return MultiplySaturating(WholeValue(column, atLevel), 60);
}

// ---- States

void BuildingSegment::SetBuildingState(BuildingState wanted) {
  // The new state is in place before the signals go out, and setting the same state again sends
  // none.
  const BuildingState previous = std::exchange(buildingState, wanted);
  if (previous == wanted) return;
  BuildingStateChanged.Dispatch(*this, previous);
  stateChanged->Dispatch();
}

void BuildingSegment::TryUnlock() {
  if (!IsLocked()) return;
  // Every condition must hold within the building's own location; an empty list unlocks at once.
  for (const SegmentCondition& condition : unlockConditions)
    if (query->GetUnlockedCount(condition.segmentType, locationIndex) < condition.unlockedCount ||
        query->GetCompletedCount(condition.segmentType, locationIndex) < condition.completedCount)
      return;
  SetBuildingState(BuildingState::Unlocked);
}

void BuildingSegment::Update(float deltaTime) {
  if (buildingState == BuildingState::ConstructionInProgress) {
    constructionProcess.AdvanceTime(deltaTime);
    if (!constructionProcess.IsCompleted()) return;
    // Set before the state, so listeners of the change see the new level.
    level = FirstLevel();
    SetBuildingState(BuildingState::Active);
  } else if (buildingState == BuildingState::UpgradeInProgress) {
    upgradeProcess.AdvanceTime(deltaTime);
    if (!upgradeProcess.IsCompleted()) return;
    ++level;
    SetBuildingState(BuildingState::Active);
    OnUpgraded();
  }
}

void BuildingSegment::AddTimeAway(int64_t seconds) {
  UpdateBoost();  // a boost may have run out meanwhile
  // Only time is added here; if that completes the process, the next Update changes the state.
  if (buildingState == BuildingState::ConstructionInProgress) constructionProcess.AdvanceTime(float(seconds));
  if (buildingState == BuildingState::UpgradeInProgress) upgradeProcess.AdvanceTime(float(seconds));
}

// ---- Boosts

bool BuildingSegment::IsSuperBuildingBoostActive() const {
  const bool isBought = buildingState == BuildingState::ConstructionInProgress ||
                        buildingState == BuildingState::UpgradeInProgress || buildingState == BuildingState::Active;
  return isBought && superBuildingBooster->HasActiveSuperBuildingBooster();
}

void BuildingSegment::UpdateBoost() {
  std::optional<float> multiplier;
  if (subscriptions->HasActiveSubscription())
    multiplier = subscriptions->CurrentSubscription()->ConstructionSpeedModificator();
  // The factors multiply: 2 from the subscription and 1.5 from the booster give 3, the booster
  // alone 1.5. With neither, the optional stays empty.
  if (IsSuperBuildingBoostActive())
    multiplier = multiplier.value_or(1) * superBuildingBooster->ConstructionTimeMultiplier();
  constructionProcess.SetBoost(multiplier);
  upgradeProcess.SetBoost(multiplier);
}

// ---- Buying

void BuildingSegment::StartConstruction(int64_t price, Callback callback) {
  if (buildingState != BuildingState::Unlocked) {
    LogError(fmt::format("BuildingSegment: Unexpected StartConstruction invocation while state is {}",
                         ToName(buildingState)));
    return callback(false);
  }
  const std::string context = fmt::format("building_{}_{}_construction", ToName(contextType), ToName(GetSegmentType()));
  // Read before the purchase, so the signal carries the stocks before payment.
  const int64_t soft = resources->GetStockAmount(resources->SoftCurrency());
  const int64_t hard = resources->GetStockAmount(resources->HardCurrency());
  const auto start = [this, context, soft, hard] {
    constructionProcess.StartProcess();
    SetBuildingState(BuildingState::ConstructionInProgress);
    // Needed after the state change: the super building booster does not count while the building
    // is Unlocked.
    UpdateBoost();
    purchased->Dispatch(context, locationIndex, soft, hard);
  };
  Purchase(price, PurchaseType::BuildingConstruction, context, start, std::move(callback));
}

void BuildingSegment::BuildForFree() {
  if (buildingState != BuildingState::Unlocked) return;
  // Capturing `this` works because Purchase answers true only while the building exists.
  StartConstruction(0, [this](bool isStarted) {
    if (isStarted) SpeedUpConstruction();
  });
}

void BuildingSegment::TryUpgrade(Callback callback) {
  if (IsMaxlevel() || isPurchasePending) return callback(false);
  // The answer comes late, or never, when the player is offered to buy the missing currency.
  economy->ResolvePriceDeficiency(
      UpgradePrice(), &UpgradePriceResource(),
      [self = Handle<BuildingSegment>(*this), callback = std::move(callback)](bool isAffordable) {
        if (self && isAffordable)
          self->StartUpgrade(callback);
        else
          callback(false);
      });
}

void BuildingSegment::StartUpgrade(Callback callback) {
  // Checked here because the state may have changed while the player was being asked.
  if (buildingState != BuildingState::Active) {
    LogError(
        fmt::format("BuildingSegment: Unexpected StartUpgrade invocation while state is {}", ToName(buildingState)));
    return callback(false);
  }
  UpdateBoost();
  const std::string context =
      fmt::format("building_{}_{}_level_{}", ToName(contextType), ToName(GetSegmentType()), level);
  // The level rises at completion, so an upgrade from 2 to 3 is reported with level 2.
  const auto start = [this, context] {
    upgradeProcess.StartProcess();
    SetBuildingState(BuildingState::UpgradeInProgress);
    upgraded->Dispatch(context, level, locationIndex);
  };
  Purchase(UpgradePrice(), PurchaseType::BuildingUpgrade, context, start, std::move(callback));
  UpgradeStarted.Dispatch(*this);
}

// Sells one thing at a time: while the player is being asked, other purchases fail.
void BuildingSegment::Purchase(int64_t price, PurchaseType purchaseType, const std::string& context,
                               std::function<void()> start, Callback callback) {
  if (std::exchange(isPurchasePending, true)) return callback(false);
  economy->TryPurchase(
      price, &ConstructionPriceResource(), purchaseType, context,
      [self = Handle<BuildingSegment>(*this), start = std::move(start), callback = std::move(callback)](bool isBought) {
        if (self) {
          // Cleared before start(), so listeners it triggers can already buy again.
          self->isPurchasePending = false;
          if (isBought) start();
        }
        callback(self && isBought);
      });
}

int BuildingSegment::GetAvailableUpgradesCount() const {
  int64_t total = 0;
  int count = 0;
  // Adds up prices step by step: at level 2 with prices 10, 20 and 40 and a stock of 35, the sums
  // are 10, 30 and 70, so the result is 2. The break skips the increment, so the step that is too
  // dear is not counted.
  for (int next = level; count < mostUpgradesCounted && next < MaxLevel(); ++next, ++count) {
    const BuildingColumn column = next == 0 ? BuildingColumn::ConstructionPrice : BuildingColumn::UpgradePrice;
    total = AddSaturating(total, WholeValue(column, next));
    if (!economy->CanAfford(total, &ConstructionPriceResource())) break;
  }
  return count;
}
