#pragma once
#include <cstdint>
#include <string_view>

#include "base/Signal.h"
#include "playfield/IBuilding.h"

class BankBuildingSegment;
class IHotelSegment;
class RestaurantBuildingSegment;
class SalesOfficeSegment;

// A construction was bought. Arguments, for reports: the context, the location's index, and the player's soft and hard
// currency before the payment.
struct BuildingPurchasedSignal : Signal<std::string_view, int, int64_t, int64_t> {};
// An upgrade was bought. Arguments: the context, the level before the upgrade, and the location's index.
struct BuildingUpgradedSignal : Signal<std::string_view, int, int> {};
// An upgrade of a bank was bought. The number is the player's hard currency before the payment.
struct BankUpgradedSignal : Signal<BankBuildingSegment&, int64_t> {};
// The upgrade of a bank was sped up by a video.
struct BankWatchAdSignal : Signal<BankBuildingSegment&> {};

// The player tapped a building. Opens the screen that fits its state.
struct OpenBuildingRequesitesScreenSignal : Signal<BuildingType, const SegmentConditions&> {};
struct OpenBuildingConstructionScreenSignal : Signal<IBuilding&> {};
struct OpenHotelWindowSignal : Signal<IHotelSegment&> {};
struct OpenRestaurantWindowSignal : Signal<RestaurantBuildingSegment&> {};
// Opens the cargo shop for the line that the office serves.
struct OpenCargoShopSignal : Signal<SalesOfficeSegment&> {};
struct OpenBankWindowSignal : Signal<BankBuildingSegment&> {};
