#pragma once
#include <cstdint>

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
};
