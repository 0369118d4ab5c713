#include "playfield/cargo/CargoConfig.h"

#include "economy/DeliverySignals.h"
#include "playfield/cargo/CargoManager.h"
#include "playfield/cargo/CargoMono.h"
#include "playfield/cargo/DragManager.h"
#include "playfield/cargo/SpawnMoneyShowerCommand.h"

void CargoConfig::Configure(Context& context) {
  RegisterComponents<CargoMono>();
  context.Bind<CargoAssetsConfigurationCollection>().To<CargoAssetsConfigurationCollection>().AsSingleton();
  context.Bind<ICargoManager>().To<CargoManager>().AsSingleton();
  context.Bind<IDragManager>().To<DragManager>().AsSingleton();
  context.OnSignal<TruckCargoPlacedManualSignal>().Run<SpawnMoneyShowerCommand>();
}
