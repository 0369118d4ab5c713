#pragma once
#include <optional>

#include "engine/Geometry.h"

class IBuilding;

// The part of a building's view that overlays use.
class IBuildingView {
 public:
  virtual ~IBuildingView() = default;
  virtual IBuilding& BuildingModel() const = 0;
  // Where overlays point to. Returns nullopt while the building has no picture on the playfield.
  virtual std::optional<Vector3> OverlayWorldPosition() const = 0;
};
