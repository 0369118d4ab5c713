#pragma once
#include <vector>

#include "engine/Renderer.h"
#include "engine/Visual.h"

// A coloured area. Its template gives the corners of a convex outline, or of triangles that `triangles` counts out:
//
//   <MeshView tint="#00000090"><Vertex position="0 -6" color="#00FFFF"/> ... </MeshView>
//
// Corners whose colour has more than half of the full red belong to an edge that can be moved.
class MeshView final : public Visual {
 public:
  struct Corner {
    Vector2 position;
    Color color;
    void Describe(Members& m);
  };

  Color tint;  // multiplies the corners' colours

  // Moves the red corners, always from where the template has them.
  void SetSize(float width, float height) { stretch = {width, height}; }
  // Replaces the template's corners.
  void SetCorners(std::vector<Corner> newCorners, std::vector<int32_t> newTriangles = {});

  void Describe(Members& m) override;
  Rectangle BoundsAt(const WorldPlace& place) const override;
  void Draw(const SceneView& view, const WorldPlace& place) const override;

 private:
  Vector2 PlaceOf(const Corner& corner) const;

  std::vector<Corner> corners;
  std::vector<int32_t> triangles;  // three indices each; none: a fan around the first corner
  Vector2 stretch;
  mutable std::vector<Vertex> vertices;  // kept between frames
};
