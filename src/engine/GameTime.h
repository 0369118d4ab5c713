#pragma once
#include <cstdint>

// The frame's times, injected wherever someone needs them. The main loop advances it; tests do so by hand.
struct GameTime {
  float delta = 0;          // seconds of game time in this frame, scaled
  float unscaledDelta = 0;  // the same without the scale
  float scale = 1;          // 1 to 100
  double seconds = 0;       // game time since the start
  double realSeconds = 0;   // since the start of the process; runs on through pauses
  int64_t frame = 0;        // number of this frame
};
