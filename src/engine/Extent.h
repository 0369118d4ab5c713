/*
 * Grows a rectangle point by point. The first point is required, so there is no empty state to
 * handle.
 */
#pragma once
#include "engine/Geometry.h"

// The smallest area that holds a number of points.
struct Extent {
  Vector2 least, most;
  explicit Extent(Vector2 first) : least(first), most(first) {}
  void Add(Vector2 point) {
    least = {std::min(least.x, point.x), std::min(least.y, point.y)};
    most = {std::max(most.x, point.x), std::max(most.y, point.y)};
  }
  // The margin is added on all four sides: the points (1, 2) and (4, 6) with margin 1 give {0, 1,
  // 5, 6}.
  Rectangle Area(float margin = 0) const {
    return {least.x - margin, least.y - margin, most.x - least.x + 2 * margin, most.y - least.y + 2 * margin};
  }
};
