#pragma once
#include "engine/GameTime.h"
#include "engine/Scene.h"

// Turns the engine's frames into events for logic that is no scene component, and notices when the game was away.
class FrameUpdateAgent final : public Component {
 public:
  static constexpr double TimeSkipTolerance = 4;
  static constexpr StepPhase phase = StepPhase::Agents;

  // Creates the agent on an object of its own below `root`.
  static FrameUpdateAgent& Create(SceneObject& root);

  Signal<> OnStart;
  Signal<float> OnUpdate;
  Signal<float> OnLateFrame;
  Signal<double> OnApplicationTimeJump;  // seconds without a frame; comes after OnUpdate

  void Start() override;
  void Update(float delta) override;
  void LateUpdate(float delta) override;

 private:
  Inject<GameTime> time;
  double lastRealTime = 0;
};
