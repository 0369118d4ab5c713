#include "economy/EconomyConfig.h"

#include "economy/CargoManager.h"
#include "economy/ChargeModifications.h"
#include "economy/EconomyController.h"
#include "economy/EconomyMediator.h"
#include "economy/EconomyUpgradesController.h"
#include "economy/OfferCommands.h"
#include "economy/ResourceProxy.h"
#include "runtime/SessionSignals.h"

namespace {

// All that listens has to be there before anything is earned or spent.
class StartEconomyCommand {
 public:
  void Execute() {}

 private:
  Inject<IEconomyController> economy;
  Inject<ChargeModificationController> chargeModifications;
  Inject<EconomyMediator> mediator;
};

}  // namespace

void EconomyConfig::Configure(Context& context) {
  context.Bind<IEconomySignals>().To<IEconomySignals>().AsSingleton();
  context.Bind<IResourceProxy>().To<ResourceProxy>().AsSingleton();
  context.Bind<IChargeModificationProxy>().To<ChargeModificationProxy>().AsSingleton();
  context.Bind<ChargeModificationController>().To<ChargeModificationController>().AsSingleton();
  context.Bind<IEconomyController>().To<EconomyController>().AsSingleton();
  context.Bind<ICargoManager>().To<CargoManager>().AsSingleton();
  context.Bind<IEconomyUpgradesController>().To<EconomyUpgradesController>().AsSingleton();
  context.Bind<EconomyMediator>().To<EconomyMediator>().AsSingleton();
  context.OnSignal<StartSessionSignal>().Run<StartEconomyCommand>().Once();
  context.OnSignal<EconomyExecuteOfferItemSignal>().Run<EconomyExecuteOfferItemCommand>();
  context.OnSignal<EconomyExecuteOfferDefinitionSignal>().Run<EconomyExecuteOfferDefinitionCommand>();
}
