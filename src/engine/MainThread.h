#pragma once
#include <mutex>
#include <vector>

#include "engine/IAsyncOperationsResolver.h"

// The queue behind IAsyncOperationsResolver. The main loop calls RunPending() early in each frame.
class MainThread final : public IAsyncOperationsResolver {
 public:
  void Resolve(std::function<void()> action) override;
  // Runs the actions that were added before this call. An exception is logged, and the other actions still run.
  void RunPending();
  // Drops all waiting actions. Needed before a scene is loaded again: they may refer to objects of the old one.
  void Clear();

 private:
  std::mutex guard;
  std::vector<std::function<void()>> pending;
  std::vector<std::function<void()>> batch;
};
