/*
 * Holds the saved state of one port together with the managers of its ships, cranes and forklifts.
 * Restore fills them from the save, and GetState collects the same lists again. The other methods
 * add up what the managers hold, for progress, the value of docked cargo and the earnings while
 * idle.
 */
#include "segments/seaport/SeaPortSegment.h"

#include <algorithm>

#include "base/Numbers.h"

using enum SeaPortSegmentConfigType;

// ---- Saving and restoring

void SeaPortSegment::Restore(const SeaPortSegmentPersistentState& saved, SegmentItem& item) {
  // Lists missing from the save count as empty. Each manager is initialized before its SetState,
  // which already needs the catalogue to build its models.
  SetConveyors(saved.Conveyors.value_or(std::vector<SeaPortConveyorState>()));
  ships->Initialize(item, *configuration);
  ships->SetState(saved.Ships.value_or(std::vector<SeaPortShipState>()));
  cranes->Initialize(item, *configuration);
  cranes->SetState(saved.Cranes.value_or(std::vector<CraneState>()));
  forklifts->Initialize(item, *configuration);
  forklifts->SetState(saved.Forklifts.value_or(std::vector<SeaPortForkliftState>()));
}

void SeaPortSegment::SetConveyors(std::vector<SeaPortConveyorState> saved) {
  conveyors = std::move(saved);
  // A new port, or a save without belts, starts with one default belt.
  if (conveyors.empty()) conveyors.emplace_back();
  // The same ceiling that SeaPortConveyor::Initialize works out for the belt.
  const int highest = std::max(0, configuration->GetValueMax(ConveyorUpgradeCost));
  for (SeaPortConveyorState& conveyor : conveyors) {
    conveyor.MaxSpeed = Earned(conveyor.MaxSpeed, highest).Saved();
    conveyor.Speed = Earned(conveyor.Speed, highest).Saved();
    // Only invalid names are replaced. The drawn name is saved with the belt, so the worker keeps
    // it at the next start.
    if (!names->CheckIsNameValid(conveyor.WorkerNameKey, Gender::Man))
      conveyor.WorkerNameKey = names->GetRandomMaleName();
    if (!names->CheckIsSurnameValid(conveyor.WorkerSurnameKey)) conveyor.WorkerSurnameKey = names->GetRandomSurname();
  }
}

std::unique_ptr<SegmentPersistentState> SeaPortSegment::GetState() const {
  auto state = std::make_unique<SeaPortSegmentPersistentState>();
  state->LocationIndex = LocationIndex();
  state->Ships = ships->GetState();
  state->Cranes = cranes->GetState();
  state->Forklifts = forklifts->GetState<SeaPortForkliftState>();
  state->Conveyors = conveyors;
  return state;
}

// ---- Progress

int SeaPortSegment::VehiclesToComplete() const {
  // Read from row 0, with 6 when the catalogue has no value.
  return Truncate<int>(configuration->GetValue(0, ShipsRequiredForCompletion, 6));
}

// ---- What it has

std::vector<CargoType> SeaPortSegment::GetUnlockedCargoTypes() const {
  const auto kinds = configuration->GetCargoTypes();
  return {kinds.begin(), kinds.end()};
}

int SeaPortSegment::UnlocksCount() const {
  int count = ships->Count() + forklifts->Count();
  // The crane list can end with one that is still for sale, so its length would count too much.
  // Two ships, one forklift and two cranes, one of them unbought, give 4.
  for (const auto& crane : cranes->Cranes()) count += crane->IsCraneUnlocked();
  return count;
}

// Adds the levels of ships, forklifts and cranes; the belt's level is not part of the sum.
int SeaPortSegment::UpgradesCount() const {
  int count = 0;
  for (const auto& ship : ships->Ships()) count += ship->SpeedLevel();
  for (const auto& forklift : forklifts->Items()) count += forklift->SpeedLevel();
  for (const auto& crane : cranes->Cranes()) count += crane->SpeedLevel();
  return count;
}

// Counts docked ships only, each as capacity times the value of a piece placed by hand. The
// saturating arithmetic stops at the limit of int64_t instead of overflowing.
int64_t SeaPortSegment::WaitingCargoValue() const {
  int64_t value = 0;
  for (const auto& ship : ships->Ships())
    if (ship->GetDeliveryState() == SeaPortShipModel::DeliveryState::DockedAtHarbour)
      value =
          AddSaturating(value, MultiplySaturating(ship->GetCargoManualValue(ship->SpeedLevel()), ship->CargoFillMax()));
  return value;
}

// Asks for each type first, so lists that the visitor doesn't want are not walked. Cranes are
// offered even when unbought, so a visitor must check that itself.
void SeaPortSegment::VisitParts(PartVisitor& visitor) const {
  if (visitor.Wants<SeaPortShipModel>())
    for (const auto& ship : ships->Ships()) visitor.Offer<SeaPortShipModel>(*ship);
  if (visitor.Wants<ICraneModel>())
    for (const auto& crane : cranes->Cranes()) visitor.Offer<ICraneModel>(*crane);
  if (visitor.Wants<CargoTransporterModel>())
    for (const auto& forklift : forklifts->Items()) visitor.Offer<CargoTransporterModel>(*forklift);
}

// ---- While nobody looks

// Each crane adds 1 to the factor, and its multiplier on top.
float SeaPortSegment::GainPerIdleMinute(const IdleTerms& terms) const {
  // Without a bought crane or a forklift cargo can't get from ship to belt, so nothing is earned.
  if (!cranes->HasUnlockedCrane() || forklifts->Count() == 0) return 0;
  float gain = 0;
  for (const auto& ship : ships->Ships()) gain += float(ship->GetIdleEconomyShipGains(ship->SpeedLevel()));
  for (const auto& forklift : forklifts->Items()) gain += float(forklift->GetIdleEconomyGains(forklift->SpeedLevel()));
  // With ships earning 10, forklifts 5, and one crane with multiplier 0.5, the factor is 1 + 0.5 +
  // 1 = 2.5 and the result 37.5. Unbought cranes add nothing.
  float factor = 1;
  for (const auto& crane : cranes->Cranes())
    if (crane->IsCraneUnlocked())
      factor += crane->GetIdleMultiplier(terms.LevelOf(crane.get(), crane->SpeedLevel())) + 1;
  return gain * factor;
}

// One bought crane that is enabled and not switched off by the player is enough. GainPerIdleMinute
// is less strict and asks only whether a crane was bought.
bool SeaPortSegment::WorksUnseen() const {
  const auto& all = cranes->Cranes();
  return std::any_of(all.begin(), all.end(), [](const auto& crane) {
    return crane->IsCraneUnlocked() && crane->Enabled() && !crane->DisabledByUser();
  });
}
