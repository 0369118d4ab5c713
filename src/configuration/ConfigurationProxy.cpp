/*
 * Answers configuration lookups from the snapshot that ConfigurationProxy currently holds. A
 * typical getter picks a table, passes a row, the enum member as an int, a fallback and a set of
 * log messages to ConfigurationTable::Value, and converts the resulting double to the type its
 * interface promises. Settings with a single value use row 0. Subscription and app rating lookups
 * read the front of the column themselves. Buildings are handed out as pointers that keep the
 * snapshot alive, so they stay usable after a newer configuration is loaded.
 */
#include "configuration/ConfigurationProxy.h"

#include "base/Log.h"
#include "base/Numbers.h"
#include "engine/Formats.h"

// The three texts serve an index below zero, an index past the end and a missing column, in this
// order. The header's extern declaration gives this constant and the next two external linkage,
// which constexpr variables otherwise lack.
constexpr LookupMessages researchMessages{
    "Configuration: Research: Unable to process request for level:", levelMessages.pastTheEnd,
    "ConfigurationDict: Research: Mapped dictionary does not contain key : "};
constexpr LookupMessages iapPackageMessages{
    "Configuration: IAP Packages: Unable to process request for package:",
    "Configuration: IAP Packages: package {0} is outside of defined values for type {1}. Max value will be provided "
    "instead.",
    "ConfigurationDict: IAP Packages: Mapped dictionary does not contain key : "};
constexpr LookupMessages rainbowBoosterMessages{
    "Configuration: Rainbow Booster: Unable to process request for id: ",
    "Configuration: Rainbow Booster: package {0} is outside of defined values for type {1}. Max value will be provided "
    "instead.",
    "ConfigurationDict: Rainbow Booster: Mapped dictionary does not contain key: "};

namespace {

// In the second text {0} becomes the requested index and {1} the name of the member. The first
// text gets the index appended and the third the name, so both end where that value follows.
constexpr LookupMessages priceMessages{
    "Configuration: GetPrice: Unable to process request for level:",
    "Configuration: GetPrice: level {0} is outside of defined values for type {1}. Max value will be provided instead.",
    "ConfigurationDict: GetPrice: Mapped dictionary does not contain key : "};
constexpr LookupMessages boostMessages{
    "Configuration: GetBoostValue: Unable to process request for level:",
    "Configuration: GetBoostValue: level {0} is outside of defined values for type {1}. Max value will be provided "
    "instead.",
    "ConfigurationDict: GetBoostValue: Mapped dictionary does not contain key : "};
constexpr LookupMessages idleEconomyMessages{
    "Configuration: GetIdleEconomyValue: Unable to process request for level:",
    "Configuration: GetIdleEconomyValue: level {0} is outside of defined values for type {1}. Max value will be "
    "provided instead.",
    "ConfigurationDict: GetIdleEconomyValue: Mapped dictionary does not contain key : "};
constexpr LookupMessages specialOfferMessages{
    "Configuration: Special Offer: Unable to process request for package:",
    "Configuration: Special Offer: package {0} is outside of defined values for type {1}. Max value will be provided "
    "instead.",
    "ConfigurationDict: Special Offer: Mapped dictionary does not contain key : "};
constexpr LookupMessages dailyRewardMessages{
    "Configuration: Daily Reward: Unable to process request for package:",
    "Configuration: Daily Reward: package {0} is outside of defined values for type {1}. Max value will be provided "
    "instead.",
    "ConfigurationDict: Daily Reward: Mapped dictionary does not contain key : "};
constexpr LookupMessages watchAdsMessages{
    "Configuration: Watch Ads: Unable to process request for package:",
    "Configuration: Watch Ads: package {0} is outside of defined values for type {1}. Max value will be provided "
    "instead.",
    "ConfigurationDict: Watch Ads: Mapped dictionary does not contain key : "};

// The number of packages that GetValueMax reports when the sheets lack the requested column. A
// column that exists but is empty reports 0.
constexpr int packagesWithoutColumn = 9;

// Amounts of offers are limited to the range of 32-bit numbers.
int64_t Amount(double value) { return Truncate<int32_t>(value); }

}  // namespace

// Starts with a dictionary built from an empty parse, so the pointer is set from the beginning and
// lookups find no columns. The pointer belongs to a virtual base, hence the assignment in the body
// rather than a member initializer.
ConfigurationProxy::ConfigurationProxy() {
  configuration = std::make_shared<const ConfigurationDict>(ParsedConfiguration());
}

// Controls

float ConfigurationProxy::GetControlValue(ControlTypes type, float fallback) const {
  return float(configuration->control.Value(0, int(type), double(fallback), &levelMessages));
}

bool ConfigurationProxy::GetControlValue(ControlTypes type, bool fallback) const {
  // The float argument selects the overload above; a bool would call this one again. Values from 1
  // up mean true, so 0.5 is false.
  return GetControlValue(type, fallback ? 1.f : 0.f) >= 1;
}

// Economy

