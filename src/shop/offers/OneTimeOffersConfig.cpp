#include "shop/offers/OneTimeOffersConfig.h"

#include "architecture/StartCommand.h"
#include "gui/hud/HudElements.h"
#include "runtime/SessionSignals.h"
#include "shop/hud/HudSpecialOffersHandler.h"

void OneTimeOffersConfig::Configure(Context& context) {
  context.Bind<IOneTimeOfferProxy, OneTimeOfferProxy>().To<OneTimeOfferProxy>().AsSingleton();
  context.Bind<OneTimeOfferMediator>().To<OneTimeOfferMediator>().AsSingleton();
  context.Bind<OneTimeOfferTriggerMediator>().To<OneTimeOfferTriggerMediator>().AsSingleton();
  context.Bind<StartupPopupChainMediator>().To<StartupPopupChainMediator>().AsSingleton();
  context.Bind<TappedOffers>().To<TappedOffers>().AsSingleton();
  context.OnSignal<StartSessionSignal>()
      .Run<StartCommand<StartupPopupChainMediator, OneTimeOfferMediator, OneTimeOfferTriggerMediator>>()
      .Once();
  AddHudElement<HudSpecialOffersHandler>(context);
}
