#include "segments/buildings/BuildingsConfig.h"

#include "segments/buildings/BankBuildingSegment.h"
#include "segments/buildings/BankController.h"
#include "segments/buildings/HotelBuildingSegment.h"
#include "segments/buildings/ParkSegment.h"
#include "segments/buildings/ResearchLabSegment.h"
#include "segments/buildings/RestaurantBuildingSegment.h"
#include "segments/buildings/SalesOfficeSegment.h"

void BuildingsConfig::Configure(Context& context) {
  context.Bind<ISegment>(SegmentType::Hotel).To<HotelBuildingSegment>();
  context.Bind<ISegment>(SegmentType::RestaurantBuilding).To<RestaurantBuildingSegment>();
  context.Bind<ISegment>(SegmentType::SalesOffice).To<SalesOfficeSegment>();
  context.Bind<ISegment>(SegmentType::ResearchLab).To<ResearchLabSegment>();
  context.Bind<ISegment>(SegmentType::Bank).To<BankBuildingSegment>();
  context.Bind<ISegment>(SegmentType::Park).To<ParkSegment>();
  context.Bind<IBankController, BankController>().To<BankController>().AsSingleton();
}
