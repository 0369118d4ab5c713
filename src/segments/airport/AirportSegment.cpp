#include "segments/airport/AirportSegment.h"

#include "base/Numbers.h"

namespace {

// Seconds between the starts of neighbouring airports. Without a pause, equal airports would move in step.
constexpr float leastPause = 2;
constexpr float longestPause = 4;

}  // namespace

// ---- Saving and restoring

void AirportSegment::Restore(const AirportSegmentState& saved, SegmentItem& item) {
  deliveryCar->Initialize(item, *configuration, configuration->GetCargoTypes());
  deliveryCar->SetState(saved.cargoDeliveryCarState.value_or(CargoDeliveryCarState()));
  lifters->Initialize(item, *configuration);
  lifters->SetState(saved.Lifters.value_or(std::vector<LifterState>()));
  transporters->Initialize(item, *configuration);
  transporters->SetState(saved.Transporters.value_or(std::vector<AirportTransporterState>()));
  airplanes->Initialize(item, *lifters, *configuration);
  airplanes->SetState(saved.Airplanes.value_or(std::vector<AirplaneState>()));
  untilBeginning = float(Index()) * random->Float(leastPause, longestPause);
}

std::unique_ptr<SegmentPersistentState> AirportSegment::GetState() const {
  auto state = std::make_unique<AirportSegmentState>();
  state->LocationIndex = LocationIndex();
  state->cargoDeliveryCarState = deliveryCar->State();
  state->Transporters = transporters->GetState<AirportTransporterState>();
  state->Airplanes = airplanes->GetState();
  state->Lifters = lifters->GetState();
  return state;
}

// ---- Progress

// Airplanes come first: they take the cargo that their lifters had ready in the last frame.
void AirportSegment::Update(float deltaTime) {
  untilBeginning -= deltaTime;
  if (untilBeginning > 0) return;
  airplanes->Update(deltaTime);
  lifters->Update(deltaTime);
  deliveryCar->Update(deltaTime);
}

// ---- What it has

std::vector<CargoType> AirportSegment::GetUnlockedCargoTypes() const {
  const auto kinds = configuration->GetCargoTypes();
  return {kinds.begin(), kinds.end()};
}

int AirportSegment::UpgradesCount() const {
  int count = deliveryCar->CarLength();
  for (const auto& airplane : airplanes->Airplanes()) count += airplane->SpeedLevel();
  for (const auto& lifter : lifters->Lifters()) count += lifter->SpeedLevel();
  for (const auto& transporter : transporters->Items()) count += transporter->SpeedLevel();
  return count;
}

int64_t AirportSegment::WaitingCargoValue() const {
  int64_t value = 0;
  for (const auto& airplane : airplanes->Airplanes())
    if (airplane->GetFlightState() == FlightState::CargoLoading)
      value = AddSaturating(value, MultiplySaturating(airplane->CargoValue(), airplane->CargoMax()));
  return value;
}

void AirportSegment::VisitParts(PartVisitor& visitor) const {
  if (visitor.Wants<AirplaneModel>())
    for (const auto& airplane : airplanes->Airplanes()) visitor.Offer<AirplaneModel>(*airplane);
  if (visitor.Wants<LifterModel>())
    for (const auto& lifter : lifters->Lifters()) visitor.Offer<LifterModel>(*lifter);
  if (visitor.Wants<CargoTransporterModel>())
    for (const auto& transporter : transporters->Items()) visitor.Offer<CargoTransporterModel>(*transporter);
  visitor.Offer<CargoDeliveryCarModel>(*deliveryCar);
}

// ---- While nobody looks

float AirportSegment::GainPerIdleMinute(const IdleTerms& terms) const {
  if (transporters->Count() == 0) return 0;
  float gain = 0;
  for (const auto& airplane : airplanes->Airplanes())
    gain += airplane->GetIdleEconomyAirplaneGains(airplane->SpeedLevel());
  float factor = 1;
  for (const auto& transporter : transporters->Items())
    factor += transporter->GetIdleShare(terms.LevelOf(transporter.get(), transporter->SpeedLevel()));
  return gain * factor;
}
