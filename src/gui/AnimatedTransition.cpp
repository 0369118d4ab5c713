/*
 * Runs transitions side by side: starting one opens its screen with a shared context, and the
 * update advances that context, runs the callback once at half time and closes the screen at the
 * end.
 */
#include "gui/AnimatedTransition.h"

namespace {

constexpr const char* screen = "AnimatedTransitionFadeInOutScreenMV";

}  // namespace

void AnimatedTransitionMediator::StartTransition(std::function<void()> whenCovered) {
  auto context = std::make_shared<AnimatedTransitionScreenContext>();
  runningTransitions.push_back({context, std::move(whenCovered)});
  if (!frames) frames = updates->Register([this](float delta) { Update(delta); });
  openScreen->Dispatch(screen, context);
}

// Iterates from the last to the first, because callbacks may start new transitions.
void AnimatedTransitionMediator::Update(float deltaTime) {
  for (size_t i = runningTransitions.size(); i-- > 0;) {
    const auto context = runningTransitions[i].Context;
    const float progress = context->Progress + deltaTime;
    // Emptying the stored callback before the call makes it run only once. A transition started
    // inside it is appended, so index i stays valid.
    if (progress >= 0.5f)
      if (const auto covered = std::exchange(runningTransitions[i].Callback, nullptr)) covered();
    if (progress < 1) {
      context->Progress = progress;
      continue;
    }
    runningTransitions.erase(runningTransitions.begin() + ptrdiff_t(i));
    closeScreen->Dispatch(screen);
  }
  if (runningTransitions.empty()) frames.Disconnect();
}
