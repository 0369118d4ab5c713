/*
 * Works out which sheet column belongs to each member of an enumeration. The constructor starts
 * with the members' own names and then replaces those for which the table of other names has an
 * entry. ConfigurationKeys::Of runs it once for each enumeration, at first use, and shares the
 * result. IsKnownColumn gathers the finished columns of all enumerations into one set, also at
 * first use. Names are held as views throughout, so the texts behind them have to live as long as
 * the program.
 */
#include "configuration/ConfigurationKeys.h"

#include <algorithm>
#include <set>

#include "configuration/ConfigurationDict.h"

namespace {

// One exception to the rule that a column is named like its member. The constructor is a template
// that reduces the enumeration to its name and the member to a number, so that entries of
// different enumerations fit into one array. It is not explicit, because the braced entries of the
// array convert through it.
struct OtherName {
  // Needed along with the number, since members of different enumerations can have the same value.
  // It comes from NameOf, as does the name that ConfigurationKeys::Of passes, so the two compare
  // equal.
  std::string_view enumeration;
  // The member's value, used directly as an index into the columns.
  size_t member;
  std::string_view column;
  template <class Enum>
  constexpr OtherName(Enum value, std::string_view key)
      : enumeration(NameOf<Enum>()), member(size_t(value)), column(key) {}
};

// The order of the entries is free, except that the last one wins if a member is listed twice.
// Members with the same name need an entry for each enumeration: CargoTypeUpgradeCost is
// CargoTypePrice for trucks, TCargoTypePrice for trains, SPCargoTypePrice for sea ports and
// APCargoTypePrice for airports. Two enumerations may also share a column, as ControlTypes and
// SubscriptionConfigTypes do with SubscriptionButtonIcon. A mistyped member does not compile, but
// a mistyped column does.
constexpr OtherName otherNames[] = {
    {EconomyType::StartingMoney, "StartMoneyAmount"},
    {CashBoostTypes::MaxDurationSeconds, "BoostAdMaxDuration"},
    {CashBoostTypes::TimeAddedPerRVSeconds, "BoostAdDuration"},
    {CashBoostTypes::BoostMultiplier, "BoostAdMultiplier"},
    {CashBoostTypes::SpeedBoostDurationSeconds, "BoostRainbowDuration"},
    {VariousTypes::CraneUnlockConditionTrucks, "SegmentCraneUnlockTrucks"},
    {VariousTypes::CraneUnlockConditionLanes, "SegmentCraneUnlockLanes"},
    {VariousTypes::CraneSpeedUnloaded, "SegmentCraneUnloadedSpeed"},
    {VariousTypes::CraneSpeedUnloadedBoosted, "SegmentCraneUnloadedSpeedBoosted"},
    {VariousTypes::MockAdDurationInSeconds, "MockAdDurationSeconds"},
    {IdleEconomyTypes::MaxIdleTimeHours, "IdleGainsMaxIdleTimeHours"},
    {IdleEconomyTypes::EachSegmentRequireCrane, "IdleGainsEachSegmentRequireCrane"},
    {ControlTypes::CameraSize, "ControlsCameraSize"},
    {ControlTypes::MovementSensitivity, "ControlsMovementSensitivity"},
    {ControlTypes::MovementInertiaDumping, "ControlsMovementInertiaDumping"},
    {ControlTypes::CameraMoveToTargetSpeed, "ControlsCameraMoveToSegmentS"},
    {ControlTypes::TutorialVideoAdsSequenceAvailable, "TutorialVideoTutorialAvailable"},
    {ControlTypes::LockTrucksToLanes, "TrucksLockTrucksToLanes"},
    {ControlTypes::AuthenticationICloudEnabled, "AuthenticationIosEnabled"},
    {ControlTypes::SubscriptionButtonIconIndex, "SubscriptionButtonIcon"},
    {ControlTypes::MinimumVersionNumberMajor, "AppVersionMinimumMajor"},
    {ControlTypes::MinimumVersionNumberMid, "AppVersionMinimumMid"},
    {ControlTypes::MinimumVersionNumberMinor, "AppVersionMinimumMinor"},
    {ControlTypes::SegmentsSpawnAllWithoutPreRequisites, "SegmentsSpawnAll"},
    {AppRatingTypes::CoolDownMinutes, "AppRateCoolDown"},
    {AppRatingTypes::PassableRating, "AppRatePassable"},
    {AppRatingTypes::ShowAfterTimeInGameMinutes, "AppRateFirstShowTimeInGame"},
    {SubscriptionConfigTypes::SubscriptionButtonIconIndex, "SubscriptionButtonIcon"},
    {SubscriptionConfigTypes::SubscriptionAdsBoosterRemainsInActivation, "SubscriptionAdsBoosterRemainsInActivationUI"},
    {SpecialOfferConfigTypes::SpecialOfferRequiredEventId, "SpecialOfferRequirementEventId"},
    {IapPackagesConfigTypes::PackagesHardCurrency, "IAPPackagesHC"},
    {ResearchConfigType::ResearchBreaktroughConversionCost, "ResearchBreakthroughConversionCost"},
    {TruckSegmentConfigType::TruckSpeedUpgradeCost, "SpeedCost"},
    {TruckSegmentConfigType::TruckSpeedTimeDepart, "SpeedTDepart"},
    {TruckSegmentConfigType::TruckSpeedTimeDelivery, "SpeedTOut"},
    {TruckSegmentConfigType::TruckSpeedTimeArrival, "SpeedTArrive"},
    {TruckSegmentConfigType::TruckSpeedVisualLevel, "SpeedVisualUpdate"},
    {TruckSegmentConfigType::TruckSpeedIdleBonus, "SpeedIdle"},
    {TruckSegmentConfigType::TruckCargoUpgradeCost, "CargoCost"},
    {TruckSegmentConfigType::TruckCargoAmount, "CargoAmount"},
    {TruckSegmentConfigType::TruckCargoValue, "CargoValue"},
    {TruckSegmentConfigType::TruckCargoManualBonus, "CargoDragV"},
    {TruckSegmentConfigType::TruckCargoManualReducedBonus, "CargoDragVReduced"},
    {TruckSegmentConfigType::TruckCargoIdleBonus, "CargoIdle"},
    {TruckSegmentConfigType::CraneSpeedUpgradeCost, "CraneCost"},
    {TruckSegmentConfigType::CraneUnlockCost, "CraneUnlock"},
    {TruckSegmentConfigType::CraneUnlockHCCost, "CraneUnlockHC"},
    {TruckSegmentConfigType::CraneIdleMultiplier, "CraneIdle"},
    {TruckSegmentConfigType::ConveyorUpgradeCost, "ConveyorCost"},
    {TruckSegmentConfigType::CargoTypeUpgradeCost, "CargoTypePrice"},
    {TruckSegmentConfigType::DroneUpgrade, "DroneUpgradeCost"},
    {TruckSegmentConfigType::DroneUnlock, "DroneUnlockCost"},
    {TruckSegmentConfigType::DroneRequiredTrucksCount, "DroneUnlockTrucks"},
    {TruckSegmentConfigType::DroneRequiredTrucksLevel, "DroneUnlockCargoLVL"},
    {TrainSegmentConfigType::TrainPurchaseCost, "TrainCost"},
    {TrainSegmentConfigType::TrainPurchaseHCCost, "TrainHCCost"},
    {TrainSegmentConfigType::TrainSpeedUpgradeCost, "TrainSpeedCost"},
    {TrainSegmentConfigType::TrainTimeDelivery, "TrainTDelivery"},
    {TrainSegmentConfigType::TrainTimeStop, "TrainTStop"},
    {TrainSegmentConfigType::TrainCargoUpgradeCost, "TrainCargoCost"},
    {TrainSegmentConfigType::TrainTrolleyAmount, "TrainCargoTrolleys"},
    {TrainSegmentConfigType::TrainCargoDragValue, "TrainCargoDragV"},
    {TrainSegmentConfigType::TrainCargoIdle, "TrainCargoIdleAdd"},
    {TrainSegmentConfigType::CranePurchaseCost, "TCraneCost"},
    {TrainSegmentConfigType::CranePurchaseHCCost, "TCraneHCCost"},
    {TrainSegmentConfigType::CraneSpeedUpgradeCost, "TCraneSpeedCost"},
    {TrainSegmentConfigType::CraneSpeed, "TCraneSpeed"},
    {TrainSegmentConfigType::CraneIdleBonus, "TCraneIdleBonus"},
    {TrainSegmentConfigType::CargoTypeUpgradeCost, "TCargoTypePrice"},
    {TrainSegmentConfigType::CargoTypeValueBonus, "TCargoTypeValueBonus"},
    {TrainSegmentConfigType::CargoTypeDragBonus, "TCargoTypeDragBonus"},
    {TrainSegmentConfigType::TrainsRequiredForUnlock, "SegmentTrainsForUnlock"},
    {TrainSegmentConfigType::TDroneUpgrade, "TDroneUpgradeCost"},
    {TrainSegmentConfigType::TDroneUnlock, "TDroneUnlockCost"},
    {TrainSegmentConfigType::TConveyorUpgradeCost, "TConveyorCost"},
    {SeaPortSegmentConfigType::ShipPurchaseCost, "ShipCost"},
    {SeaPortSegmentConfigType::ShipPurchaseHCCost, "ShipHCCost"},
    {SeaPortSegmentConfigType::ShipsRequiredForCompletion, "ShipCountRequiredForCompletion"},
    {SeaPortSegmentConfigType::ShipSpeedUpgradeCost, "ShipSpeedCost"},
    {SeaPortSegmentConfigType::ShipSpeedIdleGain, "ShipSpeedIdle"},
    {SeaPortSegmentConfigType::ShipSpeedAbsentDuration, "ShipSpeedAbsentTime"},
    {SeaPortSegmentConfigType::ShipSpeedArriveDuration, "ShipSpeedArriveTime"},
    {SeaPortSegmentConfigType::ShipSpeedDepartDuration, "ShipSpeedDepartTime"},
    {SeaPortSegmentConfigType::CargoValue, "SPCargoValue"},
    {SeaPortSegmentConfigType::CargoManualBonus, "SPCargoDragV"},
    {SeaPortSegmentConfigType::CraneCost, "SPCraneCost"},
    {SeaPortSegmentConfigType::CraneHCCost, "SPCraneHCCost"},
    {SeaPortSegmentConfigType::CraneSpeedUpgradeCost, "SPCraneSpeedCost"},
    {SeaPortSegmentConfigType::CraneMovementSpeed, "SPCraneSpeed"},
    {SeaPortSegmentConfigType::CraneIdleMultiplier, "SPCraneIdleBonus"},
    {SeaPortSegmentConfigType::ForkliftCost, "SPForkliftCost"},
    {SeaPortSegmentConfigType::ForkliftHCCost, "SPForkliftHCCost"},
    {SeaPortSegmentConfigType::ForkliftSpeedIdleGain, "SPForkliftLevelIdleGain"},
    {SeaPortSegmentConfigType::ForkliftSpeedUpgradeCost, "SPForkliftUpgradeCost"},
    {SeaPortSegmentConfigType::ForkliftMovementSpeed, "SPForkliftMovementSpeed"},
    {SeaPortSegmentConfigType::ForkliftLoadedMovementSpeed, "SPForkliftLoadedMovementSpeed"},
    {SeaPortSegmentConfigType::ForkliftForkMovementSpeed, "SPForkliftForkMovementSpeed"},
    {SeaPortSegmentConfigType::ForkliftLoadedForkMovementSpeed, "SPForkliftForkMovementSpeedLoaded"},
    {SeaPortSegmentConfigType::CargoTypeUpgradeCost, "SPCargoTypePrice"},
    {SeaPortSegmentConfigType::CargoTypeValueBonus, "SPCargoTypeValueBonus"},
    {SeaPortSegmentConfigType::CargoTypeDragBonus, "SPCargoTypeDragBonus"},
    {SeaPortSegmentConfigType::ConveyorUpgradeCost, "SPConveyorUpgradeCost"},
    {SeaPortSegmentConfigType::ConveyorSpeed, "SPConveyorSpeed"},
    {AirportConfigType::TransporterCost, "APTransporterCost"},
    {AirportConfigType::TransporterHCCost, "APTransporterHCCost"},
    {AirportConfigType::TransporterUpgradeCost, "APTransporterUpgradeCost"},
    {AirportConfigType::TransporterIdleMultiplier, "APTransporterIdleMultiplier"},
    {AirportConfigType::TransporterMovementSpeed, "APTransporterMovementSpeed"},
    {AirportConfigType::TransporterLoadedMovementSpeed, "APTransporterLoadedMovementSpeed"},
    {AirportConfigType::TransporterCargoLoadSpeed, "APTransporterCargoLoadSpeed"},
    {AirportConfigType::TransporterLoadedCargoLoadSpeed, "APTransporterLoadedCargoLoadSpeed"},
    {AirportConfigType::CargoTypeUpgradeCost, "APCargoTypePrice"},
    {AirportConfigType::CargoTypeValueBonus, "APCargoTypeValueBonus"},
    {AirportConfigType::CargoTypeDragBonus, "APCargoTypeDragBonus"},
    {RestaurantTypes::RestaurantProfitDelay, "RestaurantProfitFrequency"},
};

// Callers name the first pack explicitly, and the second is deduced from the argument, whose value
// is not used. Enumerations that are added to RowTables are therefore included without a change
// here.
template <class... Enums, class... OfRows>
std::set<std::string_view> AllColumns(std::type_identity<TablesOf<OfRows...>>) {
  std::set<std::string_view> all;
  // The folds below call this once for each enumeration. The set drops repeated columns, so a
  // shared one such as SubscriptionButtonIcon is stored once.
  const auto add = [&all](std::span<const std::string_view> columns) { all.insert(columns.begin(), columns.end()); };
  (add(ConfigurationKeys::Of<Enums>().Columns()), ...);
  (add(ConfigurationKeys::Of<OfRows>().Columns()), ...);
  return all;
}

}  // namespace

