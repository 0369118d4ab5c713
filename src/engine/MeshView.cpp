/*
 * Draws a coloured area as triangles and reports the rectangle around it. Bounds and drawing both
 * take the stretched corners from PlaceOf(), so they agree after a change of size, while the
 * stored corners stay untouched.
 */
#include "engine/MeshView.h"

#include "engine/Extent.h"

void MeshView::Corner::Describe(Members& m) {
  m("position", position);
  m("color", color);
}

void MeshView::Describe(Members& m) {
  Visual::Describe(m);
  m("tint", tint);
  m("corners", corners, "Vertex");
  m("triangles", triangles);
}

void MeshView::SetCorners(std::vector<Corner> newCorners, std::vector<int32_t> newTriangles) {
  corners = std::move(newCorners);
  triangles = std::move(newTriangles);
}

Vector2 MeshView::PlaceOf(const Corner& corner) const {
  return corner.color.r > 0.5f ? corner.position + stretch : corner.position;
}

Rectangle MeshView::BoundsAt(const WorldPlace& place) const {
  if (corners.empty()) return {place.origin.x, place.origin.y, 0, 0};
  Extent extent(PlaceOf(corners[0]));
  for (const Corner& corner : corners) extent.Add(PlaceOf(corner));
  return place.Around(extent.Area());
}

void MeshView::Draw(const SceneView& view, const WorldPlace& place) const {
  // clear() keeps the capacity, so later frames rarely allocate.
  vertices.clear();
  const auto add = [&](size_t index) {
    // A negative index from the template becomes a huge size_t, so this test rejects it too.
    if (index >= corners.size()) return;
    const Corner& corner = corners[index];
    const Color& own = corner.color;
    vertices.push_back(
        {view.ToPixels(place.At(PlaceOf(corner))), {own.r * tint.r, own.g * tint.g, own.b * tint.b, own.a * tint.a}});
  };
  if (triangles.empty()) {
    // Builds a fan around the first corner: five corners give the triangles 0 1 2, 0 2 3 and 0 3
    // 4. Fewer than three corners give none.
    for (size_t i = 2; i < corners.size(); ++i)
      for (size_t index : {size_t(0), i - 1, i}) add(index);
  } else {
    for (int32_t index : triangles) add(size_t(index));
  }
  view.renderer.DrawTriangles({vertices.data(), vertices.size() / 3 * 3});
}
