#pragma once
#include "app/Game.h"
#include "engine/Canvas.h"

// Draws a game as its window does, but paints every frame completely. In play only the changed parts are painted.
class WholeFrames {
 public:
  explicit WholeFrames(Game& drawn)
      : game(drawn), drawing(game.GetScene()), renderer(static_cast<Measures&>(*game.Shared().Get<IMeasures>())) {}

  void Draw() {
    shade = 1 - shade;
    renderer.Begin(int(game.input.screen.x), int(game.input.screen.y), {shade, 0, 0, 1});
    drawing.Draw(renderer);
    Canvas::DrawAll(game.GetScene(), renderer);
    renderer.End();
  }

 private:
  Game& game;
  SceneDrawing drawing;
  SoftwareRenderer renderer;
  float shade = 0;
};
