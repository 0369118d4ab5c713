#pragma once
#include "engine/MeshView.h"
#include "playfield/ISegmentLock.h"

class SegmentLock final : public ISegmentLock {
 public:
  bool Enabled() const override { return overlayMesh && overlayMesh->visible; }
  void SetEnabled(bool wanted) override {
    if (overlayMesh) overlayMesh->visible = wanted;
  }
  void SetOverlay(float width, SceneObject& root) override;

 private:
  Handle<MeshView> overlayMesh;
};
