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

// A level of a truck was bought.
struct TruckUpgradedSignal : Signal<TruckUpgradeType, TruckModel&> {};

// Lanes. After every change, also while an area is restored: how many it has, and whether there are more to buy.
struct TruckLaneCountChangedSignal : Signal<int, bool, LocationType> {};
struct TruckLanePurchasedSignal : Signal<SegmentItem&, const OfferItem&> {};
// The lane shop has sold a lane: the number that it has shown.
struct LanePurchasedSignal : Signal<int, const OfferItem&> {};

// The player tapped offers for the next lane, which may be an area's first: its number, the area, and the offers.
struct OpenLanePurchaseScreenSignal
    : Signal<int, ITruckLoadingAreaManager&, const std::vector<std::shared_ptr<OfferItem>>&> {};

// The player tapped a truck in its slot: its screen opens.
struct OpenTruckMenuSignal : Signal<TruckModel&, TruckLoadingSlotView&> {};
