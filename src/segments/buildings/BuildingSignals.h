#pragma once
#include <cstdint>
#include <string_view>

#include "base/Signal.h"
#include "playfield/IBuilding.h"

class BankBuildingSegment;
class IHotelSegment;
class RestaurantBuildingSegment;
class SalesOfficeSegment;

// For reports: the context, the location, and soft and hard currency before a construction was paid.
struct BuildingPurchasedSignal : Signal<std::string_view, int, int64_t, int64_t> {};
// The context, the level before the upgrade, the location.
struct BuildingUpgradedSignal : Signal<std::string_view, int, int> {};
// An upgrade of a bank was paid: hard currency before it.
struct BankUpgradedSignal : Signal<BankBuildingSegment&, int64_t> {};
// It was sped up by a video.
struct BankWatchAdSignal : Signal<BankBuildingSegment&> {};

// The player tapped a building: the screen that fits its state opens.
struct OpenBuildingRequesitesScreenSignal : Signal<BuildingType, const SegmentConditions&> {};
struct OpenBuildingConstructionScreenSignal : Signal<IBuilding&> {};
struct OpenHotelWindowSignal : Signal<IHotelSegment&> {};
struct OpenRestaurantWindowSignal : Signal<RestaurantBuildingSegment&> {};
// The cargo shop of the line that the office serves.
struct OpenCargoShopSignal : Signal<SalesOfficeSegment&> {};
struct OpenBankWindowSignal : Signal<BankBuildingSegment&> {};
