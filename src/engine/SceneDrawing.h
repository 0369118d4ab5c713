#pragma once
#include <vector>

#include "engine/Camera.h"
#include "engine/Visual.h"

class IRenderer;

// Draws what the cameras of a scene see: by sorting layer, then from far to near, then in order of creation.
class SceneDrawing {
 public:
  explicit SceneDrawing(Scene& drawn) : scene(drawn) {}
  void Draw(IRenderer& renderer);
  // Tells the scene what its camera sees now.
  void LookAround();

 private:
  struct Seen {
    const Visual* visual;
    WorldPlace place;
  };
  struct Turn {
    uint64_t order;
    size_t seen;
  };
  void DrawThrough(const Camera& camera, IRenderer& renderer);

  Scene& scene;
  Rectangle lastArea;  // that a camera saw
  int stillFrames = 0;
  std::vector<const Camera*> cameras;  // these are kept for their memory
  std::vector<Seen> seen;
  std::vector<Turn> turns;
};

// Makes what can be seen and touched on the playfield known to templates; for the main program and tests.
void RegisterDrawingComponents();
