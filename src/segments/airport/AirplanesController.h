#pragma once
#include <array>
#include <memory>

#include "economy/IEconomyUpgradesController.h"
#include "playfield/DeliverySignals.h"
#include "segments/airport/AirplaneModel.h"
#include "segments/machines/VehicleFleet.h"

class LiftersController;

// The airplanes of one airport, in the order in which they were bought, and the sale of the next one. They share three
// parking spaces and the runway. An airplane lands, or starts to sell its cargo, only while no other lands or takes
// off. Once its cargo is sold, it takes off without waiting.
class AirplanesController final : public VehicleFleet {
 public:
  using Airplane = std::unique_ptr<AirplaneModel>;

  // An airplane has sold one unit of cargo, which is no longer on board. The listener must call ProcessAirplaneCargo.
  Signal<AirplaneModel&, CargoType> FinishCargo;

  // The lifter with the same index as a parking space loads the airplane there.
  void Initialize(SegmentItem& segment, LiftersController& loader, const IAirPortSegmentConfiguration& columns);
  void SetState(const std::vector<AirplaneState>& states);
  std::vector<AirplaneState> GetState() const;
  // Called once a frame while the airport's location is on screen.
  void Update(float seconds);

  const std::vector<Airplane>& Airplanes() const { return airplanes; }
  int Count() const override { return int(airplanes.size()); }
  int PlanesToComplete() const;

  // Pays the player for a unit of sold cargo. The money appears at `worldPosition`.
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
  std::array<const AirplaneModel*, 3> parkingSpaces{};  // taken from landing to take-off; null when free
};
