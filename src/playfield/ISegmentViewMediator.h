#pragma once
#include <optional>

#include "engine/Geometry.h"
#include "playfield/ISegment.h"

class CargoMono;
class ICraneView;
class ITruckModel;
class SceneObject;

// The view of one segment. The module of each kind binds its class by name. The location mediator creates the view when
// the segment first comes on screen, places it on the line, and owns it. The destructor removes its objects from the
// scene.
class ISegmentViewMediator {
 public:
  virtual ~ISegmentViewMediator() = default;

  Signal<> SpaceWidthChanged;

  // Called once, right after the view was created. `root` is the root object of the location.
  virtual void Initialize(ISegment& segment, SceneObject& root) = 0;
  // Called once a frame while the view is on screen.
  virtual void Update(float deltaTime) = 0;

  virtual ISegment& Segment() const = 0;
  SegmentType GetSegmentType() const { return Segment().GetSegmentType(); }
  LocationType GetLocationType() const { return Segment().GetLocationType(); }
  int LocationIndex() const { return Segment().LocationIndex(); }
  int SegmentIndex() const { return Segment().Index(); }
  bool IsLocked() const { return Segment().IsLocked(); }
  bool IsUnLockable() const { return Segment().isUnLockable; }
  bool IsProgressionCompleted() const { return Segment().IsProgressionCompleted(); }

  // Position is the segment's left end in the world, WidthX its width on the line.
  virtual Vector3 Position() const = 0;
  virtual void SetPosition(Vector3 position) = 0;
  virtual float WidthX() const = 0;

  // Where the next lane can be bought. Only truck areas and train stations override it.
  virtual std::optional<Vector3> NextPurchasableLanePosition() const { return {}; }
  // Only truck areas override these: a cargo that lies on the belt, a parked truck with room for a cargo, and the
  // crane.
  virtual CargoMono* GetCargo(CargoType) const { return nullptr; }
  virtual ITruckModel* GetTruckWaitingForCargo() const { return nullptr; }
  virtual ICraneView* CraneView() const { return nullptr; }

  // A cargo that the player can move now, and where to drop it.
  struct HandWork {
    CargoMono* cargo = nullptr;
    Vector3 target;
  };
  // Ports and airports answer this as long as a machine is missing that would move the cargo.
  virtual std::optional<HandWork> NextHandWork() const { return {}; }
};
