#pragma once
#include <memory>
#include <vector>

#include "economy/IEconomyUpgradesController.h"
#include "economy/IRainbowBoostManager.h"
#include "segments/machines/CargoTransporterModel.h"
#include "segments/machines/VehicleFleet.h"

// The forklifts of a port, or the transporters of an airport, in the order in which they came. Each injection makes a
// new one; its segment calls Initialize and then SetState.
class CargoTransporterManager final : public VehicleFleet {
 public:
  using Transporters = std::vector<std::unique_ptr<CargoTransporterModel>>;

  // The columns must outlive it. They tell which of the two it sells.
  void Initialize(SegmentItem& segment, const ICargoTransporterConfiguration& columns);
  // Of SeaPortForkliftState or AirportTransporterState.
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
  // For the arrow over the building that sells them: the most levels that one of them could get now, at least 1 when
  // the next one is affordable. Without any, what a new one could get.
  int GetAvailableUpgradesCount() const;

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
