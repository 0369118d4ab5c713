#pragma once
#include <cstdint>

#include "states/EconomyTypes.h"

class ChargeModificationDefinition;
class DefinitionBase;
class OfferItem;

// Applies the timed discounts of the location on screen.
class IChargeModificationProxy {
 public:
  virtual ~IChargeModificationProxy() = default;

  // Returns a price after the discounts. `charged` is its currency.
  virtual int64_t ModifyAmount(int64_t amount, const DefinitionBase& charged) const = 0;
  // Applies the discounts to all prices of an offer. Must be called only once after each update of the offer, which
  // restores the full price.
  virtual void ModifyOffer(OfferItem& offer) const = 0;

  // Returns the discount that the player gets for a video on a page of the booster menu, or nullptr. Each generic
  // location has its own.
  virtual ChargeModificationDefinition* FindDiscountForAds(BoosterMenuPage page) const = 0;
  // Returns ticks, 0 while the discount doesn't run.
  virtual int64_t GetDurationLeft(const ChargeModificationDefinition& discount) const = 0;
};
