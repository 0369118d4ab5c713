/*
 * Binds a single localization controller under two interfaces, and the language signals beside it,
 * for use across contexts.
 */
#include "configuration/LocalizationConfig.h"

#include "configuration/LocalizationController.h"

void LocalizationConfig::Configure(Context& context) {
  context.Bind<ILocalizationController, ITexts>().To<LocalizationController>().AsSingleton().CrossContext();
  context.Bind<ILocalizationSignals>().To<ILocalizationSignals>().AsSingleton().CrossContext();
}
