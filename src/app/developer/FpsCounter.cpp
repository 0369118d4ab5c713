/*
 * Shows a running average of the frame time, as milliseconds and as frames per second.
 */
#include "app/developer/FpsCounter.h"

#include <fmt/format.h>

void FpsCounter::Toggle(Scene& scene) {
  if (const auto* shown = scene.Root().Find<FpsCounter>())
    shown->Object().Destroy();
  else
    scene.Instantiate("GUI/Canvas Prefabs/FpsCounter", scene.Root());
}

void FpsCounter::Update(float) {
  // Moves a tenth of the way each frame: from 0, frames of 20 ms give 2 ms, then 3.8 ms.
  smoothedFrameTime += (time->unscaledDelta - smoothedFrameTime) * 0.1f;
  const float framesPerSecond = smoothedFrameTime > 0 ? 1 / smoothedFrameTime : 0;
  Label = fmt::format("{:.1f} ms ({:.0f} fps)", smoothedFrameTime * 1000, framesPerSecond);
}
