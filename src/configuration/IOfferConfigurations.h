#pragma once
#include <cstdint>

#include "configuration/ConfigurationTypes.h"

// Entries count from 0; past the end of a column its last entry counts. Amounts end at 2147483647.

class IDailyRewardConfiguration {
 public:
  virtual ~IDailyRewardConfiguration() = default;
  virtual int64_t GetValue(int entry, DailyRewardConfigType type, int64_t fallback) const = 0;
  virtual int GetValueMax(DailyRewardConfigType type) const = 0;  // number of entries
};

class IWatchAdsConfiguration {
 public:
  virtual ~IWatchAdsConfiguration() = default;
  virtual int64_t GetValue(int entry, WatchAdsConfigTypes type, int64_t fallback) const = 0;
  virtual int GetValueMax(WatchAdsConfigTypes type) const = 0;  // number of entries
  virtual int64_t WatchAdsTimer() const = 0;
  virtual int64_t WatchAdsIntervalInSeconds() const = 0;
  virtual int WatchAdsTruckSegmentUnlockedRequirements() const = 0;
};

class ISpecialOfferConfiguration {
 public:
  virtual ~ISpecialOfferConfiguration() = default;
  virtual int64_t GetValue(int entry, SpecialOfferConfigTypes type, int64_t fallback) const = 0;
  virtual bool GetValue(int entry, SpecialOfferConfigTypes type, bool fallback) const = 0;
  int64_t GetValue(int entry, SpecialOfferConfigTypes type, int fallback) const {
    return GetValue(entry, type, int64_t(fallback));
  }
  virtual int GetValueMax(SpecialOfferConfigTypes type) const = 0;  // number of entries
};

class ISubscriptionConfiguration {
 public:
  virtual ~ISubscriptionConfiguration() = default;
  virtual double GetValue(SubscriptionConfigTypes type, double fallback) const = 0;
  virtual int GetValue(SubscriptionConfigTypes type, int fallback) const = 0;
  virtual bool GetValue(SubscriptionConfigTypes type, bool fallback) const = 0;
};

class IAppRatingConfiguration {
 public:
  virtual ~IAppRatingConfiguration() = default;
  virtual double GetValue(AppRatingTypes type, double fallback) const = 0;
};