int64_t ConfigurationProxy::GetPrice(int level, EconomyType type) const {
  // A level past the last row gets the last price, while FallbackPrice covers negative levels and
  // a column that is missing or empty.
  return Truncate(configuration->economy.Value(level, int(type), FallbackPrice, &priceMessages));
}

float ConfigurationProxy::GetIdleEconomyValue(int level, IdleEconomyTypes type) const {
  return float(configuration->idleEconomy.Value(level, int(type), 0, &idleEconomyMessages));
}

// Boosts

double ConfigurationProxy::Boost(CashBoostTypes type, double fallback) const {
  // Every boost setting is read from row 0, so the text for an index past the end is logged here
  // only when the column is empty.
  return configuration->cashBoost.Value(0, int(type), fallback, &boostMessages);
}

int ConfigurationProxy::BoostTimePerRvWatchSeconds() const {
  return Truncate<int32_t>(Boost(CashBoostTypes::TimeAddedPerRVSeconds, 1500));
}
int ConfigurationProxy::BoostTimeMaxDurationSeconds() const {
  return Truncate<int32_t>(Boost(CashBoostTypes::MaxDurationSeconds, 20000));
}
float ConfigurationProxy::BoostMultiplier() const {
  // The value passes through a 32-bit integer before it becomes a float, so a fraction in the
  // sheet does not reach the caller.
  return float(Truncate<int32_t>(Boost(CashBoostTypes::BoostMultiplier, 2)));
}
double ConfigurationProxy::SpeedBoostDurationInSeconds() const {
  return Boost(CashBoostTypes::SpeedBoostDurationSeconds, 180);
}
int ConfigurationProxy::FreeSpeedBoostReloadDuration() const {
  return Truncate<int32_t>(Boost(CashBoostTypes::FreeSpeedBoostReloadDuration, 60));
}
float ConfigurationProxy::BoostRainbowEnableBird() const {
  return float(Boost(CashBoostTypes::BoostRainbowEnableBird, 0));
}
float ConfigurationProxy::BoostRainbowEnableDiagonalMovement() const {
  return float(Boost(CashBoostTypes::BoostRainbowEnableDiagonalMovement, 1));
}
int ConfigurationProxy::BoostRainbowEventBirdUnlockLane() const {
  return Truncate<int32_t>(Boost(CashBoostTypes::BoostRainbowEventBirdUnlockLane, 1));
}
float ConfigurationProxy::BoostRainbowBirdMoveSpeedMinimum() const {
  return float(Boost(CashBoostTypes::BoostRainbowBirdMoveSpeedMinimum, 1));
}
float ConfigurationProxy::BoostRainbowBirdMoveSpeedMaximum() const {
  return float(Boost(CashBoostTypes::BoostRainbowBirdMoveSpeedMaximum, 2));
}
float ConfigurationProxy::BoostRainbowBirdSpawnDelayMinimum() const {
  // Minimum and maximum come from separate columns, so a sheet that sets only one of them is
  // combined with the fallback of the other, here 30 or 45.
  return float(Boost(CashBoostTypes::BoostRainbowBirdSpawnDelayMinimum, 30));
}
float ConfigurationProxy::BoostRainbowBirdSpawnDelayMaximum() const {
  return float(Boost(CashBoostTypes::BoostRainbowBirdSpawnDelayMaximum, 45));
}
float ConfigurationProxy::BoostRainbowBirdSpawnDelayAfterUseMinimum() const {
  return float(Boost(CashBoostTypes::BoostRainbowBirdSpawnDelayAfterUseMinimum, 90));
}
float ConfigurationProxy::BoostRainbowBirdSpawnDelayAfterUseMaximum() const {
  return float(Boost(CashBoostTypes::BoostRainbowBirdSpawnDelayAfterUseMaximum, 120));
}

int ConfigurationProxy::mockAdDurationInSeconds() const {
  return Truncate<int32_t>(
      configuration->various.Value(0, int(VariousTypes::MockAdDurationInSeconds), 5, &levelMessages));
}

// Offers

int64_t ConfigurationProxy::GetValue(int entry, DailyRewardConfigType type, int64_t fallback) const {
  // The fallback takes the same way through double and Amount as a value from the sheet, so it is
  // limited to 32 bits too.
  return Amount(configuration->dailyReward.Value(entry, int(type), double(fallback), &dailyRewardMessages));
}
int ConfigurationProxy::GetValueMax(DailyRewardConfigType type) const {
  // This is a count of rows, so the last entry is one less. A missing column gives 0.
  return configuration->dailyReward.RowCount(int(type));
}

int64_t ConfigurationProxy::GetValue(int entry, WatchAdsConfigTypes type, int64_t fallback) const {
  return Amount(configuration->watchAds.Value(entry, int(type), double(fallback), &watchAdsMessages));
}
int ConfigurationProxy::GetValueMax(WatchAdsConfigTypes type) const {
  return configuration->watchAds.RowCount(int(type));
}
int64_t ConfigurationProxy::WatchAdsTimer() const {
  return GetValue(0, WatchAdsConfigTypes::WatchAdsTimer, int64_t{30});
}
int64_t ConfigurationProxy::WatchAdsIntervalInSeconds() const {
  return GetValue(0, WatchAdsConfigTypes::WatchAdsIntervalInSeconds, int64_t{300});
}
int ConfigurationProxy::WatchAdsTruckSegmentUnlockedRequirements() const {
  return int(GetValue(0, WatchAdsConfigTypes::WatchAdsTruckSegmentUnlockedRequirements, int64_t{5}));
}

