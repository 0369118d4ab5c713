#pragma once
#include <functional>

#include "base/Handle.h"
#include "economy/EconomySignals.h"
#include "economy/IEconomyController.h"
#include "playfield/ISegmentsProxy.h"

class SegmentItem;

// The vehicles of one kind that a segment owns, as they are sold: a station's trains, a port's ships and forklifts, an
// airport's airplanes and transporters. They are bought one by one and stay for ever. Their managers derive from it;
// screens and badges need to know no more than this.
class VehicleFleet : public Held {
 public:
  using Offers = ISegmentsProxy::Offers;

  Signal<> ItemCountChanged;  // after each one that was bought or restored

  SegmentItem& ParentSegment() const { return *parentSegment; }
  virtual int Count() const = 0;
  int MaximumCount() const { return maximumCount; }
  bool MaxItemsReached() const { return Count() >= maximumCount; }

  // What buys the next one, in the order of the currencies. The lists live as long as the session.
  const Offers& NewItemOffers() const;
  bool CanAffordNewItem() const;
  // Answers once, when the player has decided, which can take long. Offers that are not among the above are refused.
  void TryPurchaseItem(OfferDefinition& offer, std::function<void(bool isBought)> completed);

 protected:
  // How a kind is sold.
  struct Sale {
    const Offers& (ISegmentsProxy::*offers)(const SegmentDefinition& segment, int vehicleIndex);
    PurchaseType purchaseType;
  };
  void InitializeSale(SegmentItem& segment, const Sale& kind, int maximum);
  // It is paid: makes the vehicle, and dispatches ItemCountChanged.
  virtual void AddBoughtItem(const OfferItem& offer) = 0;

 private:
  void FinishPurchase(const OfferItem& offer);

  Inject<IEconomyController> economy;
  Inject<ISegmentsProxy> segmentsProxy;
  Inject<ResolveOfferDeficiencySignal> resolveDeficiency;

  SegmentItem* parentSegment = nullptr;
  Sale sale{};
  int maximumCount = 0;
};
