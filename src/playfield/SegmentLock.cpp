#include "playfield/SegmentLock.h"

#include "playfield/OverlayMesh.h"

void SegmentLock::SetOverlay(float width, SceneObject& root) {
  if (!overlayMesh) overlayMesh = CreateOverlayMesh(root, "Playfield/Various/SegmentOverlayLeft");
  if (overlayMesh) overlayMesh->SetSize(width, 0);
}
