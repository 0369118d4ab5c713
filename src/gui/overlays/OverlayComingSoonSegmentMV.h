#pragma once
#include "architecture/CanvasMV.h"
#include "gui/overlays/Signs.h"
#include "playfield/ILocationMediator.h"
#include "playfield/IPlayfieldQuery.h"

// A sign above the first locked sea port of the current location. It says what must be built first, and disappears when
// the port can be unlocked.
class OverlayComingSoonSegmentMV final : public CanvasMV {
 public:
  Property<bool> OverlayEnabled{this, "OverlayEnabled"};
  Property<SegmentType> OpenedBy{this, "OpenedBy"};  // the type of segment that must come first

  void Describe(Members& m) override { m("lockGroup", lockGroup); }
  void ModelUpdate(float) override {
    const ISegmentViewMediator* port = FindTarget();
    OverlayEnabled = port != nullptr;
    if (port && !port->Segment().unlockConditions.IsEmpty())
      OpenedBy = port->Segment().unlockConditions.begin()->segmentType;
  }
  void LateUpdate(float) override {
    const ISegmentViewMediator* port = OverlayEnabled && lockGroup ? FindTarget() : nullptr;
    if (port) PlaceSign(*lockGroup, *camera, port->Position() + Vector3{5, 0});
  }

 private:
  const ISegmentViewMediator* FindTarget() const {
    const ISegmentViewMediator* port =
        playfield->GetFirstLocked(SegmentType::SeaPort, locations->ActiveLocationIndex());
    return port && !port->Segment().isUnLockable ? port : nullptr;
  }

  Inject<IPlayfieldQuery> playfield;
  Inject<ILocationMediator> locations;
  Inject<ICameraTransformationProvider> camera;
  LayoutRect* lockGroup = nullptr;
};
