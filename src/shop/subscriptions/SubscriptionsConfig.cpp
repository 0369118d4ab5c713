#include "shop/subscriptions/SubscriptionsConfig.h"

void SubscriptionsConfig::Configure(Context& context) {
  context.Bind<ISubscriptionsSignals>().To<ISubscriptionsSignals>().AsSingleton();
  context.Bind<ISubscriptionsController>().To<SubscriptionsController>().AsSingleton();
  context.Bind<SubscriptionsBoostersController>().To<SubscriptionsBoostersController>().AsSingleton();
  context.Bind<SubscriptionsIdleTimeController>().To<SubscriptionsIdleTimeController>().AsSingleton();
}
