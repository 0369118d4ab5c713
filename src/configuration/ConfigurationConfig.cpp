/*
 * Binds the loading classes and the configuration interfaces as singletons across contexts. One
 * ConfigurationProxy stands behind all the value interfaces, so a configuration that the manager
 * wraps in it reaches every reader at once.
 */
#include "configuration/ConfigurationConfig.h"

#include "configuration/ConfigurationManager.h"

namespace {

// The type_identity argument carries no data. It only lets the compiler deduce the enumerations in
// RowTables, so that each gets its IRowConfiguration binding without a RowTables object, which
// would need columns to be constructed.
template <class... Enums>
void BindProxy(Context& context, std::type_identity<TablesOf<Enums...>>) {
  context
      .Bind<ConfigurationProxy, IControlConfiguration, IEconomyConfiguration, IIdleEconomyConfiguration,
            IBoostConfiguration, IAdConfiguration, ITruckSegmentConfigurationDictionary,
            ITrainSegmentConfigurationDictionary, ISeaPortSegmentConfigurationDictionary,
            IAirPortSegmentConfigurationDictionary, ISegmentBuildingConfigurationProvider, IAppRatingConfiguration,
            ISpecialOfferConfiguration, IDailyRewardConfiguration, ISubscriptionConfiguration, IWatchAdsConfiguration,
            IRowConfiguration<Enums>...>()
      .template To<ConfigurationProxy>()
      .AsSingleton()
      .CrossContext();
}

}  // namespace

void ConfigurationConfig::Configure(Context& context) {
  context.Bind<IConfigurationManager>().To<ConfigurationManager>().AsSingleton().CrossContext();
  context.Bind<ConfigurationIO>().To<ConfigurationIO>().AsSingleton().CrossContext();
  context.Bind<ConfigSandbox>().To<ConfigSandbox>().AsSingleton().CrossContext();
  BindProxy(context, std::type_identity<RowTables>());
}
