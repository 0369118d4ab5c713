#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/Touch.h"

enum class Key { None, Escape, Enter, Backspace, Left, Right, A, D, E, F, Q, R, X };

// The player's input in this frame. Window::Read() fills it; tests and scripts fill it themselves.
struct Input {
  Vector2 pointer;            // pixels, from the lower left corner
  bool pressed = false;       // the left button, or a finger, is down
  bool wasPressed = false;    // `pressed` in the frame before
  Fingers fingers;            // all fingers; the first one also moves `pointer`
  float wheel = 0;            // notches since the last frame
  std::vector<Key> keysDown;  // pressed in this frame
  std::vector<Key> keysHeld;
  std::string typed;               // text typed in this frame
  bool typing = false;             // a text field has the keyboard: keys are not for the game
  Vector2 screen{1280, 720};       // size of the window in pixels
  float pixelsPerCentimeter = 38;  // a guess, until a finger touches a screen that knows its size
  Rectangle safeArea;              // the part of the screen without notches and bars; empty if that is all of it

  Rectangle SafeArea() const {
    return safeArea.width > 0 && safeArea.height > 0 ? safeArea : Rectangle{0, 0, screen.x, screen.y};
  }
};
