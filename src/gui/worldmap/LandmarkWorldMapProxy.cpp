/*
 * Looks up a landmark's definition by name and then asks for the player's items of it; an unknown
 * name gives false or changes nothing.
 */
#include "gui/worldmap/LandmarkWorldMapProxy.h"

#include "architecture/items/IDefinitionManager.h"
#include "configuration/catalogue/WorldDefinitions.h"

bool LandmarkWorldMapProxy::HasLandmark(std::string_view name) const {
  const auto* landmark = items->Definitions().GetDefinition<LandmarkWorldMapDefinition>(name);
  return landmark && items->GetDefinitionTotalStockAmount(landmark) > 0;
}

bool LandmarkWorldMapProxy::FirstTimeEncounted(std::string_view name) const {
  const auto* landmark = items->Definitions().GetDefinition<LandmarkWorldMapDefinition>(name);
  const auto* first = landmark ? items->GetItem<LandmarkWorldMapItem>(landmark) : nullptr;
  return first && first->firstTimeEncounted;
}

void LandmarkWorldMapProxy::EncountLandmark(std::string_view name) const {
  const auto* landmark = items->Definitions().GetDefinition<LandmarkWorldMapDefinition>(name);
  if (!landmark) return;
  // Clears the flag on every item of the landmark, because FirstTimeEncounted reads just one of
  // them and must not come upon one that is still set.
  for (LandmarkWorldMapItem* item : items->GetItems<LandmarkWorldMapItem>(landmark)) item->firstTimeEncounted = false;
}

std::vector<std::string_view> LandmarkWorldMapProxy::LandmarksKeys() const {
  std::vector<std::string_view> names;
  for (const auto* landmark : items->Definitions().GetDefinitions<LandmarkWorldMapDefinition>())
    names.push_back(landmark->name);
  return names;
}
