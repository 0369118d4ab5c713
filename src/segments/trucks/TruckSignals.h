#pragma once
#include "base/Signal.h"
#include "states/Enumerations.h"

class OfferItem;
class SegmentItem;
class TruckLoadingSlotView;
class TruckModel;
enum class TruckUpgradeType;

// Trucks
struct TruckDepartedSignal : Signal<TruckModel&> {};
struct TruckUpgradedSignal : Signal<TruckUpgradeType, TruckModel&> {};
struct TrucksCountChangedSignal : Signal<> {};

// Lanes. After every change, also while an area is restored: how many it has, and whether there are more to buy.
struct TruckLaneCountChangedSignal : Signal<int, bool, LocationType> {};
struct TruckLanePurchasedSignal : Signal<SegmentItem&, const OfferItem&> {};
// The lane shop has sold a lane: the number that it has shown.
struct LanePurchasedSignal : Signal<int, const OfferItem&> {};

// The player tapped a truck in its slot: its screen opens.
struct OpenTruckMenuSignal : Signal<TruckModel&, TruckLoadingSlotView&> {};
// A lane is on screen.
struct TruckLoadingSlotCreatedSignal : Signal<TruckLoadingSlotView&> {};
