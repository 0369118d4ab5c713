#pragma once
#include "runtime/IUpdateController.h"

// Calls all callbacks each time the test dispatches `frame`, whatever their interval.
struct StandInFrames final : IUpdateController {
  Signal<float> frame;
  Connection Register(std::function<void(float)> callback, float, float, int loops) override {
    auto counted = [callback = std::move(callback), token = registered](float delta) { callback(delta); };
    return loops == 1 ? frame.AddOnce(std::move(counted)) : frame.Add(std::move(counted));
  }
  // Returns the number of registered callbacks.
  long Count() const { return registered.use_count() - 1; }

 private:
  std::shared_ptr<int> registered = std::make_shared<int>();  // each callback holds a copy
};
