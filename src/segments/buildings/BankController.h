#pragma once
#include "configuration/IControlConfiguration.h"
#include "economy/IIdleEconomyManager.h"
#include "economy/IIdleTimeExtendProxy.h"
#include "playfield/IBankController.h"
#include "playfield/IPlayfieldQuery.h"

// Adds up the boosts of all banks. Keeps no pointers to them: they come and go with the profile.
class BankController final : public IBankController {
 public:
  bool IsBankEnabled() const override;
  float GetBoostValue() const override;
  float GetTotallyMaxIdleTimeBoost() const override;

  // The boost of all banks together if `bank` had this level.
  float GetBoostValue(const BankBuildingSegment& bank, int level) const;
  // The longest absence that is paid with this boost, in ticks.
  int64_t MaxIdleAccumulationTime(float boost) const;

 private:
  Inject<IControlConfiguration> controls;
  Inject<IPlayfieldQuery> query;
  Inject<IIdleEconomyManager> idleEconomy;
  Inject<IIdleTimeExtendProxy> extensions;
};
