#pragma once
#include <functional>

// Covers the whole screen for a moment, so that the scenery behind it can change.
class IAnimatedTransitionMediator {
 public:
  virtual ~IAnimatedTransitionMediator() = default;
  // Fades out and in again within a second, and calls back when nothing can be seen.
  virtual void StartTransition(std::function<void()> whenCovered) = 0;
};
