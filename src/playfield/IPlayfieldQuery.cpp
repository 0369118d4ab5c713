/*
 * Answers questions by walking lists of segments or views anew on each call; nothing is cached
 * here. Questions about models start from Segments() or SegmentsOf(), which reach every location
 * of the query's type, while those about the screen start from ActiveViews(). The functions for
 * vehicles and machines return a PartList, which holds only a reference to the query, the segment
 * kinds and the location. Iterating it calls back into VisitParts(), which lets each segment hand
 * its parts to the visitor.
 */
#include "playfield/IPlayfieldQuery.h"

#include <algorithm>

namespace {

using enum SegmentType;

// Compares the location literally. Unlike in FindFirst, allLocations is no wildcard here, so
// functions built on FindLeast need the index of a real location.
bool IsAt(const ISegment& segment, SegmentType segmentType, int locationIndex) {
  return segment.GetSegmentType() == segmentType && segment.LocationIndex() == locationIndex;
}

// The call through the member pointer is still virtual, so each segment answers with its own
// override, or with the default 0.
int Sum(std::span<ISegment* const> segments, int (ISegment::*count)() const) {
  int sum = 0;
  for (const ISegment* segment : segments) sum += (segment->*count)();
  return sum;
}

// Returns the first segment for which `question` returns true, at one location or anywhere.
ISegment* FindFirst(std::span<ISegment* const> segments, bool (ISegment::*question)() const,
                    int locationIndex = IPlayfieldQuery::allLocations) {
  // The order of the span decides which segment wins; Index() plays no part, unlike in FindLeast.
  for (ISegment* segment : segments)
    if ((locationIndex == IPlayfieldQuery::allLocations || segment->LocationIndex() == locationIndex) &&
        (segment->*question)())
      return segment;
  return nullptr;
}

// Returns the fitting segment with the lowest index, among those of a kind at a location. The first one wins a tie.
template <class Condition>
ISegment* FindLeast(std::span<ISegment* const> segments, SegmentType segmentType, int locationIndex, Condition fits) {
  // Walks the whole span, because the lowest index may come late. With fitting indices 2, 0, 1 the
  // candidate goes from 2 to 0 and stays there. The strict comparison is what keeps the earlier
  // segment on a tie.
  ISegment* least = nullptr;
  for (ISegment* segment : segments)
    if (IsAt(*segment, segmentType, locationIndex) && fits(*segment) && (!least || segment->Index() < least->Index()))
      least = segment;
  return least;
}

// The same search over views: the condition is asked of the model, but the view is returned. The
// type of the span selects the overload.
template <class Condition>
ISegmentViewMediator* FindLeast(std::span<ISegmentViewMediator* const> views, SegmentType segmentType,
                                int locationIndex, Condition fits) {
  ISegmentViewMediator* least = nullptr;
  for (ISegmentViewMediator* view : views) {
    const ISegment& segment = view->Segment();
    if (IsAt(segment, segmentType, locationIndex) && fits(segment) &&
        (!least || segment.Index() < least->SegmentIndex()))
      least = view;
  }
  return least;
}

// The first view whose segment has a lane for sale ends the search. If that view can't give a
// position, the result is (0, 0, 0), and later views are not tried.
Vector3 NextLanePosition(std::span<ISegmentViewMediator* const> views, SegmentType segmentType) {
  for (const ISegmentViewMediator& view : SegmentViewList<>(views, KindsOf(segmentType)))
    if (view.Segment().HasPurchasableLane()) return view.NextPurchasableLanePosition().value_or(Vector3());
  return {};
}

}  // namespace

// ---- Vehicles and machines

void IPlayfieldQuery::VisitParts(SegmentType transportKind, int locationIndex, PartVisitor visitor) const {
  // SegmentsOf() has already selected the kind, so allSegmentKinds lets everything pass and only
  // the location still filters. One visitor serves all segments, so what its callback gathers adds
  // up across them.
  for (const ISegment& segment : SegmentList<ISegment>(SegmentsOf(transportKind), allSegmentKinds, locationIndex))
    segment.VisitParts(visitor);
}

