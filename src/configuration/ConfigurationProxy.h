/*
 * Assembles one class behind all configuration interfaces from small templates. RowReader serves
 * tables that are addressed by row alone, SegmentReader serves tables that are first selected by
 * segment and location, and both are instantiated once per enum type. They inherit
 * WrappedConfiguration virtually, so they share one pointer, and WrapConfiguration switches every
 * reader at once. The enum in a call tells the overloads apart, and the using declarations bring
 * those of the separate bases together.
 */
#pragma once
#include <memory>

#include "configuration/ConfigurationDict.h"

// The loaded values, shared by all readers below.
struct WrappedConfiguration {
  // Readers dereference this without a check, so it must not be null. The constructor of
  // ConfigurationProxy sets it, and WrapConfiguration must be given a loaded dictionary.
  std::shared_ptr<const ConfigurationDict> configuration;
};

extern const LookupMessages iapPackageMessages, researchMessages, rainbowBoosterMessages;

// The messages for values that a table lacks. Tables without messages log no missing values.
template <class T>
inline constexpr const LookupMessages* rowMessages = nullptr;
// Each specialization must be declared before rowMessages is first instantiated for its type, so
// they stand ahead of RowReader.
template <>
inline constexpr const LookupMessages* rowMessages<ResearchConfigType> = &researchMessages;
template <>
inline constexpr const LookupMessages* rowMessages<RainbowBoosterConfigType> = &rainbowBoosterMessages;
template <>
inline constexpr const LookupMessages* rowMessages<IapPackagesConfigTypes> = &iapPackageMessages;

using SegmentTablesMember = const SegmentTables ConfigurationDict::*;

// Reads the table of one enum. GetValue is final, while GetValueMax stays open because
// ConfigurationProxy replaces it for IAP packages.
template <class T>
class RowReader : public IRowConfiguration<T>, protected virtual WrappedConfiguration {
 public:
  double GetValue(int row, T type, double fallback) const final {
    return Table().Value(row, int(type), fallback, rowMessages<T>);
  }
  // Returns the number of rows, unlike GetValueMax of SegmentReader, which returns the last level:
  // 25 values give 25 here and 24 there.
  int GetValueMax(T type) const override { return Table().RowCount(int(type)); }

 protected:
  // The cast picks T's table out of the row tables at compile time, so an enum without a table
  // there does not compile.
  const ConfigurationTable& Table() const { return static_cast<const TableOf<T>&>(configuration->rows); }
};

// Only the specialization below is defined. It unpacks the enums of a TablesOf, so the list in
// RowTables decides which row readers ConfigurationProxy gets.
template <class Tables>
class RowReaders;
template <class... Enums>
class RowReaders<TablesOf<Enums...>> : public RowReader<Enums>... {
 public:
  using RowReader<Enums>::GetValue...;
  using RowReader<Enums>::GetValueMax...;
};

// The second parameter names the member of ConfigurationDict to read, so one template serves
// trucks, trains, sea ports and airports.
template <class T, SegmentTablesMember segments>
class SegmentReader : public ISegmentConfigurationDictionary<T>, protected virtual WrappedConfiguration {
 public:
  double GetValue(int segment, int level, T type, double fallback, int locationIndex,
                  LocationType locationType) const final {
    // If Find returns null, the fallback is returned without a log entry. For a segment that is
    // found, a missing column or level is logged.
    const ConfigurationTable* columns = ((*configuration).*segments).Find(segment, locationIndex, locationType);
    return columns ? columns->Value(level, int(type), fallback, &levelMessages) : fallback;
  }
  int GetValueMax(int segment, T type, int locationIndex, LocationType locationType) const final {
    // A segment that is not found gives 0, the same as a segment with a single level.
    const ConfigurationTable* columns = ((*configuration).*segments).Find(segment, locationIndex, locationType);
    return columns ? columns->LastLevel(int(type)) : 0;
  }
  int GetSegmentCount(int locationIndex, LocationType locationType) const final {
    return ((*configuration).*segments).GetSegmentCount(locationIndex, locationType);
  }
  std::span<const CargoType> GetCargoTypes(int segment, int locationIndex, LocationType locationType) const final {
    return CargoTypesOf(segment, locationIndex, locationType);
  }
};

// Without the using declarations a GetValue call on the combined class would be ambiguous, as
// names from several bases do not overload each other. GetSegmentCount and GetCargoTypes have the
// same parameters in all four segment readers and are not merged, so they have to be called
// through the interface of one enum.
template <class... Readers>
class ReadersTogether : public Readers... {
 public:
  using Readers::GetValue...;
  using Readers::GetValueMax...;
};
using SegmentReaders = ReadersTogether<SegmentReader<TruckSegmentConfigType, &ConfigurationDict::trucks>,
                                       SegmentReader<TrainSegmentConfigType, &ConfigurationDict::trains>,
                                       SegmentReader<SeaPortSegmentConfigType, &ConfigurationDict::seaPorts>,
                                       SegmentReader<AirportConfigType, &ConfigurationDict::airPorts>>;

