#include <cmath>
#include <set>

#include "ConfigurationFixture.h"
#include "configuration/ConfigurationKeys.h"
#include "configuration/ConfigurationParser.h"

namespace {

class DefaultSheets : public ConfigurationFixture {
 protected:
  DefaultSheets() {
    std::vector<SheetFile> sheets;
    for (const std::string& name : assets.List("Configuration/CSV", ".csv"))
      sheets.push_back({name, assets.Read("Configuration/CSV/" + name, ".csv")});
    ParsedConfiguration parsed = ParseConfiguration(sheets);
    ExpectKnown(parsed.GenericValueDictionary);
    for (const auto* transport : {&parsed.Trucks, &parsed.Train, &parsed.SeaPort, &parsed.AirPort}) {
      for (const SegmentValueDictionary& segment : transport->segments) ExpectKnown(segment.valueDictionary);
      for (const SegmentValueDictionary& building : transport->buildings) ExpectKnown(building.valueDictionary);
    }
    values = std::make_unique<ConfigurationDict>(std::move(parsed));
    EXPECT_TRUE(Load(std::nullopt));
  }
  ~DefaultSheets() override { EXPECT_EQ(errors, std::vector<std::string>()); }

  static void ExpectKnown(const ConfigurationColumns& columns) {
    for (const auto& [name, values] : columns) EXPECT_TRUE(IsKnownColumn(name)) << name;
  }

