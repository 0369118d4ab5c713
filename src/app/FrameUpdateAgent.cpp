#include "app/FrameUpdateAgent.h"

FrameUpdateAgent& FrameUpdateAgent::Create(SceneObject& root) {
  return root.CreateChild("Frame Update Agent").Add<FrameUpdateAgent>();
}

void FrameUpdateAgent::Start() {
  OnStart.Dispatch();
  lastRealTime = time->realSeconds;
}

void FrameUpdateAgent::Update(float delta) {
  // Measured before a listener can throw, so that failed frames don't count as an absence.
  const double gap = time->realSeconds - std::exchange(lastRealTime, time->realSeconds);
  OnUpdate.Dispatch(delta);
  if (gap >= TimeSkipTolerance) OnApplicationTimeJump.Dispatch(gap);
}

void FrameUpdateAgent::LateUpdate(float delta) { OnLateFrame.Dispatch(delta); }
