/*
 * Holds the state of one truck: its place in the cycle, its cargo, its driver and its two levels.
 * The model never changes its state by itself; others call SetModelState, and PassTime only counts
 * the seconds since the last change. Durations are read from the configuration when the truck is
 * made and after each upgrade, while boosts are applied on request. Payment and upgrades are
 * announced by signals, which TruckManager passes on.
 */
#include "segments/trucks/TruckModel.h"

#include <algorithm>

#include "base/Log.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "economy/IEconomyUpgradesController.h"
#include "economy/IRainbowBoostManager.h"
#include "playfield/ICharacterNameController.h"
#include "playfield/ICharacterSkinController.h"

using enum TruckModelState;

// The maximum levels are declared before the levels in the class, so they are ready when the
// levels are made from them. The cargo comes last because Capacity depends on the cargo level.
TruckModel::TruckModel(const TruckState& saved, SegmentItem& segment, const ITruckSegmentConfiguration& columns,
                       const TruckServices& shared)
    : parentSegment(segment),
      configuration(columns),
      services(shared),
      cargoType(saved.cargoType),
      laneIndex(saved.LaneIndexState ? saved.LaneIndexState->LaneIndex : 0),
      state(saved.state),
      maxSpeedLevel(std::max(0, columns.GetValueMax(TruckSegmentConfigType::TruckSpeedUpgradeCost))),
      maxCargoLevel(std::max(0, columns.GetValueMax(TruckSegmentConfigType::TruckCargoUpgradeCost))),
      speedLevel(saved.speedLevel, maxSpeedLevel),
      cargoLevel(saved.cargoLevel, maxCargoLevel) {
  ReadSpeeds();
  cargos.reserve(size_t(maxCargoLevel) + 1);
  // Only the number of units is saved, so all are restored as the truck's own kind. At cargo level
  // 2 the capacity is 3, and a saved fill of 5 is cut to 3.
  cargos.assign(size_t(std::clamp(saved.cargoFill, 0, Capacity())), cargoType);
  ChooseDriver(saved);
}

// Saved keys that are still valid are kept; the others are replaced one by one. The skin is
// settled first because the first name has to fit its gender.
void TruckModel::ChooseDriver(const TruckState& saved) {
  driverSkinKey =
      services.skins.CheckKeyIsValid(saved.DriverSkinKey) ? saved.DriverSkinKey : services.skins.GetNewKey();
  services.skins.RecordKeyDesignation(driverSkinKey);
  const Gender gender = services.skins.GetGender(driverSkinKey);
  ICharacterNameController& names = services.names;
  if (names.CheckIsNameValid(saved.DriverNameKey, gender))
    driverNameKey = saved.DriverNameKey;
  else
    driverNameKey = gender == Gender::Man ? names.GetRandomMaleName() : names.GetRandomFemaleName();
  driverSurnameKey =
      names.CheckIsSurnameValid(saved.DriverSurnameKey) ? saved.DriverSurnameKey : names.GetRandomSurname();
}

// The time in the current state and the boosts are left out. A restored truck starts with a time
// of 0, and TruckManager sets the boosts again in its next update.
TruckState TruckModel::ProfileState() const {
  TruckState saved;
  saved.state = state;
  saved.cargoType = cargoType;
  saved.cargoLevel = cargoLevel.Saved();
  saved.speedLevel = speedLevel.Saved();
  saved.cargoFill = CargoFill();
  saved.DriverNameKey = driverNameKey;
  saved.DriverSurnameKey = driverSurnameKey;
  saved.DriverSkinKey = driverSkinKey;
  saved.LaneIndexState = TruckLaneIndexState{laneIndex};
  return saved;
}

// ---- The cycle

void TruckModel::SetModelState(TruckModelState newState) {
  // Setting the same state again does not restart stateTime.
  if (newState == state) return;
  // A returned truck may only go on to the parking move. Another state is logged as an error but
  // still set.
  if (state == ReturnedFromDelivery && newState != LoadingZoneMoveToParking) LogError("TruckModel: NO!");
  state = newState;
  stateTime = 0;
}

bool TruckModel::TryLoadCargo(CargoType cargo) {
  if (state != LoadingZoneParked) return false;
  cargos.push_back(cargo);
  return true;
}

bool TruckModel::CompleteCargoDelivery(Vector3 position) {
  if (cargos.empty()) return false;
  // The truck is emptied first: if the payment fails halfway, the cargo must not be paid again.
  const int count = CargoFill();
  cargos.clear();
  DeliveryCompleted.Dispatch(*this, count, position.Flat());
  return true;
}

// Under a boost the time comes from the boost services, and the speed level has no influence on
// it.
float TruckModel::CargoDeliveryDuration() const {
  if (speedBoosted && rainbowBoosted)
    return services.speedBoost.TruckDeliveryTime() / BoostFactor(services.rainbowBoost.TruckDeliveryTime());
  if (speedBoosted) return services.speedBoost.TruckDeliveryTime();
  return rainbowBoosted ? services.rainbowBoost.TruckDeliveryTime() : deliveryDuration;
}

