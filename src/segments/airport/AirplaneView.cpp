/*
 * Draws an airplane from its model each frame, without changing the model. Update maps the flight
 * state to one of two clips and a share of it, and Pose applies them only if something visible has
 * changed. The sampled clip turns the plane, ShowHeading picks a picture from that rotation, and
 * ShowBay then adds the cargo and may replace the picture. Initialize must have set the model
 * before the first Update.
 */
#include "segments/airport/AirplaneView.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float fullCircle = 360;
constexpr float headingTolerance = 0.5f;  // degrees
constexpr float behindTheLifter = 1.5f;   // depth of a full airplane
constexpr float cargoPlacePitch = 0.27f;

float ShareOf(const AirplaneModel& model) {
  const float duration = model.StateDuration();
  // 3 seconds into a landing of 15 give 0.2. A late frame is held at 1, and a state without a
  // duration gives 0 instead of a division by zero.
  return duration > 0 ? std::clamp(model.StateTime() / duration, 0.f, 1.f) : 0;
}

}  // namespace

void AirplaneView::ParkingSpace::Describe(Members& m) {
  m("x", x);
  m("landing", landing);
  m("takeOff", takeOff);
}

void AirplaneView::Describe(Members& m) {
  m("parkingSpaces", parkingSpaces, "ParkingSpace");
  m("sky", sky);
  m("plane", plane);
  m("upright", upright);
  m("planeSprite", planeSprite);
  m("sideParts", sideParts);
  m("cargoBay", cargoBay);
  m("cargoRoot", cargoRoot);
  m("cargoSprite", cargoSprite);
  m("filledCargoColor", filledCargoColor);
  m("emptyCargoColor", emptyCargoColor);
  m("vehicleColors", vehicleColors);
}

void AirplaneView::Created() {
  for (ParkingSpace& each : parkingSpaces) {
    each.landingPose = {each.landing, Object()};
    each.takeOffPose = {each.takeOff, Object()};
  }
}

void AirplaneView::Initialize(const AirplaneModel& shown, const AirplaneLook& pictures, size_t number) {
  model = &shown;
  look = pictures;
  planeSprite->typeColor = vehicleColors.Of(int(number));
  const int count = model->CargoMax();
  for (int i = 0; i < count; ++i) {
    SceneObject& place = cargoRoot->CreateChild("Cargo");
    // Centres the row on its parent: three places lie at -0.27, 0 and 0.27.
    place.SetLocalPosition({(float(i) - float(count - 1) / 2) * cargoPlacePitch, 0});
    cargoPlaces.push_back(&place.Add<Sprite>());
    cargoPlaces.back()->SetPicture(cargoSprite);
    cargoPlaces.back()->tint = emptyCargoColor;
  }
}

void AirplaneView::Update(float) {
  // Comes before the visibility check, so that a state change is noticed even while the airplane
  // is out of sight.
  HearState();
  using enum FlightState;
  const bool isOnItsWay = model->GetFlightState() == Landing || model->GetFlightState() == TakingOf;
  // Skips the work of moving an airplane while neither it nor the start of its way is on screen.
  // The other states are still posed, so it is right once it has parked or left.
  if (isOnItsWay && !IsWaySeen()) return;
  switch (model->GetFlightState()) {
    case Waiting:
    case DeliveringCargo:
      // The start of the landing clip is high above the visible area, which also serves as the
      // place to wait.
      return Pose(AnimationType::Landing, 0);
    case Landing:
      return Pose(AnimationType::Landing, ShareOf(*model));
    case CargoLoading:
    case SellingCargo:
      return Pose(AnimationType::Landing, 1);
    case TakingOf:
      return Pose(AnimationType::TakingOf, ShareOf(*model));
  }
}

void AirplaneView::HearState() {
  const FlightState state = model->GetFlightState();
  // Stores the new state while comparing it with the old one, so each change makes its sound once
  // and not in every frame.
  if (std::exchange(heardState, state) == state) return;
  if (state == FlightState::Landing) sounds->PlayAirplaneLanding(Object().Position());
  if (state == FlightState::TakingOf) sounds->PlayAirplaneTakeOff(Object().Position());
}

