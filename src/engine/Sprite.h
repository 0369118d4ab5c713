#pragma once
#include <string>

#include "engine/GameTime.h"
#include "engine/ILook.h"
#include "engine/Renderer.h"
#include "engine/Visual.h"

class ColorGradient;

// A picture of the playfield: 100 of its own units are one unit of the world.
class Sprite final : public Visual, public ILook {
 public:
  Color tint;
  Vector2 size;               // 0: the picture's own size
  Vector2 pivot{0.5f, 0.5f};  // the point at the object's position; 0 0 is the lower left corner of the picture
  bool mirrored = false;
  bool tiled = false;  // `size` is filled with copies in the natural size, from the lower left corner
  Vector2 tileShift;   // how far these copies have moved

  // A second picture of the same size, drawn over the first one in `typeColor`. Vehicles are painted in this way.
  std::string colorMask;
  Color typeColor;
  const ColorGradient* rainbow = nullptr;  // if set, its colours run through the mask, or the whole picture
  float hoverEffect = 0;                   // how brightly the sprite lights up, from 0 to 2

  const std::string& Picture() const { return picture; }
  void SetPicture(std::string_view path) override;
  void SetAlpha(float alpha) override { tint.a = alpha; }
  // Returns the size in local units.
  Vector2 Size() const;

  void Describe(Members& m) override;
  Rectangle BoundsAt(const WorldPlace& place) const override;
  void Draw(const SceneView& view, const WorldPlace& place) const override;

 private:
  Vector2 NaturalSize() const;
  Rectangle Area() const;
  Color RainbowColor(const WorldPlace& place) const;

  Inject<IMeasures> measures;
  Inject<GameTime> time;
  std::string picture;
  mutable Vector2 naturalSize{-1, -1};  // negative until it is needed
};
