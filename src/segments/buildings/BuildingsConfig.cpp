/*
 * Binds for each segment type the model that holds the rules and the mediator that shows it, and
 * registers the view components. Both bindings use the same SegmentType as their key, so a new
 * kind of building needs one line in each group.
 */
#include "segments/buildings/BuildingsConfig.h"

#include "segments/buildings/BankBuildingSegment.h"
#include "segments/buildings/BankController.h"
#include "segments/buildings/BuildingOverlays.h"
#include "segments/buildings/BuildingViewMediators.h"
#include "segments/buildings/HotelBuildingSegment.h"
#include "segments/buildings/ParkSegment.h"
#include "segments/buildings/ParkSegmentViewMediator.h"
#include "segments/buildings/ResearchLabSegment.h"

void BuildingsConfig::Configure(Context& context) {
  RegisterComponents<BuildingSegmentView, BuildingOverlayManagerMV, BuildingOverlayLockedMV, BuildingOverlayUnlockedMV,
                     BuildingOverlayConstructionInProgressMV>();
  context.Bind<ISegment>(SegmentType::Hotel).To<HotelBuildingSegment>();
  context.Bind<ISegment>(SegmentType::RestaurantBuilding).To<RestaurantBuildingSegment>();
  context.Bind<ISegment>(SegmentType::SalesOffice).To<SalesOfficeSegment>();
  context.Bind<ISegment>(SegmentType::ResearchLab).To<ResearchLabSegment>();
  context.Bind<ISegment>(SegmentType::Bank).To<BankBuildingSegment>();
  context.Bind<ISegment>(SegmentType::Park).To<ParkSegment>();
  // Each mediator casts the segment to its own model class, so these lines must pair with the
  // segment bindings above. A mismatch would show up only at run time, as a failed cast.
  context.Bind<ISegmentViewMediator>(SegmentType::Hotel).To<HotelViewMediator>();
  context.Bind<ISegmentViewMediator>(SegmentType::RestaurantBuilding).To<RestaurantViewMediator>();
  context.Bind<ISegmentViewMediator>(SegmentType::SalesOffice).To<SalesOfficeViewMediator>();
  context.Bind<ISegmentViewMediator>(SegmentType::ResearchLab).To<ResearchLabViewMediator>();
  context.Bind<ISegmentViewMediator>(SegmentType::Bank).To<BankViewMediator>();
  context.Bind<ISegmentViewMediator>(SegmentType::Park).To<ParkSegmentViewMediator>();
  // A singleton, so that the table of views is loaded once and not again for each mediator.
  context.Bind<BuildingViewProvider>().To<BuildingViewProvider>().AsSingleton();
  // Bound under the interface and the class, so that users of either name get the bank controller.
  context.Bind<IBankController, BankController>().To<BankController>().AsSingleton();
}
