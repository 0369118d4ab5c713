/*
 * Binds the proxy and the mediator under their own types, each as one shared instance.
 */
#include "account/compensation/CompensationConfig.h"

#include "account/compensation/PlayerCompensationMediator.h"

void CompensationConfig::Configure(Context& context) {
  context.Bind<PlayerCompensationProxy>().To<PlayerCompensationProxy>().AsSingleton();
  context.Bind<PlayerCompensationMediator>().To<PlayerCompensationMediator>().AsSingleton();
}
