/*
 * Gives read access to the subscription settings by key, with a fallback supplied by the caller.
 * Unlike segment values, these have no level or location.
 */
#pragma once

enum class SubscriptionConfigTypes {
  SubscriptionEnabled,
  SubscriptionDurationSeconds,
  SubscriptionOfferPriority,
  SubscriptionButtonIconIndex,
  SubscriptionGraphicStyle,
  SubscriptionUseQuarterly,
  SubscriptionAdsBoosterRemainsInActivation,
  SubscriptionAdsBoosterRemainsInHud,
  SubscriptionAdsBoosterBoostsAreRemoved,
  SubscriptionAdvertisementShowAfterIdleCash,
  SubscriptionAdvertisementShowAfterTutorial,
  SubscriptionAdvertisementShowOnFirstStart,
  SubscriptionAdvertisementShowAmountPerDay,
  SubscriptionAdvertisementShowAmountIntervalInDays,
  SubscriptionAdvertisementShowMaxDays,
  SubscriptionIdleTimeExtendDurationInMinutes
};

class ISubscriptionConfiguration {
 public:
  virtual ~ISubscriptionConfiguration() = default;
  /* The type of the fallback picks the overload: 0.0 reads a double, 0 an int and false a bool.
     Write the literal in the type that the caller expects, because 0 and 0.0 call different
     functions. */
  virtual double GetValue(SubscriptionConfigTypes type, double fallback) const = 0;
  virtual int GetValue(SubscriptionConfigTypes type, int fallback) const = 0;
  virtual bool GetValue(SubscriptionConfigTypes type, bool fallback) const = 0;
};
