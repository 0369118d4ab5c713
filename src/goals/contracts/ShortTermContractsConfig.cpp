/*
 * Wires the contracts together in one context. The proxy, the demands, the controller and the
 * mediator are singletons, so that the parts that inject them share one instance.
 */
#include "goals/contracts/ShortTermContractsConfig.h"

#include "goals/contracts/FinishShortTermContractTaskObserver.h"
#include "goals/contracts/HudShortTermContractHandler.h"
#include "goals/contracts/ShortTermContractsController.h"
#include "goals/contracts/ShortTermContractsMediator.h"
#include "goals/contracts/ShortTermContractsProxy.h"
#include "gui/hud/HudElements.h"

void ShortTermContractsConfig::Configure(Context& context) {
  context.Bind<IShortTermContractsProxy>().To<ShortTermContractsProxy>().AsSingleton();
  context.Bind<ShortTermContractDemands>().To<ShortTermContractDemands>().AsSingleton();
  context.Bind<ShortTermContractsController>().To<ShortTermContractsController>().AsSingleton();
  context.Bind<ShortTermContractsMediator>().To<ShortTermContractsMediator>().AsSingleton();
  // Not a singleton, since an observer stores the component and the connection of the one task
  // that it observes.
  context.Bind<TaskObserverBase>(TaskKind::FinishShortTermContract).To<FinishShortTermContractTaskObserver>();
  AddHudElement<HudShortTermContractHandler>(context, {.onEvent = false});
}
