#pragma once
#include <cstdint>
#include <vector>

#include "engine/Geometry.h"

// A finger on the screen, or the mouse with its left button. While the button is up the mouse reports `Canceled`.
enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

struct Touch {
  Vector2 position;  // pixels, from the lower left corner
  TouchPhase phase = TouchPhase::Canceled;
};

// One of several fingers.
struct Finger : Touch {
  int64_t id = 0;             // between the touch and its end
  bool liftedAtOnce = false;  // touched and lifted between two frames: the end waits for the next one
  bool IsOver() const { return phase == TouchPhase::Ended || phase == TouchPhase::Canceled; }
};

// The fingers on the screen, the first one first. A lifted one stays for one frame, to report its end.
class Fingers {
 public:
  const std::vector<Finger>& All() const { return fingers; }

  void BeginFrame();
  void Down(int64_t id, Vector2 position);
  void Move(int64_t id, Vector2 position);
  void Up(int64_t id);
  // Whatever happens to them is not reported any more.
  void Cancel();

 private:
  Finger* Find(int64_t id);
  std::vector<Finger> fingers;
};
