#pragma once
#include <functional>

#include "base/Handle.h"
#include "economy/EconomySignals.h"
#include "economy/IEconomyController.h"
#include "playfield/ISegmentsProxy.h"

class SegmentItem;

// The vehicles of one kind that a segment owns: a station's trains, a port's ships or forklifts, an airport's
// airplanes, transporters or lifters. The player buys them one by one and keeps them for ever; only lifters come by
// themselves. The managers of vehicles derive from this class, and the screens that sell vehicles need no more than
// this.
class VehicleFleet : public Held {
 public:
  using Offers = ISegmentsProxy::Offers;

  Signal<> ItemCountChanged;  // after a vehicle was bought or restored

  SegmentItem& ParentSegment() const { return *parentSegment; }
  virtual int Count() const = 0;
  int MaximumCount() const { return maximumCount; }
  bool MaxItemsReached() const { return Count() >= maximumCount; }

  // Returns the offers for the next vehicle, in the order of their currencies. The list is empty when the fleet is
  // complete, and lives as long as the session.
  const Offers& NewItemOffers() const;
  bool CanAffordNewItem() const;
  // Buys the next vehicle with one of the NewItemOffers(); any other offer is refused. `completed` is called when the
  // player has decided, which can take long. It is never called when the player lacks gems and declines to buy some.
  void TryPurchaseItem(OfferDefinition& offer, std::function<void(bool isBought)> completed);

 protected:
  // How a kind of vehicle is sold.
  struct Sale {
    const Offers& (ISegmentsProxy::*offers)(const SegmentDefinition& segment, int vehicleIndex);
    PurchaseType purchaseType;
  };
  void InitializeSale(SegmentItem& segment, const Sale& kind, int maximum);
  // Makes a vehicle that was paid for, and dispatches ItemCountChanged.
  virtual void AddBoughtItem(const OfferItem& offer) = 0;

 private:
  Inject<IEconomyController> economy;
  Inject<ISegmentsProxy> segmentsProxy;
  Inject<ResolveOfferDeficiencySignal> resolveDeficiency;

  SegmentItem* parentSegment = nullptr;
  Sale sale{};
  int maximumCount = 0;
};
