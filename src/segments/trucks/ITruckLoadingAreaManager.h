#pragma once
#include <cstdint>
#include <functional>
#include <vector>

#include "base/Handle.h"
#include "base/Signal.h"
#include "segments/trucks/TruckSignals.h"

class OfferDefinition;

// The lanes of one truck area, and the sale of the next one. Areas are made anew with every profile: whoever remembers
// one keeps a Handle.
class ITruckLoadingAreaManager : public Held {
 public:
  using OfferedAs = ITruckLoadingAreaManager;
  Signal<> LaneCountChanged;

  virtual int LaneCount() const = 0;
  virtual int MaximumLaneCount() const = 0;
  bool HasMaximumLanes() const { return LaneCount() >= MaximumLaneCount(); }
  virtual int SegmentIndex() const = 0;
  virtual SegmentItem& ParentSegment() const = 0;

  // None when all lanes are bought.
  virtual const std::vector<OfferDefinition*>& NextLaneOffers() const = 0;
  // One of the offers above. Calls back when the player has decided, which can take long.
  virtual void TryPurchaseLaneExpansion(OfferDefinition& offer, std::function<void(bool bought)> completed) = 0;

  // What one more unit in each parked truck would bring, dropped by hand.
  virtual int64_t GetIdleTruckManualValueSum() const = 0;
};
