#pragma once
#include "architecture/CanvasMV.h"
#include "engine/GameTime.h"
#include "engine/Scene.h"

// A line in front of everything that shows how long frames take.
class FpsCounter final : public CanvasMV {
 public:
  Property<std::string> Label{this, "Label"};

  // Shows or removes the line.
  static void Toggle(Scene& scene);

  void ModelUpdate(float) override {}
  void Update(float delta) override;

 private:
  Inject<GameTime> time;
  float smoothedFrameTime = 0;
};
