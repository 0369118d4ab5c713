#include "segments/trucks/TruckView.h"

#include <algorithm>

#include "base/Numbers.h"
#include "playfield/cargo/CargoMono.h"

namespace {

// Seen from the front the engine is nearest, from behind the last trolley.
constexpr float inboundDepthStep = -0.02f;
constexpr float outboundDepthStep = 0.01f;
constexpr float shakesPerSecond = 1.3f;
constexpr float tapWidth = 1;
constexpr float belowOrigin = 1;  // over the lane's number: what lies on the front edge is on the truck
constexpr int lightStartsAt = 8;

struct DropZone {
  Vector3 position;
  Vector2 size;
};

// Over the engine and all trolleys. The last trolley of an odd number is a short one.
DropZone DropZoneFor(int places, LocationType locationType) {
  const auto n = float(places);
  const bool isOdd = places % 2 != 0;
  if (locationType == LocationType::Event)
    return isOdd ? DropZone{{0, (n - 1) * 0.5f + 0.17f, -1.1f}, {0.8f, (n - 1) * 0.99f + 1.65f}}
                 : DropZone{{0, (n - 2) * 0.52f + 0.65f, -1.1f}, {0.8f, (n - 2) * 0.99f + 2.7f}};
  return isOdd ? DropZone{{0, (n - 1) * 0.43f + 0.2f, -1}, {0.8f, (n - 1) * 0.88f + 1.6f}}
               : DropZone{{0, (n - 2) * 0.43f + 0.55f, -1}, {0.8f, (n - 2) * 0.9f + 2.3f}};
}

}  // namespace

void TruckView::Created() {
  dropZone = dropZoneController->CreateView(Object(), {CargoType::None, SegmentType::TruckLoadingArea});
  if (!dropZone) return;
  dropZone->SetStartIndex(lightStartsAt);
  dropZone->SetEnabled(false);
}

// The sections are not ours to keep.
void TruckView::Destroyed() { sections.clear(); }

// ---- Sections

void TruckView::Show(const TruckLook& wanted, const CharacterSkinConfiguration* driver) {
  if (wanted == look) return;
  look = wanted;
  Rebuild(driver);
}

void TruckView::Rebuild(const CharacterSkinConfiguration* driver) {
  for (TruckSection* section : sections) sectionProvider->GiveBack(*section);
  sections.clear();
  shownCargo = shownCash = 0;
  if (look.direction != SectionDirection::None) {
    Add(sectionProvider->GetEngineSection(look.engineLevel, look.direction, look.locationType, Object()));
    for (int left = look.cargoPlaces; left > 0; left -= 2)
      Add(sectionProvider->GetCargoSection(left == 1 ? CargoSectionType::Single : CargoSectionType::Double,
                                           look.direction, look.locationType, Object()));
    if (!sections.empty()) sections.front()->SetDriver(driver);
  }
  LayOut();
  PlaceDropZone();
}

void TruckView::Add(TruckSection* section) {
  if (!section) return;
  section->SetCargoType(look.cargoType);
  section->SetBoosted(isBoosted);
  section->ShowCargo({});
  section->ShowCash(0);
  section->StandStill();  // it may come from a truck that was driving
  sections.push_back(section);
}

// A leaving truck has its engine at the far end.
void TruckView::LayOut() {
  const bool isInbound = look.direction == SectionDirection::Inbound;
  Vector2 place;
  for (size_t i = 0; i < sections.size(); ++i) {
    const size_t index = isInbound ? i : sections.size() - 1 - i;
    TruckSection& section = *sections[index];
    section.Object().SetLocalPosition({place, float(index) * (isInbound ? inboundDepthStep : outboundDepthStep)});
    place = place + section.AttachmentPoint();
  }
  const float height = sections.empty() ? 0 : place.y + belowOrigin;
  tapArea->size = {tapWidth, height, 0};
  tapArea->center = {0, height / 2 - belowOrigin};
}

void TruckView::PlaceDropZone() {
  if (!dropZone) return;
  dropZoneController->SetCargoType(look.cargoType);
  const DropZone zone = DropZoneFor(look.cargoPlaces, look.locationType);
  dropZone->Object().SetLocalPosition(zone.position);
  dropZone->SetSize(zone.size);
}

// ---- What it carries

void TruckView::ShowCargo(std::span<const CargoType> cargos) {
  if (int(cargos.size()) == shownCargo) return;
  shownCargo = int(cargos.size());
  for (TruckSection* section : sections) {
    const auto here = cargos.first(std::min(cargos.size(), size_t(section->CargoPlaces())));
    section->ShowCargo(here);
    cargos = cargos.subspan(here.size());
  }
}

void TruckView::ShowCash(float share) {
  int places = 0;
  for (const TruckSection* section : sections) places += section->CargoPlaces();
  int count = Truncate<int>(float(places) * share);
  if (count == shownCash) return;
  shownCash = count;
  for (TruckSection* section : sections) {
    const int here = std::min(count, section->CargoPlaces());
    section->ShowCash(here);
    count -= here;
  }
}

void TruckView::AnimateDelivery() {
  for (TruckSection* section : sections) section->SpawnCashParticles();
}

void TruckView::SetBoosted(bool wanted) {
  if (wanted == isBoosted) return;
  isBoosted = wanted;
  for (TruckSection* section : sections) section->SetBoosted(wanted);
}

// ---- Motion

void TruckView::MoveTo(float height, float shake) {
  const Vector3 place = Object().LocalPosition();
  Object().SetLocalPosition({place.x, height, place.z});
  for (TruckSection* section : sections) section->Shake(shake * shakesPerSecond);
}

void TruckView::StandStill() {
  for (TruckSection* section : sections) section->StandStill();
}

// ---- Drops

void TruckView::SetDropZoneEnabled(bool wanted) {
  if (dropZone) dropZone->SetEnabled(wanted);
}

bool TruckView::TryReceive(IPickUpable& object, DropType dropType) {
  return receiver && receiver->TryReceive(object, dropType);
}

void TruckView::OnHover(IPickUpable& object) {
  const auto* cargo = dynamic_cast<const CargoMono*>(&object);
  isHovered = cargo && (takesAnyCargo || isBoosted || cargo->cargoType == look.cargoType);
}

// Hovering is reported late in each frame, for as long as it lasts.
void TruckView::Update(float) {
  if (dropZone) dropZone->SetHoverColorEnabled(isHovered);
  isHovered = false;
}
