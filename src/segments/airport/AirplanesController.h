#pragma once
#include <array>
#include <memory>

#include "economy/IEconomyUpgradesController.h"
#include "playfield/DeliverySignals.h"
#include "segments/airport/AirplaneModel.h"
#include "segments/machines/VehicleFleet.h"

class LiftersController;

// The airplanes of one airport, in the order in which they were bought, and the sale of the next one. They share three
// parking spaces, and the runway: only one lands or takes off at a time, but whoever has sold everything leaves at
// once.
class AirplanesController final : public VehicleFleet {
 public:
  using Airplane = std::unique_ptr<AirplaneModel>;

  // An airplane has sold one cargo, which it has no longer. Who shows it answers with ProcessAirplaneCargo.
  Signal<AirplaneModel&, CargoType> FinishCargo;

  // The lifter with the number of a parking space loads what stands there.
  void Initialize(SegmentItem& segment, LiftersController& loader, const IAirPortSegmentConfiguration& columns);
  void SetState(const std::vector<AirplaneState>& states);
  std::vector<AirplaneState> GetState() const;
  // Once a frame while the airport is on screen
  void Update(float seconds);

  const std::vector<Airplane>& Airplanes() const { return airplanes; }
  int Count() const override { return int(airplanes.size()); }
  int PlanesToComplete() const;

  // Has the player paid for a sold cargo. The money appears at the place.
  void ProcessAirplaneCargo(const AirplaneModel& airplane, CargoType cargoType, Vector3 worldPosition);

 protected:
  void AddBoughtItem(const OfferItem& offer) override;

 private:
  void AddAirplane(const AirplaneState& state);
  void Advance(AirplaneModel& airplane);
  void Land(AirplaneModel& airplane);
  void Load(AirplaneModel& airplane);
  void Sell(AirplaneModel& airplane);
  void Leave(AirplaneModel& airplane);
  bool IsRunwayFree() const;

  Inject<IEconomyController> economy;
  Inject<IEconomyUpgradesController> upgrades;
  Inject<AirplanePurchasedSignal> purchased;
  Inject<AirplaneUpgradedSignal> upgraded;
  Inject<AirplaneCargoFullyLoadedSignal> cargoSold;

  const IAirPortSegmentConfiguration* configuration = nullptr;
  LiftersController* lifters = nullptr;
  std::vector<Airplane> airplanes;
  std::array<const AirplaneModel*, 3> parkingSpaces{};  // with who stands there, or is about to
};