// Implements all configuration interfaces with the values of the sheets that were loaded last. Returns fallbacks before
// the first load.
class ConfigurationProxy final : public IControlConfiguration,
                                 public IEconomyConfiguration,
                                 public IIdleEconomyConfiguration,
                                 public IBoostConfiguration,
                                 public IAdConfiguration,
                                 public IDailyRewardConfiguration,
                                 public IWatchAdsConfiguration,
                                 public ISpecialOfferConfiguration,
                                 public ISubscriptionConfiguration,
                                 public IAppRatingConfiguration,
                                 public ISegmentBuildingConfigurationProvider,
                                 public SegmentReaders,
                                 public RowReaders<RowTables> {
 public:
  ConfigurationProxy();

  void WrapConfiguration(std::shared_ptr<const ConfigurationDict> loaded) { configuration = std::move(loaded); }

  float GetControlValue(ControlTypes type, float fallback) const override;
  bool GetControlValue(ControlTypes type, bool fallback) const override;

  int64_t GetPrice(int level, EconomyType type) const override;
  float GetIdleEconomyValue(int level, IdleEconomyTypes type) const override;

  int BoostTimePerRvWatchSeconds() const override;
  int BoostTimeMaxDurationSeconds() const override;
  float BoostMultiplier() const override;
  double SpeedBoostDurationInSeconds() const override;
  int FreeSpeedBoostReloadDuration() const override;
  float BoostRainbowEnableBird() const override;
  float BoostRainbowEnableDiagonalMovement() const override;
  int BoostRainbowEventBirdUnlockLane() const override;
  float BoostRainbowBirdMoveSpeedMinimum() const override;
  float BoostRainbowBirdMoveSpeedMaximum() const override;
  float BoostRainbowBirdSpawnDelayMinimum() const override;
  float BoostRainbowBirdSpawnDelayMaximum() const override;
  float BoostRainbowBirdSpawnDelayAfterUseMinimum() const override;
  float BoostRainbowBirdSpawnDelayAfterUseMaximum() const override;
  int mockAdDurationInSeconds() const override;

  using RowReaders::GetValue;
  using RowReaders::GetValueMax;
  using SegmentReaders::GetValue;
  using SegmentReaders::GetValueMax;
  int64_t GetValue(int entry, DailyRewardConfigType type, int64_t fallback) const override;
  int GetValueMax(DailyRewardConfigType type) const override;
  int64_t GetValue(int entry, WatchAdsConfigTypes type, int64_t fallback) const override;
  int GetValueMax(WatchAdsConfigTypes type) const override;
  int64_t WatchAdsTimer() const override;
  int64_t WatchAdsIntervalInSeconds() const override;
  int WatchAdsTruckSegmentUnlockedRequirements() const override;
  int64_t GetValue(int entry, SpecialOfferConfigTypes type, int64_t fallback) const override;
  // The type of the fallback selects the overload. A plain int converts equally well to bool and
  // to int64_t, so such a call is ambiguous and needs int64_t{1} or true.
  bool GetValue(int entry, SpecialOfferConfigTypes type, bool fallback) const override;
  int GetValueMax(SpecialOfferConfigTypes type) const override;
  int GetValueMax(IapPackagesConfigTypes type) const override;
  double GetValue(SubscriptionConfigTypes type, double fallback) const override;
  int GetValue(SubscriptionConfigTypes type, int fallback) const override;
  bool GetValue(SubscriptionConfigTypes type, bool fallback) const override;
  double GetValue(AppRatingTypes type, double fallback) const override;

  // This and the next three methods return null when no building matches. Otherwise the pointer
  // keeps showing the values it was created from, even after WrapConfiguration has replaced them.
  std::shared_ptr<const ISalesOfficeConfiguration> GetSalesOfficeConfiguration(SegmentType segmentType,
                                                                               LocationType locationType,
                                                                               int locationIndex) const override;
  std::shared_ptr<const IRestaurantBuildingConfiguration> GetRestaurantConfiguration(SegmentType segmentType,
                                                                                     LocationType locationType,
                                                                                     int locationIndex) const override;
  std::shared_ptr<const IHotelBuildingConfiguration> GetHotelConfiguration(SegmentType segmentType,
                                                                           LocationType locationType,
                                                                           int locationIndex) const override;
  std::shared_ptr<const IBankConfiguration> GetBankConfiguration(SegmentType segmentType, LocationType locationType,
                                                                 int locationIndex) const override;

 private:
  double Boost(CashBoostTypes type, double fallback) const;
  // The template is defined in the .cpp file, so it can be used only there. T must be the enum of
  // the table that the building came from.
  template <class T>
  std::shared_ptr<const ISegmentConfiguration<T>> Found(const Building* building) const;
};
