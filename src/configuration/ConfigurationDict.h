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

// All values of one successful load, under the members of their enumerations. Never changes.
class ConfigurationDict {
  const ParsedConfiguration sheets;
  template <class Enum>
  ConfigurationTable Generic() const {
    return ConfigurationTable::Of<Enum>(sheets.GenericValueDictionary);
  }

 public:
  explicit ConfigurationDict(ParsedConfiguration parsed);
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
  const ConfigurationTable megaDoubler = Generic<MegaDoublerConfigType>();
  const ConfigurationTable discountForAd = Generic<DiscountForAdConfigType>();
  const ConfigurationTable superBuildingBooster = Generic<SuperBuildingBoosterConfigTypes>();
  const ConfigurationTable breakthroughsOffer = Generic<BreakthroughsOfferConfigType>();
  const ConfigurationTable iapPackages = Generic<IapPackagesConfigTypes>();
  const ConfigurationTable research = Generic<ResearchConfigType>();
  const ConfigurationTable rainbowBooster = Generic<RainbowBoosterConfigType>();
  const ConfigurationTable shortTermContract = Generic<ShortTermContractConfigType>();
  const ConfigurationTable tropicalIslandEvent = Generic<TropicalIslandEventConfigType>();
  const ConfigurationTable playerCompensation = Generic<PlayerCompensationConfigType>();
  const ConfigurationTable contractChallenge = Generic<ContractChallengeConfigType>();
  const ConfigurationTable unlockCriteria = Generic<UnlockCriteriaConfigType>();

  const SegmentTables trucks = SegmentTables::Of<TruckSegmentConfigType>(sheets.Trucks.segments);
  const SegmentTables trains = SegmentTables::Of<TrainSegmentConfigType>(sheets.Train.segments);
  const SegmentTables seaPorts = SegmentTables::Of<SeaPortSegmentConfigType>(sheets.SeaPort.segments);
  const SegmentTables airPorts = SegmentTables::Of<AirportConfigType>(sheets.AirPort.segments);

  const BuildingTables salesOffices = BuildingTables::Of<SalesOfficeTypes>(sheets, "SalesOffice");
  const BuildingTables restaurants = BuildingTables::Of<RestaurantTypes>(sheets, "Restaurant");
  const BuildingTables hotels = BuildingTables::Of<HotelTypes>(sheets, "Hotel");
  const BuildingTables banks = BuildingTables::Of<BankTypes>(sheets, "Bank");
};
