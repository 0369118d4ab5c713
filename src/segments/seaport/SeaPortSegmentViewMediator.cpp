#include "segments/seaport/SeaPortSegmentViewMediator.h"

#include "base/Log.h"
#include "base/Numbers.h"
#include "playfield/OverlayMesh.h"

using enum SeaPortSegmentConfigType;

namespace {

constexpr const char* portTemplate = "Playfield/SeaPort/SeaPortSegment";
const Vector3 portPlace{0, 0, -0.35f};

}  // namespace

void SeaPortSegmentViewMediator::Initialize(ISegment& segment, SceneObject& locationRoot) {
  model = &dynamic_cast<ISeaPortSegment&>(segment);
  root = locationRoot.CreateChild("Segment: Sea Port");
  SceneObject* made = root->GetScene().Instantiate(portTemplate, *root);
  shipZone = made ? made->Find<SeaPortShipZoneView>() : nullptr;
  quay = made ? made->Find<SeaPortCargoDropZone>() : nullptr;
  if (shipZone && quay) {
    made->SetLocalPosition(portPlace);
    ConnectQuay();
    ConnectShips();
    cranes->Initialize(model->Cranes(), *quay);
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

// ---- From the ship onto the quay

// The first ship comes while the zone is initialized.
void SeaPortSegmentViewMediator::ConnectShips() {
  connections += shipZone->ShipArrived.Add([this] {
    shipZone->ShipView()->OfferCargo();
    quay->SetShip(shipZone->ShipView());
  });
  connections += shipZone->ShipLeaves.Add([this] { quay->SetShip(nullptr); });
  connections += shipZone->Interacted.Add([this] { OpenShips(shipZone->CurrentShip()); });
  shipZone->Initialize(model->Ships(), model->Configuration().GetCargoTypes(), *root);
}

void SeaPortSegmentViewMediator::OpenShips(SeaPortShipModel* ship) {
  if (!model->IsLocked()) openShips->Dispatch(model->Ships(), ship, shipZone->Thumbnail());
}

void SeaPortSegmentViewMediator::ConnectQuay() {
  connections += quay->CargoDropped.Add([this](CargoMono& cargo, DropType dropType) { Unload(cargo, dropType); });
}

void SeaPortSegmentViewMediator::Unload(CargoMono& cargo, DropType dropType) {
  shipZone->UnloadCargo(cargo);
  shipZone->ShipView()->OfferCargo();
  if (dropType == DropType::Manual)
    cargoPlaced->Dispatch(PayFor(cargo, cargo.RestPosition().Flat(), Value(CargoManualBonus)));
}

// ---- Pay

int64_t SeaPortSegmentViewMediator::Value(SeaPortSegmentConfigType type) const {
  return Truncate(model->Configuration().GetValue(0, type, 1));
}

CargoDeliverySignalParameters SeaPortSegmentViewMediator::PayFor(const CargoMono& cargo, Vector2 place,
                                                                 int64_t value) const {
  return {
      cargo.cargoType,         1, value, model->Ships().Ships().front()->CargoResource(), place, model->LocationIndex(),
      model->GetLocationType()};
}
