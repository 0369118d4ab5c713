#include "segments/trucks/TrucksConfig.h"

#include "segments/trucks/TruckLoadingZoneSegmentViewMediator.h"
#include "segments/trucks/TruckSectionFactory.h"

void TrucksConfig::Configure(Context& context) {
  RegisterComponents<TruckSection, TruckView, TruckLoadingSlotView, TruckPurchasableLaneView>();
  context.Bind<ISegment>(SegmentType::TruckLoadingArea).To<TruckLoadingZoneSegment>();
  context.Bind<ISegmentViewMediator>(SegmentType::TruckLoadingArea).To<TruckLoadingZoneSegmentViewMediator>();
  context.Bind<TruckLoadingAreaManager>().To<TruckLoadingAreaManager>();
  context.Bind<TruckManager>().To<TruckManager>();
  context.Bind<TruckLoadingAreaViewManager>().To<TruckLoadingAreaViewManager>();
  context.Bind<TruckLoadingOperationLogic>().To<TruckLoadingOperationLogic>();
  context.Bind<ITruckSectionProvider>().To<TruckSectionFactory>().AsSingleton();
  context.Bind<TruckSounds>().To<TruckSounds>().AsSingleton();
}
