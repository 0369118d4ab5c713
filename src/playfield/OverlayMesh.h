#pragma once
#include "engine/MeshView.h"
#include "engine/Scene.h"

// Creates the shade over a segment that is locked or not yet built. The shade is hidden at first. Its owner makes it as
// wide as the segment,
//
//   shade = CreateOverlayMesh(Object());
//   shade->SetSize(width, 0);
//   shade->visible = true;
//
// and destroys the shade's object when it is no longer needed.
inline Handle<MeshView> CreateOverlayMesh(SceneObject& root,
                                          std::string_view location = "Playfield/Various/SegmentOverlayMesh") {
  SceneObject* shade = root.GetScene().Instantiate(location, root);
  if (!shade) return nullptr;
  shade->SetLocalPosition({1, 0, -7});
  return shade->Find<MeshView>();
}
