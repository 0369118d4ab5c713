#pragma once
#include <memory>
#include <vector>

#include "base/Signal.h"
#include "states/EconomyTypes.h"
#include "states/Enumerations.h"

class ITruckLoadingAreaManager;
class OfferItem;
class SegmentItem;
class TruckLoadingSlotView;
class TruckModel;

// The player has bought a level of a truck.
struct TruckUpgradedSignal : Signal<TruckUpgradeType, TruckModel&> {};

// An area's lanes have changed, or were restored. Carries their number, and whether there are more to buy.
struct TruckLaneCountChangedSignal : Signal<int, bool, LocationType> {};
struct TruckLanePurchasedSignal : Signal<SegmentItem&, const OfferItem&> {};
// The lane shop has sold a lane. Carries the number that the shop has shown.
struct LanePurchasedSignal : Signal<int, const OfferItem&> {};

// The player wants to see the offers for the next lane, which may be the first one of an area. Carries the lane's
// number, the area, and the offers.
struct OpenLanePurchaseScreenSignal
    : Signal<int, ITruckLoadingAreaManager&, const std::vector<std::shared_ptr<OfferItem>>&> {};

// The player tapped a truck in its slot: its screen opens.
struct OpenTruckMenuSignal : Signal<TruckModel&, TruckLoadingSlotView&> {};
