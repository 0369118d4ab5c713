#pragma once
#include <optional>

#include "engine/Geometry.h"
#include "playfield/ISegment.h"

class CargoMono;
class ICraneView;
class ITruckModel;
class SceneObject;

// What is seen of one segment. The module of each kind binds its class by name; the location mediator makes it when the
// segment comes on screen for the first time, places it on the line, and owns it. The destructor takes its objects out
// of the scene.
class ISegmentViewMediator {
 public:
  virtual ~ISegmentViewMediator() = default;

  Signal<> SpaceWidthChanged;

  // Called once, right after it was made. `root` is the location's.
  virtual void Initialize(ISegment& segment, SceneObject& root) = 0;
  // Once a frame while it is on screen.
  virtual void Update(float deltaTime) = 0;

  virtual ISegment& Segment() const = 0;
  SegmentType GetSegmentType() const { return Segment().GetSegmentType(); }
  LocationType GetLocationType() const { return Segment().GetLocationType(); }
  int LocationIndex() const { return Segment().LocationIndex(); }
  int SegmentIndex() const { return Segment().Index(); }
  bool IsLocked() const { return Segment().IsLocked(); }
  bool IsUnLockable() const { return Segment().isUnLockable; }
  bool IsProgressionCompleted() const { return Segment().IsProgressionCompleted(); }

  // Its left end, in the world, and its width on the line.
  virtual Vector3 Position() const = 0;
  virtual void SetPosition(Vector3 position) = 0;
  virtual float WidthX() const = 0;

  // Trucks and trains: where the next lane can be bought.
  virtual std::optional<Vector3> NextPurchasableLanePosition() const { return {}; }
  // Truck areas answer these: a cargo that lies on the belt, a parked truck that has room for one, and the crane.
  virtual CargoMono* GetCargo(CargoType) const { return nullptr; }
  virtual ITruckModel* GetTruckWaitingForCargo() const { return nullptr; }
  virtual ICraneView* CraneView() const { return nullptr; }
};
