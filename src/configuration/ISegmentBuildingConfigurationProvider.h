#pragma once
#include <memory>

#include "configuration/ISegmentConfiguration.h"

enum class SalesOfficeTypes {
  SalesOfficePrice,
  SalesOfficeTimeInMinutes,
  SalesOfficeTimeReductionRV,
  SalesOfficeRequiredTruckSegments
};
using ISalesOfficeConfiguration = ISegmentConfiguration<SalesOfficeTypes>;

enum class RestaurantTypes {
  RestaurantPrice,
  RestaurantTimeInMinutes,
  RestaurantTimeReductionRV,
  RestaurantProfitDelay,
  RestaurantCargoMultiplier,
  RestaurantUpgradePrice,
  RestaurantRequiredTrucksSegments
};
using IRestaurantBuildingConfiguration = ISegmentConfiguration<RestaurantTypes>;

enum class HotelTypes {
  HotelPrice,
  HotelTimeInMinutes,
  HotelTimeReductionRV,
  HotelUpgradePrice,
  HotelIdleProfit,
  HotelRequiredTrucksSegments
};
using IHotelBuildingConfiguration = ISegmentConfiguration<HotelTypes>;

enum class BankTypes { BankConstructionTime, BankIdleMaxTimeBoost, BankUpgradePrice, BankConstructionTimeRvBonus };
using IBankConfiguration = ISegmentConfiguration<BankTypes>;

// The city's buildings, by the kind of transport they belong to: TruckLoadingArea, TrainStation, SeaPort or Airport.
// Nothing, with an error line, when the sheets lack the building.
class ISegmentBuildingConfigurationProvider {
 public:
  virtual ~ISegmentBuildingConfigurationProvider() = default;
  virtual std::shared_ptr<const ISalesOfficeConfiguration> GetSalesOfficeConfiguration(SegmentType segmentType,
                                                                                       LocationType locationType,
                                                                                       int locationIndex) const = 0;
  virtual std::shared_ptr<const IRestaurantBuildingConfiguration> GetRestaurantConfiguration(
      SegmentType segmentType, LocationType locationType, int locationIndex) const = 0;
  virtual std::shared_ptr<const IHotelBuildingConfiguration> GetHotelConfiguration(SegmentType segmentType,
                                                                                   LocationType locationType,
                                                                                   int locationIndex) const = 0;
  // A location without a bank of its own has that of location 0.
  virtual std::shared_ptr<const IBankConfiguration> GetBankConfiguration(SegmentType segmentType,
                                                                         LocationType locationType,
                                                                         int locationIndex) const = 0;
};
