#pragma once
#include "base/Context.h"

// Makes singletons that only listen, and that nobody else would ask for:
//
//   context.OnSignal<StartSessionSignal>().Run<StartCommand<ShopMediator, SubscriptionMenuMediator>>().Once();
template <class... Listeners>
class StartCommand {
 public:
  void Execute() { (context->Get<Listeners>(), ...); }

 private:
  Inject<Context> context;
};
