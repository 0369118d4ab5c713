/*
 * Finds the object that a touch or a drop hits. The screen point becomes a world point, and each
 * listed box is tested in its object's local units. Among the boxes that contain the point, the
 * one whose front is nearest to the camera wins.
 */
#include "engine/Picking.h"

#include <cmath>

void Box::Describe(Members& m) {
  m("size", size);
  m("center", center);
  m("onlyForDrops", onlyForDrops);
  m("onlyForTaps", onlyForTaps);
}

SceneObject* Picking::FirstHit(const Camera& camera, Vector2 screenPoint, uint32_t layerMask, bool isDrop) {
  const Vector3 point = camera.ScreenToWorld(screenPoint);
  const float cameraDepth = camera.Object().Position().z;
  SceneObject* nearest = nullptr;
  // Starting with `reach` lets the comparison for the nearest box also reject those that are too
  // far away.
  float least = reach;
  for (const Component* component : camera.GetScene().Listed<Box>()) {
    if (component->IsGone() || !component->Object().IsActive()) continue;
    SceneObject& object = component->Object();
    if (!(MaskOf(object.layer) & layerMask)) continue;
    const auto& box = static_cast<const Box&>(*component);
    if (isDrop ? box.onlyForTaps : box.onlyForDrops) continue;
    const Vector3 place = object.ToLocal(point) - box.center;
    if (std::abs(place.x) > box.size.x / 2 || std::abs(place.y) > box.size.y / 2) continue;
    // The distance from the camera to the box's front: with the camera at -10, a box at 0 that is
    // 2 deep gives 9. Adding the depth gives its back, and a box is skipped when even that lies
    // behind the camera.
    const float distance = object.Position().z + box.center.z - box.size.z / 2 - cameraDepth;
    // Of two boxes at the same depth the later one counts, because its object is drawn on top.
    if (distance + box.size.z < 0 || distance > least) continue;
    least = distance;
    nearest = &object;
  }
  return nearest;
}
