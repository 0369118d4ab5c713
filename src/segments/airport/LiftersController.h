#pragma once
#include <memory>
#include <vector>

#include "playfield/DeliverySignals.h"
#include "segments/airport/LifterModel.h"
#include "segments/machines/VehicleFleet.h"

// The lifters of one airport. Each stands in front of the parking space with the same index. They are not for sale:
// each of the first three airplanes brings one.
class LiftersController final : public VehicleFleet {
 public:
  static constexpr int MaxLifterCount = 3;
  using Lifter = std::unique_ptr<LifterModel>;

  void Initialize(SegmentItem& segment, const IAirPortSegmentConfiguration& columns);
  void SetState(const std::vector<LifterState>& states);
  std::vector<LifterState> GetState() const;
  // Adds lifters until there is one for each airplane, up to MaxLifterCount.
  void FollowAirplanes(int airplaneCount);
  // Called once a frame while the airport's location is on screen.
  void Update(float seconds);

  const std::vector<Lifter>& Lifters() const { return lifters; }
  int Count() const override { return int(lifters.size()); }
  bool HasFreeSpace() const;
  // Takes cargo for the airplane on `parkingSpace`, see LifterModel::LoadAirplane.
  CargoType LoadAirplane(size_t parkingSpace) {
    return parkingSpace < lifters.size() ? lifters[parkingSpace]->LoadAirplane() : CargoType::None;
  }
  // Pays the player for a unit of cargo dropped on a lifter by hand.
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
