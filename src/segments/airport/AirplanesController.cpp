#include "segments/airport/AirplanesController.h"

#include <algorithm>

#include "base/Numbers.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "segments/airport/LiftersController.h"

void AirplanesController::Initialize(SegmentItem& segment, LiftersController& loader,
                                     const IAirPortSegmentConfiguration& columns) {
  configuration = &columns;
  lifters = &loader;
  InitializeSale(segment, {&ISegmentsProxy::GetAirplaneOffers, PurchaseType::PurchaseAirplane},
                 columns.GetValueMax(AirportConfigType::AirplaneCost) + 1);
}

void AirplanesController::SetState(const std::vector<AirplaneState>& states) {
  for (const AirplaneState& state : states) AddAirplane(state);
}

std::vector<AirplaneState> AirplanesController::GetState() const {
  std::vector<AirplaneState> states;
  for (const Airplane& airplane : airplanes) states.push_back(airplane->State());
  return states;
}

void AirplanesController::AddBoughtItem(const OfferItem& offer) {
  AddAirplane({});
  purchased->Dispatch(*offer.Definition());
}

void AirplanesController::AddAirplane(const AirplaneState& state) {
  const AirplaneServices services{*economy, *upgrades, *upgraded};
  airplanes.push_back(std::make_unique<AirplaneModel>(state, ParentSegment(), *configuration, services));
  ItemCountChanged.Dispatch();
}

int AirplanesController::PlanesToComplete() const {
  return Truncate<int>(configuration->GetValue(0, AirportConfigType::AirplaneCountRequiredForCompletion, 4));
}

// ---- The flight cycle

// Airplanes take their turns one by one, so two of them can't take the free runway in the same frame.
void AirplanesController::Update(float seconds) {
  for (const Airplane& airplane : airplanes) {
    airplane->Update(seconds);
    Advance(*airplane);
  }
}

void AirplanesController::Advance(AirplaneModel& airplane) {
  switch (airplane.GetFlightState()) {
    case FlightState::Waiting:
      return Land(airplane);
    case FlightState::Landing:
      if (airplane.IsStateOver()) airplane.SetFlightState(FlightState::CargoLoading);
      return;
    case FlightState::CargoLoading:
      return Load(airplane);
    case FlightState::SellingCargo:
      return Sell(airplane);
    case FlightState::TakingOf:
      return Leave(airplane);
    case FlightState::DeliveringCargo:
      if (airplane.IsStateOver()) airplane.SetFlightState(FlightState::Waiting);
      return;
  }
}

bool AirplanesController::IsRunwayFree() const {
  return std::none_of(airplanes.begin(), airplanes.end(), [](const Airplane& airplane) {
    const FlightState state = airplane->GetFlightState();
    return state == FlightState::Landing || state == FlightState::TakingOf;
  });
}

// Takes the first free parking space. So there is always a lifter: each of the first three airplanes brings one.
void AirplanesController::Land(AirplaneModel& airplane) {
  const auto space = std::find(parkingSpaces.begin(), parkingSpaces.end(), nullptr);
  if (space == parkingSpaces.end() || !IsRunwayFree()) return;
  *space = &airplane;
  airplane.SetParkingSpace(int(space - parkingSpaces.begin()));
  airplane.SetFlightState(FlightState::Landing);
}

void AirplanesController::Load(AirplaneModel& airplane) {
  if (!airplane.IsFullyLoadedWithCargo()) {
    const CargoType cargo = lifters->LoadAirplane(size_t(airplane.AssignedParkingSpaceIndex()));
    if (cargo != CargoType::None) airplane.LoadCargo(cargo);
  }
  if (airplane.IsFullyLoadedWithCargo() && IsRunwayFree()) airplane.SetFlightState(FlightState::SellingCargo);
}

void AirplanesController::Sell(AirplaneModel& airplane) {
  if (airplane.CargoFill().empty()) return airplane.SetFlightState(FlightState::TakingOf);
  if (!airplane.IsStateOver()) return;
  const CargoType cargo = airplane.UnloadCargo();
  airplane.SetFlightState(FlightState::SellingCargo);
  FinishCargo.Dispatch(airplane, cargo);
}

void AirplanesController::Leave(AirplaneModel& airplane) {
  if (!airplane.IsStateOver()) return;
  parkingSpaces[size_t(airplane.AssignedParkingSpaceIndex())] = nullptr;
  airplane.SetFlightState(FlightState::DeliveringCargo);
}

void AirplanesController::ProcessAirplaneCargo(const AirplaneModel& airplane, CargoType cargoType,
                                               Vector3 worldPosition) {
  cargoSold->Dispatch({.cargoType = cargoType,
                       .CargoCount = 1,
                       .CargoValue = airplane.CargoValue(),
                       .CargoResource = airplane.CargoResource(),
                       .DeliveryWorldPosition = worldPosition.Flat(),
                       .LocationIndex = configuration->LocationIndex(),
                       .locationType = configuration->GetLocationType()});
}
