#include "segments/seaport/SeaPortSegmentViewMediator.h"

#include <algorithm>

#include "base/Log.h"
#include "base/Numbers.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "playfield/OverlayMesh.h"
#include "segments/machines/CargoTransporterManager.h"

using enum SeaPortSegmentConfigType;

namespace {

constexpr const char* portTemplate = "Playfield/SeaPort/SeaPortSegment";
const Vector3 portPlace{0, 0, -0.35f};

}  // namespace

void SeaPortSegmentViewMediator::Initialize(ISegment& segment, SceneObject& locationRoot) {
  model = &dynamic_cast<ISeaPortSegment&>(segment);
  root = locationRoot.CreateChild("Segment: Sea Port");
  SceneObject* made = root->GetScene().Instantiate(portTemplate, *root);
  if (made) {
    made->SetLocalPosition(portPlace);
    shipZone = made->Find<SeaPortShipZoneView>();
    quay = made->Find<SeaPortCargoDropZone>();
    yard = made->Find<SeaPortForkliftZoneView>();
    infoBoard = made->At("InfoBoard")->Get<VehicleInfoBoard>();
    ConnectForklifts();
    ConnectShips();
    cranes->Initialize(model->Cranes(), *quay);
    ConnectTaps();
  } else {
    LogError("SeaPortSegmentViewMediator: there is no port at " + std::string(portTemplate));
  }
  ShowShade();
  connections += model->Unlocked.Add([this] { ShowShade(); });
}

SeaPortSegmentViewMediator::~SeaPortSegmentViewMediator() {
  if (root) root->Destroy();
}

void SeaPortSegmentViewMediator::ShowShade() {
  if (model->IsLocked() && !shade) {
    shade = CreateOverlayMesh(*root);
    if (shade) shade->SetSize(WidthX(), 0);
  }
  if (shade) shade->visible = model->IsLocked();
}

// ---- The way of the cargo: from the ship onto the quay, from there to the belt, and away

// Connects the signals first: the first ship comes while the zone is initialized.
void SeaPortSegmentViewMediator::ConnectShips() {
  connections += shipZone->ShipArrived.Add([this] {
    shipZone->ShipView()->OfferCargo();
    quay->SetShip(shipZone->ShipView());
  });
  connections += shipZone->ShipLeaves.Add([this] {
    quay->SetShip(nullptr);
    sounds->PlayShipHorn(shipZone->Object().Position());
  });
  connections += quay->CargoDropped.Add([this](CargoMono& cargo, DropType dropType) { Unload(cargo, dropType); });
  shipZone->Initialize(model->Ships(), model->Configuration().GetCargoTypes(), *root);
}

void SeaPortSegmentViewMediator::Unload(CargoMono& cargo, DropType dropType) {
  shipZone->UnloadCargo(cargo);
  shipZone->ShipView()->OfferCargo();
  yard->AddPickableCargo(cargo);
  if (dropType == DropType::Manual) cargoPlaced->Dispatch(PayFor(cargo, Value(CargoManualBonus)));
}

void SeaPortSegmentViewMediator::ConnectForklifts() {
  connections += yard->ForkliftFinishedCargo.Add([this](CargoMono& cargo) { Sell(cargo, Value(CargoValue)); });
  connections += yard->ConveyorReceivedCargoManually.Add(
      [this](CargoMono& cargo) { Sell(cargo, AddSaturating(Value(CargoValue), Value(CargoManualBonus))); });
  connections += yard->ConveyorCargoReachedEnd.Add([](CargoMono& cargo) { cargo.Consume(); });
  yard->Initialize(*model);
}

// When the belt is full, sold cargo disappears at once.
void SeaPortSegmentViewMediator::Sell(CargoMono& cargo, int64_t value) {
  quay->RemoveCargoFromSlot(cargo);
  if (!yard->PlaceCargoOnConveyor(cargo)) cargo.Consume();
  cargoSold->Dispatch(PayFor(cargo, value));
  sounds->PlayPayment(cargo.RestPosition());
}

