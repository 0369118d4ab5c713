#pragma once
#include <memory>

#include "playfield/SegmentList.h"

class AirplaneModel;
class BankBuildingSegment;
class CargoDeliveryCarModel;
class CargoTransporterModel;
class IAirportSegment;
class IBuilding;
class IConveyorManager;
class ICraneModel;
class IDroneModel;
class IHotelSegment;
class ISeaPortSegment;
class ITrainStationSegment;
class ITruckLoadingAreaManager;
class ITruckLoadingZoneSegment;
class ITruckModel;
class LifterModel;
class ResearchLabSegment;
class SeaPortShipModel;
class TrainModel;

class IPlayfieldQuery;

// The vehicles or machines of one class in some segments, visited in place: nothing is copied.
//
//   query->GetTrucks(locationIndex).ForEach([&](ITruckModel& truck) { ... });
template <class Part>
class PartList {
 public:
  PartList(const IPlayfieldQuery& asked, std::initializer_list<SegmentType> kinds, int location)
      : query(asked), locationIndex(location) {
    for (SegmentType kind : kinds) segmentTypes[count++] = kind;
  }

  template <class Function>
  void ForEach(Function function) const;
  // The first one, or the first that fits; nothing when there is none.
  Part* First() const {
    return First([](Part&) { return true; });
  }
  template <class Condition>
  Part* First(Condition fits) const {
    Part* first = nullptr;
    ForEach([&](Part& part) {
      if (!first && fits(part)) first = &part;
    });
    return first;
  }
  int Count() const {
    int parts = 0;
    ForEach([&parts](Part&) { ++parts; });
    return parts;
  }

 private:
  const IPlayfieldQuery& query;
  SegmentType segmentTypes[3]{};
  int count = 0;
  int locationIndex;
};

// Answers all questions about the segments of one type of location. An injection without a name asks the generic
// locations, one named LocationType::Event the event's. Counts and lists are computed when they are asked for; an index
// means one location, its absence all of them.
//
// Questions about views only know what is on screen, of whatever type it is.
//
// Some questions are asked by nobody yet. They stay, so that all kinds can be asked for in the same way.
class IPlayfieldQuery {
 public:
  static constexpr int allLocations = SegmentList<ISegment>::anyLocation;

  virtual ~IPlayfieldQuery() = default;

  // After the lists have changed, and before the views have.
  Signal<> SegmentsChanged;

  // ---- What it works on: all that a stand-in for tests has to answer

  // The segments controller's own list: location by location, from left to right.
  virtual std::span<ISegment* const> Segments() const = 0;
  // Those of one kind, as of the last SegmentsChanged.
  virtual std::span<ISegment* const> SegmentsOf(SegmentType segmentType) const = 0;
  // The views on screen, and those of the whole location type on screen.
  virtual std::span<ISegmentViewMediator* const> ActiveViews() const = 0;
  virtual std::span<ISegmentViewMediator* const> Views() const = 0;
  // These two keep their first answer for the whole run. The second is what can be unlocked at a location, all told; -1
  // for one that does not exist.
  virtual int GetSegmentsCount(SegmentType segmentType, int locationIndex) const = 0;
  virtual int GetTotalUnlocksCount(int locationIndex) const = 0;
  // The leftmost segment of a location with something left to unlock. Null when there is none.
  virtual ISegment* GetFirstWithUnlocksLeft(int locationIndex) const = 0;

  // ---- Segments by kind

  SegmentList<ITruckLoadingZoneSegment> TruckSegments(int locationIndex = allLocations) const {
    return {SegmentsOf(SegmentType::TruckLoadingArea), allSegmentKinds, locationIndex};
  }
  SegmentList<ITrainStationSegment> TrainSegments(int locationIndex = allLocations) const {
    return {SegmentsOf(SegmentType::TrainStation), allSegmentKinds, locationIndex};
  }
  SegmentList<ISeaPortSegment> SeaPortSegments(int locationIndex = allLocations) const {
    return {SegmentsOf(SegmentType::SeaPort), allSegmentKinds, locationIndex};
  }
  SegmentList<IAirportSegment> AirportSegments(int locationIndex = allLocations) const {
    return {SegmentsOf(SegmentType::Airport), allSegmentKinds, locationIndex};
  }
  SegmentList<IBuilding> GetBuildings(int locationIndex) const {
    return {Segments(), buildingSegmentKinds, locationIndex};
  }
  SegmentList<IHotelSegment> Hotels() const { return {Segments(), KindsOf(SegmentType::Hotel)}; }
  SegmentList<ResearchLabSegment> ResearchLabs() const { return {Segments(), KindsOf(SegmentType::ResearchLab)}; }
  SegmentList<BankBuildingSegment> GetBanks(int locationIndex = allLocations) const {
    return {Segments(), KindsOf(SegmentType::Bank), locationIndex};
  }

