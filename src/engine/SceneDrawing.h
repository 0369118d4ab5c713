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
  // Tells the scene which part of the world is visible now. Called once a frame.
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
  Rectangle lastArea;  // the visible area when a camera was drawn last
  int stillFrames = 0;
  std::vector<const Camera*> cameras;  // this and the next two are members only to keep their memory
  std::vector<Seen> seen;
  std::vector<Turn> turns;
};

// Registers the playfield's visible components, Camera and Box for templates.
void RegisterDrawingComponents();
