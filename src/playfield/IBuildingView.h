#pragma once
#include <optional>

#include "engine/Geometry.h"

class IBuilding;

// What overlays need of the view of a building.
class IBuildingView {
 public:
  virtual ~IBuildingView() = default;
  virtual IBuilding& BuildingModel() const = 0;
  // None when there is nothing to see of it.
  virtual std::optional<Vector3> OverlayWorldPosition() const = 0;
};