// Nothing is visited yet. The list must not outlive this query, and each ForEach, First or Count
// on it walks the segments again and sees their state at that time.
PartList<ITruckModel> IPlayfieldQuery::GetTrucks(int locationIndex) const {
  return {*this, {TruckLoadingArea}, locationIndex};
}
PartList<TrainModel> IPlayfieldQuery::GetTrains(int locationIndex) const {
  return {*this, {TrainStation}, locationIndex};
}
PartList<SeaPortShipModel> IPlayfieldQuery::GetShips(int locationIndex) const {
  return {*this, {SeaPort}, locationIndex};
}
PartList<AirplaneModel> IPlayfieldQuery::GetAirplanes(int locationIndex) const {
  return {*this, {Airport}, locationIndex};
}
// Kinds are visited in the order given: all truck areas of the location come before its train
// stations, wherever they stand on the line.
PartList<IConveyorManager> IPlayfieldQuery::GetConveyers(int locationIndex) const {
  return {*this, {TruckLoadingArea, TrainStation}, locationIndex};
}
// These three kinds fill the fixed array in PartList. A fourth needs a larger array there.
PartList<ICraneModel> IPlayfieldQuery::GetCranes(int locationIndex) const {
  return {*this, {TruckLoadingArea, TrainStation, SeaPort}, locationIndex};
}
PartList<IDroneModel> IPlayfieldQuery::GetDrones(int locationIndex) const {
  return {*this, {TruckLoadingArea}, locationIndex};
}
// Forklifts and cargo transporters share one class. Only the segment kind tells them apart, so the
// two lists must not be merged or swapped.
PartList<CargoTransporterModel> IPlayfieldQuery::GetForklifts(int locationIndex) const {
  return {*this, {SeaPort}, locationIndex};
}
PartList<CargoTransporterModel> IPlayfieldQuery::GetCargoTransporters(int locationIndex) const {
  return {*this, {Airport}, locationIndex};
}
PartList<CargoDeliveryCarModel> IPlayfieldQuery::GetCargoDeliveryCars(int locationIndex) const {
  return {*this, {Airport}, locationIndex};
}
PartList<LifterModel> IPlayfieldQuery::GetLifters(int locationIndex) const { return {*this, {Airport}, locationIndex}; }

// Asks truck areas only, although GetCranes also covers train stations and sea ports. First()
// remembers the first crane but still visits the rest.
ICraneModel* IPlayfieldQuery::FirstCrane() const {
  return PartList<ICraneModel>(*this, {TruckLoadingArea}, allLocations).First();
}
IConveyorManager* IPlayfieldQuery::FirstConveyor() const {
  return PartList<IConveyorManager>(*this, {TruckLoadingArea}, allLocations).First();
}

int IPlayfieldQuery::TrucksCount() const { return GetTrucks().Count(); }
int IPlayfieldQuery::TrainsCount() const { return GetTrains().Count(); }
int IPlayfieldQuery::TotalLaneCount() const { return Sum(SegmentsOf(TruckLoadingArea), &ISegment::VehiclesCount); }
// Needs no filter by kind, because buildings and parks keep the default VehiclesCount() of 0.
int IPlayfieldQuery::TotalMainVehiclesCount() const { return Sum(Segments(), &ISegment::VehiclesCount); }

// The pointer converts to bool: nullptr, when no area fits, becomes false.
bool IPlayfieldQuery::IsFirstCraneUnlocked() const {
  return FindFirst(SegmentsOf(TruckLoadingArea), &ISegment::IsCraneUnlocked);
}

bool IPlayfieldQuery::IsAnyHotelPresent() const {
  const auto segments = Segments();
  return std::any_of(segments.begin(), segments.end(), [](const ISegment* segment) {
    return segment->GetSegmentType() == Hotel && segment->GetBuildingState() == BuildingState::Active;
  });
}

bool IPlayfieldQuery::IsAnyDronePresent() const { return GetDrones(allLocations).First(); }

// ---- Progress of a location

int IPlayfieldQuery::GetCurrentUnlocksCount(int locationIndex) const {
  int count = 0;
  for (const ISegment& segment : SegmentList<ISegment>(Segments(), allSegmentKinds, locationIndex)) {
    const SegmentType type = segment.GetSegmentType();
    const BuildingState building = segment.GetBuildingState();
    // Relies on the order of the enumerators: every state from ConstructionInProgress to Active
    // counts as bought. A state inserted between them would count too.
    const bool isBought = building >= BuildingState::ConstructionInProgress && building <= BuildingState::Active;
    // Restaurants and hotels add one from the moment construction starts. An area with 3 vehicles
    // and an unlocked crane gives 4, and a hotel under construction makes it 5.
    count += segment.UnlocksCount() + ((type == RestaurantBuilding || type == Hotel) && isBought);
  }
  return count;
}