// Returns early when the picture wouldn't change: most airplanes are waiting, away, or being loaded.
void AirplaneView::Pose(AnimationType type, float share) {
  const auto assigned = size_t(std::max(model->AssignedParkingSpaceIndex(), 0));
  // The index -1 from before the first landing becomes space 0, and one that is too high becomes
  // the last space. The template must supply at least one space, or the subtraction would wrap
  // around.
  const size_t wantedSpace = std::min(assigned, parkingSpaces.size() - 1);
  // Comparing with exactly 1 works because the parked states pass that very number and ShareOf
  // clamps to it at the end of a landing.
  const bool isParked = type == AnimationType::Landing && share == 1;
  const int wantedLoad = isParked ? ShownLoad() : -1;
  // The load is compared too, since a parked airplane changes only by its cargo.
  if (type == animation && wantedSpace == space && share == time && wantedLoad == loaded) return;
  animation = type;
  space = wantedSpace;
  time = share;
  loaded = wantedLoad;

  const ParkingSpace& parking = parkingSpaces[space];
  Object().SetLocalPosition({parking.x, 0});
  if (type == AnimationType::Landing)
    parking.landingPose.Sample(parking.landing.length * time);
  else
    parking.takeOffPose.Sample(parking.takeOff.length * time);
  // The order matters: the heading is read from the rotation that the clip has just set, and
  // ShowBay may then replace the picture chosen for it.
  ShowHeading();
  ShowBay();
}

// While an airplane sells its cargo, it is shown full, with its bay closed.
int AirplaneView::ShownLoad() const {
  return model->GetFlightState() == FlightState::SellingCargo ? model->CargoMax() : int(model->CargoFill().size());
}

// While the airplane turns from one of these headings to the next, it keeps its last picture.
void AirplaneView::ShowHeading() {
  const float heading = plane->WorldRotation();
  // Cancels the turn, because the pictures already show the airplane from the right side.
  upright->SetRotation(-heading);
  const auto isHeading = [heading](float degrees) {
    // The remainder measures the shorter way round the circle: 359.8 degrees differ from 0 by only
    // 0.2 and count as that heading.
    return std::abs(std::remainder(heading - degrees, fullCircle)) < headingTolerance;
  };
  const bool left = isHeading(90);
  if (left || isHeading(270))
    SetPicture(look.side);
  else if (isHeading(0))
    SetPicture(look.back);
  else if (isHeading(180))
    SetPicture(look.front);
  else
    return;
  // The side picture flies to the right, so heading 90 mirrors it; the other headings undo the
  // mirroring.
  upright->SetScale({left ? -1.f : 1.f, 1});
}

// A full airplane has its bay closed, and stands behind the lifter.
void AirplaneView::ShowBay() {
  // With room for 3 units, a load of 0 to 2 opens the bay and 3 closes it. A load of -1, off the
  // parking space, keeps it closed too.
  const bool isOpen = loaded >= 0 && loaded < model->CargoMax();
  if (isOpen) SetPicture(look.open);
  upright->SetLocalPosition({0, 0, loaded >= 0 && !isOpen ? behindTheLifter : 0});
  cargoBay->SetActive(isOpen);
  for (size_t i = 0; isOpen && i < cargoPlaces.size(); ++i)
    cargoPlaces[i]->tint = int(i) < loaded ? filledCargoColor : emptyCargoColor;
}

void AirplaneView::SetPicture(const std::string& picture) {
  if (planeSprite->Picture() == picture) return;
  planeSprite->SetPicture(picture);
  planeSprite->colorMask = picture + "_Tint";
  // Depends on the picture alone, so the early return above can't leave the parts in the wrong
  // state once a picture was set here.
  sideParts->SetActive(picture == look.side);
}
