#include "app/FrameUpdateAgent.h"

FrameUpdateAgent& FrameUpdateAgent::Create(SceneObject& root) {
  return root.CreateChild("Frame Update Agent").Add<FrameUpdateAgent>();
}

void FrameUpdateAgent::Start() {
  OnStart.Dispatch();
  lastRealTime = time->realSeconds;
}

void FrameUpdateAgent::Update(float delta) {
  OnUpdate.Dispatch(delta);
  const double gap = time->realSeconds - lastRealTime;
  lastRealTime = time->realSeconds;
  if (gap >= TimeSkipTolerance) OnApplicationTimeJump.Dispatch(gap);
}

void FrameUpdateAgent::LateUpdate(float delta) { OnLateFrame.Dispatch(delta); }