  // ---- Vehicles and machines

  PartList<ITruckModel> GetTrucks(int locationIndex = allLocations) const;
  PartList<TrainModel> GetTrains(int locationIndex = allLocations) const;
  PartList<SeaPortShipModel> GetShips(int locationIndex) const;
  PartList<AirplaneModel> GetAirplanes(int locationIndex) const;
  PartList<IConveyorManager> GetConveyers(int locationIndex) const;  // without those of sea ports
  PartList<ICraneModel> GetCranes(int locationIndex) const;          // also the locked ones
  PartList<IDroneModel> GetDrones(int locationIndex) const;
  PartList<CargoTransporterModel> GetForklifts(int locationIndex) const;
  PartList<CargoTransporterModel> GetCargoTransporters(int locationIndex) const;  // of airports
  PartList<CargoDeliveryCarModel> GetCargoDeliveryCars(int locationIndex) const;
  PartList<LifterModel> GetLifters(int locationIndex) const;
  ICraneModel* FirstCrane() const;  // of the first truck area, also while it is locked
  IConveyorManager* FirstConveyor() const;

  int TrucksCount() const;
  int TrainsCount() const;
  int TotalLaneCount() const;          // of all truck areas
  int TotalMainVehiclesCount() const;  // these lanes, and all trains, ships and airplanes

  bool IsFirstCraneUnlocked() const;  // in any truck area
  bool IsAnyHotelPresent() const;     // built, and not being upgraded
  bool IsAnyDronePresent() const;

  // ---- Progress of a location

  int GetCurrentUnlocksCount(int locationIndex) const;  // of GetTotalUnlocksCount
  static int GetCurrentUnlocksCount(const ISegment& segment);
  int GetTotalUpgradesCount(int locationIndex) const;  // levels that the player has bought

  bool HasSegment(SegmentType segmentType, int locationIndex) const;
  int GetUnlockedCount(SegmentType segmentType, int locationIndex) const;
  int GetCompletedCount(SegmentType segmentType, int locationIndex) const;
  int GetTotalUnlockedCount() const;
  int GetTotalCompletedCount() const;

  // By index among their kind; none when there is none like that. A dynamic_cast gives the kind's own interface.
  ISegment* GetFirstUnlocked(SegmentType segmentType, int locationIndex) const;
  ISegment* GetFirstUnLockable(SegmentType segmentType, int locationIndex) const;
  ISegment* GetFirstCompleted(SegmentType segmentType, int locationIndex) const;

  // The neighbours in the list. -1 and none for what is not in it.
  int GetSegmentIndex(const ISegment& segment) const;
  ISegment* GetPrevSegment(const ISegment& segment) const;
  ISegment* GetNextSegment(const ISegment& segment) const;

  // ---- Lanes for sale

  bool HasPurchasableLane(int locationIndex) const;
  bool HasPurchasableTrainLane(int locationIndex) const;
  ITruckLoadingAreaManager* GetLoadingAreaWithPurchasableLane(int locationIndex) const;
  ISegment* GetTrainSegmentsWithPurchasableLane(int locationIndex) const;

  // ---- Cargo

  // What the unlocked segments handle, a kind once for each of them.
  std::vector<CargoType> GetAvailableCargoTypes(LocationType locationType) const;

  // ---- What is on screen

  ISegmentViewMediator* GetFirstLocked(SegmentType segmentType, int locationIndex) const;
  ISegmentViewMediator* GetLastUnlocked(SegmentType segmentType, int locationIndex) const;
  // Unlocked, or still locked, and not completed: what the player works on, and what comes after it.
  ISegmentViewMediator* GetFirstInProgress(SegmentType segmentType, int locationIndex) const;
  ISegmentViewMediator* GetNextInProgress(SegmentType segmentType, int locationIndex) const;

  int GetTotalLaneCount() const;
  // (0, 0, 0) when there is none.
  Vector3 GetNextPurchasableLanePosition() const;
  Vector3 GetNextPurchasableTrainLanePosition() const;
  // A cargo that lies on a belt.
  CargoMono* GetCargo(CargoType cargoType) const;
  ITruckModel* GetTruckWaitingForCargo() const;
  ICraneView* GetTruckSegmentCraneView(int locationIndex) const;

  // Offers the visitor all parts of the segments of a transport kind.
  void VisitParts(SegmentType transportKind, int locationIndex, PartVisitor visitor) const;
};

template <class Part>
template <class Function>
void PartList<Part>::ForEach(Function function) const {
  for (int i = 0; i < count; ++i) query.VisitParts(segmentTypes[i], locationIndex, PartVisitor::For<Part>(function));
}
