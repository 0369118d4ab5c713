#pragma once
#include <cstdint>

// The times of the current frame. The main loop sets them; tests do so by hand.
struct GameTime {
  float delta = 0;          // seconds of game time in this frame, scaled
  float unscaledDelta = 0;  // seconds in this frame, not scaled
  float scale = 1;          // 1 to 100
  double seconds = 0;       // game time since the start
  double realSeconds = 0;   // seconds since the start of the process; also runs while the game is paused
  int64_t frame = 0;        // number of this frame
};
