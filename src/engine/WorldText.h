#pragma once
#include <string>

#include "engine/Renderer.h"
#include "engine/Visual.h"

// A text on the playfield, at its object's position.
class WorldText final : public Visual {
 public:
  std::string text;
  Color color;
  float size = 0.4f;  // height of a line, in units
  float outline = 0;  // width of a dark rim
  TextAlign align = TextAlign::Center;

  void Describe(Members& m) override;
  Rectangle BoundsAt(const WorldPlace& place) const override;
  void Draw(const SceneView& view, const WorldPlace& place) const override;

 private:
  TextStyle Style(float scale) const;
  Rectangle Area(Vector2 covered) const;
  Inject<IMeasures> measures;
};
