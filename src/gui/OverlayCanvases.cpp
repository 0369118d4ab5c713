/*
 * Runs the loading indicator's countdown and the blocker's fade, both advanced by ModelUpdate().
 */
#include "gui/OverlayCanvases.h"

#include <algorithm>

#include "engine/Scene.h"

void LoadingIndicatorScreenMV::SetTimer(float seconds) {
  waitingTime = std::max(seconds, waitingTime);
  isTimerRunning = true;
}

void LoadingIndicatorScreenMV::ModelUpdate(float deltaTime) {
  if (!isTimerRunning) return;
  waitingTime -= deltaTime;
  if (waitingTime > 0) return;
  isTimerRunning = false;
  TimerFinished.Dispatch();
}

void OverlayBlockerMV::ModelUpdate(float deltaTime) {
  // A full fade takes half a second: a deltaTime of 0.1 changes alpha by 0.2.
  const float step = 2 * deltaTime;
  const float next = active ? std::min(1.f, alpha + step) : std::max(0.f, alpha - step);
  // Follows `active` at once, so touches pass again while the layer is still fading out.
  if (canvasGroup) canvasGroup->SetBlocksHits(active);
  if (next == alpha) return;
  alpha = next;
  Show();
}

void OverlayBlockerMV::Show() {
  if (!canvasGroup) return;
  canvasGroup->SetAlpha(alpha);
  canvasGroup->Object().SetActive(alpha > 0.01f);
}
