#pragma once
#include <functional>

#include "base/Signal.h"

// Calls whoever asked for it, from within the session's frames.
class IUpdateController {
 public:
  virtual ~IUpdateController() = default;
  // Calls back with the frame's delta every `interval` seconds, for the first time after `delay`; at most once a frame.
  // `loops` calls in all, 0 for ever. Letting go of the connection ends it; it turns false after the last call. Any
  // thread may ask, but the connection is for the main one.
  [[nodiscard]] virtual Connection Register(std::function<void(float delta)> callback, float interval = 0,
                                            float delay = 0, int loops = 0) = 0;
};