double TruckModel::GetTotalDeliveryDuration(int atSpeedLevel) const {
  using enum TruckSegmentConfigType;
  return Value(atSpeedLevel, TruckSpeedTimeDepart, 1) + Value(atSpeedLevel, TruckSpeedTimeDelivery, 1) +
         Value(atSpeedLevel, TruckSpeedTimeArrival, 1);
}

// The level is a parameter, so a caller can also ask about a level that the truck doesn't have.
// Units and value are passed on separately, and the place is left empty.
CargoDeliverySignalParameters TruckModel::GetDelivery(int units, int atCargoLevel) const {
  const int64_t value = Truncate(Value(atCargoLevel, TruckSegmentConfigType::TruckCargoValue, 1));
  const SegmentDefinition& segment = *parentSegment.Definition();
  return {cargoType, units, value, segment.mainResource, {}, segment.locationIndex, segment.locationType};
}

float TruckModel::DrivingSpeedFactor() const {
  const float speed = speedBoosted ? BoostFactor(services.speedBoost.TruckBoost()) : 1;
  const float rainbow = rainbowBoosted ? BoostFactor(services.rainbowBoost.TruckBoost()) : 1;
  // The boosts multiply: factors of 2 and 1.5 give 3, and without a boost the result is 1.
  return speed * rainbow;
}

// ---- Levels

double TruckModel::Value(int level, TruckSegmentConfigType type, double fallback) const {
  return configuration.GetValue(level, type, fallback);
}

void TruckModel::ReadSpeeds() {
  using enum TruckSegmentConfigType;
  arrivalDuration = float(Value(speedLevel, TruckSpeedTimeArrival, 1));
  departureDuration = float(Value(speedLevel, TruckSpeedTimeDepart, 1));
  deliveryDuration = float(Value(speedLevel, TruckSpeedTimeDelivery, 1));
  const bool isEvent = configuration.GetLocationType() == LocationType::Event;
  // At an event the look follows the kind of cargo, so speed upgrades don't change it there.
  visualLevel = isEvent ? int(cargoType) : Truncate<int>(Value(speedLevel, TruckSpeedVisualLevel, 0));
}

bool TruckModel::CanUpgradeSpeed() const {
  return speedLevel < maxSpeedLevel &&
         services.economy.CanAffordUpgrade(TruckUpgradeType::Speed, speedLevel, configuration, CostResource());
}

bool TruckModel::CanUpgradeCargo() const {
  return cargoLevel < maxCargoLevel &&
         services.economy.CanAffordUpgrade(TruckUpgradeType::Cargo, cargoLevel, configuration, CostResource());
}

// The level rises only after the economy has accepted the upgrade, so a refusal leaves the truck
// as it was.
bool TruckModel::TryUpgradeTruck(TruckUpgradeType type) {
  Earned& level = type == TruckUpgradeType::Speed ? speedLevel : cargoLevel;
  if (level >= (type == TruckUpgradeType::Speed ? maxSpeedLevel : maxCargoLevel)) return false;
  if (!services.economy.TryUpgradeTruck(type, level, configuration, CostResource())) return false;
  ++level;
  // The durations are read again before the signal, so that its listeners see the values of the
  // new level.
  ReadSpeeds();
  Upgraded.Dispatch(*this, type);
  return true;
}

// Any type other than the two upgrade costs gives 0.
int TruckModel::GetUpgradesCountByType(TruckSegmentConfigType type) const {
  using enum TruckSegmentConfigType;
  if (type == TruckCargoUpgradeCost) return services.upgrades.GetUpgradesCountByType(type, configuration, cargoLevel);
  if (type == TruckSpeedUpgradeCost) return services.upgrades.GetUpgradesCountByType(type, configuration, speedLevel);
  return 0;
}

// The two counts aren't added: 3 cargo levels and 2 speed levels give 3.
int TruckModel::GetAvaliableUpgradesCount() const {
  return std::max(GetUpgradesCountByType(TruckSegmentConfigType::TruckCargoUpgradeCost),
                  GetUpgradesCountByType(TruckSegmentConfigType::TruckSpeedUpgradeCost));
}

ResourceDefinition* TruckModel::CostResource() const { return parentSegment.Definition()->mainResource; }

float TruckModel::GetIdleEconomyTruckGains(int atSpeedLevel, int atCargoLevel) const {
  const auto cargo = float(Value(atCargoLevel, TruckSegmentConfigType::TruckCargoIdleBonus, 1));
  const auto speed = float(Value(atSpeedLevel, TruckSegmentConfigType::TruckSpeedIdleBonus, 1));
  // The speed value adds a share of the cargo value: 10 and 0.5 give 10 * 0.5 + 10 = 15.
  return cargo * speed + cargo;
}
