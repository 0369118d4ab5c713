/*
 * Shows a truck with its driver, its cargo and its two upgradable stats, speed and cargo. Start
 * binds the stats to functions that read the current truck at each call, so AttachToTruck can
 * change the truck without binding them again. ModelUpdate passes on the current levels, and
 * clicks leave as signals that carry the truck; nothing is bought here.
 */
#include "segments/trucks/screens/TruckComponentVM.h"

#include "base/Numbers.h"
#include "configuration/CargoTypeExtensions.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "engine/Formats.h"

void TruckComponentVM::Describe(Members& m) {
  m("speedStatMV", speedStatMV);
  m("cargoStatMV", cargoStatMV);
  m("characterPhotoFrameUi", characterPhotoFrameUi);
}

void TruckComponentVM::AttachToTruck(TruckModel& shown) {
  truck = shown;
  ShowDriver();
  if (const CargoAssetConfiguration* cargo = cargoAssets->GetConfiguration(shown.GetCargoType(), false)) {
    cargoTypeColor = cargo->vehicleColor;
    // Mixed 40 percent towards white: a channel of 0.5 becomes 0.7.
    cargoTypeColorSoft = Lerp(cargo->vehicleColor, Color{1, 1, 1, 1}, 0.4f);
    cargoLogo = cargo->logo;
  }
  if (characterPhotoFrameUi) characterPhotoFrameUi->SetSkin(skins->GetSkinConfig(shown.DriverSkinKey()));
  // Clears what the stats kept from the previous truck before the new levels are shown.
  ResetState();
  ModelUpdate(0);
}

void TruckComponentVM::ShowDriver() {
  // A change of language can call this before a truck is attached.
  if (!truck) return;
  driverName = FillPlaces(texts->GetText("Format_FullName"),
                          {texts->GetText(truck->DriverNameKey()), texts->GetText(truck->DriverSurnameKey())});
  driverInfo = FillPlaces(texts->GetText("Format_Labelled"),
                          {texts->GetText("Cargo"), texts->GetText(GetLocalizationTag(truck->GetCargoType()))});
}

void TruckComponentVM::Start() {
  // The gain depends on both levels. Each stat varies its own level and keeps the other at the
  // truck's current one, so it shows the effect of that upgrade alone.
  const auto idleGain = [this](int speedLevel, int cargoLevel) {
    return truck ? truck->GetIdleEconomyTruckGains(speedLevel, cargoLevel) : 0;
  };
  speedStatMV->Initialize(
      PriceOf(TruckUpgradeType::Speed, "Speed"),
      {{"Truck_Total_Time", ParameterType::Seconds,
        [this](int level) { return truck ? truck->GetTotalDeliveryDuration(level) : 0; }},
       IdleGain([=, this](int level) { return idleGain(level, truck ? truck->CargoLevel() : 0); })});
  cargoStatMV->Initialize(
      PriceOf(TruckUpgradeType::Cargo, "Cargo"),
      {{"Truck_CargoCapacity", ParameterType::Integer, [](int level) { return level + 1; }},
       {"Truck_CargoReward", ParameterType::Cash, [this](int level) { return CargoValue(level); }},
       IdleGain([=, this](int level) { return idleGain(truck ? truck->SpeedLevel() : 0, level); })});
  Keep(texts->Changed.Add([this] { ShowDriver(); }));
  Keep(speedStatMV->OnClicked.Add([this] {
    // Sends the truck that is shown at the time of the click, not the one from when the stat was
    // bound.
    if (truck) UpgradeSpeedSelected.Dispatch(*truck);
  }));
  Keep(cargoStatMV->OnClicked.Add([this] {
    if (truck) UpgradeCargoSelected.Dispatch(*truck);
  }));
}

// Both functions are only called while there is a truck.
StatUpgradeMV::MainBinding TruckComponentVM::PriceOf(TruckUpgradeType type, const char* nameKey) {
  // The price is worked out for the level asked for and then passed through GetFinalPrice, which
  // gives the amount to show.
  const auto price = [this, type](int level) {
    const int64_t full = economy->GetUpgradePrice(type, level, truck->Configuration());
    return StatUpgradeMV::Price{double(economy->GetFinalPrice(full, truck->CostResource())), truck->CostResource()};
  };
  // Takes the level and not a price, so the economy works out the cost itself.
  const auto canAfford = [this, type](int level) {
    return economy->CanAffordUpgrade(type, level, truck->Configuration(), truck->CostResource());
  };
  return {nameKey, price, canAfford};
}

ParameterBinding TruckComponentVM::IdleGain(std::function<double(int level)> gain) {
  // The last function returns null when this truck's idle gains are being counted, and otherwise
  // the key of a text. It also returns the key while there is no truck.
  return {"Idle_Gain", ParameterType::IdleCash, std::move(gain), [this] {
            const bool isPaid = truck && idleEconomy->IdleGainsCalculatedForModel<ITruckModel>(*truck);
            return isPaid ? nullptr : "Screen_Crane_Title";
          }};
}

double TruckComponentVM::CargoValue(int level) const {
  // Asks for the delivery at the given level and not the truck's own, so that a level not yet
  // bought can be valued too.
  return truck ? double(economy->GetCargoValueModified(truck->GetDelivery(1, level), SegmentType::TruckLoadingArea))
               : 0;
}

void TruckComponentVM::ResetState() {
  speedStatMV->ResetState();
  cargoStatMV->ResetState();
}

void TruckComponentVM::ModelUpdate(float deltaTime) {
  if (!truck) return;
  // A stat counts as complete at or above its highest level, so a level beyond the limit is
  // handled as well.
  speedStatMV->UpdateState(deltaTime, truck->SpeedLevel(), truck->SpeedLevel() >= truck->MaxSpeedLevel());
  cargoStatMV->UpdateState(deltaTime, truck->CargoLevel(), truck->CargoLevel() >= truck->MaxCargoLevel());
}
