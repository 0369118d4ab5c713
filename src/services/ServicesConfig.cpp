/*
 * Chooses the local implementation for each outside service, so that the rest of the game asks
 * only for interfaces. The bindings are singletons across contexts, which lets contexts share one
 * store or one time zone. Analytics is bound once per destination, with the destination as the
 * key.
 */
#include "services/ServicesConfig.h"

#include "services/InternetReachabilityCheck.h"
#include "services/LocalAnalyticsService.h"
#include "services/LocalGameServices.h"
#include "services/LocalNotificationService.h"
#include "services/LocalRemoteConfigurationService.h"
#include "services/LocalRewardedVideoNetwork.h"
#include "services/LocalStore.h"
#include "services/LocalTimeZone.h"

namespace {

// The destination is a template parameter because it also selects the class, not just the key.
// Each destination therefore gets a singleton of its own, and a new one needs its own call in
// Configure.
template <AnalyticsDestination Destination>
void BindAnalytics(Context& context) {
  context.Bind<IAnalyticsService>(Destination).To<LocalAnalyticsServiceFor<Destination>>().AsSingleton().CrossContext();
}

}  // namespace

void ServicesConfig::Configure(Context& context) {
  context.Bind<IStore>().To<LocalStore>().AsSingleton().CrossContext();
  context.Bind<IRewardedVideoNetwork>().To<LocalRewardedVideoNetwork>().AsSingleton().CrossContext();
  context.Bind<IGameServices>().To<LocalGameServices>().AsSingleton().CrossContext();
  context.Bind<IRemoteConfigurationService>().To<LocalRemoteConfigurationService>().AsSingleton().CrossContext();
  context.Bind<INotificationService>().To<LocalNotificationService>().AsSingleton().CrossContext();
  context.Bind<ITimeZone>().To<LocalTimeZone>().AsSingleton().CrossContext();
  BindAnalytics<AnalyticsDestination::AppAnalytics>(context);
  BindAnalytics<AnalyticsDestination::Attribution>(context);
  BindAnalytics<AnalyticsDestination::SessionAnalytics>(context);
  BindAnalytics<AnalyticsDestination::SocialAppEvents>(context);
  RegisterComponents<InternetReachabilityCheck>();
}
