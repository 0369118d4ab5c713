/*
 * Wires up the economy: which class answers for which interface, and which command runs on which
 * signal. The classes are bound as singletons, so state such as caches, pending purchases and
 * signal connections exists once. A command on the first StartSessionSignal starts the listeners
 * that have to be in place before money moves. Further signals run commands for offers, cargo
 * upgrades and idle gains.
 */
#include "economy/EconomyConfig.h"

#include "architecture/StartCommand.h"
#include "economy/BoosterController.h"
#include "economy/CargoManager.h"
#include "economy/ChargeModifications.h"
#include "economy/DeficiencyMediator.h"
#include "economy/EconomyController.h"
#include "economy/EconomyMediator.h"
#include "economy/EconomyUpgradesController.h"
#include "economy/IdleCashProxy.h"
#include "economy/IdleEconomyManager.h"
#include "economy/IdleGainsCommands.h"
#include "economy/InactiveLocationsIncome.h"
#include "economy/MetricProxy.h"
#include "economy/OfferCommands.h"
#include "economy/ResourceProxy.h"
#include "economy/SpeedBoostManager.h"
#include "economy/SuperBuildingBoosterController.h"
#include "economy/UnlockCriteria.h"
#include "economy/UpgradeCargoCommand.h"
#include "runtime/SessionSignals.h"

void EconomyConfig::Configure(Context& context) {
  context.Bind<IEconomySignals>().To<IEconomySignals>().AsSingleton();
  context.Bind<IResourceProxy>().To<ResourceProxy>().AsSingleton();
  context.Bind<IChargeModificationProxy>().To<ChargeModificationProxy>().AsSingleton();
  // Works through signals alone, so it is bound to its own class and listed in the start command
  // below.
  context.Bind<ChargeModificationController>().To<ChargeModificationController>().AsSingleton();
  context.Bind<IEconomyController>().To<EconomyController>().AsSingleton();
  // A single instance also means a single association table and a single record of what was
  // already logged.
  context.Bind<ICargoManager>().To<CargoManager>().AsSingleton();
  context.Bind<IEconomyUpgradesController>().To<EconomyUpgradesController>().AsSingleton();
  context.Bind<IIdleEconomyManager>().To<IdleEconomyManager>().AsSingleton();
  context.Bind<IIdleTimeExtendProxy>().To<IdleTimeExtendProxy>().AsSingleton();
  context.Bind<IIdleCashProxy>().To<IdleCashProxy>().AsSingleton();
  context.Bind<IMetricProxy>().To<MetricProxy>().AsSingleton();
  context.Bind<IUnlockCriteriaProxy>().To<UnlockCriteriaProxy>().AsSingleton();
  context.Bind<UnlockCriteriaController>().To<UnlockCriteriaController>().AsSingleton();
  context.Bind<InactiveLocationsIncome>().To<InactiveLocationsIncome>().AsSingleton();
  // Both types lead to the same object, so users of the interface and of the class see the same
  // state.
  context.Bind<IBoosterProxy, BoosterProxy>().To<BoosterProxy>().AsSingleton();
  context.Bind<BoosterController>().To<BoosterController>().AsSingleton();
  context.Bind<ISuperBuildingBoosterProxy>().To<SuperBuildingBoosterController>().AsSingleton();
  // The two boosts share one template but are separate types, so each has an instance of its own.
  context.Bind<ISpeedBoostManager>().To<SpeedBoostManager<ISpeedBoostManager>>().AsSingleton();
  context.Bind<IRainbowBoostManager>().To<SpeedBoostManager<IRainbowBoostManager>>().AsSingleton();
  context.Bind<EconomyMediator>().To<EconomyMediator>().AsSingleton();
  // Must exist only once: with a second instance, each deficiency signal would be answered twice,
  // from two separate lists of pending purchases.
  context.Bind<DeficiencyMediator>().To<DeficiencyMediator>().AsSingleton();
  // These listeners must exist before money is earned or spent.
  context.OnSignal<StartSessionSignal>()
      .Run<StartCommand<IEconomyController, ChargeModificationController, BoosterController, ISuperBuildingBoosterProxy,
                        EconomyMediator, DeficiencyMediator>>()
      .Once();
  context.OnSignal<EconomyExecuteOfferItemSignal>().Run<EconomyExecuteOfferItemCommand>();
  context.OnSignal<EconomyExecuteOfferDefinitionSignal>().Run<EconomyExecuteOfferDefinitionCommand>();
  context.OnSignal<UpgradeCargoSignal>().Run<UpgradeCargoCommand>();
  // A newly calculated idle time and the return from a pause lead to the same command; processing
  // the gains is a separate step with its own signal.
  context.OnSignal<IdleTimeCalculatedSignal>().Run<CalculateIdleGainsCommand>();
  context.OnSignal<ApplicationUnPausedSignal>().Run<CalculateIdleGainsCommand>();
  context.OnSignal<ProcessIdleGainsSignal>().Run<ProcessIdleGainsCommand>();
}
