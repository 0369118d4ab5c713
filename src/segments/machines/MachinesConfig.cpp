/*
 * Registers the component classes of the machines, then binds each injected type to the class that
 * provides it. Most bindings make a new object for each injection, because cranes, belts and drop
 * zones keep state of their own.
 */
#include "segments/machines/MachinesConfig.h"

#include "segments/machines/CargoTransporterJobsController.h"
#include "segments/machines/CargoTransporterManager.h"
#include "segments/machines/CargoTransporterView.h"
#include "segments/machines/CharacterSkinView.h"
#include "segments/machines/ConveyorManager.h"
#include "segments/machines/ConveyorViewManager.h"
#include "segments/machines/CraneModel.h"
#include "segments/machines/CraneView.h"
#include "segments/machines/DropZoneIndicator.h"
#include "segments/machines/VehicleInfoBoard.h"
#include "segments/machines/VehicleSectionPool.h"
#include "segments/machines/VehicleSounds.h"

void MachinesConfig::Configure(Context& context) {
  RegisterComponents<CargoTransporterView, CharacterSkinView, ConveyorView, CraneView, DropZoneIndicatorView,
                     PriceTagView, VehicleInfoBoard, VehicleSection>();
  context.Bind<ICraneModel>().To<CraneModel>();
  // Types without a separate interface are bound to themselves, so that they can be injected too.
  context.Bind<CargoTransporterJobsController>().To<CargoTransporterJobsController>();
  context.Bind<CargoTransporterManager>().To<CargoTransporterManager>();
  context.Bind<IConveyorManager>().To<ConveyorManager>();
  context.Bind<IConveyorViewManager>().To<ConveyorViewManager>();
  context.Bind<DropZoneIndicatorController>().To<DropZoneIndicatorController>();
  // AsSingleton makes all users share one object, unlike the bindings above.
  context.Bind<VehicleSectionPool>().To<VehicleSectionPool>().AsSingleton();
  context.Bind<VehicleSounds>().To<VehicleSounds>().AsSingleton();
}