int IPlayfieldQuery::GetTotalUpgradesCount(int locationIndex) const {
  int count = 0;
  // The first level of a building comes with its purchase and is no upgrade: level 4 adds 3.
  // Transport segments report building level 0, so without the max each of them would take 1 away.
  for (const ISegment& segment : SegmentList<ISegment>(Segments(), allSegmentKinds, locationIndex))
    count += segment.UpgradesCount() + std::max(0, segment.BuildingLevel() - 1);
  return count;
}

bool IPlayfieldQuery::HasSegment(SegmentType segmentType, int locationIndex) const {
  // Locked segments count as well.
  return !SegmentList<ISegment>(Segments(), KindsOf(segmentType), locationIndex).IsEmpty();
}

int IPlayfieldQuery::GetUnlockedCount(SegmentType segmentType, int locationIndex) const {
  int count = 0;
  // A building is unlocked as soon as it is for sale, so this may include buildings that the
  // player hasn't bought.
  for (const ISegment& segment : SegmentList<ISegment>(Segments(), KindsOf(segmentType), locationIndex))
    count += !segment.IsLocked();
  return count;
}

int IPlayfieldQuery::GetCompletedCount(SegmentType segmentType, int locationIndex) const {
  int count = 0;
  for (const ISegment& segment : SegmentList<ISegment>(Segments(), KindsOf(segmentType), locationIndex))
    count += segment.IsProgressionCompleted();
  return count;
}

int IPlayfieldQuery::GetTotalUnlockedCount() const {
  const auto segments = Segments();
  return int(
      std::count_if(segments.begin(), segments.end(), [](const ISegment* segment) { return !segment->IsLocked(); }));
}

int IPlayfieldQuery::GetTotalCompletedCount() const {
  const auto segments = Segments();
  return int(std::count_if(segments.begin(), segments.end(),
                           [](const ISegment* segment) { return segment->IsProgressionCompleted(); }));
}

ISegment* IPlayfieldQuery::GetFirstUnlocked(SegmentType segmentType, int locationIndex) const {
  return FindLeast(Segments(), segmentType, locationIndex, [](const ISegment& segment) { return !segment.IsLocked(); });
}
// Both conditions are needed to skip a segment that is already unlocked while its isUnLockable
// field is still true.
ISegment* IPlayfieldQuery::GetFirstUnLockable(SegmentType segmentType, int locationIndex) const {
  return FindLeast(Segments(), segmentType, locationIndex,
                   [](const ISegment& segment) { return segment.IsLocked() && segment.isUnLockable; });
}
ISegment* IPlayfieldQuery::GetFirstCompleted(SegmentType segmentType, int locationIndex) const {
  return FindLeast(Segments(), segmentType, locationIndex,
                   [](const ISegment& segment) { return segment.IsProgressionCompleted(); });
}

// Compares addresses, not contents. The result is a position in the list across all locations and
// differs from Index(), which counts within a kind and location.
int IPlayfieldQuery::GetSegmentIndex(const ISegment& segment) const {
  const auto segments = Segments();
  const auto found = std::find(segments.begin(), segments.end(), &segment);
  return found == segments.end() ? -1 : int(found - segments.begin());
}
// Position 0 and the -1 of an unknown segment both give nullptr. The neighbour may belong to the
// previous location, since the list runs through all of them.
ISegment* IPlayfieldQuery::GetPrevSegment(const ISegment& segment) const {
  const int index = GetSegmentIndex(segment);
  return index > 0 ? Segments()[size_t(index - 1)] : nullptr;
}
ISegment* IPlayfieldQuery::GetNextSegment(const ISegment& segment) const {
  // Without the check for index >= 0, an unknown segment with -1 would get the first segment of
  // the list as its neighbour.
  const int index = GetSegmentIndex(segment);
  return index >= 0 && index + 1 < int(Segments().size()) ? Segments()[size_t(index + 1)] : nullptr;
}

// ---- Lanes for sale

bool IPlayfieldQuery::HasPurchasableLane(int locationIndex) const {
  return FindFirst(SegmentsOf(TruckLoadingArea), &ISegment::HasPurchasableLane, locationIndex);
}
bool IPlayfieldQuery::HasPurchasableTrainLane(int locationIndex) const {
  return GetTrainSegmentsWithPurchasableLane(locationIndex);
}

