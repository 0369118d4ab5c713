#pragma once
#include "runtime/IUpdateController.h"

// Frames come when the test says so, and count for everybody, whatever the interval.
struct StandInFrames final : IUpdateController {
  Signal<float> frame;
  Connection Register(std::function<void(float)> callback, float, float, int loops) override {
    return loops == 1 ? frame.AddOnce(std::move(callback)) : frame.Add(std::move(callback));
  }
};
