/*
 * Ties a ConstructionPanel to one building and decides when the window ends. AttachTo fills the
 * fixed texts and picture, and ModelUpdate then advances the panel and looks for the end of the
 * work. A click goes through the economy first, and the building is started in its callback.
 */
#include "segments/buildings/screens/BuildingConstructionScreenMV.h"

#include "segments/buildings/ConstructionProcess.h"
#include "segments/buildings/screens/BuildingHeaderImages.h"
#include "segments/buildings/screens/BuildingYield.h"

void BuildingConstructionScreenMV::Describe(Members& m) {
  panel.Describe(m);
  m("buildingHeaderImages", buildingHeaderImages);
}

void BuildingConstructionScreenMV::Start() {
  Keep(panel.SpedUp.Add([this](auto) { profile->Save(false); }));
}

void BuildingConstructionScreenMV::AttachTo(IBuilding& building) {
  UseHC = &building.ConstructionPriceResource() == &resources->HardCurrency();
  const BuildingYield* yield = BuildingYield::Of(building.GetBuildingType());
  // Of gives nullptr for kinds without a yield, such as the lab, and the key is then empty.
  BenefitKey = yield ? yield->DescriptionKey(building.ContextType()) : std::string();
  ShowHeaderImage(buildingHeaderImages, building.GetBuildingType());
  panel.AttachTo(building, ConstructionPanel::Work::Construction);
}

void BuildingConstructionScreenMV::ModelUpdate(float deltaTime) {
  panel.Update(deltaTime);
  // The order of the tests matters: the process is asked for its end after the panel is known to
  // show progress on a building.
  const bool isOver =
      panel.GetState() == ConstructionPanel::State::Progress && panel.Building() && panel.Process().IsCompleted();
  if (isOver) WindowClosed.Dispatch();
}

// The construction starts late when the player first buys the missing currency. `isAsking` prevents a second question
// meanwhile.
void BuildingConstructionScreenMV::StartConstruction() {
  IBuilding* shown = panel.Building();
  // The flag is set after the building is found. A click without one would otherwise block later
  // clicks, as no callback would clear it.
  if (!shown || std::exchange(isAsking, true)) return;
  economy->ResolvePriceDeficiency(
      shown->ConstructionPrice(), &shown->ConstructionPriceResource(),
      [screen = Handle<BuildingConstructionScreenMV>(*this), building = Handle<IBuilding>(*shown)](bool resolved) {
        // The two handles are tested apart, so a paid construction still starts when the window is
        // gone.
        if (screen) screen->isAsking = false;
        if (resolved && building) building->StartConstruction([](bool) {});
      });
  panel.Update(0);
}
