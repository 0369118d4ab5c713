#pragma once
#include "base/Signal.h"
#include "states/EconomyTypes.h"
#include "states/Enumerations.h"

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

// The player tapped a truck in its slot: its screen opens.
struct OpenTruckMenuSignal : Signal<TruckModel&, TruckLoadingSlotView&> {};
