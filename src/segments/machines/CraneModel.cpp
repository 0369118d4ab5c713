/*
 * Keeps what one crane has gained by purchase, upgrade and player choice, and derives its speeds
 * from that. Initialize loads the limits and columns and must run before SetState, which needs
 * them to read the row of the saved level. Unlocking goes through an offer, while a higher speed
 * is paid for directly; both change the state first and then dispatch a signal. Temporary boosts
 * are applied when a speed is asked for, and are not stored.
 */
#include "segments/machines/CraneModel.h"

#include <fmt/format.h>

#include <algorithm>

#include "configuration/catalogue/WorldDefinitions.h"
#include "economy/PurchaseResult.h"

namespace {

constexpr float rainbowFactor = 1.5f;
constexpr float leastUnloadedSpeed = 1.8f;
constexpr float leastBoostedUnloadedSpeed = 4;

}  // namespace

void CraneModel::Initialize(SegmentItem& segment, int index, bool isFacingLeft, std::function<bool()> mayUnlock,
                            const ICraneConfiguration& columns, std::vector<OfferDefinition*> offers) {
  parentSegment = &segment;
  place = segment.Definition();
  canUnlock = std::move(mayUnlock);
  unlockOffers = std::move(offers);
  configuration.emplace(columns, *skills);
  // The level limit comes first, since the top speed is read from that row; a negative maximum
  // counts as level 0.
  maxSpeedLevel = std::max(0, columns.GetValueMax(CraneConfigType::Speed));
  topSpeed = columns.GetValue(maxSpeedLevel, CraneConfigType::Speed, 1);
  unlockCost = Truncate(columns.GetValue(index, CraneConfigType::UnlockCost, 99));
  // Fetched once; an event that starts later is not noticed until the next Initialize.
  if (IsEvent()) dedicatedEvent = specialEvents->RunningEvent();
  SetFacingLeft(isFacingLeft);
}

void CraneModel::SetState(const CraneState& state) {
  speedLevel = {state.speedLevel, maxSpeedLevel};
  ReadSpeed();
  isUnlocked = state.unlocked;
  SetDisabledByUser(state.disabledByUser);
  // An invalid saved name is replaced by a random one, and GetState hands that on, so it lasts
  // once it is saved.
  workerNameKey =
      names->CheckIsNameValid(state.workerNameKey, Gender::Man) ? state.workerNameKey : names->GetRandomMaleName();
  workerSurnameKey =
      names->CheckIsSurnameValid(state.workerSurnameKey) ? state.workerSurnameKey : names->GetRandomSurname();
}

CraneState CraneModel::GetState() const {
  return {isUnlocked, disabledByUser, speedLevel.Saved(), workerNameKey, workerSurnameKey};
}

void CraneModel::SetFacingLeft(bool left) {
  facingLeft = left;
  FacingChanged.Dispatch(*this);
}

void CraneModel::SetDisabledByUser(bool disabled) {
  if (disabled == disabledByUser) return;
  disabledByUser = disabled;
  DisabledByUserStatusChanged.Dispatch(*this);
}

// ---- Buying it

void CraneModel::TryUnlockCrane(const std::shared_ptr<OfferItem>& offer, std::function<void(bool)> completed) {
  // The segment may be made anew before the player has decided.
  executeOffer->Dispatch(offer, this, PurchaseType::PurchaseTruckCrane,
                         [crane = Handle<CraneModel>(*this), completed = std::move(completed)](const auto& executed) {
                           // False as well when the crane is gone; its handle is then empty.
                           const bool isBought =
                               crane && executed.offerItem && executed.offerItem->state == OfferState::Booked;
                           if (isBought) crane->Unlock();
                           if (completed) completed(isBought);
                         });
}

void CraneModel::Unlock() {
  isUnlocked = true;
  CraneUnlocked.Dispatch(*this);
  purchased->Dispatch();
}

// ---- Its speed

void CraneModel::ReadSpeed() {
  // These are the raw columns; skills are applied in LoadedSpeed, and would count twice if they
  // were included here.
  const ICraneConfiguration& columns = configuration->Columns();
  speed = columns.GetValue(speedLevel, CraneConfigType::Speed, 1);
  speedUpgradePrice = Truncate(columns.GetValue(speedLevel, CraneConfigType::SpeedUpgradeCost, 99));
}

bool CraneModel::IsEvent() const { return place->locationType == LocationType::Event; }
bool CraneModel::IsSpeedBoosted() const {
  return IsEvent() ? dedicatedEvent && dedicatedEvent->boosted : speedBoost->IsSpeedBoosted();
}
bool CraneModel::IsRainbowBoosted() const { return !IsEvent() && rainbowBoost->IsSpeedBoosted(); }

float CraneModel::LoadedSpeed() const {
  const bool isSkilled = IdleGainResource() == &resources->SoftCurrency();
  // A speed boost replaces the speed by the top speed instead of multiplying it. With a top speed
  // of 5, a skill of 1.2 and the rainbow boost, the result is 5 * 1.2 * 1.5 = 9.
  double loaded = IsSpeedBoosted() ? topSpeed : speed;
  if (isSkilled) loaded *= skills->GetBoost(SkillEffect::CranesSpeedUp);
  if (IsRainbowBoosted()) loaded *= rainbowFactor;
  return float(loaded);
}

float CraneModel::UnloadedSpeed() const {
  // An empty claw has a least speed: without boosts a loaded speed of 1.2 becomes 1.8, while 3
  // stays 3.
  const float least = IsSpeedBoosted() ? leastBoostedUnloadedSpeed : leastUnloadedSpeed;
  const float unloaded = std::max(least, LoadedSpeed());
  return IsRainbowBoosted() ? unloaded * rainbowFactor : unloaded;
}

bool CraneModel::CanBeUpgraded() const {
  return isUnlocked && !ReachedMaxSpeed() && tutorial->GetState() >= TutorialState::CranePurchase;
}

bool CraneModel::TryUpgradeSpeed() {
  if (!CanBeUpgraded()) return false;
  const std::string context = fmt::format("crane_{}_level_{}", ToName(place->segmentType), speedLevel + 1);
  // A failed payment leaves level, speed and price as they were.
  if (!economy->TryPurchase(speedUpgradePrice, UpgradeCostResource(), PurchaseType::UpgradeTruckCrane, context))
    return false;
  ++speedLevel;
  ReadSpeed();
  upgraded->Dispatch(*this);
  return true;
}

int CraneModel::GetAvailableUpgradesCount() const {
  if (tutorial->GetState() < TutorialState::CranePurchase) return 0;
  // A locked crane counts only once its unlock cost can be paid.
  if (!isUnlocked && !economy->CanAfford(unlockCost, &resources->GetLocationResourceDefinition())) return 0;
  return upgrades->GetUpgradesCountByType(CraneConfigType::SpeedUpgradeCost, configuration->Columns(), speedLevel);
}

ResourceDefinition* CraneModel::UpgradeCostResource() const { return place->mainResource; }
