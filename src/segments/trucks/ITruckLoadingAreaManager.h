#pragma once
#include <cstdint>
#include <functional>
#include <vector>

#include "base/Handle.h"
#include "base/Signal.h"
#include "segments/trucks/TruckSignals.h"

class OfferDefinition;

// The lanes of one truck area, and the sale of the next one. Areas are made anew with every profile, so keep a Handle
// to an area, not a pointer.
class ITruckLoadingAreaManager : public Held {
 public:
  using OfferedAs = ITruckLoadingAreaManager;
  Signal<> LaneCountChanged;

  virtual int LaneCount() const = 0;
  virtual int MaximumLaneCount() const = 0;
  bool HasMaximumLanes() const { return LaneCount() >= MaximumLaneCount(); }
  virtual int SegmentIndex() const = 0;
  virtual SegmentItem& ParentSegment() const = 0;

  // Returns an empty list when all lanes are bought.
  virtual const std::vector<OfferDefinition*>& NextLaneOffers() const = 0;
  // Buys the next lane with one of the NextLaneOffers(); any other offer is refused. `completed` is called when the
  // player has decided, which can take long. It is never called when the player lacks gems and declines to buy some.
  virtual void TryPurchaseLaneExpansion(OfferDefinition& offer, std::function<void(bool bought)> completed) = 0;

  // Returns the money that the player would get for dropping one unit by hand on each parked truck.
  virtual int64_t GetIdleTruckManualValueSum() const = 0;
};
