/*
 * Connects the signals that ask for a building's window with the screens that answer them. Each
 * AddScreen names a signal, a screen and the function that receives the signal's arguments, and
 * some add a filter. For requirements and construction the lab has a layout of its own, so the
 * same screen class is added twice under filters that exclude each other.
 */
#include "segments/buildings/screens/BuildingScreensConfig.h"

#include "gui/Screens.h"
#include "playfield/IHotelSegment.h"
#include "segments/buildings/BuildingSignals.h"
#include "segments/buildings/RestaurantBuildingSegment.h"
#include "segments/buildings/research/PopupCollectResearchPointsMV.h"
#include "segments/buildings/research/ResearchScreenMV.h"
#include "segments/buildings/screens/BuildingConstructionScreenMV.h"
#include "segments/buildings/screens/BuildingRequesitesScreenMV.h"
#include "segments/buildings/screens/BuildingUpgradeScreens.h"
#include "segments/buildings/screens/CargoShopMV.h"
#include "segments/buildings/screens/WorldMapBankUpgradeScreenMV.h"

void BuildingScreensConfig::Configure(Context& context) {
  // These are parts inside the screens, not windows, so no signal opens them.
  RegisterComponents<BuildingUpgradeMV, StatUpgradeMV, ParameterIndicatorMV, CargoShopElementMV, CargoUpgradeMV>();

  // The open parameter pack lets the filter accept whatever arguments follow the type, here the
  // unlock conditions.
  const auto isLab = [](BuildingType type, const auto&...) { return type == BuildingType::Lab; };
  const auto isOther = [](BuildingType type, const auto&...) { return type != BuildingType::Lab; };
  const auto requisites = &BuildingRequesitesScreenMV::AttachTo;
  // With empty options this entry serves the buildings other than the lab, and the next one names
  // the lab's layout. Were the filters to overlap, one signal would match both entries.
  AddScreen<OpenBuildingRequesitesScreenSignal>(context, requisites, {}, isOther);
  AddScreen<OpenBuildingRequesitesScreenSignal>(context, requisites,
                                                {.name = "BuildingRequesitesResearchCenterScreenMV"}, isLab);

  // This signal carries the building instead of its type, so the filters are wrapped. They copy
  // what they capture and don't depend on locals of Configure.
  const auto ofLab = [=](const IBuilding& building) { return isLab(building.GetBuildingType()); };
  const auto ofOther = [=](const IBuilding& building) { return isOther(building.GetBuildingType()); };
  const auto construction = &BuildingConstructionScreenMV::AttachTo;
  AddScreen<OpenBuildingConstructionScreenSignal>(context, construction, {}, ofOther);
  AddScreen<OpenBuildingConstructionScreenSignal>(context, construction,
                                                  {.name = "BuildingConstructionResearchCenterScreenMV"}, ofLab);

  // AttachTo belongs to the common base class, so one function serves the three upgrade screens.
  const auto attach = [](BuildingUpgradeScreenMV& screen, IBuilding& building) { screen.AttachTo(building); };
  AddScreen<OpenHotelWindowSignal, HotelUpgradeScreenMV>(context, attach);
  AddScreen<OpenRestaurantWindowSignal, RestaurantUpgradeScreenMV>(context, attach);
  AddScreen<OpenBankWindowSignal, BankUpgradeScreenMV>(context, attach);
  AddScreen<OpenCargoShopSignal>(context, &CargoShopMV::AttachTo);
  AddScreen<OpenWorldMapBankWindowSignal, WorldMapBankUpgradeScreenMV>(context,
                                                                       [](auto&) {});  // finds its banks itself

  AddScreen<OpenResearchScreenSignal>(context, &ResearchScreenMV::Open);
  RegisterComponents<PopupCollectResearchPointsMV>();
}
