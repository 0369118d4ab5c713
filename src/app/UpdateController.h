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

// Drives the running session: each frame the managers in their fixed order, then the registered callbacks; late in the
// frame the player's input, read once.
class UpdateController final : public IUpdateController {
 public:
  // Frames come from here on. A second call does nothing.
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
  std::atomic<bool> isQueued = false;          // spares most frames the lock
  std::vector<std::unique_ptr<Target>> queue;  // joins the targets at the next walk
  std::vector<std::unique_ptr<Target>> targets;
};
