/*
 * Binds the controllers and mediators for videos as singletons and adds the HUD elements that go
 * with them.
 */
#include "shop/videos/VideosConfig.h"

#include "gui/hud/HudElements.h"
#include "shop/hud/HudOfferHandlers.h"

void VideosConfig::Configure(Context& context) {
  // Bound under both types, as SkipAdsController asks for the class and the mediators for the
  // interface.
  context.Bind<ISkipAdsProxy, SkipAdsProxy>().To<SkipAdsProxy>().AsSingleton();
  context.Bind<ISkipAdsController>().To<SkipAdsController>().AsSingleton();
  context.Bind<WatchAdsController>().To<WatchAdsController>().AsSingleton();
  context.Bind<DiscountForAdMediator>().To<DiscountForAdMediator>().AsSingleton();
  context.Bind<SkipAdSpentNotice>().To<SkipAdSpentNotice>().AsSingleton();
  context.Bind<WatchAdsMenuMediator>().To<WatchAdsMenuMediator>().AsSingleton();
  AddHudElement<HudDiscountForAdsHandler>(context);
  AddHudElement<HudWatchAdsHandler>(context);
  AddHudElement<HudSubscriptionHandler>(context, {.onEvent = false});
}