  std::unique_ptr<ConfigurationDict> values;
};

const std::set<std::string_view> notRead = {"CraneUnlockConditionTrucks",
                                            "CraneUnlockConditionLanes",
                                            "CraneSpeedUnloaded",
                                            "CraneSpeedUnloadedBoosted",
                                            "AuthenticationICloudEnabled",
                                            "ClockTimeServerEnabled",
                                            "WatchAdsStyle",
                                            "SubscriptionDurationSeconds",
                                            "RainbowBoosterId",
                                            "ShortTermContractTaskCargoType",
                                            "TropicalIslandEventMainRewardId"};
const std::set<std::string_view> withoutValues = {"TropicalIslandEventDateId",
                                                  "TropicalIslandEventFeatureStartsDate",
                                                  "TropicalIslandEventFeatureEndsDate",
                                                  "TropicalIslandEventCountdownDurationInHours",
                                                  "TropicalIslandEventRunningDurationInHours",
                                                  "TropicalIslandEventEndsSoonDurationInHours",
                                                  "ContractChallengeDeliveryID",
                                                  "ContractChallengeDeliveryStartDate",
                                                  "ContractChallengeDeliveryEndDate"};

template <class T>
void ExpectValues(const ConfigurationTable& table) {
  for (int member = 0; member < int(ConfigurationKeys::Of<T>().Members().size()); ++member) {
    const std::string_view name = table.NameOfMember(member);
    if (notRead.contains(name)) continue;
    ASSERT_NE(table.Column(member), nullptr) << name;
    EXPECT_EQ(table.RowCount(member) == 0, withoutValues.contains(name)) << name;
  }
}

template <class... Enums>
void ExpectValuesOfAll(const TablesOf<Enums...>& rows) {
  (ExpectValues<Enums>(static_cast<const TableOf<Enums>&>(rows)), ...);
}

TEST_F(DefaultSheets, HoldEveryGenericColumnThatIsRead) {
  ExpectValues<EconomyType>(values->economy);
  ExpectValues<CashBoostTypes>(values->cashBoost);
  ExpectValues<VariousTypes>(values->various);
  ExpectValues<IdleEconomyTypes>(values->idleEconomy);
  ExpectValues<ControlTypes>(values->control);
  ExpectValues<DailyRewardConfigType>(values->dailyReward);
  ExpectValues<WatchAdsConfigTypes>(values->watchAds);
  ExpectValues<AppRatingTypes>(values->appRating);
  ExpectValues<SubscriptionConfigTypes>(values->subscriptions);
  ExpectValues<SpecialOfferConfigTypes>(values->specialOffer);
  ExpectValuesOfAll(values->rows);
}

// Columns with a value for each level. The first column holds prices, and its length is the number of levels.
template <class T>
using LevelColumns = std::vector<std::vector<T>>;

// Reads all values that the game needs for one kind of transport at one location. `count` is the number of segments in
// the location's layout.
template <class T>
void ExpectSegments(const ISegmentConfigurationDictionary<T>& segments, int count, int location,
                    LocationType locationType, const LevelColumns<T>& columns) {
  ASSERT_EQ(segments.GetSegmentCount(location, locationType), count) << NameOf<T>() << " at " << location;
  for (int segment = 0; segment < count; ++segment)
    for (const std::vector<T>& group : columns)
      for (int level = 0; level <= segments.GetValueMax(segment, group[0], location, locationType); ++level)
        for (const T column : group)
          EXPECT_FALSE(std::isnan(segments.GetValue(segment, level, column, NAN, location, locationType)))
              << ToName(column) << " of segment " << segment << " at " << location;
}

template <class T>
LevelColumns<T> operator+(LevelColumns<T> all, const LevelColumns<T>& more) {
  all.insert(all.end(), more.begin(), more.end());
  return all;
}

TEST_F(DefaultSheets, ServeEveryPlaceOfEveryLayout) {
  using Truck = TruckSegmentConfigType;
  const LevelColumns<Truck> truckColumns = {
      {Truck::TruckSpeedUpgradeCost, Truck::TruckSpeedTimeDepart, Truck::TruckSpeedTimeDelivery,
       Truck::TruckSpeedTimeArrival, Truck::TruckSpeedVisualLevel, Truck::TruckSpeedIdleBonus},
      {Truck::TruckCargoUpgradeCost, Truck::TruckCargoValue, Truck::TruckCargoManualBonus,
       Truck::TruckCargoManualReducedBonus, Truck::TruckCargoIdleBonus},
      {Truck::LaneCost},
      {Truck::LaneHCCost},
      {Truck::CraneUnlockCost, Truck::CraneUnlockHCCost},
      {Truck::CraneSpeedUpgradeCost, Truck::CraneSpeed, Truck::CraneIdleMultiplier},
      {Truck::ConveyorUpgradeCost, Truck::ConveyorSpeed},
      {Truck::CargoTypeUpgradeCost, Truck::CargoTypeValueBonus, Truck::CargoTypeDragBonus},
      {Truck::DroneUnlock, Truck::DroneBoostDuration, Truck::DroneRequiredTrucksCount, Truck::DroneRequiredTrucksLevel},
      {Truck::DroneUpgrade, Truck::DroneIdle, Truck::DroneMarkingReward, Truck::DroneMarkingDuration},
      {Truck::DroneSpeed}};
  using Train = TrainSegmentConfigType;
  const LevelColumns<Train> trainColumns = {
      {Train::TrainPurchaseCost},
      {Train::TrainPurchaseHCCost},
      {Train::TrainsRequiredForUnlock},
      {Train::TrainSpeedUpgradeCost, Train::TrainTimeDelivery, Train::TrainTimeStop, Train::TrainSpeedIdleBonus,
       Train::TrainSpeedVisualLevel},
      {Train::TrainCargoUpgradeCost, Train::TrainCargoValue, Train::TrainCargoDragValue, Train::TrainCargoFullBonus,
       Train::TrainCargoIdle},
      {Train::CranePurchaseCost},
      {Train::CranePurchaseHCCost},
      {Train::CraneSpeedUpgradeCost, Train::CraneSpeed, Train::CraneIdleBonus},
      {Train::TConveyorUpgradeCost, Train::TConveyorSpeed}};
  const LevelColumns<Train> trainCargo = {
      {Train::CargoTypeUpgradeCost, Train::CargoTypeValueBonus, Train::CargoTypeDragBonus}};
  using Port = SeaPortSegmentConfigType;
  const LevelColumns<Port> portColumns = {
      {Port::ShipType, Port::ShipsRequiredForCompletion, Port::CargoValue, Port::CargoManualBonus},
      {Port::ShipPurchaseCost},
      {Port::ShipPurchaseHCCost},
      {Port::ShipSpeedUpgradeCost, Port::ShipSpeedIdleGain, Port::ShipSpeedAbsentDuration,
       Port::ShipSpeedArriveDuration, Port::ShipSpeedDepartDuration},
      {Port::CraneCost},
      {Port::CraneHCCost},
      {Port::CraneSpeedUpgradeCost, Port::CraneMovementSpeed, Port::CraneIdleMultiplier},
      {Port::ForkliftCost},
      {Port::ForkliftHCCost},
      {Port::ForkliftSpeedUpgradeCost, Port::ForkliftSpeedIdleGain, Port::ForkliftMovementSpeed,
       Port::ForkliftLoadedMovementSpeed, Port::ForkliftForkMovementSpeed, Port::ForkliftLoadedForkMovementSpeed},
      {Port::ConveyorUpgradeCost, Port::ConveyorSpeed}};
  const LevelColumns<Port> portCargo = {
      {Port::CargoTypeUpgradeCost, Port::CargoTypeValueBonus, Port::CargoTypeDragBonus}};
  using Air = AirportConfigType;
  const LevelColumns<Air> airColumns = {
      {Air::AirplaneType, Air::AirplaneCountRequiredForCompletion, Air::AirplaneCargoSize, Air::CargoValue},
      {Air::AirplaneCost},
      {Air::AirplaneHCCost},
      {Air::AirplaneSpeedCost, Air::AirplaneIdle, Air::AirplaneArriveTime, Air::AirplaneDepartTime,
       Air::AirplaneAbsentTime},
      {Air::TransporterCost},
      {Air::TransporterHCCost},
      {Air::TransporterUpgradeCost, Air::TransporterIdleMultiplier, Air::TransporterMovementSpeed,
       Air::TransporterLoadedMovementSpeed, Air::TransporterCargoLoadSpeed, Air::TransporterLoadedCargoLoadSpeed},
      {Air::LifterCargoLoadingCost, Air::LifterCargoLoadingTime},
      {Air::CargoDeliveryCarSpeedUpgradeCost, Air::CargoDeliveryCarAbsenceParkingDuration,
       Air::CargoDeliveryCarArrivingAtParkingDuration, Air::CargoDeliveryCarLeavingParkingDuration},
      {Air::CargoDeliveryCarLengthUpgradeCost, Air::CargoDeliveryCarLength}};
  const LevelColumns<Air> airCargo = {{Air::CargoTypeUpgradeCost, Air::CargoTypeValueBonus, Air::CargoTypeDragBonus}};

  const auto generic = LocationType::Generic;
  const int trucks[] = {5, 2, 3, 4}, trains[] = {5, 2, 3, 4}, ports[] = {5, 0, 3, 4}, airports[] = {5, 0, 0, 4};
  for (int location = 0; location < 4; ++location) {
    const bool first = location == 0;  // the cargo kinds of location 0 are used at all locations
    ExpectSegments<Truck>(*configuration, trucks[location], location, generic, truckColumns);
    ExpectSegments<Train>(*configuration, trains[location], location, generic,
                          first ? trainColumns + trainCargo : trainColumns);
    ExpectSegments<Port>(*configuration, ports[location], location, generic,
                         first ? portColumns + portCargo : portColumns);
    ExpectSegments<Air>(*configuration, airports[location], location, generic,
                        first ? airColumns + airCargo : airColumns);
  }
  ExpectSegments<Truck>(*configuration, 5, 0, LocationType::Event, truckColumns);
}

template <class T>
void ExpectBuilding(const std::shared_ptr<const ISegmentConfiguration<T>>& building, const LevelColumns<T>& columns) {
  ASSERT_NE(building, nullptr);
  for (const std::vector<T>& group : columns)
    for (int level = 0; level <= building->GetValueMax(group[0]); ++level)
      for (const T column : group) EXPECT_FALSE(std::isnan(building->GetValue(level, column, NAN))) << ToName(column);
}

TEST_F(DefaultSheets, ServeEveryBuilding) {
  const SegmentType transports[] = {SegmentType::TruckLoadingArea, SegmentType::TrainStation, SegmentType::SeaPort,
                                    SegmentType::Airport};
  for (const SegmentType transport : transports)
    for (int location = 0; location < 4; ++location) {
      const auto generic = LocationType::Generic;
      using Office = SalesOfficeTypes;
      ExpectBuilding<Office>(
          configuration->GetSalesOfficeConfiguration(transport, generic, location),
          {{Office::SalesOfficePrice, Office::SalesOfficeTimeInMinutes, Office::SalesOfficeTimeReductionRV}});
      using Restaurant = RestaurantTypes;
      ExpectBuilding<Restaurant>(configuration->GetRestaurantConfiguration(transport, generic, location),
                                 {{Restaurant::RestaurantPrice, Restaurant::RestaurantProfitDelay},
                                  {Restaurant::RestaurantUpgradePrice, Restaurant::RestaurantTimeInMinutes,
                                   Restaurant::RestaurantTimeReductionRV, Restaurant::RestaurantCargoMultiplier}});
      using Hotel = HotelTypes;
      ExpectBuilding<Hotel>(
          configuration->GetHotelConfiguration(transport, generic, location),
          {{Hotel::HotelPrice},
           {Hotel::HotelUpgradePrice, Hotel::HotelTimeInMinutes, Hotel::HotelTimeReductionRV, Hotel::HotelIdleProfit}});
      using Bank = BankTypes;
      ExpectBuilding<Bank>(configuration->GetBankConfiguration(transport, generic, location),
                           {{Bank::BankUpgradePrice, Bank::BankConstructionTime, Bank::BankConstructionTimeRvBonus,
                             Bank::BankIdleMaxTimeBoost}});
    }
}

}  // namespace
