/*
 * Declares how rewards, ads, offers, packages, compensations and unlock criteria are read. Three
 * of the readers are classes of their own that return whole numbers, and the rest use
 * IRowConfiguration and return double. In both cases a caller takes the number of entries from
 * GetValueMax and then reads the columns of an entry with the same index.
 */
#pragma once
#include <cstdint>

#include "configuration/IRowConfiguration.h"

// IDailyRewardConfiguration, IWatchAdsConfiguration and ISpecialOfferConfiguration count entries from 0. Past the end
// of a column they return its last entry. Values are limited to the range of 32-bit numbers.

enum class DailyRewardConfigType {
  DailyRewardId,
  DailyRewardRewardType,
  DailyRewardRewardAmount,
  DailyRewardRewardParam1,
  DailyRewardRewardParam2
};

class IDailyRewardConfiguration {
 public:
  virtual ~IDailyRewardConfiguration() = default;
  virtual int64_t GetValue(int entry, DailyRewardConfigType type, int64_t fallback) const = 0;
  // The last valid entry is one less than this: with 7 entries it is 6, and entry 7 would return
  // entry 6 once more.
  virtual int GetValueMax(DailyRewardConfigType type) const = 0;  // number of entries
};

enum class WatchAdsConfigTypes {
  WatchAdsId,
  WatchAdsEnabled,
  WatchAdsStyle,
  WatchAdsRewardType,
  WatchAdsRewardAmount,
  WatchAdsTimer,
  WatchAdsIntervalInSeconds,
  WatchAdsTruckSegmentUnlockedRequirements
};

class IWatchAdsConfiguration {
 public:
  virtual ~IWatchAdsConfiguration() = default;
  virtual int64_t GetValue(int entry, WatchAdsConfigTypes type, int64_t fallback) const = 0;
  virtual int GetValueMax(WatchAdsConfigTypes type) const = 0;  // number of entries
  // This and the next two functions take no fallback, so the implementing class decides what a
  // missing value yields.
  virtual int64_t WatchAdsTimer() const = 0;
  virtual int64_t WatchAdsIntervalInSeconds() const = 0;
  virtual int WatchAdsTruckSegmentUnlockedRequirements() const = 0;
};

enum class SpecialOfferConfigTypes {
  SpecialOfferId,
  SpecialOfferEnabled,
  SpecialOfferRequirementType,
  SpecialOfferRequiredEventId,
  SpecialOfferPriority,
  SpecialOfferAutoOpenOverallTimeInMins,
  SpecialOfferAutoOpenIntervalInMins,
  SpecialOfferAvailabilityDurationInMins,
  SpecialOfferValueFactor,
  SpecialOfferStyle,
  SpecialOfferRewardType,
  SpecialOfferRewardAmount,
  SpecialOfferRewardParam1,
  SpecialOfferRewardParam2,
  SpecialOfferHUDMaxIcons,
  SpecialOfferAutoPopupMaxPopups
};

class ISpecialOfferConfiguration {
 public:
  virtual ~ISpecialOfferConfiguration() = default;
  virtual int64_t GetValue(int entry, SpecialOfferConfigTypes type, int64_t fallback) const = 0;
  virtual bool GetValue(int entry, SpecialOfferConfigTypes type, bool fallback) const = 0;
  // Takes int fallbacks such as a literal 0, which convert equally well to int64_t and bool and
  // would make the call ambiguous without this overload. A derived class that overrides GetValue
  // hides it for calls through the derived type, unless it adds a using declaration.
  int64_t GetValue(int entry, SpecialOfferConfigTypes type, int fallback) const {
    // The cast selects the virtual int64_t overload; passing the int unchanged would call this
    // function again without end.
    return GetValue(entry, type, int64_t(fallback));
  }
  virtual int GetValueMax(SpecialOfferConfigTypes type) const = 0;  // number of entries
};

enum class IapPackagesConfigTypes { PackagesHardCurrency };
// GetValueMax returns 9 when the sheets lack the column.
using IIapPackagesConfiguration = IRowConfiguration<IapPackagesConfigTypes>;

enum class BreakthroughsOfferConfigType {
  BreakthroughsOfferId,
  BreakthroughsOfferHardCurrencyCost,
  BreakthroughsOfferOfferAmount
};
using IBreakthroughsOfferConfiguration = IRowConfiguration<BreakthroughsOfferConfigType>;

enum class PlayerCompensationConfigType {
  PlayerCompensationThresholdID,
  PlayerCompensationThresholdValue,
  PlayerCompensationRewardThresholdID,
  PlayerCompensationRewardType,
  PlayerCompensationRewardAmount,
  PlayerCompensationRewardParam1,
  PlayerCompensationRewardParam2,
  PlayerCompensationRewardParam3,
  PlayerCompensationConfirmButtonDelay
};
using IPlayerCompensationConfiguration = IRowConfiguration<PlayerCompensationConfigType>;

enum class UnlockCriteriaConfigType {
  UnlockCriteriaTypeID,
  UnlockCriteriaGroupID,
  UnlockCriteriaLocationIndex,
  UnlockCriteriaSegmentType,
  UnlockCriteriaSegmentCount,
  UnlockCriteriaVehicleCount
};
using IUnlockCriteriaConfiguration = IRowConfiguration<UnlockCriteriaConfigType>;
