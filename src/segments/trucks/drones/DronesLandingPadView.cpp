/*
 * Dresses the landing pad for its location and keeps its upgrade badge and price current. Init
 * chooses the skin once, ModelUpdate refreshes the figures from the model, and HideGhost removes
 * the objects that stand for a drone not yet bought.
 */
#include "segments/trucks/drones/DronesLandingPadView.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/Log.h"
#include "configuration/catalogue/WorldDefinitions.h"

void DronesLandingPadView::Skin::Describe(Members& m) {
  m("locationType", locationType);
  m("bodyTransform", bodyTransform);
  m("dronePreview", dronePreview);
}

void DronesLandingPadView::Describe(Members& m) {
  m("upgradeIndicator", upgradeIndicator);
  m("priceTag", priceTag);
  m("objectsToHide", objectsToHide);
  m("skins", skins, "Skin");
}

void DronesLandingPadView::Init(const DroneManager& drones) {
  // Stays off until ModelUpdate finds an upgrade to count.
  upgradeIndicator->SetActive(false);
  const LocationType location = drones.ParentSegment().Definition()->locationType;
  priceTag->Initialize(location);
  const auto fits = [location](const Skin& skin) { return skin.locationType == location; };
  // Checked before anything is switched: without a fitting skin, all bodies stay as the template
  // has them.
  if (std::none_of(skins.begin(), skins.end(), fits))
    return LogError(fmt::format("DronesLandingPadView: Skin for location {} not defined.", ToName(location)));
  for (const Skin& skin : skins) {
    skin.bodyTransform->SetActive(fits(skin));
    // A preview is optional. The fitting skin's own preview is left as it is.
    if (!fits(skin) && skin.dronePreview) skin.dronePreview->SetActive(false);
  }
}

void DronesLandingPadView::ModelUpdate(const DroneManager& drones) {
  const int count = drones.GetAvaliableUpgradesCount();
  if (count > 0) upgradeIndicator->SetUpgradeableLevelsCount(count);
  upgradeIndicator->SetActive(count > 0);
  // The price is refreshed only until there is a drone.
  if (!drones.Drone()) priceTag->Show(drones.DronePrice(), drones.CostResource(), drones.IsDroneRequirementsComplete());
}

void DronesLandingPadView::HideGhost() {
  for (SceneObject* object : objectsToHide) object->SetActive(false);
}
