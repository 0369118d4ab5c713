#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/Touch.h"

enum class Key { None, Escape, Enter, Backspace, Left, Right, A, D, E, F, Q, R, X };

// What the player's devices say in this frame. The window fills it; tests and scripts do so by hand.
struct Input {
  Vector2 pointer;            // pixels, from the lower left corner
  bool pressed = false;       // the left button, or a finger, is down
  bool wasPressed = false;    // it was in the frame before
  Fingers fingers;            // all of them; the first one also moves the pointer
  float wheel = 0;            // notches since the last frame
  std::vector<Key> keysDown;  // pressed in this frame
  std::vector<Key> keysHeld;
  std::string typed;               // text typed in this frame
  bool typing = false;             // a text field has the keyboard: keys are not for the game
  Vector2 screen{1280, 720};       // size of the window in pixels
  float pixelsPerCentimeter = 38;  // roughly, of a desktop's screen until a finger has touched another one
  Rectangle safeArea;              // the part of it that nothing covers; empty: all of it

  Rectangle SafeArea() const {
    return safeArea.width > 0 && safeArea.height > 0 ? safeArea : Rectangle{0, 0, screen.x, screen.y};
  }
};
