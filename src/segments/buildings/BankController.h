#pragma once
#include "configuration/IControlConfiguration.h"
#include "economy/IIdleEconomyManager.h"
#include "economy/IIdleTimeExtendProxy.h"
#include "playfield/IBankController.h"
#include "playfield/IPlayfieldQuery.h"

// Knows all banks. It keeps nothing about them: they come and go with the profile.
class BankController final : public IBankController {
 public:
  bool IsBankEnabled() const override;
  float GetBoostValue() const override;
  float GetTotallyMaxIdleTimeBoost() const override;

  // That of one bank, if it had a level, and of all others.
  float GetBoostValue(const BankBuildingSegment& bank, int level) const;
  // The longest absence that is paid with such a boost: ticks.
  int64_t MaxIdleAccumulationTime(float boost) const;

 private:
  Inject<IControlConfiguration> controls;
  Inject<IPlayfieldQuery> query;
  Inject<IIdleEconomyManager> idleEconomy;
  Inject<IIdleTimeExtendProxy> extensions;
};
