/*
 * Binds the proxy by its interface and the controller by its own class, both as singletons.
 */
#include "goals/events/SpecialEventsConfig.h"

#include "goals/events/SpecialEventController.h"

void SpecialEventsConfig::Configure(Context& context) {
  context.Bind<ISpecialEventProxy>().To<SpecialEventProxy>().AsSingleton();
  context.Bind<SpecialEventController>().To<SpecialEventController>().AsSingleton();
}
