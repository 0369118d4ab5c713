#include "segments/airport/AirportTransporterZoneView.h"

#include <algorithm>

#include "segments/airport/CargoDeliveryCarModel.h"
#include "segments/airport/LiftersController.h"
#include "segments/machines/CargoTransporterManager.h"

void AirportTransporterZoneView::Describe(Members& m) {
  m("transporter", transporter);
  m("managementBuilding", managementBuilding);
  m("pickupPositions", pickupPositions);
  m("finishPositions", finishPositions);
}

void AirportTransporterZoneView::Initialize(IAirportSegment& owner) {
  airport = &owner;
  AddReceivers();
  for (const SceneObject* place : pickupPositions) jobs->AddPickupPosition(*place);
  jobs->Initialize([this] { return airport->Lifters().HasFreeSpace(); });
  Keep(jobs->TransporterUnloadedCargo.Add(
      [this](const CargoTransporterModel& model, CargoMono& cargo, size_t lifter) { HandOver(model, cargo, lifter); }));
  Keep(managementBuilding->Clicked.Add([this] { ForkliftManagementBuildingSelected.Dispatch(); }));
  AddNewTransporters();
  Keep(airport->Transporters().ItemCountChanged.Add([this] { AddNewTransporters(); }));
}

void AirportTransporterZoneView::AddNewTransporters() {
  const auto& transporters = airport->Transporters().Items();
  while (transporterViews.size() < transporters.size()) {
    CargoTransporterModel& model = *transporters[transporterViews.size()];
    SceneObject& made = *GetScene().Clone(*transporter, Object());
    made.SetActive(true);
    auto& view = *made.Get<CargoTransporterView>();
    Keep(view.Interacted.Add([this, &model] { ForkliftSelected.Dispatch(model); }));
    transporterViews.push_back(&view);
    jobs->AddTransporter(model, view);
  }
}

// ---- To the lifters

// Registers a place for every possible lifter. A place without a lifter accepts no cargo yet.
void AirportTransporterZoneView::AddReceivers() {
  const LiftersController& lifters = airport->Lifters();
  for (size_t i = 0; i < finishPositions.size(); ++i)
    jobs->AddFinishPosition(
        {[place = finishPositions[i]] { return place->Position(); },
         [&lifters, i] { return i < lifters.Lifters().size() && lifters.Lifters()[i]->CanReceiveCargo(); },
         {0, 1}});
  ConnectNewLifters();
  Keep(airport->Lifters().ItemCountChanged.Add([this] { ConnectNewLifters(); }));
}

void AirportTransporterZoneView::ConnectNewLifters() {
  const auto& lifters = airport->Lifters().Lifters();
  while (waitingTransporters.size() < lifters.size()) {
    const size_t number = waitingTransporters.size();
    waitingTransporters.push_back(nullptr);
    Keep(lifters[number]->cargoRecievingProcessCompleted.Add([this, number] { Release(number); }));
  }
}

void AirportTransporterZoneView::HandOver(const CargoTransporterModel& model, CargoMono& cargo, size_t lifter) {
  waitingTransporters[lifter] = &model;
  const auto& all = airport->Transporters().Items();
  const auto isIt = [&model](const auto& each) { return each.get() == &model; };
  const auto number = size_t(std::find_if(all.begin(), all.end(), isIt) - all.begin());
  cargo.SetRestPosition(transporterViews[number]->CargoPlace());  // the lifter takes it from there
  airport->Lifters().Lifters()[lifter]->ReceivePickapable(cargo);
}

void AirportTransporterZoneView::Release(size_t lifter) {
  if (const auto* model = std::exchange(waitingTransporters[lifter], nullptr))
    jobs->OnCargoRecievingProcessCompleted(*model);
}

// ---- Each frame

void AirportTransporterZoneView::Update(float delta) {
  AddCargoOfParkedCar();
  jobs->Update(delta);
  if (IsSeen()) ShowUpgrades();
}

void AirportTransporterZoneView::ShowUpgrades() {
  const auto& transporters = airport->Transporters().Items();
  for (size_t i = 0; i < transporterViews.size(); ++i)
    transporterViews[i]->ShowUpgrades(transporters[i]->GetAvailableUpgradesCount());
  managementBuilding->ShowUpgrades(airport->IsLocked() ? 0 : airport->Transporters().GetAvailableUpgradesCount());
}

// Adds the cargo once, when the car has just parked. Cargo that the player picks up and puts back stays registered.
void AirportTransporterZoneView::AddCargoOfParkedCar() {
  const CargoDeliveryCarModel& car = airport->DeliveryCar();
  if (std::exchange(wasParked, car.IsParked()) || !wasParked) return;
  for (int cart = 0; cart < car.CarLength(); ++cart)
    if (CargoMono* cargo = car.CargoAt(size_t(cart))) jobs->AddPickableCargo(*cargo);
}