// Cargo on the quay comes before cargo on the ship.
std::optional<ISegmentViewMediator::HandWork> SeaPortSegmentViewMediator::NextHandWork() const {
  const bool hasForklift = model->Forklifts().Count() > 0;
  const bool hasCrane = model->Cranes().HasUnlockedCrane();
  if (hasForklift && hasCrane) return {};
  std::optional<HandWork> onShip;
  for (CargoMono* cargo : root->FindAll<CargoMono>(false)) {
    if (!cargo->IsPickableByPlayer()) continue;
    const bool isOnQuay = cargo->segmentSubtype == SegmentSubtype::SeaPortForkliftZone;
    if (isOnQuay && !hasForklift) return HandWork{cargo, yard->BeltPosition()};
    if (!isOnQuay && !hasCrane && !onShip) onShip = {cargo, quay->Position()};
  }
  return onShip;
}

// ---- Pay

int64_t SeaPortSegmentViewMediator::Value(SeaPortSegmentConfigType type) const {
  return Truncate(model->Configuration().GetValue(0, type, 1));
}

CargoDeliverySignalParameters SeaPortSegmentViewMediator::PayFor(const CargoMono& cargo, int64_t value) const {
  return {cargo.cargoType,
          1,
          value,
          model->Ships().ParentSegment().Definition()->mainResource,
          cargo.RestPosition().Flat(),
          model->LocationIndex(),
          model->GetLocationType()};
}

// ---- What the player taps

void SeaPortSegmentViewMediator::ConnectTaps() {
  CargoTransporterManager& forklifts = model->Forklifts();
  connections += shipZone->Interacted.Add([this] { OpenShips(shipZone->CurrentShip()); });
  connections += infoBoard->Clicked.Add([this] { OpenShips(ShipOfBoard()); });
  connections += yard->ForkliftSelected.Add([this, &forklifts](CargoTransporterModel& forklift) {
    if (!model->IsLocked()) openForklifts->Dispatch(forklifts, &forklift);
  });
  connections += yard->ForkliftManagementBuildingSelected.Add([this, &forklifts] {
    if (!model->IsLocked()) openForklifts->Dispatch(forklifts, forklifts.FirstToManage());
  });
  connections += yard->ConveyorInteracted.Add([this](IUpgradeableConveyorEntity& conveyor) {
    if (!model->IsLocked()) openConveyor->Dispatch(conveyor);
  });
}

void SeaPortSegmentViewMediator::OpenShips(SeaPortShipModel* ship) {
  if (!model->IsLocked()) openShips->Dispatch(model->Ships(), ship, shipZone->Thumbnail());
}

// Returns the ship that a tap on the board shows, or nullptr for the page on which the player can pay for something.
SeaPortShipModel* SeaPortSegmentViewMediator::ShipOfBoard() const {
  SeaPortShipModel* current = shipZone->CurrentShip();
  if (!current || !model->Ships().MaxItemsReached()) return nullptr;
  return current->GetAvaliableUpgradesCount() > 0 || !infoBoard->HasArrow() ? current : nullptr;
}

void SeaPortSegmentViewMediator::Update(float) {
  if (infoBoard && infoBoard->IsSeen()) ShowInfoBoard();
}

// The row of a ship that isn't away keeps the time it showed last.
void SeaPortSegmentViewMediator::ShowInfoBoard() {
  const SeaPortDefaultShipManager& ships = model->Ships();
  int upgrades = ships.Count() > 0 && ships.CanAffordNewItem() ? 1 : 0;
  for (size_t i = 0; i < ships.Ships().size(); ++i) {
    const SeaPortShipModel& ship = *ships.Ships()[i];
    const bool isAway = ship.GetDeliveryState() == SeaPortShipModel::DeliveryState::WaitForDriveToHarbour;
    infoBoard->ShowVehicle(i, isAway ? std::optional(float(ship.SecondsLeftUntilArrival())) : std::nullopt);
    upgrades = std::max(upgrades, ship.GetAvaliableUpgradesCount());
  }
  infoBoard->ShowUpgrades(upgrades);
}
