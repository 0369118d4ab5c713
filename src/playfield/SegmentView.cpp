#include "playfield/SegmentView.h"

#include "engine/Scene.h"

Vector3 SegmentView::OverlayWorldPosition() const { return overlayPivot->Position(); }

void SegmentView::Describe(Members& m) {
  m("overlayPivot", overlayPivot);
  m("spriteBoundsReference", spriteBoundsReference);
}
