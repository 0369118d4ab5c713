/*
 * Turns the model's state and time into places for the truck, its carts and their cargo.
 * Initialize() cuts the waypoints into legs once. Each Update() then goes from state to a time on
 * the speed curve, from there to a distance along the legs, and places every vehicle at its own
 * gap behind the one before. The view changes nothing in the cycle itself; it only unlocks it.
 */
#include "segments/airport/CargoDeliveryCarView.h"

#include <cmath>

#include "base/CountOf.h"

using enum ParkingMovementSate;

namespace {

constexpr float depthPerHeight = 0.02f;  // lower vehicles stand in front
constexpr float mostSlant = 0.17f;       // sine of 10 degrees: a way this close to an axis counts as parallel to it

}  // namespace

void CargoDeliveryCarView::Describe(Members& m) {
  m("truck", truck);
  m("cart", cart);
  m("truckAnimation", truckAnimation);
  m("cartSprites", cartSprites);
  m("waypoints", waypoints);
  m("speedCurve", speedCurve);
  m("stopTime", stopTime);
  m("truckDisplace", truckDisplace);
  m("cartDisplace", cartDisplace);
  m("cargoDisplace", cargoDisplace);
  m("upgradeIndicator", upgradeIndicator);
}

void CargoDeliveryCarView::Initialize(CargoDeliveryCarModel& shown, SceneObject& cargoParent) {
  model = &shown;
  // Written as `i + 1 <` because the size is unsigned: subtracting 1 from it would wrap round for
  // an empty list.
  for (size_t i = 0; i + 1 < waypoints.size(); ++i) {
    const Vector2 from = waypoints[i]->LocalPosition().Flat();
    const Vector2 way = waypoints[i + 1]->LocalPosition().Flat() - from;
    const float length = way.Length();
    // Two waypoints in the same place have no direction, and dividing by their distance would
    // fail.
    if (length == 0) continue;
    const Vector2 direction = way * (1 / length);
    legs.push_back({from, direction, length, LookAlong(direction)});
    pathLength += length;
  }
  // Index 0 is the truck, and index i + 1 is the cart for the model's slot i. PlaceCargo() relies
  // on this order.
  vehicles = {{truck}, {cart}};
  Keep(model->CargoCreated.Add([this, &cargoParent](CargoMono& cargo) {
    cargo.Object().SetParent(cargoParent, true);
    cargo.SetShadowEnabled(false);
    cargo.SetRestPosition(truck->Position());
  }));
  upgradeIndicator->SetActive(false);
  Keep(updates->Register([this](float) { ShowUpgrades(); }, 1, random->Float(0, 1)));
}

CargoDeliveryCarView::Look CargoDeliveryCarView::LookAlong(Vector2 direction) {
  // The direction has length 1, so each part is a sine or cosine. (0.1, 0.99) counts as Up, while
  // (0.7, 0.7) is near neither axis and leaves the vehicle looking as before.
  if (std::abs(direction.x) < mostSlant) return direction.y > 0 ? Look::Up : Look::Down;
  if (std::abs(direction.y) < mostSlant) return direction.x < 0 ? Look::Left : Look::Right;
  return Look::Unchanged;
}

void CargoDeliveryCarView::ShowUpgrades() {
  const int count = isLocked ? 0 : model->AvailableUpgradesCount();
  if (count > 0) upgradeIndicator->SetUpgradeableLevelsCount(count);
  upgradeIndicator->SetActive(count > 0);
}

// ---- Driving

float CargoDeliveryCarView::PathTime() const {
  const float duration = model->StateDuration();
  // Without a duration the phase counts as complete, which also avoids a division by zero. With a
  // stopTime of 0.5, 2 of 8 seconds of arriving give 0.25 * 0.5 = 0.125.
  const float share = duration > 0 ? std::min(model->StateTime() / duration, 1.f) : 1;
  switch (model->ParkingMovementState()) {
    case Arriving:
      return stopTime * share;
    case Parked:
      return stopTime;
    case Leaving:
      return Lerp(stopTime, 1.f, share);
    default:
      return 0;
  }
}

