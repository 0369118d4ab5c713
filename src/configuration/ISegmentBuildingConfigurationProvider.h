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

// Provides the values of the city's buildings. `segmentType` is the kind of transport that a building belongs to:
// TruckLoadingArea, TrainStation, SeaPort or Airport. The functions log an error and return nullptr when the sheets
// lack the building.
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
  // Returns the bank of location 0 for a location that has no bank in the sheets.
  virtual std::shared_ptr<const IBankConfiguration> GetBankConfiguration(SegmentType segmentType,
                                                                         LocationType locationType,
                                                                         int locationIndex) const = 0;
};
