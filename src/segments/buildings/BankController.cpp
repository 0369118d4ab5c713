/*
 * Turns the levels of the banks into one boost, and the boost into the longest paid absence.
 * Shares are added to 1, not multiplied: banks of 0.5 and 0.25 give 1.75. With banks disabled the
 * boost stays 1.
 */
#include "segments/buildings/BankController.h"

#include "base/Numbers.h"
#include "segments/buildings/BankBuildingSegment.h"

bool BankController::IsBankEnabled() const {
  // Truncation makes 0.9 still count as enabled.
  return Truncate(double(controls->GetControlValue(ControlTypes::BankIsDisabled, 0.f))) == 0;
}

float BankController::GetBoostValue() const {
  float boost = 1;
  if (IsBankEnabled())
    for (const BankBuildingSegment& bank : query->GetBanks()) boost += bank.GetMaxIdleTimeBoost(bank.BuildingLevel());
  return boost;
}

float BankController::GetBoostValue(const BankBuildingSegment& bank, int level) const {
  if (!IsBankEnabled()) return 1;
  float boost = 1 + bank.GetMaxIdleTimeBoost(level);
  for (const BankBuildingSegment& other : query->GetBanks())
    if (&other != &bank) boost += other.GetMaxIdleTimeBoost(other.BuildingLevel());
  return boost;
}

float BankController::GetTotallyMaxIdleTimeBoost() const {
  float boost = 1;
  if (IsBankEnabled())
    for (const BankBuildingSegment& bank : query->GetBanks()) boost += bank.GetMaxIdleTimeBoost(bank.MaxLevel());
  return boost;
}

int64_t BankController::MaxIdleAccumulationTime(float boost) const {
  const double longest = double(idleEconomy->MaxIdleTimeSpanBaseValue()) * double(boost);
  // Extensions are added after the multiplication, so no boost applies to them; the sum saturates
  // instead of overflowing.
  return AddSaturating(Truncate(longest), extensions->GetTotalExtendDuration());
}
