#include "segments/airport/AirportSegmentViewMediator.h"

#include <algorithm>

#include "base/Log.h"
#include "base/Numbers.h"
#include "playfield/OverlayMesh.h"
#include "segments/airport/AirplanesController.h"
#include "segments/airport/AirportSegmentConfigurationReader.h"
#include "segments/airport/LiftersController.h"
#include "segments/machines/CargoTransporterManager.h"

namespace {

constexpr const char* airportTemplate = "Playfield/Airport/AirportView";
constexpr const char* airplaneTemplate = "Playfield/Airport/AirplaneView";
constexpr const char* lifterTemplate = "Playfield/Airport/Lifter";
constexpr const char* lifterPicture = "Playfield/Airport/LifterRaised";
const Vector3 airportPlace{0, 0, -0.35f};
// One at each parking space.
const Vector3 lifterPlaces[] = {{3.598f, -0.775f, 1.9f}, {5.482f, -0.775f, 1.9f}, {7.404f, -0.775f, 1.9f}};

}  // namespace

void AirportSegmentViewMediator::Initialize(ISegment& segment, SceneObject& locationRoot) {
  model = &dynamic_cast<IAirportSegment&>(segment);
  root = locationRoot.CreateChild("Segment: Airport");
  if (SceneObject* made = root->GetScene().Instantiate(airportTemplate, *root)) {
    made->SetLocalPosition(airportPlace);
    flightTable = made->At("FlightTable")->Get<VehicleInfoBoard>();
    deliveryCar = made->Find<CargoDeliveryCarView>();
    deliveryCar->Initialize(model->DeliveryCar(), *root);
    auto* zone = made->Find<AirportTransporterZoneView>();
    zone->Initialize(*model);
    ConnectTaps(*zone);
  } else {
    LogError("AirportSegmentViewMediator: there is no airport at " + std::string(airportTemplate));
  }
  ConnectAirplanes();
  ConnectLifters();
  ShowLock();
  connections += model->Unlocked.Add([this] { ShowLock(); });
}

AirportSegmentViewMediator::~AirportSegmentViewMediator() {
  if (root) root->Destroy();
}

// A locked airport lies in the shade, and its delivery car doesn't come.
void AirportSegmentViewMediator::ShowLock() {
  const bool isLocked = model->IsLocked();
  if (isLocked && !shade) {
    shade = CreateOverlayMesh(*root);
    if (shade) shade->SetSize(WidthX(), 0);
  }
  if (shade) shade->visible = isLocked;
  if (!isLocked && deliveryCar) deliveryCar->Unlock();
}

// ---- Airplanes

void AirportSegmentViewMediator::ConnectAirplanes() {
  AirplanesController& controller = model->Airplanes();
  const auto type = Truncate<int>(model->Configuration().GetValue(0, AirportConfigType::AirplaneType, 0));
  look = FindAirplaneLook(root->GetScene().GetTemplates(), type);
  AddNewAirplanes();
  connections += controller.ItemCountChanged.Add([this] { AddNewAirplanes(); });
  connections +=
      controller.FinishCargo.Add([this](AirplaneModel& airplane, CargoType cargoType) { Sell(airplane, cargoType); });
}

void AirportSegmentViewMediator::AddNewAirplanes() {
  const auto& models = model->Airplanes().Airplanes();
  while (airplanes.size() < models.size()) {
    AirplaneModel& airplane = *models[airplanes.size()];
    SceneObject* made = root->GetScene().Instantiate(airplaneTemplate, *root);
    auto* view = made ? made->Get<AirplaneView>() : nullptr;
    airplanes.push_back(view);
    if (!view) continue;
    view->Initialize(airplane, look, airplanes.size() - 1);
    connections += view->Interacted.Add([this, &airplane] { OpenAirplanes(&airplane); });
  }
}

