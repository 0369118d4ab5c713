#pragma once
#include "engine/Geometry.h"

// A finger on the screen, or the mouse with its left button. While the button is up the mouse reports `Canceled`.
enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

struct Touch {
  Vector2 position;  // pixels, from the lower left corner
  TouchPhase phase = TouchPhase::Canceled;
};
