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
  // Returns the first vehicle or machine, or the first that fits the condition. Returns nullptr when there is none.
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

// Answers all questions about the segments of one type of location. An injection without a name gets the generic
// locations, one named LocationType::Event gets the event's. Counts and lists are computed on each call. A
// `locationIndex` limits a question to one location; without it all locations count.
//
// Questions about views only cover the location that is on screen, whatever its type.
//
// Some of these functions have no caller yet. They stay so that all kinds of segments can be asked for in the same way.
class IPlayfieldQuery {
 public:
  static constexpr int allLocations = SegmentList<ISegment>::anyLocation;

  virtual ~IPlayfieldQuery() = default;

  // Dispatched after the lists of segments have changed, and before the views follow.
  Signal<> SegmentsChanged;

  // ---- What it works on: all that a stand-in for tests has to answer

  // All segments, ordered by location and then from left to right. This is the segments controller's own list.
  virtual std::span<ISegment* const> Segments() const = 0;
  // The segments of one kind, as of the last SegmentsChanged.
  virtual std::span<ISegment* const> SegmentsOf(SegmentType segmentType) const = 0;
  // ActiveViews returns the views of the location on screen, Views those of all locations of the same type.
  virtual std::span<ISegmentViewMediator* const> ActiveViews() const = 0;
  virtual std::span<ISegmentViewMediator* const> Views() const = 0;
  // Both counts are computed by the first call and then stay the same for the session. GetTotalUnlocksCount returns how
  // much can be unlocked at a location in all, or -1 when the location doesn't exist.
  virtual int GetSegmentsCount(SegmentType segmentType, int locationIndex) const = 0;
  virtual int GetTotalUnlocksCount(int locationIndex) const = 0;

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
  PartList<IConveyorManager> GetConveyers(int locationIndex) const;  // without the belts of sea ports
  PartList<ICraneModel> GetCranes(int locationIndex) const;          // with locked cranes
  PartList<IDroneModel> GetDrones(int locationIndex) const;
  PartList<CargoTransporterModel> GetForklifts(int locationIndex) const;
  PartList<CargoTransporterModel> GetCargoTransporters(int locationIndex) const;  // at airports only
  PartList<CargoDeliveryCarModel> GetCargoDeliveryCars(int locationIndex) const;
  PartList<LifterModel> GetLifters(int locationIndex) const;
  ICraneModel* FirstCrane() const;  // the crane of the first truck area, even if it is locked
  IConveyorManager* FirstConveyor() const;

  int TrucksCount() const;
  int TrainsCount() const;
  int TotalLaneCount() const;          // of truck areas at all locations; GetTotalLaneCount counts those on screen
  int TotalMainVehiclesCount() const;  // lanes of truck areas, trains, ships and airplanes

  bool IsFirstCraneUnlocked() const;  // true if any truck area has its crane
  bool IsAnyHotelPresent() const;     // true if a hotel is built and not being upgraded
  bool IsAnyDronePresent() const;

  // ---- Progress of a location

  int GetCurrentUnlocksCount(int locationIndex) const;  // how many of GetTotalUnlocksCount the player has
  int GetTotalUpgradesCount(int locationIndex) const;   // levels that the player has bought

  bool HasSegment(SegmentType segmentType, int locationIndex) const;
  int GetUnlockedCount(SegmentType segmentType, int locationIndex) const;
  int GetCompletedCount(SegmentType segmentType, int locationIndex) const;
  int GetTotalUnlockedCount() const;
  int GetTotalCompletedCount() const;

  // These return the segment with the lowest index among its kind, or nullptr when no segment fits. Use dynamic_cast to
  // get the kind's own interface.
  ISegment* GetFirstUnlocked(SegmentType segmentType, int locationIndex) const;
  ISegment* GetFirstUnLockable(SegmentType segmentType, int locationIndex) const;
  ISegment* GetFirstCompleted(SegmentType segmentType, int locationIndex) const;

  // The position of a segment in Segments() and its neighbours there: -1 and nullptr when the segment isn't in the
  // list.
  int GetSegmentIndex(const ISegment& segment) const;
  ISegment* GetPrevSegment(const ISegment& segment) const;
  ISegment* GetNextSegment(const ISegment& segment) const;

  // ---- Lanes for sale

  bool HasPurchasableLane(int locationIndex) const;
  bool HasPurchasableTrainLane(int locationIndex) const;
  ITruckLoadingAreaManager* GetLoadingAreaWithPurchasableLane(int locationIndex) const;
  ISegment* GetTrainSegmentsWithPurchasableLane(int locationIndex) const;

  // ---- Cargo

  // Returns the kinds of cargo that the unlocked segments handle. A kind is repeated for each segment that handles it.
  std::vector<CargoType> GetAvailableCargoTypes(LocationType locationType) const;

  // ---- What is on screen

  ISegmentViewMediator* GetFirstLocked(SegmentType segmentType, int locationIndex) const;
  ISegmentViewMediator* GetLastUnlocked(SegmentType segmentType, int locationIndex) const;
  // GetFirstInProgress returns the first unlocked segment that isn't completed; GetNextInProgress the first locked one.
  ISegmentViewMediator* GetFirstInProgress(SegmentType segmentType, int locationIndex) const;
  ISegmentViewMediator* GetNextInProgress(SegmentType segmentType, int locationIndex) const;

  int GetTotalLaneCount() const;  // of truck areas; TotalLaneCount counts those of all locations
  // Both return (0, 0, 0) when no lane is for sale.
  Vector3 GetNextPurchasableLanePosition() const;
  Vector3 GetNextPurchasableTrainLanePosition() const;
  // Returns a cargo of this kind that lies on a belt, or nullptr.
  CargoMono* GetCargo(CargoType cargoType) const;
  ITruckModel* GetTruckWaitingForCargo() const;
  ICraneView* GetTruckSegmentCraneView(int locationIndex) const;

  // Passes all vehicles and machines in the segments of a transport kind to the visitor.
  void VisitParts(SegmentType transportKind, int locationIndex, PartVisitor visitor) const;
};

template <class Part>
template <class Function>
void PartList<Part>::ForEach(Function function) const {
  for (int i = 0; i < count; ++i) query.VisitParts(segmentTypes[i], locationIndex, PartVisitor::For<Part>(function));
}
