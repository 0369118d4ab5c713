#pragma once
#include <mutex>
#include <vector>

#include "engine/IAsyncOperationsResolver.h"

// The queue behind IAsyncOperationsResolver. The main loop runs it early in each frame.
class MainThread final : public IAsyncOperationsResolver {
 public:
  void Resolve(std::function<void()> action) override;
  // Runs what was handed over before this call. An action that throws is logged, and the others still run.
  void RunPending();
  // Forgets what was meant for contexts that are gone, before a scene is loaded again.
  void Clear();

 private:
  std::mutex guard;
  std::vector<std::function<void()>> pending;
  std::vector<std::function<void()>> batch;
};
