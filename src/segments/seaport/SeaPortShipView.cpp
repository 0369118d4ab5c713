#include "segments/seaport/SeaPortShipView.h"

#include <algorithm>

namespace {

constexpr int layers = 2;
constexpr int rows = 2;  // the second one stands in front
constexpr float columnWidth = 0.82f;
constexpr float layerHeight = 0.6f;
const Vector3 nextRow{0.06f, -0.26f, -0.1f};
constexpr float layerDepth = -0.05f;

constexpr float greetingTime = 2;
constexpr float leastPause = 7;
constexpr float longestPause = 10;

}  // namespace

// ---- The captain

void SeaPortShipCaptainView::Describe(Members& m) {
  m("skeletonAnimation", skeletonAnimation);
  m("IdleAnimation", IdleAnimation);
  m("DriveAnimation", DriveAnimation);
  m("GreetAnimation", GreetAnimation);
  m("IdleOneShotAnimations", IdleOneShotAnimations);
}

void SeaPortShipCaptainView::SetDriving(bool wanted) {
  if (isDriving == wanted) return;
  isDriving = wanted;
  skeletonAnimation->Play(0, GreetAnimation, false);
  skeletonAnimation->Queue(0, wanted ? DriveAnimation : IdleAnimation, true, greetingTime);
  untilOneShot = random->Float(leastPause, longestPause);
}

void SeaPortShipCaptainView::Update(float delta) {
  if (isDriving.value_or(true) || IdleOneShotAnimations.empty()) return;
  untilOneShot -= delta;
  if (untilOneShot > 0) return;
  const auto chosen = size_t(random->Int(0, int64_t(IdleOneShotAnimations.size())));
  skeletonAnimation->Queue(0, IdleOneShotAnimations[chosen], false);
  skeletonAnimation->Queue(0, IdleAnimation, true, greetingTime);
  untilOneShot = random->Float(leastPause, longestPause);
}

// ---- The ship

void SeaPortShipView::Describe(Members& m) {
  m("deck", deck);
  m("columns", columns);
  m("hull", hull);
  m("vehicleColors", vehicleColors);
  m("upgradeIndicator", upgradeIndicator);
  m("captain", captain);
}

void SeaPortShipView::Created() {
  const auto slotAt = [this](int layer, int row, int column) {
    return size_t((layer * rows + row) * columns + column);
  };
  slots.resize(size_t(layers * rows * columns));
  for (int layer = 0; layer < layers; ++layer)
    for (int row = 0; row < rows; ++row)
      for (int column = 0; column < columns; ++column) {
        CargoSlot& slot = slots[slotAt(layer, row, column)];
        slot.column = column;
        slot.place = Vector3{float(column) * columnWidth, float(layer) * layerHeight, float(layer) * layerDepth} +
                     nextRow * float(row);
        if (layer + 1 < layers) slot.above = &slots[slotAt(layer + 1, row, column)];
        if (row + 1 < rows) slot.inFront = &slots[slotAt(layer, row + 1, column)];
      }
}

bool SeaPortShipView::AddCargo(CargoMono& cargo) {
  const auto free = std::find_if(slots.begin(), slots.end(), [](const CargoSlot& slot) { return !slot.cargo; });
  if (free == slots.end()) return false;
  free->cargo = cargo;
  cargo.attachedToHandler = true;
  PlaceCargo();
  return true;
}

bool SeaPortShipView::RemoveCargo(const CargoMono& cargo) {
  const auto found =
      std::find_if(slots.begin(), slots.end(), [&cargo](const CargoSlot& slot) { return slot.cargo.Get() == &cargo; });
  if (found == slots.end()) return false;
  found->cargo = nullptr;
  return true;
}

bool SeaPortShipView::Carries(const CargoMono& cargo) const {
  return std::any_of(slots.begin(), slots.end(),
                     [&cargo](const CargoSlot& slot) { return slot.cargo.Get() == &cargo; });
}

size_t SeaPortShipView::CargoCount() const {
  return size_t(std::count_if(slots.begin(), slots.end(), [](const CargoSlot& slot) { return bool(slot.cargo); }));
}

void SeaPortShipView::OfferCargo() {
  for (const CargoSlot& slot : slots)
    if (slot.cargo) slot.cargo->SetPickableByPlayer(!slot.IsCoveredAbove());
}

// The cargo moves with the ship, which never turns.
void SeaPortShipView::PlaceCargo() const {
  const Vector3 origin = deck->Position();
  for (const CargoSlot& slot : slots)
    if (slot.cargo) slot.cargo->SetRestPosition(origin + slot.place);
}
