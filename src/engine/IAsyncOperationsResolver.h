#pragma once
#include <functional>

// Brings work back to the main thread, the only one that may touch scene, signals and game state.
class IAsyncOperationsResolver {
 public:
  virtual ~IAsyncOperationsResolver() = default;
  // Runs an action on the main thread, early in the next frame and never at once. Actions keep their order. Can be
  // called from any thread.
  virtual void Resolve(std::function<void()> action) = 0;
};
