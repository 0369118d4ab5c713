#pragma once
#include <chrono>
#include <memory>

#include "base/Signal.h"
#include "engine/Input.h"

class Pictures;
class Preferences;
class SoftwareRenderer;

// The game's window. It opens with its last size and at its last place. F11 switches to full screen and back. Headless
// runs have no window.
class Window {
 public:
  // Returns nullptr when there is no display.
  static std::unique_ptr<Window> Open(Pictures& pictures, Preferences& preferences);
  ~Window();

  // Must be called once at the beginning of each frame. Writes the player's input since the last frame to `input`, up
  // to the first press or release, and dispatches the signals below. The rest of the input waits for the next frame.
  void Read(Input& input);
  void Show(const SoftwareRenderer& frame);
  // Returns false while another window has the keyboard.
  bool HasKeyboard() const;

  Signal<bool> MinimizedChanged;  // true: the window was minimized or hidden; false: it is shown again
  Signal<> KeyboardLost;          // another window has the keyboard; this one may still be visible
  Signal<> CloseRequested;        // by the player or the system; the window stays open until it is destroyed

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
