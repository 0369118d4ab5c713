#include "playfield/cargo/CargoConfig.h"

#include "playfield/cargo/CargoManager.h"
#include "playfield/cargo/CargoMono.h"
#include "playfield/cargo/DragManager.h"

void CargoConfig::Configure(Context& context) {
  RegisterComponents<CargoMono>();
  context.Bind<CargoAssetsConfigurationCollection>().To<CargoAssetsConfigurationCollection>().AsSingleton();
  context.Bind<ICargoManager>().To<CargoManager>().AsSingleton();
  context.Bind<IDragManager>().To<DragManager>().AsSingleton();
}
