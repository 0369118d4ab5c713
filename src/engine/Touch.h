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

// A touch with an identity, for gestures with several fingers.
struct Finger : Touch {
  int64_t id = 0;             // stays the same until the finger is lifted
  bool liftedAtOnce = false;  // touched and lifted within one frame; `Ended` follows in the next
  bool IsOver() const { return phase == TouchPhase::Ended || phase == TouchPhase::Canceled; }
};

// The fingers on the screen, in the order in which they touched it. A lifted finger stays for one frame, as `Ended`.
class Fingers {
 public:
  const std::vector<Finger>& All() const { return fingers; }

  void BeginFrame();
  void Down(int64_t id, Vector2 position);
  void Move(int64_t id, Vector2 position);
  void Up(int64_t id);
  // Ends all touches as `Canceled`. Needed when the system no longer reports them.
  void Cancel();

 private:
  Finger* Find(int64_t id);
  std::vector<Finger> fingers;
};
