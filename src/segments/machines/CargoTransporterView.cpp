/*
 * Shows the vehicle from the side that fits its direction, and in each frame drags its cargo to
 * the pivot of that side. Speed and animation follow from the places it passes, so whoever moves
 * the object need not report its speed.
 */
#include "segments/machines/CargoTransporterView.h"

#include <cmath>

namespace {

// Heights of the fork, in the units of its parent
constexpr float raisedFork = 4.7f;
constexpr float loweredFork = 0.4f;
constexpr float leastWay = 0.0001f;

}  // namespace

void CargoTransporterView::Side::Describe(Members& m) {
  m("graphics", graphics);
  m("fork", fork);
  m("pivotPickable", pivotPickable);
}

void CargoTransporterView::Describe(Members& m) {
  m("front", front);
  m("back", back);
  m("side", side);
  m("animation", animation);
  m("upgradeIndicator", upgradeIndicator);
}

void CargoTransporterView::Start() {
  // Without this, the first Update() would take the distance from the origin for a step.
  lastPlace = Object().LocalPosition().Flat();
  animation->Play(0, "forward", true);
  animation->timeScale = 0;
}

void CargoTransporterView::SetForkPosition(float lowered) {
  for (const Side* each : {&front, &back, &side})
    if (each->fork) each->fork->SetLocalPosition({0, raisedFork + (loweredFork - raisedFork) * lowered});
}

// A fork can be heard when it lifts cargo.
void CargoTransporterView::SetPickable(CargoMono* carried) {
  cargo = carried;
  if (carried && front.fork) sounds->PlayForklift(Object().Position());
}

const CargoTransporterView::Side& CargoTransporterView::ChooseSide() const {
  // Any sideways motion wins over motion up or down. A vehicle facing neither sideways nor up is
  // shown from the front.
  if (std::abs(direction.x) > leastWay) return side;
  return direction.y > leastWay ? back : front;
}

void CargoTransporterView::Update(float delta) {
  const Vector2 place = Object().LocalPosition().Flat();
  // The animation runs at units a second: 0.1 units in 0.05 seconds give 2, and a standing vehicle
  // gives 0.
  animation->timeScale = delta > 0 ? (place - lastPlace).Length() / delta : 0;
  lastPlace = place;

  const Side& shown = ChooseSide();
  for (const Side* each : {&front, &back, &side}) each->graphics->SetActive(each == &shown);
  if (&shown == &side) side.graphics->SetScale({direction.x > 0 ? 1.f : -1.f, 1});
  if (!cargo) return;
  // On a fork, cargo stands across. Transporters carry it lengthwise.
  if (!shown.fork)
    cargo->handlerDisplayMode = &shown == &side ? CargoMono::DisplayMode::Horizontal : CargoMono::DisplayMode::Vertical;
  cargo->Drag(shown.pivotPickable->Position(), true);
}
