/*
 * Measures a text and places it around its object, in units for BoundsAt and in pixels for Draw.
 * Both take the same way through Style and Area, so the bounds match what is drawn.
 */
#include "engine/WorldText.h"

void WorldText::Describe(Members& m) {
  Visual::Describe(m);
  m("text", text);
  m("color", color);
  m("size", size);
  m("outline", outline);
  m("align", align);
}

TextStyle WorldText::Style(float scale) const {
  return {.size = size * scale, .align = align, .color = color, .outline = outline * scale};
}

// Returns the text's area around the object's position. Left-aligned texts begin there, right-aligned ones end there.
Rectangle WorldText::Area(Vector2 covered) const {
  return {AlignedStart(align, 0, covered.x), -covered.y / 2, covered.x, covered.y};
}

Rectangle WorldText::BoundsAt(const WorldPlace& place) const {
  return place.Around(Area(measures->TextSize(text, Style(1))));
}

void WorldText::Draw(const SceneView& view, const WorldPlace& place) const {
  // Only the vertical scale counts: size 0.4 at 100 pixels per unit and scale 1 gives lines of 40
  // pixels.
  const TextStyle style = Style(view.scale * place.Scale().y);
  const Vector2 at = view.ToPixels(place.origin);
  Rectangle area = Area(measures->TextSize(text, style));
  area.x += at.x;
  area.y += at.y;
  view.renderer.DrawText(text, area, style);
}