ITruckLoadingAreaManager* IPlayfieldQuery::GetLoadingAreaWithPurchasableLane(int locationIndex) const {
  const ISegment* segment = FindFirst(SegmentsOf(TruckLoadingArea), &ISegment::HasPurchasableLane, locationIndex);
  // ISegment has no access to the manager, so a visitor fetches it from the segment found. It
  // stays nullptr if there is no such segment or if the segment passes no manager.
  ITruckLoadingAreaManager* manager = nullptr;
  auto take = [&manager](ITruckLoadingAreaManager& found) { manager = &found; };
  auto visitor = PartVisitor::For<ITruckLoadingAreaManager>(take);
  if (segment) segment->VisitParts(visitor);
  return manager;
}

ISegment* IPlayfieldQuery::GetTrainSegmentsWithPurchasableLane(int locationIndex) const {
  return FindFirst(SegmentsOf(TrainStation), &ISegment::HasPurchasableLane, locationIndex);
}

// ---- Cargo

std::vector<CargoType> IPlayfieldQuery::GetAvailableCargoTypes(LocationType locationType) const {
  std::vector<CargoType> all;
  for (SegmentType kind : {TruckLoadingArea, TrainStation, SeaPort, Airport})
    for (const ISegment* segment : SegmentsOf(kind)) {
      if (segment->IsLocked() || segment->GetLocationType() != locationType) continue;
      // The function returns a new vector on each call. Keeping it in a local makes begin() and
      // end() belong to the same one.
      const std::vector<CargoType> own = segment->GetUnlockedCargoTypes();
      all.insert(all.end(), own.begin(), own.end());
    }
  return all;
}

// ---- What is on screen

ISegmentViewMediator* IPlayfieldQuery::GetFirstLocked(SegmentType segmentType, int locationIndex) const {
  // Only views on screen are searched, so the index of another location gives nullptr.
  return FindLeast(ActiveViews(), segmentType, locationIndex,
                   [](const ISegment& segment) { return segment.IsLocked(); });
}
ISegmentViewMediator* IPlayfieldQuery::GetFirstInProgress(SegmentType segmentType, int locationIndex) const {
  return FindLeast(ActiveViews(), segmentType, locationIndex,
                   [](const ISegment& segment) { return !segment.IsLocked() && !segment.IsProgressionCompleted(); });
}
// Despite the name, this looks for locked segments. It differs from GetFirstLocked only in
// skipping those that are completed.
ISegmentViewMediator* IPlayfieldQuery::GetNextInProgress(SegmentType segmentType, int locationIndex) const {
  return FindLeast(ActiveViews(), segmentType, locationIndex,
                   [](const ISegment& segment) { return segment.IsLocked() && !segment.IsProgressionCompleted(); });
}
ISegmentViewMediator* IPlayfieldQuery::GetLastUnlocked(SegmentType segmentType, int locationIndex) const {
  ISegmentViewMediator* last = nullptr;
  for (ISegmentViewMediator* view : ActiveViews())
    if (IsAt(view->Segment(), segmentType, locationIndex) && !view->IsLocked() &&
        (!last || view->SegmentIndex() >= last->SegmentIndex()))
      last = view;
  return last;
}

int IPlayfieldQuery::GetTotalLaneCount() const {
  int count = 0;
  for (const ISegmentViewMediator& view : SegmentViewList<>(ActiveViews(), KindsOf(TruckLoadingArea)))
    count += view.Segment().VehiclesCount();
  return count;
}

Vector3 IPlayfieldQuery::GetNextPurchasableLanePosition() const {
  return NextLanePosition(ActiveViews(), TruckLoadingArea);
}
Vector3 IPlayfieldQuery::GetNextPurchasableTrainLanePosition() const {
  return NextLanePosition(ActiveViews(), TrainStation);
}

CargoMono* IPlayfieldQuery::GetCargo(CargoType cargoType) const {
  for (const ISegmentViewMediator* view : ActiveViews())
    if (CargoMono* cargo = view->GetCargo(cargoType)) return cargo;
  return nullptr;
}
ITruckModel* IPlayfieldQuery::GetTruckWaitingForCargo() const {
  for (const ISegmentViewMediator* view : ActiveViews())
    if (ITruckModel* truck = view->GetTruckWaitingForCargo()) return truck;
  return nullptr;
}
ICraneView* IPlayfieldQuery::GetTruckSegmentCraneView(int locationIndex) const {
  // Uses Views() instead of ActiveViews(), so a location that was on screen earlier is found too.
  // Only the first truck area's view is asked; if it has no crane view, no other is tried.
  const ISegmentViewMediator* view = SegmentViewList<>(Views(), KindsOf(TruckLoadingArea), locationIndex).First();
  return view ? view->CraneView() : nullptr;
}
