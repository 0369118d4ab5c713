#include "segments/seaport/SeaPortShipZoneView.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/Log.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "engine/Templates.h"

namespace {

constexpr const char* shipAssets = "Playfield/SeaPort/SeaPortShipAssetsConfigurations";
constexpr std::string_view ArriveAnimationName = "SeaPortShipDriveIn";
constexpr std::string_view DepartAnimationName = "SeaPortShipDriveOut";

struct ShipAssets {
  std::vector<SeaPortShipAssetConfiguration> Configurations;
  void Describe(Members& m) { m("Configurations", Configurations, "Ship"); }
};

}  // namespace

void SeaPortShipAssetConfiguration::Describe(Members& m) {
  m("ShipType", ShipType);
  m("Asset", Asset);
  m("Thumbnail", Thumbnail);
}

void SeaPortShipZoneView::Describe(Members& m) {
  m("animation", animation);
  m("pivot", pivot);
}

void SeaPortShipZoneView::Initialize(SeaPortDefaultShipManager& manager, std::span<const CargoType> cargoTypes,
                                     SceneObject& cargoParent) {
  ships = &manager;
  cargoRoot = &cargoParent;
  queue->Initialize(cargoTypes);
  Keep(queue->ShipStartedDriveToHarbour.Add([this](SeaPortShipModel& ship) { StartMovingIn(ship); }));
  Keep(queue->ShipStartedLeavingHarbour.Add([this](SeaPortShipModel&) { StartMovingOut(); }));
  AddNewShips();
  Keep(ships->ItemCountChanged.Add([this] { AddNewShips(); }));
}

void SeaPortShipZoneView::ChooseLook(int shipType) {
  ShipAssets assets;
  GetScene().GetTemplates().Fill(shipAssets, assets);
  const auto& all = assets.Configurations;
  const auto found =
      std::find_if(all.begin(), all.end(), [shipType](const auto& ship) { return ship.ShipType == shipType; });
  if (found == all.end())
    LogError(
        fmt::format("SeaPortShipAssetsConfigurationCollection: Unable to provide ship asset config for "
                    "shipType:{0}. Attempting to fall back on first available.",
                    shipType));
  if (!all.empty()) look = found == all.end() ? all.front() : *found;
  SceneObject* made = GetScene().Instantiate(look.Asset, *pivot);
  shipView = made ? made->Find<SeaPortShipView>() : nullptr;
}

void SeaPortShipZoneView::AddNewShips() {
  for (; queuedShips < ships->Ships().size(); ++queuedShips) {
    SeaPortShipModel& ship = *ships->Ships()[queuedShips];
    if (!shipView) ChooseLook(ship.ShipType());
    queue->AddShip(ship);
  }
}

void SeaPortShipZoneView::Update(float delta) {
  ships->Update(delta);
  queue->Update();
  if (!shipView || !currentShip) return;
  if (IsSeen()) shipView->ShowUpgrades(currentShip->GetAvaliableUpgradesCount());
  ForgetTakenCargo();
  Drive(delta);
}

// The player can also load a ship's cargo straight onto other vehicles. Cargo in the player's hand still counts as on
// board.
void SeaPortShipZoneView::ForgetTakenCargo() {
  const size_t count = shipView->CargoCount();
  if (count >= currentShip->CargoFill().size()) return;
  currentShip->CutCargoFill(count);
  shipView->OfferCargo();
}

// ---- In and out

void SeaPortShipZoneView::StartMovingIn(SeaPortShipModel& ship) {
  currentShip = &ship;
  if (!shipView) return;
  const auto isShip = [&ship](const auto& other) { return other.get() == &ship; };
  const auto& all = ships->Ships();
  shipView->ShowShip(int(std::find_if(all.begin(), all.end(), isShip) - all.begin()));
  shipView->Object().SetActive(true);
  shipView->SetDriving(true);
  StartDriving(ArriveAnimationName);
  LoadCargo(ship);
}

void SeaPortShipZoneView::LoadCargo(SeaPortShipModel& ship) {
  const SegmentDefinition& port = *ship.ParentSegment().Definition();
  std::vector<CargoType> kinds = ship.CargoFill();
  std::sort(kinds.begin(), kinds.end());
  size_t count = 0;
  for (const CargoType kind : kinds) {
    CargoMono* cargo = cargoManager->GetNewCargo(kind, port.locationIndex, port.locationType, true);
    if (!cargo) continue;
    cargo->Object().SetParent(*cargoRoot, true);
    cargo->segmentType = SegmentType::SeaPort;
    cargo->segmentSubtype = SegmentSubtype::SeaPortCargoDropZone;
    cargo->SetPickableByPlayer(false);
    cargo->SetShadowEnabled(false);
    if (!shipView->AddCargo(*cargo)) {
      cargo->Consume();
      break;
    }
    ++count;
  }
  if (count == kinds.size()) return;
  // Cargo without a place on the ship could never be unloaded.
  LogError(fmt::format("SeaPortShipZoneView: The ship has room for {} of {} cargos.", count, kinds.size()));
  ship.CutCargoFill(count);
}

void SeaPortShipZoneView::StartMovingOut() {
  ShipLeaves.Dispatch();
  if (!shipView) return;
  shipView->SetDriving(true);
  StartDriving(DepartAnimationName);
}

void SeaPortShipZoneView::StartDriving(std::string_view clipName) {
  playing = clipName;
  clipTime = 0;
  animation->Sample(playing, 0);
}

// Stretches the clip to the time that the ship takes. The ship's model measures its own time.
void SeaPortShipZoneView::Drive(float delta) {
  if (playing.empty()) return;
  const bool isArriving = playing == ArriveAnimationName;
  const int level = currentShip->SpeedLevel();
  const float duration =
      isArriving ? currentShip->ArriveAtHarbourDuration(level) : currentShip->DepartFromHarbourDuration(level);
  const float length = animation->Length(playing);
  clipTime = duration > 0 ? std::min(clipTime + length / duration * delta, length) : length;
  animation->Sample(playing, clipTime);
  if (clipTime < length) return;
  playing = {};
  shipView->SetDriving(false);
  shipView->Object().SetActive(isArriving);
  if (isArriving) ShipArrived.Dispatch();
}

bool SeaPortShipZoneView::UnloadCargo(CargoMono& cargo) {
  return shipView && shipView->RemoveCargo(cargo) && currentShip->TryUnloadCargo();
}
