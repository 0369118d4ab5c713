#pragma once
#include <memory>
#include <vector>

#include "playfield/DeliverySignals.h"
#include "segments/airport/LifterModel.h"
#include "segments/machines/VehicleFleet.h"

// The lifters of one airport. Each stands before the parking space of its number. They are not for sale: one comes with
// each of the first three airplanes.
class LiftersController final : public VehicleFleet {
 public:
  static constexpr int MaxLifterCount = 3;
  using Lifter = std::unique_ptr<LifterModel>;

  void Initialize(SegmentItem& segment, const IAirPortSegmentConfiguration& columns);
  void SetState(const std::vector<LifterState>& states);
  std::vector<LifterState> GetState() const;
  // One for each airplane, as far as there is room.
  void FollowAirplanes(int airplaneCount);
  // Once a frame while the airport is on screen
  void Update(float seconds);

  const std::vector<Lifter>& Lifters() const { return lifters; }
  int Count() const override { return int(lifters.size()); }
  bool HasFreeSpace() const;
  // For the airplane on that parking space, see LifterModel.
  CargoType LoadAirplane(size_t parkingSpace) {
    return parkingSpace < lifters.size() ? lifters[parkingSpace]->LoadAirplane() : CargoType::None;
  }
  // Has the player paid for a cargo that a lifter has taken from the hand.
  void LoadManually(Vector3 worldPosition, CargoType cargoType);

 protected:
  void AddBoughtItem(const OfferItem&) override {}

 private:
  void AddLifter(const LifterState& state);

  Inject<IEconomyController> economy;
  Inject<AirportCargoPlacedManualSignal> cargoPlaced;

  const IAirPortSegmentConfiguration* configuration = nullptr;
  std::vector<Lifter> lifters;
};
