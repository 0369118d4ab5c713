/*
 * Joins a stat row and an upgrade panel around one building handle. Start binds the row once,
 * AttachTo sets the building, and ModelUpdate refreshes both parts until the handle is empty.
 */
#include "segments/buildings/screens/BuildingUpgradeScreens.h"

void BuildingUpgradeScreenMV::Describe(Members& m) {
  m("statUpgradeMV", statUpgradeMV);
  m("upgradeMV", upgradeMV);
}

void BuildingUpgradeScreenMV::Start() {
  // The row looks the building up through the handle at each call, so this binding also serves
  // buildings attached later.
  yield.BindTo(*statUpgradeMV, *economy, [this] { return building.Get(); });
  Keep(texts->Changed.Add([this] { ShowDescription(); }));
}

void BuildingUpgradeScreenMV::AttachTo(IBuilding& shown) {
  building = shown;
  ShowDescription();
  statUpgradeMV->ResetState();
  upgradeMV->AttachTo(shown);
}

void BuildingUpgradeScreenMV::ShowDescription() {
  if (building) descriptionLocalizationString = texts->GetText(yield.DescriptionKey(building->ContextType()));
}

void BuildingUpgradeScreenMV::ModelUpdate(float deltaTime) {
  if (!building) return;
  BuildingYield::Update(*statUpgradeMV, *building, deltaTime);
  upgradeMV->ModelUpdate(deltaTime);
  IsBuoldingBoosted = superBuildingBooster->HasActiveSuperBuildingBooster();
}
