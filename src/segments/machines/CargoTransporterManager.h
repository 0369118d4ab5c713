#pragma once
#include <memory>
#include <vector>

#include "economy/IEconomyUpgradesController.h"
#include "economy/IRainbowBoostManager.h"
#include "segments/machines/CargoTransporterModel.h"
#include "segments/machines/VehicleFleet.h"

// The forklifts of a port, or the transporters of an airport, in order of purchase. Each injection makes a new manager;
// its segment calls Initialize and then SetState.
class CargoTransporterManager final : public VehicleFleet {
 public:
  using Transporters = std::vector<std::unique_ptr<CargoTransporterModel>>;

  // `columns` must outlive the manager. Their segment type decides whether it sells forklifts or transporters.
  void Initialize(SegmentItem& segment, const ICargoTransporterConfiguration& columns);
  // `State` is SeaPortForkliftState or AirportTransporterState.
  template <class State>
  void SetState(const std::vector<State>& states) {
    for (const State& state : states) Add(state);
  }
  template <class State>
  std::vector<State> GetState() const {
    std::vector<State> states;
    for (const auto& transporter : items) states.push_back({transporter->GetState()});
    return states;
  }

  int Count() const override { return int(items.size()); }
  const Transporters& Items() const { return items; }
  // Returns the number for the arrow over the building that sells the vehicles: how many levels the player could buy
  // for one of them, and at least 1 when the player can afford another vehicle. Without any vehicle, returns how many
  // levels a new one could get.
  int GetAvailableUpgradesCount() const;
  // Returns the vehicle that this building shows while there is no arrow over it: the first that can get another level,
  // or the last one. Returns nullptr while there is an arrow, room for another vehicle, or no vehicle at all.
  CargoTransporterModel* FirstToManage() const;

 private:
  void AddBoughtItem(const OfferItem&) override { Add({}); }
  void Add(const CargoTransporterState& state);

  Inject<IEconomyController> economy;
  Inject<IEconomyUpgradesController> upgrades;
  Inject<ISpeedBoostManager> speedBoost;
  Inject<IRainbowBoostManager> rainbowBoost;

  const ICargoTransporterConfiguration* configuration = nullptr;
  Transporters items;
};
