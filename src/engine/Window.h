#pragma once
#include <chrono>
#include <memory>

#include "base/Signal.h"
#include "engine/Input.h"

class Pictures;
class Preferences;
class SoftwareRenderer;

// The game's window, with the size and at the place that it had the last time. F11 makes it fill the screen, and takes
// that back. Headless runs have none.
class Window {
 public:
  // Nothing when there is no display.
  static std::unique_ptr<Window> Open(Pictures& pictures, Preferences& preferences);
  ~Window();

  // Once at the beginning of a frame: takes over what happened since the last one, and tells the listeners below.
  void Read(Input& input);
  void Show(const SoftwareRenderer& frame);
  // False while another window has it.
  bool HasKeyboard() const;

  Signal<bool> MinimizedChanged;  // or hidden in another way
  Signal<> KeyboardLost;          // to another window; this one may still be in sight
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
  static constexpr int framesBehindOthers = 30;  // while the player is busy with another window
  void WaitForNextFrame(bool isBehindOthers);

 private:
  std::chrono::steady_clock::time_point next;
};
