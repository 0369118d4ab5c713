#pragma once
#include <functional>

// Brings work back to the main thread, the only one that may touch scene, signals and game state.
class IAsyncOperationsResolver {
 public:
  virtual ~IAsyncOperationsResolver() = default;
  // From any thread. The action runs in the next frame, never at once, in the order of the calls.
  virtual void Resolve(std::function<void()> action) = 0;
};
