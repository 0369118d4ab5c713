#pragma once
#include <atomic>
#include <memory>
#include <mutex>
#include <vector>

#include "app/FrameUpdateAgent.h"
#include "engine/Scene.h"
#include "playfield/ILocationMediator.h"
#include "playfield/ISegmentsController.h"
#include "playfield/input/IInputModel.h"
#include "runtime/IAdsController.h"
#include "runtime/IUpdateController.h"
#include "runtime/UpdateSignals.h"

// Drives the running session. Each frame it updates the managers in a fixed order, then calls the registered callbacks.
// Late in the frame it reads the player's input, once.
class UpdateController final : public IUpdateController {
 public:
  // Starts the frames. A second call does nothing.
  void Initialize(SceneObject& root);

  [[nodiscard]] Connection Register(std::function<void(float)> callback, float interval = 0, float delay = 0,
                                    int loops = 0) override;

 private:
  struct Target {
    Signal<float> callback;
    float interval = 0;
    float timer = 0;
    int loops = 0;
  };
  void Update(float delta);
  void CallRegistered(float delta);
  void ReadInput(float delta);
  void OnTimeJump(double gap);

  Inject<ISegmentsController, LocationType::Generic> genericSegments;
  Inject<ISegmentsController, LocationType::Event> eventSegments;
  Inject<ILocationMediator> locations;
  Inject<IAdsController> ads;
  Inject<IInputModel> input;
  Inject<ViewStartSignal> viewStart;
  Inject<ApplicationUnPausedSignal> unPaused;
  Inject<NewInputSignal, ViewChannel::Gui> guiInput;
  Inject<NewInputSignal, ViewChannel::Camera> cameraInput;

  Handle<FrameUpdateAgent> agent;
  Connections agentEvents;
  std::mutex queueGuard;
  std::atomic<bool> isQueued = false;          // avoids the lock in most frames
  std::vector<std::unique_ptr<Target>> queue;  // added to the targets before the next calls
  std::vector<std::unique_ptr<Target>> targets;
};