int64_t ConfigurationProxy::GetValue(int entry, SpecialOfferConfigTypes type, int64_t fallback) const {
  return Amount(configuration->specialOffer.Value(entry, int(type), double(fallback), &specialOfferMessages));
}
bool ConfigurationProxy::GetValue(int entry, SpecialOfferConfigTypes type, bool fallback) const {
  // int64_t{fallback} selects the overload above; passing the bool on would make this method call
  // itself. The sheet's value is cut to a whole number first, so 0.5 counts as false.
  return GetValue(entry, type, int64_t{fallback}) > 0;
}
int ConfigurationProxy::GetValueMax(SpecialOfferConfigTypes type) const {
  return configuration->specialOffer.RowCount(int(type));
}

int ConfigurationProxy::GetValueMax(IapPackagesConfigTypes type) const {
  // Each row reader has its own Table(), so the base must be named to tell them apart.
  const ConfigurationTable& packages = RowReader<IapPackagesConfigTypes>::Table();
  return packages.Column(int(type)) ? packages.RowCount(int(type)) : packagesWithoutColumn;
}

// Reads the first value directly instead of through ConfigurationTable::Value. The record of
// logged lookups kept there is therefore not used, and a missing or empty column is logged on each
// call.
double ConfigurationProxy::GetValue(SubscriptionConfigTypes type, double fallback) const {
  const ConfigurationTable& subscriptions = configuration->subscriptions;
  const std::vector<double>* column = subscriptions.Column(int(type));
  if (column && !column->empty()) return column->front();
  LogInformation(column ? "Configuration: List does not contain values."
                        : std::string("Configuration: Mapped dictionary does not contain key: ")
                              .append(subscriptions.NameOfMember(int(type))));
  return fallback;
}
int ConfigurationProxy::GetValue(SubscriptionConfigTypes type, int fallback) const {
  return Truncate<int32_t>(GetValue(type, double(fallback)));
}
bool ConfigurationProxy::GetValue(SubscriptionConfigTypes type, bool fallback) const {
  // The int argument selects the int overload, so the value is truncated before the comparison and
  // 0.5 is false.
  return GetValue(type, fallback ? 1 : 0) > 0;
}

// The lookup works as for subscriptions, but a lack is logged as an error rather than as
// information.
double ConfigurationProxy::GetValue(AppRatingTypes type, double fallback) const {
  const ConfigurationTable& appRating = configuration->appRating;
  const std::vector<double>* column = appRating.Column(int(type));
  if (column && !column->empty()) return column->front();
  LogError(column ? "ConfigurationDict: Ranks: list does not contain values"
                  : std::string("ConfigurationDict: Ranks: Mapped dictionary does not contain key : ")
                        .append(appRating.NameOfMember(int(type))));
  return fallback;
}

// Buildings

// The returned pointer shares ownership of the whole configuration, which holds the building's values.
template <class T>
std::shared_ptr<const ISegmentConfiguration<T>> ConfigurationProxy::Found(const Building* building) const {
  if (!building) return nullptr;
  // The cast relies on the caller passing a building from the table that belongs to T. This
  // shared_ptr constructor takes the ownership from its first argument and the address from its
  // second.
  return {configuration, static_cast<const BuildingConfiguration<T>*>(building)};
}

std::shared_ptr<const ISalesOfficeConfiguration> ConfigurationProxy::GetSalesOfficeConfiguration(
    SegmentType segmentType, LocationType locationType, int locationIndex) const {
  return Found<SalesOfficeTypes>(configuration->salesOffices.Find(segmentType, locationType, {locationIndex}));
}
std::shared_ptr<const IRestaurantBuildingConfiguration> ConfigurationProxy::GetRestaurantConfiguration(
    SegmentType segmentType, LocationType locationType, int locationIndex) const {
  return Found<RestaurantTypes>(configuration->restaurants.Find(segmentType, locationType, {locationIndex}));
}
std::shared_ptr<const IHotelBuildingConfiguration> ConfigurationProxy::GetHotelConfiguration(SegmentType segmentType,
                                                                                             LocationType locationType,
                                                                                             int locationIndex) const {
  return Found<HotelTypes>(configuration->hotels.Find(segmentType, locationType, {locationIndex}));
}
std::shared_ptr<const IBankConfiguration> ConfigurationProxy::GetBankConfiguration(SegmentType segmentType,
                                                                                   LocationType locationType,
                                                                                   int locationIndex) const {
  // Banks pass location 0 to Find in addition to the requested one, unlike the three kinds above.
  return Found<BankTypes>(configuration->banks.Find(segmentType, locationType, {locationIndex, 0}));
}
