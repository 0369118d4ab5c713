#pragma once
#include "engine/GameTime.h"
#include "engine/Scene.h"

// Turns the engine's frames into events for logic that is no scene component, and notices when the game was away.
class FrameUpdateAgent final : public Component {
 public:
  static constexpr double TimeSkipTolerance = 4;
  static constexpr StepPhase phase = StepPhase::Agents;

  // On an object of its own below the root.
  static FrameUpdateAgent& Create(SceneObject& root);

  Signal<> OnStart;
  Signal<float> OnUpdate;
  Signal<float> OnLateFrame;
  Signal<double> OnApplicationTimeJump;  // seconds of the gap, after that frame's update

  void Start() override;
  void Update(float delta) override;
  void LateUpdate(float delta) override;

 private:
  Inject<GameTime> time;
  double lastRealTime = 0;
};
