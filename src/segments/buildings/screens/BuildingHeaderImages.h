#pragma once
#include <vector>

#include "engine/Scene.h"
#include "playfield/IBuilding.h"

// Shows the picture of a building, and hides the others. `images` are those of bank, restaurant, sales office and
// hotel, in this order. For other buildings all are hidden.
void ShowHeaderImage(const std::vector<SceneObject*>& images, BuildingType shown);
