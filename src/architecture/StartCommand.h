#pragma once
#include "base/Context.h"

// Creates singletons that only listen to signals. No other code would ask for them, so they would never exist:
//
//   context.OnSignal<StartSessionSignal>().Run<StartCommand<ShopMediator, SubscriptionMenuMediator>>().Once();
template <class... Listeners>
class StartCommand {
 public:
  void Execute() { (context->Get<Listeners>(), ...); }

 private:
  Inject<Context> context;
};
