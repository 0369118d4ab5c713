#pragma once
#include <functional>

#include "base/Signal.h"

// Calls registered functions within the session's frames.
class IUpdateController {
 public:
  virtual ~IUpdateController() = default;
  // Calls `callback` with the frame's delta every `interval` seconds, for the first time after `delay`, and at most
  // once a frame. It is called `loops` times, or for ever when `loops` is 0. Destroying the connection ends the calls;
  // it turns false after the last call. Any thread may register, but only the main thread may use the connection.
  [[nodiscard]] virtual Connection Register(std::function<void(float delta)> callback, float interval = 0,
                                            float delay = 0, int loops = 0) = 0;
};
