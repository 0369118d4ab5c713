#include "shop/screen/ShopConfig.h"

#include "runtime/SessionSignals.h"
#include "shop/screen/ShopMediator.h"
#include "shop/subscriptions/SubscriptionMenuMediator.h"

namespace {

class StartShopCommand {
 public:
  void Execute() {}

 private:
  Inject<ShopMediator> shop;
  Inject<SubscriptionMenuMediator> memberships;
  Inject<SubscriptionMenuTriggerMediator> advert;
};

}  // namespace

void ShopConfig::Configure(Context& context) {
  context.Bind<ShopMediator>().To<ShopMediator>().AsSingleton();
  context.Bind<SubscriptionMenuMediator>().To<SubscriptionMenuMediator>().AsSingleton();
  context.Bind<SubscriptionMenuTriggerMediator>().To<SubscriptionMenuTriggerMediator>().AsSingleton();
  context.OnSignal<StartSessionSignal>().Run<StartShopCommand>().Once();
}
