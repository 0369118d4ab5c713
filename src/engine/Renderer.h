#pragma once
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Geometry.h"

enum class TextAlign { Left, Center, Right };
// Returns where a line begins, counted from the area's left edge. The result is negative if the line is wider and not
// aligned to the left.
inline float AlignedStart(TextAlign align, float areaWidth, float lineWidth) {
  if (align == TextAlign::Left) return 0;
  return align == TextAlign::Right ? areaWidth - lineWidth : (areaWidth - lineWidth) / 2;
}

struct TextStyle {
  float size = 32;      // height of a line, in pixels of the target
  float wrapWidth = 0;  // 0: lines break only at the line breaks of the text
  TextAlign align = TextAlign::Left;
  Color color{1, 1, 1, 1};
  float outline = 0;   // width of a dark rim
  bool plain = false;  // shows marks such as <b> as they are, for texts that the player has typed
};

// A link in a text, "<link=https://…>terms</link>", and its area.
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
  // Returns a picture's size in its own units (100 of them are one unit of the playfield), or 0 when it is missing.
  virtual Vector2 PictureSize(std::string_view path) = 0;
  // Returns the size of a text, which may contain <b>, <color=#RRGGBB>, <link=address> and line breaks. The areas of
  // the links are counted from the lower left corner of the text.
  virtual Vector2 TextSize(std::string_view text, const TextStyle& style, std::vector<TextLink>* links = nullptr) = 0;
};

struct PictureOptions {
  Color tint{1, 1, 1, 1};
  float rotation = 0;     // degrees about the centre, counter-clockwise
  bool mirrored = false;  // left and right exchanged
  bool additive = false;  // brightens what is below
  Vector2 repeat;         // size of one copy; if set, copies fill the target in place of one stretched picture
  Vector2 shift;          // how far the copies have moved from the lower left corner
};

// Draws one frame. Positions are pixels of the target, x right, y up, (0, 0) in the lower left corner.
class IRenderer {
 public:
  virtual ~IRenderer() = default;
  virtual Vector2 TargetSize() const = 0;

  virtual void DrawPicture(std::string_view path, Rectangle target, const PictureOptions& options = {}) = 0;
  // Makes a picture ready in the background, because it may soon be drawn in this size.
  virtual void PreparePicture(std::string_view /*path*/, Vector2 /*size*/, bool /*mirrored*/ = false) {}
  // Draws a picture whose border keeps its size while the middle is stretched. `border` holds the widths left, bottom,
  // right and top, in the units of the picture; `scale` is the size of such a unit in pixels.
  virtual void DrawSliced(std::string_view path, Rectangle target, Rectangle border, float scale, Color tint) = 0;
  // Draws a text from the top of the area down, aligned horizontally as the style says.
  virtual void DrawText(std::string_view text, Rectangle area, const TextStyle& style) = 0;
  virtual void DrawTriangles(std::span<const Vertex> vertices) = 0;  // three vertices for each triangle
  virtual void FillRectangle(Rectangle area, Color color) = 0;
  // Limits drawing to an area until PopClip(). Inside another clip, only the part that both share is drawn.
  virtual void PushClip(Rectangle area) = 0;
  virtual void PopClip() = 0;
};
