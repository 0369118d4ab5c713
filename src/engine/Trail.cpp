#include "engine/Trail.h"

#include "engine/Extent.h"
#include "engine/Scene.h"

namespace {
constexpr float shortestStep = 0.02f;
}

void Trail::Describe(Members& m) {
  Visual::Describe(m);
  m("color", color);
  m("width", width);
  m("duration", duration);
}

void Trail::LateUpdate(float delta) {
  for (Point& point : points) point.age += delta;
  const auto faded = std::find_if(points.begin(), points.end(), [this](const Point& p) { return p.age < duration; });
  points.erase(points.begin(), faded);
  const Vector2 place = Object().Position().Flat();
  if (points.empty() || (points.back().place - place).Length() >= shortestStep) points.push_back({place, 0});
}

Rectangle Trail::BoundsAt(const WorldPlace& place) const {
  Extent extent(place.origin);
  for (const Point& point : points) extent.Add(point.place);
  return extent.Area(width / 2);
}

void Trail::Draw(const SceneView& view, const WorldPlace& place) const {
  vertices.clear();
  // Both edges of the ribbon at one point, in pixels, and its colour there.
  struct Cut {
    Vector2 left;
    Vector2 right;
    Color color;
  };
  const auto cut = [&](Vector2 at, Vector2 next, float age) {
    const float strength = duration > 0 ? std::max(0.f, 1 - age / duration) : 0;
    const Vector2 along = next - at;
    const float length = std::max(along.Length(), 1e-4f);
    const Vector2 across = Vector2{-along.y, along.x} * (width * strength / 2 / length);
    return Cut{view.ToPixels(at + across), view.ToPixels(at - across), color.Faded(strength)};
  };
  for (size_t i = 0; i < points.size(); ++i) {
    const bool last = i + 1 == points.size();
    const Vector2 here = points[i].place;
    const Vector2 next = last ? place.origin : points[i + 1].place;
    if ((next - here).Length() < 1e-4f) continue;
    const float nextAge = last ? 0 : points[i + 1].age;
    const Vector2 afterNext = next + (next - here);
    const bool nextIsLast = i + 2 >= points.size();
    const Vector2 beyond = last || nextIsLast ? afterNext : points[i + 2].place;
    const Cut a = cut(here, next, points[i].age);
    const Cut b = cut(next, beyond, nextAge);
    for (const Vertex& vertex : {Vertex{a.left, a.color}, Vertex{a.right, a.color}, Vertex{b.left, b.color},
                                 Vertex{b.left, b.color}, Vertex{a.right, a.color}, Vertex{b.right, b.color}})
      vertices.push_back(vertex);
  }
  view.renderer.DrawTriangles(vertices);
}
