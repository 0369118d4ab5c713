#include "app/FrameUpdateAgent.h"

FrameUpdateAgent& FrameUpdateAgent::Create(SceneObject& root) {
  return root.CreateChild("Frame Update Agent").Add<FrameUpdateAgent>();
}

void FrameUpdateAgent::Start() {
  OnStart.Dispatch();
  lastRealTime = time->realSeconds;
}

void FrameUpdateAgent::Update(float delta) {
  // Read before anyone can throw: frames that failed were no absence.
  const double gap = time->realSeconds - std::exchange(lastRealTime, time->realSeconds);
  OnUpdate.Dispatch(delta);
  if (gap >= TimeSkipTolerance) OnApplicationTimeJump.Dispatch(gap);
}

void FrameUpdateAgent::LateUpdate(float delta) { OnLateFrame.Dispatch(delta); }
