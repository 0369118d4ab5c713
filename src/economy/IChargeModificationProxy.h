#pragma once
#include <cstdint>

#include "states/EconomyTypes.h"

class ChargeModificationDefinition;
class DefinitionBase;
class OfferItem;

// Timed discounts, as they are at the location on screen.
class IChargeModificationProxy {
 public:
  virtual ~IChargeModificationProxy() = default;

  // A price that is charged in the definition.
  virtual int64_t ModifyAmount(int64_t amount, const DefinitionBase& charged) const = 0;
  // All that an offer charges. Once for each update of the offer, which restores the full price.
  virtual void ModifyOffer(OfferItem& offer) const = 0;

  // The discount that a video starts, for the money of one page of the booster menu. Each location has its own.
  virtual ChargeModificationDefinition* FindDiscountForAds(BoosterMenuPage page) const = 0;
  // Ticks; 0 while it does not run.
  virtual int64_t GetDurationLeft(const ChargeModificationDefinition& discount) const = 0;
};
