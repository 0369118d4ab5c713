#include "app/UpdateController.h"

#include "base/Numbers.h"

void UpdateController::Initialize(SceneObject& root) {
  if (agent) return;
  agent = FrameUpdateAgent::Create(root);
  agentEvents += agent->OnStart.AddOnce([this] { viewStart->Dispatch(); });
  agentEvents += agent->OnUpdate.Add([this](float delta) { Update(delta); });
  agentEvents += agent->OnLateFrame.Add([this](float delta) { ReadInput(delta); });
  agentEvents += agent->OnApplicationTimeJump.Add([this](double gap) { OnTimeJump(gap); });
}

Connection UpdateController::Register(std::function<void(float)> callback, float interval, float delay, int loops) {
  auto target = std::make_unique<Target>();
  Connection connection = target->callback.Add(std::move(callback));
  target->interval = interval;
  target->timer = interval - delay;
  target->loops = loops;
  const std::lock_guard lock(queueGuard);
  queue.push_back(std::move(target));
  isQueued = true;
  return connection;
}

void UpdateController::Update(float delta) {
  genericSegments->Update(delta);
  eventSegments->Update(delta);
  locations->Update(delta);
  ads->Update(delta);
  CallRegistered(delta);
}

// Goes from the last target to the first, so that ended ones can be removed on the way. Callbacks that are registered
// meanwhile wait in the queue.
void UpdateController::CallRegistered(float delta) {
  if (isQueued) {
    const std::lock_guard lock(queueGuard);
    for (auto& target : std::exchange(queue, {})) targets.push_back(std::move(target));
    isQueued = false;
  }
  for (size_t i = targets.size(); i-- > 0;) {
    Target& target = *targets[i];
    target.timer += delta;
    bool over = !target.callback.HasListeners();
    if (!over && target.timer >= target.interval) {
      target.timer -= target.interval;
      Guarded("UpdateController", [&] { target.callback.Dispatch(delta); });
      over = target.loops > 0 && --target.loops == 0;
    }
    if (over) targets.erase(targets.begin() + ptrdiff_t(i));
  }
}

void UpdateController::ReadInput(float delta) {
  IInputStateTrucks& state = input->ReadInput(delta);
  guiInput->Dispatch(state);
  cameraInput->Dispatch(state);
}

void UpdateController::OnTimeJump(double gap) { unPaused->Dispatch(RoundHalfEven(gap), IdleTimeSource::Pause); }
