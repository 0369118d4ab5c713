#pragma once
#include <vector>

#include "engine/Renderer.h"
#include "engine/Visual.h"

// A coloured area. Its template gives the corners of a convex outline:
//
//   <MeshView tint="#00000090"><Vertex position="0 -6" color="#00FFFF"/> ... </MeshView>
//
// For other shapes, `triangles` lists three corners for each triangle, by their index. SetSize() moves the corners
// whose colour has more than half of the full red.
class MeshView final : public Visual {
 public:
  struct Corner {
    Vector2 position;
    Color color;
    void Describe(Members& m);
  };

  Color tint;  // multiplies the corners' colours

  // Moves the red corners by `width` and `height`, always from their original places.
  void SetSize(float width, float height) { stretch = {width, height}; }
  // Replaces the template's corners and triangles.
  void SetCorners(std::vector<Corner> newCorners, std::vector<int32_t> newTriangles = {});

  void Describe(Members& m) override;
  Rectangle BoundsAt(const WorldPlace& place) const override;
  void Draw(const SceneView& view, const WorldPlace& place) const override;

 private:
  Vector2 PlaceOf(const Corner& corner) const;

  std::vector<Corner> corners;
  std::vector<int32_t> triangles;  // three indices for each triangle; empty for a convex outline
  Vector2 stretch;
  mutable std::vector<Vertex> vertices;  // a member only to keep its memory
};
