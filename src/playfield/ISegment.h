#pragma once
#include <memory>
#include <vector>

#include "base/Handle.h"
#include "base/Signal.h"
#include "playfield/PartVisitor.h"
#include "playfield/SegmentConditions.h"
#include "states/SegmentStates.h"

class OfferDefinition;

// How to calculate what segments earn while the player is away.
struct IdleTerms {
  bool needCranes = false;        // truck areas and train stations earn nothing without a crane
  const void* machine = nullptr;  // an ICraneModel or CargoTransporterModel that counts with `machineLevel`
  int machineLevel = 0;
  int LevelOf(const void* asked, int level) const { return asked == machine ? machineLevel : level; }
};

// One segment on a location's line: an area for trucks, trains, ships or airplanes, a building or a park. The module of
// each kind binds its class by name, and the segments controller creates and owns the segments:
//
//   context.Bind<ISegment>(SegmentType::Airport).To<AirportSegment>();
//
// Other code may keep a Handle<ISegment>. The destructor ends everything that the segment has started.
class ISegment : public Held {
 public:
  // The segment's place in the layout, written by the segments controller.
  int instructionIndex = 0;            // the segment's row in the location's layout
  int layoutIndex = 0;                 // among the location's segments; grows to the right
  bool isUnLockable = false;           // locked, and the player may acquire it now
  SegmentConditions unlockConditions;  // what the player must have reached before that

  Signal<> Unlocked;  // dispatched for each new lane or vehicle, at sea ports only for the first; never by buildings
  Signal<> ProgressionCompleted;

  virtual SegmentType GetSegmentType() const = 0;
  virtual int Index() const = 0;  // among the segments of its kind on its location
  virtual int LocationIndex() const = 0;
  virtual LocationType GetLocationType() const = 0;

  // Returns true while a transport segment has no lane or vehicle, and while a building is not for sale yet. Parks are
  // always locked.
  virtual bool IsLocked() const = 0;
  virtual bool IsProgressionCompleted() const = 0;

  // Called once, right after the segment was created. Returns false when the catalogue has no definition for it: the
  // caller then drops the segment, and keeps the state for a later start.
  virtual bool SetState(const SegmentPersistentState& state, LocationType locationType, int segmentIndex) = 0;
  virtual std::unique_ptr<SegmentPersistentState> GetState() const = 0;

  // Called once a frame while the segment's location is on screen, or always if ShouldAlwaysUpdate() returns true.
  virtual void Update(float deltaTime) = 0;
  virtual bool ShouldAlwaysUpdate() const { return false; }

  // Only transport segments override the following functions.
  virtual int VehiclesCount() const { return 0; }  // lanes of a truck area; trains, ships, airplanes
  virtual bool HasPurchasableLane() const { return false; }
  virtual int VehiclesToComplete() const { return 0; }  // the highest VehiclesCount()
  // Returns the offers for the next lane or vehicle. Buying the first one unlocks the segment.
  virtual std::vector<OfferDefinition*> NextVehicleOffers() const { return {}; }
  virtual bool IsCraneUnlocked() const { return false; }  // truck areas only
  // Trucks and trains return the cargo that their vehicles carry now, sea ports and airports all cargo that they can
  // handle.
  virtual std::vector<CargoType> GetUnlockedCargoTypes() const { return {}; }
  // Counts vehicles, unlocked cranes, drones, forklifts and transporters.
  virtual int UnlocksCount() const { return 0; }
  // Adds up the levels of vehicles and machines. Trucks and trains count with their speed and cargo levels, delivery
  // cars with their length, and cranes even while they are locked. The belt of a sea port doesn't count.
  virtual int UpgradesCount() const { return 0; }
  // Returns false when all vehicles and machines that the player has here are at their highest level. Only truck areas
  // know that.
  virtual bool HasUpgradesLeft() const { return true; }
  // The money that the vehicles being loaded now would bring with a full load, or trucks with a single unit each.
  // Restaurants use it.
  virtual int64_t WaitingCargoValue() const { return 0; }
  virtual void VisitParts(PartVisitor&) const {}
  // What the segment earns per minute while the player is away, without boosters.
  virtual float GainPerIdleMinute(const IdleTerms&) const { return 0; }
  // Returns whether the segment also earns while the player looks at another location. Train stations and sea ports
  // need a working crane for that. Truck areas only stop when their crane is switched off.
  virtual bool WorksUnseen() const { return true; }

  // Buildings override the following functions, parks only the first two.
  virtual SegmentType ContextType() const { return SegmentType::None; }  // the transport kind that the building serves
  virtual void SetPlacementContext(SegmentType) {}
  virtual BuildingState GetBuildingState() const { return BuildingState::Locked; }
  virtual int BuildingLevel() const { return 0; }
};
