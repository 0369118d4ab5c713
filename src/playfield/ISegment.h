#pragma once
#include <memory>
#include <vector>

#include "base/Handle.h"
#include "base/Signal.h"
#include "playfield/PartVisitor.h"
#include "playfield/SegmentConditions.h"
#include "states/SegmentStates.h"

class OfferDefinition;

// On what terms segments earn while the player is away.
struct IdleTerms {
  bool needCranes = false;        // truck areas and train stations earn nothing without one
  bool forRewards = false;        // as contracts and presents count it, see IIdleEconomyManager
  const void* machine = nullptr;  // an ICraneModel or CargoTransporterModel that is taken to have another level
  int machineLevel = 0;
  int LevelOf(const void* asked, int level) const { return asked == machine ? machineLevel : level; }
};

// One segment on a location's line: trucks, trains, ships, airplanes, a building or a park. The module of each kind
// binds its class by name, and the segments controller makes and owns them:
//
//   context.Bind<ISegment>(SegmentType::Airport).To<AirportSegment>();
//
// Others may keep a Handle<ISegment>. The destructor ends all that a segment has begun.
class ISegment : public Held {
 public:
  // Where the layout has placed it. Written by the segments controller.
  int instructionIndex = 0;            // of its row in the location's layout
  int layoutIndex = 0;                 // among the location's segments; grows to the right
  bool isUnLockable = false;           // locked, and the player may acquire it now
  SegmentConditions unlockConditions;  // what its row asks for before that

  Signal<> Unlocked;  // whenever it is put into the unlocked state, also again
  Signal<> ProgressionCompleted;

  virtual SegmentType GetSegmentType() const = 0;
  virtual int Index() const = 0;  // among the segments of its kind on its location
  virtual int LocationIndex() const = 0;
  virtual LocationType GetLocationType() const = 0;

  // Not yet acquired: without any lane or vehicle, or a building that is not for sale yet.
  virtual bool IsLocked() const = 0;
  virtual bool IsProgressionCompleted() const = 0;

  // Called once, right after it was made. False when it can't stand here, because the catalogue does not know it: then
  // it goes again, and the state is kept for a later start.
  virtual bool SetState(const SegmentPersistentState& state, LocationType locationType, int segmentIndex) = 0;
  virtual std::unique_ptr<SegmentPersistentState> GetState() const = 0;

  // Once a frame while its location is on screen, or always.
  virtual void Update(float deltaTime) = 0;
  virtual bool ShouldAlwaysUpdate() const { return false; }

  // Transport kinds answer these.
  virtual int VehiclesCount() const { return 0; }  // lanes of a truck area; trains, ships, airplanes
  virtual bool HasPurchasableLane() const { return false; }
  virtual int VehiclesToComplete() const { return 0; }  // how many there can be
  // What buys the next lane or vehicle; the first one unlocks the segment.
  virtual std::vector<OfferDefinition*> NextVehicleOffers() const { return {}; }
  virtual bool IsCraneUnlocked() const { return false; }  // of a truck area
  // Trucks and trains: what their vehicles carry now. Sea ports and airports: all that they can.
  virtual std::vector<CargoType> GetUnlockedCargoTypes() const { return {}; }
  // Vehicles, unlocked cranes, drones, forklifts and transporters.
  virtual int UnlocksCount() const { return 0; }
  // The levels of everything that has levels: of vehicles both, of cranes also while they are locked; of a sea port not
  // the belt's; of a delivery car its length.
  virtual int UpgradesCount() const { return 0; }
  // The cargo in the vehicles that are being loaded, as restaurants see it: only the money it would bring.
  virtual int64_t WaitingCargoValue() const { return 0; }
  virtual void VisitParts(PartVisitor&) const {}
  // What it earns in a minute while the player is away, without boosters.
  virtual float GainPerIdleMinute(const IdleTerms&) const { return 0; }
  // Whether it also earns while the player looks at another location: not with its cranes switched off.
  virtual bool WorksUnseen() const { return true; }

  // Buildings answer these, and parks the first two.
  virtual SegmentType ContextType() const { return SegmentType::None; }  // the transport kind that it serves
  virtual void SetPlacementContext(SegmentType) {}
  virtual BuildingState GetBuildingState() const { return BuildingState::Locked; }
  virtual int BuildingLevel() const { return 0; }
};
