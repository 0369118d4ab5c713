#include "engine/Sprite.h"

#include <cmath>

#include "engine/Curve.h"
#include "engine/Scene.h"

namespace {
constexpr float pictureUnits = 100;
constexpr float highlightPerEffect = 0.14f;
}  // namespace

void Sprite::Describe(Members& m) {
  Visual::Describe(m);
  m("picture", picture);
  m("tint", tint);
  m("size", size);
  m("pivot", pivot);
  m("mirrored", mirrored);
  m("tiled", tiled);
  m("colorMask", colorMask);
  m("typeColor", typeColor);
}

void Sprite::SetPicture(std::string_view path) {
  if (picture == path) return;
  picture = path;
  naturalSize = {-1, -1};
}

Vector2 Sprite::NaturalSize() const {
  if (naturalSize.x < 0)
    naturalSize = picture.empty() ? Vector2() : measures->PictureSize(picture) * (1 / pictureUnits);
  return naturalSize;
}

Vector2 Sprite::Size() const {
  if (size.x > 0 && size.y > 0) return size;
  const Vector2 natural = NaturalSize();
  return {size.x > 0 ? size.x : natural.x, size.y > 0 ? size.y : natural.y};
}

Rectangle Sprite::Area() const {
  const Vector2 covered = Size();
  const float before = mirrored ? 1 - pivot.x : pivot.x;
  return {-before * covered.x, -pivot.y * covered.y, covered.x, covered.y};
}

Rectangle Sprite::BoundsAt(const WorldPlace& place) const { return place.Around(Area()); }

// The colour also depends on the position, so that the colours seem to run along a chain of sprites.
Color Sprite::RainbowColor(const WorldPlace& place) const {
  const double at = (1 - Object().LocalPosition().y + place.origin.x + time->seconds * 6) * 0.1;
  return rainbow->Evaluate(float(at - std::floor(at)));
}

void Sprite::Draw(const SceneView& view, const WorldPlace& place) const {
  if (picture.empty()) return;
  const Rectangle area = Area();
  const Vector2 scale = place.Scale() * view.scale;
  const Vector2 center = view.ToPixels(place.At(area.Center()));
  const Vector2 shown{area.width * scale.x, area.height * scale.y};
  const Rectangle target{center.x - shown.x / 2, center.y - shown.y / 2, shown.x, shown.y};

  PictureOptions options;
  options.rotation = place.Rotation();
  options.mirrored = mirrored != place.IsMirrored();
  if (tiled) {
    options.repeat = {NaturalSize().x * scale.x, NaturalSize().y * scale.y};
    options.shift = {tileShift.x * scale.x, tileShift.y * scale.y};
  }
  Color colored = typeColor;
  if (rainbow) colored = RainbowColor(place);
  const bool wholly = rainbow && colorMask.empty();
  options.tint = wholly ? colored.Faded(tint.a) : tint;
  view.renderer.DrawPicture(picture, target, options);
  if (!colorMask.empty()) {
    options.tint = colored.Faded(tint.a);
    view.renderer.DrawPicture(colorMask, target, options);
  }
  if (hoverEffect <= 0) return;
  // The light is white, or with a mask half white and half the sprite's own colour.
  const Color light = colorMask.empty() ? Color() : Lerp(Color(), colored, 0.5f);
  options.tint = Color{light.r, light.g, light.b, tint.a * hoverEffect * highlightPerEffect};
  options.additive = true;
  view.renderer.DrawPicture(picture, target, options);
}
