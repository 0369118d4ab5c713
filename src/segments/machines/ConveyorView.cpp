/*
 * Keeps the belt's cargo in a row of slots and lets it glide along a curved path. AdvanceConveyor
 * changes the slots at once and only starts timers; OnUpdate then runs these down and moves cargo,
 * ribs and gears by the same movement curve, so they stay in step. When the belt's timer ends,
 * MoveBelt announces the cargo in the last slot. A slot is taken as long as its handle points to a
 * cargo, even one that is being carried.
 */
#include "segments/machines/ConveyorView.h"

#include <algorithm>
#include <cmath>

#include "base/Log.h"

namespace {

constexpr float nearestDepth = 0.1f;
constexpr float gearDegreesPerUnit = 230;

// Returns the share of a duration that is left, or 0 when the duration is 0.
float ShareLeft(float timeLeft, float duration) { return duration > 0 ? std::clamp(timeLeft / duration, 0.f, 1.f) : 0; }

}  // namespace

void ConveyorView::Describe(Members& m) {
  m("SlotCount", SlotCount);
  m("slotSize", slotSize);
  m("advanceMovementCurve", advanceMovementCurve);
  m("slotsMovementCurveX", slotsMovementCurveX);
  m("slotsMovementCurveY", slotsMovementCurveY);
  m("slotsMovementCurveLength", slotsMovementCurveLength);
  m("button", button);
  m("controlBox", controlBox);
  m("upgradeIndicator", upgradeIndicator);
  m("workerAnimation", workerAnimation);
  m("ribs", ribs);
  m("ribsPitch", ribsPitch);
  m("gears", gears);
  m("newSpeed", newSpeed);
}

void ConveyorView::Created() {
  slots.resize(size_t(SlotCount));
  // Cargo gets its place in world space, and OnUpdate skips slots at rest, so cargo must be placed
  // again when the segments shift.
  Keep(positionsChanged->Add([this] {
    for (const Slot& slot : slots) PlaceCargo(slot);
  }));
}

// Cargo is no child of the belt's object, and would stay on the playfield.
void ConveyorView::Destroyed() {
  for (Slot& slot : slots)
    if (slot.cargo) {
      slot.cargo->attachedToHandler = false;
      if (!slot.cargo->IsPickedUp()) slot.cargo->Consume();
    }
  slots.clear();
}

void ConveyorView::SetEnabled(bool wanted) {
  if (wanted == isEnabled) return;
  isEnabled = wanted;
  button->SetActive(wanted);
}

// ---- Cargo

CargoMono* ConveyorView::GetCargo(CargoType cargoType, bool dragged) const {
  for (const Slot& slot : slots) {
    CargoMono* cargo = slot.cargo.Get();
    if (cargo && cargo->IsPickedUp() == dragged && (cargoType == CargoType::None || cargo->cargoType == cargoType))
      return cargo;
  }
  return nullptr;
}

bool ConveyorView::CanAdvance() const {
  // The entry counts too: when it alone is free nothing moves, but the owner can still fill it.
  return std::any_of(slots.begin(), slots.end(), [](const Slot& slot) { return !slot.cargo; });
}

bool ConveyorView::HasFreeCargoSlot() const {
  return std::any_of(slots.begin(), slots.end() - 1, [](const Slot& slot) { return !slot.cargo; });
}

void ConveyorView::AddCargo(CargoMono& cargo) {
  if (slots[0].cargo) {
    LogError("ConveyorBeltMono: Trying to add cargo while first slot is not null!");
    slots[0].cargo->attachedToHandler = false;
  }
  Put(0, cargo);
}

