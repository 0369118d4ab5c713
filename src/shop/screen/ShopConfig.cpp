/*
 * Binds the shop's three mediators as singletons and starts them together by one command when a
 * session starts.
 */
#include "shop/screen/ShopConfig.h"

#include "architecture/StartCommand.h"
#include "runtime/SessionSignals.h"
#include "shop/screen/ShopMediator.h"
#include "shop/subscriptions/SubscriptionMenuMediator.h"

void ShopConfig::Configure(Context& context) {
  context.Bind<ShopMediator>().To<ShopMediator>().AsSingleton();
  context.Bind<SubscriptionMenuMediator>().To<SubscriptionMenuMediator>().AsSingleton();
  context.Bind<SubscriptionMenuTriggerMediator>().To<SubscriptionMenuTriggerMediator>().AsSingleton();
  // The command runs for the first StartSessionSignal only, so later ones don't start the
  // mediators again.
  context.OnSignal<StartSessionSignal>()
      .Run<StartCommand<ShopMediator, SubscriptionMenuMediator, SubscriptionMenuTriggerMediator>>()
      .Once();
}
