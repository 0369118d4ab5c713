#pragma once
#include <vector>

#include "engine/Scene.h"
#include "playfield/IBuilding.h"

// Of a screen's pictures for bank, restaurant, sales office and hotel, in this order, shows that of a building. For
// other buildings none is shown.
void ShowHeaderImage(const std::vector<SceneObject*>& images, BuildingType shown);
