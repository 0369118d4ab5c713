/*
 * Ties each kind of building to the signal that opens its window. The base mediator handles the
 * tap and calls OpenScreen once the building is finished or being upgraded; the classes here only
 * choose the signal and its argument.
 */
#pragma once
#include "economy/IEconomyController.h"
#include "gui/hud/HudSignals.h"
#include "playfield/IHotelSegment.h"
#include "playfield/ILocationMediator.h"
#include "segments/buildings/BankBuildingSegment.h"
#include "segments/buildings/BuildingSegmentViewMediator.h"
#include "segments/buildings/RestaurantBuildingSegment.h"
#include "segments/buildings/SalesOfficeSegment.h"

// For kinds of buildings whose window shows a single building.
template <class Model, class OpenWindowSignal>
class BuildingViewMediatorOf : public BuildingSegmentViewMediator {
 private:
  // The cast to a reference throws when the segment isn't a Model, so a mediator must be bound to
  // the same segment type as its model.
  void OpenScreen() override { open->Dispatch(dynamic_cast<Model&>(BuildingModel())); }
  Inject<OpenWindowSignal> open;
};

using HotelViewMediator = BuildingViewMediatorOf<IHotelSegment, OpenHotelWindowSignal>;
using BankViewMediator = BuildingViewMediatorOf<BankBuildingSegment, OpenBankWindowSignal>;
using SalesOfficeViewMediator = BuildingViewMediatorOf<SalesOfficeSegment, OpenCargoShopSignal>;

// Can't use the template above, because its signal takes a bool instead of the building.
class ResearchLabViewMediator final : public BuildingSegmentViewMediator {
 private:
  void OpenScreen() override { open->Dispatch(false); }
  Inject<OpenResearchScreenSignal> open;
};

// Also pays out what the restaurant earns.
class RestaurantViewMediator final
    : public BuildingViewMediatorOf<RestaurantBuildingSegment, OpenRestaurantWindowSignal> {
 public:
  void Initialize(ISegment& segment, SceneObject& locationRoot) override;

 private:
  void PayOut(int64_t profit, ResourceDefinition& currency);

  Inject<IEconomyController> economy;
  Inject<ILocationMediator> locations;
};