// The names count up to the first empty one, or all of them when none is empty: a list of A, B and
// an empty name gives two members. Values therefore have to run from 0 without a gap, because
// members behind an unnamed value would be cut off. The columns are copied from the members, which
// works only while the header declares the members first.
ConfigurationKeys::ConfigurationKeys(std::string_view enumeration, std::span<const std::string_view> names)
    : members(names.begin(), std::ranges::find(names, std::string_view())), columns(members.begin(), members.end()) {
  // For TruckSegmentConfigType, the column at the index of TruckSpeedUpgradeCost changes from that
  // name to SpeedCost, while Members() still returns the old name. The index is not checked, so a
  // listed member must be among the names that were kept above.
  for (const OtherName& other : otherNames)
    if (other.enumeration == enumeration) columns[other.member] = other.column;
}

// Compares whole names, including upper and lower case. StartMoneyAmount is known through
// EconomyType::StartingMoney. The name of a renamed member counts only if some enumeration still
// uses it as a column.
bool IsKnownColumn(std::string_view column) {
  // Built by the first call, which is thread-safe for a local static, and only searched
  // afterwards. The enumerations named here are those with a member of their own in
  // ConfigurationDict. A new one of that kind has to be added here as well, or its columns stay
  // unknown unless another enumeration has them. Those in RowTables come in through the argument.
  static const auto all =
      AllColumns<EconomyType, CashBoostTypes, VariousTypes, IdleEconomyTypes, ControlTypes, DailyRewardConfigType,
                 WatchAdsConfigTypes, AppRatingTypes, SubscriptionConfigTypes, SpecialOfferConfigTypes,
                 TruckSegmentConfigType, TrainSegmentConfigType, SeaPortSegmentConfigType, AirportConfigType,
                 SalesOfficeTypes, RestaurantTypes, HotelTypes, BankTypes>(std::type_identity<RowTables>());
  return all.contains(column);
}
