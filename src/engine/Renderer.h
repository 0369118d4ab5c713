#pragma once
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Geometry.h"

enum class TextAlign { Left, Center, Right };
// Where a line begins in an area that is wider, or narrower, than it.
inline float AlignedStart(TextAlign align, float areaWidth, float lineWidth) {
  if (align == TextAlign::Left) return 0;
  return align == TextAlign::Right ? areaWidth - lineWidth : (areaWidth - lineWidth) / 2;
}

struct TextStyle {
  float size = 32;      // height of a line, in pixels of the target
  float wrapWidth = 0;  // 0: lines break only where the text says so
  TextAlign align = TextAlign::Left;
  Color color{1, 1, 1, 1};
  float outline = 0;  // width of a dark rim
};

// A link in a text, and where it lies: "<link=https://…>terms</link>".
struct TextLink {
  std::string target;
  Rectangle area;
};

struct Vertex {
  Vector2 position;
  Color color;
};

// Sizes of pictures and texts, known without a window, a renderer or a display.
class IMeasures {
 public:
  virtual ~IMeasures() = default;
  // Size of a picture of the assets in its own units (100 of them are one unit of the playfield); 0 for a missing one.
  virtual Vector2 PictureSize(std::string_view path) = 0;
  // Understands <b>, <color=#RRGGBB>, <link=address> and line breaks; links are relative to the lower left corner.
  virtual Vector2 TextSize(std::string_view text, const TextStyle& style, std::vector<TextLink>* links = nullptr) = 0;
};

// How a picture is shown.
struct PictureOptions {
  Color tint{1, 1, 1, 1};
  float rotation = 0;     // degrees about the centre, counter-clockwise
  bool mirrored = false;  // left and right exchanged
  bool additive = false;  // brightens what is below
  Vector2 repeat;         // size of one copy, when copies fill the target in place of one stretched picture
  Vector2 shift;          // how far the copies have moved from the lower left corner
};

// Draws one frame. Positions are pixels of the target, x right, y up, (0, 0) in the lower left corner.
class IRenderer {
 public:
  virtual ~IRenderer() = default;
  virtual Vector2 TargetSize() const = 0;

  virtual void DrawPicture(std::string_view path, Rectangle target, const PictureOptions& options = {}) = 0;
  // It may soon be drawn at that size, and must not take long then.
  virtual void PreparePicture(std::string_view /*path*/, Vector2 /*size*/, bool /*mirrored*/ = false) {}
  // The picture's border (left, bottom, right, top, in its own units, multiplied by `scale`) keeps its size.
  virtual void DrawSliced(std::string_view path, Rectangle target, Rectangle border, float scale, Color tint) = 0;
  // Within the area: aligned horizontally as the style says, from its top down.
  virtual void DrawText(std::string_view text, Rectangle area, const TextStyle& style) = 0;
  virtual void DrawTriangles(std::span<const Vertex> vertices) = 0;  // three for each triangle
  virtual void FillRectangle(Rectangle area, Color color) = 0;
  // Nothing outside is drawn until the clip is popped; inner clips narrow outer ones.
  virtual void PushClip(Rectangle area) = 0;
  virtual void PopClip() = 0;
};
