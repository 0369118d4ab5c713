/*
 * Does what trucks and trains have in common: their sections, motion, boost and drops. The cargo
 * type and the boost are kept here as well as passed on, so that a section added later gets the
 * current look. OnHover() sets a flag, which Update() hands to the drop zone and clears.
 */
#include "segments/machines/VehicleView.h"

#include "playfield/cargo/CargoMono.h"

namespace {

constexpr float shakesPerSecond = 1.3f;
constexpr int lightStartsAt = 8;

}  // namespace

void VehicleView::Created() {
  dropZone = dropZoneController->CreateView(Object(), {CargoType::None, segmentType});
  if (!dropZone) return;
  dropZone->SetStartIndex(lightStartsAt);
  dropZone->SetEnabled(false);
}

// The sections are children of this object, and are destroyed together with it.
void VehicleView::Destroyed() { sections.clear(); }

// ---- Sections

void VehicleView::GiveBackSections() {
  // Once returned, a section can be lent to another vehicle, so no pointer to it may stay here.
  for (VehicleSection* section : sections) pool->GiveBack(*section);
  sections.clear();
}

void VehicleView::Add(VehicleSection* section) {
  if (!section) return;
  // A pooled section still looks as its last vehicle left it, so cargo type, boost, cargo and cash
  // are all set again.
  section->SetCargoType(cargoType);
  section->SetBoosted(isBoosted);
  section->ShowCargo({});
  section->ShowCash(0);
  section->StandStill();  // the section may come from a vehicle that was driving
  sections.push_back(section);
}

void VehicleView::SetCargoType(CargoType wanted) {
  cargoType = wanted;
  dropZoneController->SetCargoType(wanted);
  for (VehicleSection* section : sections) section->SetCargoType(wanted);
}

void VehicleView::SetBoosted(bool wanted) {
  if (wanted == isBoosted) return;
  isBoosted = wanted;
  for (VehicleSection* section : sections) section->SetBoosted(wanted);
}

// ---- Motion

void VehicleView::MoveTo(float height, float shake) {
  const Vector3 place = Object().LocalPosition();
  Object().SetLocalPosition({place.x, height, place.z});
  // Seconds become cycles here: 0.5 seconds shake the sections by 0.65 of a cycle.
  for (VehicleSection* section : sections) section->Shake(shake * shakesPerSecond);
}

void VehicleView::StandStill() {
  for (VehicleSection* section : sections) section->StandStill();
}

// ---- Drops

void VehicleView::PlaceDropZone(Vector3 position, Vector2 size) {
  if (!dropZone) return;
  dropZone->Object().SetLocalPosition(position);
  dropZone->SetSize(size);
}

void VehicleView::SetDropZoneEnabled(bool wanted) {
  if (dropZone) dropZone->SetEnabled(wanted);
}

bool VehicleView::TryReceive(IPickUpable& object, DropType dropType) {
  // Until SetReceiver() is called, every drop is refused.
  return receiver && receiver->TryReceive(object, dropType);
}

void VehicleView::OnHover(IPickUpable& object) {
  const auto* cargo = dynamic_cast<const CargoMono*>(&object);
  // Objects other than cargo fail the cast and never light the drop zone. A boosted vehicle lights
  // up for each kind of cargo.
  isHovered = cargo && (takesAnyCargo || isBoosted || cargo->cargoType == cargoType);
}

// OnHover() is called late in each frame in which cargo is held over the vehicle.
void VehicleView::Update(float) {
  if (dropZone) dropZone->SetHoverColorEnabled(isHovered);
  // Without a new OnHover(), the next update turns the light off.
  isHovered = false;
}