bool ConveyorView::AddCargoAtNearestFreeSlot(CargoMono& cargo) {
  // slots.size() stands for no slot found yet. On equal distances the slot nearer the entry wins.
  size_t nearest = slots.size();
  float least = 0;
  for (size_t i = 0; i + 1 < slots.size(); ++i) {
    if (slots[i].cargo) continue;
    const float distance = (Object().ToWorld(PlaceAt(StartOf(i))).Flat() - cargo.Position()).Length();
    if (nearest != slots.size() && distance >= least) continue;
    nearest = i;
    least = distance;
  }
  if (nearest == slots.size()) return false;
  Put(nearest, cargo);
  return true;
}

void ConveyorView::Put(size_t index, CargoMono& cargo) {
  slots[index] = {cargo, StartOf(index)};
  cargo.attachedToHandler = true;
  PlaceCargo(slots[index]);
}

// ---- Motion

float ConveyorView::AdvanceConveyor(float advanceDuration) {
  const float duration = std::min(MaxAdvanceAnimationDuration, advanceDuration);
  bool moved = false;
  // Begin at the end, so that a whole row behind a gap moves at once.
  for (size_t i = slots.size() - 1; i-- > 0;) {
    if (!slots[i].cargo || slots[i + 1].cargo) continue;
    // The start is the old place, so the cargo does not jump. From slot 1 to 2 it glides from 0.2
    // to 0.4 with the default sizes.
    slots[i + 1] = {slots[i].cargo, StartOf(i), duration, duration};
    slots[i] = {};
    moved = true;
  }
  if (moved) {
    beltDuration = beltTimeLeft = duration;
    PlayWorker("Work");
  }
  return duration;
}

void ConveyorView::OnUpdate(float deltaTime) {
  for (Slot& slot : slots) {
    if (slot.timeLeft <= 0) continue;
    slot.timeLeft -= deltaTime;
    PlaceCargo(slot);
  }
  // Comes after the slots, so that cargo already lies in its final place when
  // CargoReachedConveyorEnd is dispatched.
  if (beltTimeLeft > 0) MoveBelt(deltaTime);
}

Vector3 ConveyorView::PlaceAt(float pathParameter) const {
  return {slotsMovementCurveX.Evaluate(pathParameter), slotsMovementCurveY.Evaluate(pathParameter),
          nearestDepth * (1 - pathParameter)};
}

void ConveyorView::PlaceCargo(const Slot& slot) const {
  if (!slot.cargo) return;
  // The curve is read from 1 down to 0. If it is linear, 0.25 of 1 second left gives 0.75 done; a
  // slot without a duration is at its start.
  const float done = slot.duration > 0 ? 1 - advanceMovementCurve.Evaluate(ShareLeft(slot.timeLeft, slot.duration)) : 0;
  slot.cargo->SetRestPosition(Object().ToWorld(PlaceAt(slot.start + done * slotSize / slotsMovementCurveLength)));
}

void ConveyorView::MoveBelt(float deltaTime) {
  const float before = advanceMovementCurve.Evaluate(ShareLeft(beltTimeLeft, beltDuration));
  beltTimeLeft -= deltaTime;
  const float way = (before - advanceMovementCurve.Evaluate(ShareLeft(beltTimeLeft, beltDuration))) * slotSize;
  // The ribs repeat after one pitch, so only the remainder counts: 0.45 + 0.1 becomes 0.05 with a
  // pitch of 0.5.
  beltWay = std::fmod(beltWay + way, ribsPitch);
  if (ribs) ribs->tileShift.x = -beltWay;
  for (SceneObject* gear : gears) gear->SetRotation(std::fmod(gear->Rotation() + way * gearDegreesPerUnit, 360.f));
  if (beltTimeLeft > 0) return;
  PlayWorker("Idle");
  // Cargo that still waits in the last slot is announced again after each later advance that moves
  // something.
  if (CargoMono* cargo = slots.back().cargo.Get()) CargoReachedConveyorEnd.Dispatch(*cargo);
}

void ConveyorView::PlayWorker(std::string_view animation) {
  if (!workerAnimation || workerPlays == animation) return;
  workerPlays = animation;
  workerAnimation->Play(0, animation, true);
}
