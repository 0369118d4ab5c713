/*
 * Switches each image by its position in the list: for Hotel just index 3 stays active, and images
 * after the fourth are hidden.
 */
#include "segments/buildings/screens/BuildingHeaderImages.h"

void ShowHeaderImage(const std::vector<SceneObject*>& images, BuildingType shown) {
  constexpr BuildingType order[] = {BuildingType::Bank, BuildingType::Restaurant, BuildingType::SalesOffice,
                                    BuildingType::Hotel};
  for (size_t i = 0; i < images.size(); ++i) images[i]->SetActive(i < std::size(order) && order[i] == shown);
}
