#include "segments/machines/MachinesConfig.h"

#include "segments/machines/CharacterSkinView.h"
#include "segments/machines/ConveyorManager.h"
#include "segments/machines/ConveyorViewManager.h"
#include "segments/machines/CraneModel.h"
#include "segments/machines/CraneView.h"
#include "segments/machines/DropZoneIndicator.h"

void MachinesConfig::Configure(Context& context) {
  RegisterComponents<CharacterSkinView, ConveyorView, CraneView, CranePriceTag, DropZoneIndicatorView>();
  context.Bind<ICraneModel>().To<CraneModel>();
  context.Bind<IConveyorManager>().To<ConveyorManager>();
  context.Bind<IConveyorViewManager>().To<ConveyorViewManager>();
  context.Bind<DropZoneIndicatorController>().To<DropZoneIndicatorController>();
}
