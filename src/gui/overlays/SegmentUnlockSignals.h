#pragma once
#include <memory>
#include <vector>

#include "base/Signal.h"

class ISegment;
class ITruckLoadingAreaManager;
class OfferItem;

// The player tapped an offer on a locked segment: its kind's screen shows that offer, which unlocks it.
using UnlockOffers = std::vector<std::shared_ptr<OfferItem>>;
struct OpenTrainSegmentUnlockScreenSignal : Signal<ISegment&, const UnlockOffers&> {};
struct OpenSeaPortSegmentUnlockScreenSignal : Signal<ISegment&, const UnlockOffers&> {};
struct OpenAirportSegmentUnlockScreenSignal : Signal<ISegment&, const UnlockOffers&> {};
// Truck areas are unlocked by their first lane, which the lane shop sells: its number, the area, and what it offers.
struct OpenLanePurchaseScreenSignal : Signal<int, ITruckLoadingAreaManager&, const UnlockOffers&> {};
