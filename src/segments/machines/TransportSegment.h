#pragma once
#include <optional>
#include <string_view>
#include <utility>

#include "base/Log.h"
#include "playfield/ISegment.h"
#include "playfield/PlayfieldSignals.h"
#include "segments/machines/SegmentItems.h"

// The base of the truck area, train station, sea port and airport. A segment finds its place in the sheets, is unlocked
// by its first vehicle, and is complete when it has enough of them. Each kind derives a class that adds its vehicles
// and machines:
//
//   class SeaPortSegment final
//       : public TransportSegment<ISeaPortSegment, SeaPortSegmentPersistentState, SeaPortSegmentConfigurationReader>
template <class Interface, class State, class Reader>
class TransportSegment : public Interface {
 public:
  void PostConstruct() { configuration.emplace(*sheets); }

  SegmentType GetSegmentType() const final { return configuration->GetSegmentType(); }
  int Index() const final { return configuration->SegmentIndex(); }
  int LocationIndex() const final { return configuration->LocationIndex(); }
  LocationType GetLocationType() const final { return configuration->GetLocationType(); }
  bool IsLocked() const final { return this->VehiclesCount() == 0; }
  bool IsProgressionCompleted() const final { return isProgressionCompleted; }

  bool SetState(const SegmentPersistentState& state, LocationType locationType, int segmentIndex) final {
    const auto* saved = dynamic_cast<const State*>(&state);
    if (!saved) {
      LogError(wrongStateError);
      return false;
    }
    configuration->SetSegmentIndex(segmentIndex, saved->LocationIndex, locationType);
    SegmentItem* item = FindItem();
    if (!item) return false;
    Restore(*saved, *item);
    Follow();
    vehicleAdded = VehicleCountChanged().Add([this] {
      Follow();
      AnnounceVehicle();
      if (this->VehiclesCount() == 1) segmentUnlocked->Dispatch(*this);
    });
    return true;
  }

 protected:
  explicit TransportSegment(std::string_view error) : wrongStateError(error) {}

  // Makes the segment's vehicles and machines, and restores their states.
  virtual void Restore(const State& saved, SegmentItem& item) = 0;
  virtual Signal<>& VehicleCountChanged() const = 0;
  // Called after the segment was restored, and after each purchase of a vehicle. Adapts the machines to the number of
  // vehicles: without any, they rest.
  virtual void FollowVehicles() = 0;
  // Called after each purchase of a vehicle, after FollowVehicles().
  virtual void AnnounceVehicle() {}
  // Returns false for kinds that dispatch Unlocked only with their first vehicle.
  virtual bool UnlocksWithEachVehicle() const { return true; }
  virtual bool HasAllVehicles() const { return this->VehiclesCount() >= this->VehiclesToComplete(); }
  virtual SegmentItem* FindItem() const {
    return GetSegmentItem(*items, *book, GetSegmentType(), Index(), LocationIndex(), GetLocationType());
  }

  Inject<IItemManager> items;
  Inject<BookItemSignal> book;
  std::optional<Reader> configuration;
  bool isProgressionCompleted = false;

 private:
  void Follow() {
    FollowVehicles();
    const bool wasUnlocked = std::exchange(isUnlocked, !IsLocked());
    if (isUnlocked && (!wasUnlocked || UnlocksWithEachVehicle())) this->Unlocked.Dispatch();
    if (isProgressionCompleted || !HasAllVehicles()) return;
    isProgressionCompleted = true;
    this->ProgressionCompleted.Dispatch();
  }

  Inject<typename Reader::Sheets> sheets;
  Inject<SegmentUnlockedSignal> segmentUnlocked;
  std::string_view wrongStateError;
  bool isUnlocked = false;  // as of the last call of Follow()
  Connection vehicleAdded;
};
