#pragma once
#include <functional>

// Covers the whole screen for a moment, so that the scenery behind it can change.
class IAnimatedTransitionMediator {
 public:
  virtual ~IAnimatedTransitionMediator() = default;
  // Fades out and in again within a second. `whenCovered` is called when the screen is fully covered.
  virtual void StartTransition(std::function<void()> whenCovered) = 0;
};
