#include "configuration/ConfigurationConfig.h"

#include "configuration/ConfigurationManager.h"

void ConfigurationConfig::Configure(Context& context) {
  context.Bind<IConfigurationManager>().To<ConfigurationManager>().AsSingleton().CrossContext();
  context.Bind<ConfigurationIO>().To<ConfigurationIO>().AsSingleton().CrossContext();
  context.Bind<ConfigSandbox>().To<ConfigSandbox>().AsSingleton().CrossContext();
  context
      .Bind<ConfigurationProxy, IControlConfiguration, IEconomyConfiguration, IIdleEconomyConfiguration,
            IBoostConfiguration, IAdConfiguration, ITruckSegmentConfigurationDictionary,
            ITrainSegmentConfigurationDictionary, ISeaPortSegmentConfigurationDictionary,
            IAirPortSegmentConfigurationDictionary, ISegmentBuildingConfigurationProvider, IAppRatingConfiguration,
            ISpecialOfferConfiguration, IDailyRewardConfiguration, ISubscriptionConfiguration, IWatchAdsConfiguration,
            IIapPackagesConfiguration, IMegaDoublerConfiguration, IResearchConfiguration,
            IBreakthroughsOfferConfiguration, IDiscountForAdConfiguration, ISuperBuildingBoosterConfiguration,
            IRainbowBoosterConfiguration, IShortTermContractConfiguration, ITropicalIslandEventConfiguration,
            IPlayerCompensationConfiguration, IContractChallengeConfiguration, IUnlockCriteriaConfiguration>()
      .To<ConfigurationProxy>()
      .AsSingleton()
      .CrossContext();
}
