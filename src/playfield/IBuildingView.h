#pragma once
#include "engine/Geometry.h"

class IBuilding;

// What overlays need of the view of a building.
class IBuildingView {
 public:
  virtual ~IBuildingView() = default;
  virtual IBuilding& BuildingModel() const = 0;
  virtual Vector3 OverlayWorldPosition() const = 0;
};
