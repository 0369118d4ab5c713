#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "base/Context.h"
#include "gui/IAnimatedTransitionMediator.h"
#include "runtime/IUpdateController.h"
#include "runtime/ScreenSignals.h"

// The progress of a transition from 0 to 1. The screen is fully covered at 0.5, and not covered at 0 and 1.
struct AnimatedTransitionScreenContext : BindingContext {
  Property<float> Progress{this, "Progress"};
};

class AnimatedTransitionMediator final : public IAnimatedTransitionMediator {
 public:
  void StartTransition(std::function<void()> whenCovered) override;

 private:
  struct Transition {
    std::shared_ptr<AnimatedTransitionScreenContext> Context;
    std::function<void()> Callback;  // empty after it was called
  };
  void Update(float deltaTime);

  Inject<IUpdateController> updates;
  Inject<OpenUiScreenSignal> openScreen;
  Inject<CloseUIScreenSignal> closeScreen;
  std::vector<Transition> runningTransitions;
  Connection frames;
};
