/*
 * Turns the parsed sheets of one load into lookup tables, one for each enumeration of columns or
 * group of segments or buildings. All tables are built while the object is constructed and stay
 * constant afterwards. ConfigurationManager creates a new object for each configuration it applies
 * and hands it to the proxy through a shared pointer.
 */
#pragma once
#include "configuration/IAdConfiguration.h"
#include "configuration/IAirPortSegmentConfiguration.h"
#include "configuration/IAppRatingConfiguration.h"
#include "configuration/IBoostConfiguration.h"
#include "configuration/IContractConfigurations.h"
#include "configuration/IControlConfiguration.h"
#include "configuration/IEconomyConfiguration.h"
#include "configuration/IOfferConfigurations.h"
#include "configuration/IResearchConfiguration.h"
#include "configuration/ISeaPortSegmentConfiguration.h"
#include "configuration/ISegmentBuildingConfigurationProvider.h"
#include "configuration/ISubscriptionConfiguration.h"
#include "configuration/ITrainSegmentConfiguration.h"
#include "configuration/ITropicalIslandEventConfiguration.h"
#include "configuration/ITruckSegmentConfiguration.h"
#include "configuration/SegmentTables.h"

// Gives each enumeration a table type of its own, so that several tables can be bases of one class
// and be told apart by type.
template <class Enum>
struct TableOf : ConfigurationTable {
  explicit TableOf(const ConfigurationColumns& columns) : ConfigurationTable(Of<Enum>(columns)) {}
};
// Inherits one table per enumeration. Converting the object to TableOf<Enum> selects the table at
// compile time, and an enumeration that is listed twice does not compile, because a class can't
// have the same direct base twice.
template <class... Enums>
struct TablesOf : TableOf<Enums>... {
  explicit TablesOf(const ConfigurationColumns& columns) : TableOf<Enums>(columns)... {}
};

// All enumerations of columns that are read through IRowConfiguration. A new one only has to be added here: its table,
// its reader and its binding follow from this list.
using RowTables = TablesOf<ResearchConfigType, RainbowBoosterConfigType, IapPackagesConfigTypes,
                           ShortTermContractConfigType, TropicalIslandEventConfigType, PlayerCompensationConfigType,
                           ContractChallengeConfigType, UnlockCriteriaConfigType, MegaDoublerConfigType,
                           DiscountForAdConfigType, BreakthroughsOfferConfigType, SuperBuildingBoosterConfigTypes>;

// All values of one successful load, found by the members of their enumerations. Immutable.
class ConfigurationDict {
  // Must stay the first data member: members are initialized in the order of their declaration,
  // and the initializers of all tables below read the sheets.
  const ParsedConfiguration sheets;
  template <class Enum>
  ConfigurationTable Generic() const {
    return ConfigurationTable::Of<Enum>(sheets.GenericValueDictionary);
  }

 public:
  explicit ConfigurationDict(ParsedConfiguration parsed);
  // This also rules out moving, so the object stays where it was constructed.
  ConfigurationDict(const ConfigurationDict&) = delete;

  const ConfigurationTable economy = Generic<EconomyType>();
  const ConfigurationTable cashBoost = Generic<CashBoostTypes>();
  const ConfigurationTable various = Generic<VariousTypes>();
  const ConfigurationTable idleEconomy = Generic<IdleEconomyTypes>();
  const ConfigurationTable control = Generic<ControlTypes>();
  const ConfigurationTable dailyReward = Generic<DailyRewardConfigType>();
  const ConfigurationTable watchAds = Generic<WatchAdsConfigTypes>();
  const ConfigurationTable appRating = Generic<AppRatingTypes>();
  const ConfigurationTable subscriptions = Generic<SubscriptionConfigTypes>();
  const ConfigurationTable specialOffer = Generic<SpecialOfferConfigTypes>();
  // Passes the same generic columns to every base, each of which picks those of its own
  // enumeration.
  const RowTables rows{sheets.GenericValueDictionary};

  // Each kind of segment has a sheet group of its own, so equal column names in two groups do not
  // collide.
  const SegmentTables trucks = SegmentTables::Of<TruckSegmentConfigType>(sheets.Trucks.segments);
  const SegmentTables trains = SegmentTables::Of<TrainSegmentConfigType>(sheets.Train.segments);
  const SegmentTables seaPorts = SegmentTables::Of<SeaPortSegmentConfigType>(sheets.SeaPort.segments);
  const SegmentTables airPorts = SegmentTables::Of<AirportConfigType>(sheets.AirPort.segments);

  // Buildings get all the sheets together with the name of their kind.
  const BuildingTables salesOffices = BuildingTables::Of<SalesOfficeTypes>(sheets, "SalesOffice");
  const BuildingTables restaurants = BuildingTables::Of<RestaurantTypes>(sheets, "Restaurant");
  const BuildingTables hotels = BuildingTables::Of<HotelTypes>(sheets, "Hotel");
  const BuildingTables banks = BuildingTables::Of<BankTypes>(sheets, "Bank");
};