// The money appears where the airplane stands.
void AirportSegmentViewMediator::Sell(AirplaneModel& airplane, CargoType cargoType) {
  const auto shows = [&airplane](const AirplaneView* view) { return view && &view->Model() == &airplane; };
  const auto found = std::find_if(airplanes.begin(), airplanes.end(), shows);
  if (found == airplanes.end())
    LogError("AirplanesController: Unable to find related view for airplane model. This is unexpected behaviour.");
  const Vector3 place = found == airplanes.end() ? Vector3() : (*found)->Position();
  model->Airplanes().ProcessAirplaneCargo(airplane, cargoType, place);
  sounds->PlayPayment(place);
}

// The row of an airplane that is at the airport keeps the last time it showed.
void AirportSegmentViewMediator::Update(float) {
  if (!flightTable || !flightTable->IsSeen()) return;
  const AirplanesController& controller = model->Airplanes();
  int upgrades = !model->IsLocked() && controller.CanAffordNewItem() ? 1 : 0;
  for (size_t i = 0; i < controller.Airplanes().size(); ++i) {
    const AirplaneModel& airplane = *controller.Airplanes()[i];
    std::optional<float> timeLeft;
    if (airplane.GetFlightState() == FlightState::DeliveringCargo)
      timeLeft = airplane.StateDuration() - airplane.StateTime();
    else if (airplane.GetFlightState() == FlightState::Waiting)
      timeLeft = 0;
    flightTable->ShowVehicle(i, timeLeft);
    upgrades = std::max(upgrades, airplane.GetAvailableUpgradesCount());
  }
  flightTable->ShowUpgrades(upgrades);
}

// ---- Lifters

void AirportSegmentViewMediator::ConnectLifters() {
  AddNewLifters();
  connections += model->Lifters().ItemCountChanged.Add([this] { AddNewLifters(); });
}

void AirportSegmentViewMediator::AddNewLifters() {
  const auto& models = model->Lifters().Lifters();
  for (; lifterCount < models.size(); ++lifterCount) {
    SceneObject* made = root->GetScene().Instantiate(lifterTemplate, *root);
    auto* view = made ? made->Get<LifterView>() : nullptr;
    if (!view) continue;
    LifterModel& lifter = *models[lifterCount];
    made->SetLocalPosition(lifterPlaces[lifterCount]);
    view->Initialize(lifter);
    connections +=
        view->Interacted.Add([this, &lifter] { openLifters->Dispatch(model->Lifters(), &lifter, lifterPicture); });
    connections += view->CargoManuallyLoaded.Add(
        [this](Vector3 place, CargoType cargoType) { model->Lifters().LoadManually(place, cargoType); });
  }
}

std::optional<ISegmentViewMediator::HandWork> AirportSegmentViewMediator::NextHandWork() const {
  const auto& lifters = model->Lifters().Lifters();
  if (model->Transporters().Count() > 0 || lifters.empty() || !lifters.front()->CanReceiveCargo()) return {};
  for (CargoMono* cargo : root->FindAll<CargoMono>(false))
    if (cargo->IsPickableByPlayer()) return HandWork{cargo, root->ToWorld(lifterPlaces[0])};
  return {};
}

// ---- What the player taps

void AirportSegmentViewMediator::ConnectTaps(AirportTransporterZoneView& zone) {
  connections += flightTable->Clicked.Add([this] { OpenAirplanes(nullptr); });
  connections += deliveryCar->Interacted.Add([this] { openDeliveryCar->Dispatch(model->DeliveryCar()); });
  CargoTransporterManager& transporters = model->Transporters();
  connections += zone.ForkliftSelected.Add([this, &transporters](CargoTransporterModel& transporter) {
    if (!model->IsLocked()) openTransporters->Dispatch(transporters, &transporter);
  });
  connections += zone.ForkliftManagementBuildingSelected.Add([this, &transporters] {
    if (!model->IsLocked()) openTransporters->Dispatch(transporters, transporters.FirstToManage());
  });
}

void AirportSegmentViewMediator::OpenAirplanes(AirplaneModel* airplane) {
  if (!model->IsLocked()) openAirplanes->Dispatch(model->Airplanes(), airplane, look.back);
}
