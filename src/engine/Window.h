#pragma once
#include <chrono>
#include <memory>

#include "base/Signal.h"
#include "engine/Input.h"

class Pictures;
class SoftwareRenderer;

// The game's window. Headless runs have none.
class Window {
 public:
  // Nothing when there is no display.
  static std::unique_ptr<Window> Open(Pictures& pictures);
  ~Window();

  // Once at the beginning of a frame: takes over what happened since the last one, and tells the listeners below.
  void Read(Input& input);
  void Show(const SoftwareRenderer& frame);

  Signal<bool> MinimizedChanged;  // or hidden in another way
  Signal<> CloseRequested;        // by the player or the system; the window stays until it is destroyed

 private:
  struct Implementation;
  explicit Window(std::unique_ptr<Implementation> opened);
  std::unique_ptr<Implementation> implementation;
};

// Lets the main loop sleep for the rest of each frame.
class FrameLimiter {
 public:
  static constexpr int framesPerSecond = 100;
  void WaitForNextFrame();

 private:
  std::chrono::steady_clock::time_point next;
};
