/*
 * Registers the cargo component, makes all users in the context share one look collection and one
 * DragManager, and ties SpawnMoneyShowerCommand to the signal for manual truck placement.
 */
#include "playfield/cargo/CargoConfig.h"

#include "playfield/DeliverySignals.h"
#include "playfield/cargo/CargoMono.h"
#include "playfield/cargo/DragManager.h"
#include "playfield/cargo/SpawnMoneyShowerCommand.h"

void CargoConfig::Configure(Context& context) {
  RegisterComponents<CargoMono>();
  context.Bind<CargoAssetsConfigurationCollection>().To<CargoAssetsConfigurationCollection>().AsSingleton();
  context.Bind<IDragManager>().To<DragManager>().AsSingleton();
  context.OnSignal<TruckCargoPlacedManualSignal>().Run<SpawnMoneyShowerCommand>();
}
