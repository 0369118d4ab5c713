/*
 * Binds the mediator of the name popup as a singleton.
 */
#include "account/name/ChangeNameConfig.h"

#include "account/name/ChangeNameMediator.h"

void ChangeNameConfig::Configure(Context& context) {
  context.Bind<ChangeNameMediator>().To<ChangeNameMediator>().AsSingleton();
}
