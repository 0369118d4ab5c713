/*
 * Lets a single BackendController serve all who ask for IBackendController.
 */
#include "account/backend/BackendConfig.h"

#include "account/backend/BackendController.h"

void BackendConfig::Configure(Context& context) {
  context.Bind<IBackendController>().To<BackendController>().AsSingleton();
}