// Places the vehicles only when they move or a cart was added.
void CargoDeliveryCarView::Update(float) {
  if (isLocked) return;
  // Comes before the early return, since the truck must also change its animation when its place
  // stays the same. It uses the look from the last placement.
  AnimateTruck();
  const size_t count = size_t(model->CarLength()) + 1;
  const float time = PathTime();
  // The exchange stands first so that the new time is stored in any case. `pathTime` starts at -1,
  // which no state yields, so the first frame always places the vehicles.
  if (std::exchange(pathTime, time) == time && vehicles.size() >= count) return;
  while (vehicles.size() < count) vehicles.push_back({GetScene().Clone(*cart, Object())});
  float way = speedCurve.Evaluate(time) * pathLength;
  for (size_t i = 0; i < vehicles.size(); ++i) {
    Place(i, way);
    // With the truck at 5, a truckDisplace of 2 and a cartDisplace of 1.5, the carts are at 3 and
    // 1.5. The result may be negative; Place() handles that.
    way -= i == 0 ? truckDisplace : cartDisplace;
  }
}

// Vehicles that haven't reached the path yet drive along a straight extension of it. At its end they stop.
void CargoDeliveryCarView::Place(size_t index, float way) {
  // Needs at least one leg. With legs of 4 and 3, a way of 5 ends 1 into the second leg, and a way
  // of 9 is cut off at its end. A way of -2 lies 2 before the start of the first.
  const Leg* leg = &legs.front();
  while (way > leg->length && leg != &legs.back()) way -= (leg++)->length;
  const Vector2 place = leg->from + leg->direction * std::min(way, leg->length);
  Vehicle& vehicle = vehicles[index];
  vehicle.object->SetLocalPosition({place, place.y * depthPerHeight});
  if (leg->look != Look::Unchanged && std::exchange(vehicle.look, leg->look) != leg->look) Turn(vehicle);
  if (index > 0) PlaceCargo(index - 1);
}

void CargoDeliveryCarView::Turn(const Vehicle& vehicle) {
  const bool isSideways = vehicle.look == Look::Left || vehicle.look == Look::Right;
  vehicle.object->SetScale({vehicle.look == Look::Left ? -1.f : 1.f, 1});
  // The comparison serves as an index: 0 for up, 1 for down. Left and right share picture 2, which
  // the negative scale above mirrors for left.
  if (vehicle.object != truck)
    vehicle.object->Get<Sprite>()->SetPicture(cartSprites[isSideways ? 2 : vehicle.look == Look::Down]);
}

void CargoDeliveryCarView::AnimateTruck() {
  constexpr std::string_view names[] = {"", "drive back", "drive forward", "drive side", "drive side"};
  static_assert(std::size(names) == countOf<Look>);
  const bool drives = model->ParkingMovementState() != Parked;
  const std::string_view wanted = drives ? names[size_t(vehicles.front().look)] : "";
  // Played only on a change, because starting it every frame would keep it at its beginning.
  // Keeping the view is fine, as the names are literals.
  if (std::exchange(animation, wanted) != wanted) truckAnimation->Play(0, wanted, true);
}

// ---- Cargo

void CargoDeliveryCarView::PlaceCargo(size_t slot) {
  CargoMono* cargo = model->CargoAt(slot);
  const Vehicle& vehicle = vehicles[slot + 1];
  // Until the cart has a look there is no telling which offset applies, so the cargo stays where
  // it was put on creation.
  if (!cargo || vehicle.look == Look::Unchanged) return;
  const bool isSideways = vehicle.look == Look::Left || vehicle.look == Look::Right;
  cargo->SetRestPosition(vehicle.object->Position() + cargoDisplace[isSideways ? 0 : 1]);
  cargo->restDisplayMode = isSideways ? CargoMono::DisplayMode::Horizontal : CargoMono::DisplayMode::Vertical;
}
