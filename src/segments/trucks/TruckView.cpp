#include "segments/trucks/TruckView.h"

#include <algorithm>

#include "base/Numbers.h"

namespace {

// Seen from the front, the engine is nearest. Seen from behind, the last trolley is.
constexpr float inboundDepthStep = -0.02f;
constexpr float outboundDepthStep = 0.01f;
constexpr float tapWidth = 1;
constexpr float belowOrigin = 1;  // covers the lane's number, so that cargo dropped there is taken, too

struct DropZone {
  Vector3 position;
  Vector2 size;
};

// Returns the area that covers the engine and all trolleys. With an odd number of places, the last trolley is a short
// one.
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

// ---- Sections

void TruckView::Show(const TruckLook& wanted, const CharacterSkinConfiguration* driver) {
  if (wanted == look) return;
  look = wanted;
  Rebuild(driver);
}

void TruckView::Rebuild(const CharacterSkinConfiguration* driver) {
  GiveBackSections();
  shownCargo = shownCash = 0;
  SetCargoType(look.cargoType);
  if (look.direction != SectionDirection::None) {
    Add(sectionProvider->GetEngineSection(look.engineLevel, look.direction, look.locationType, Object()));
    for (int left = look.cargoPlaces; left > 0; left -= 2)
      Add(sectionProvider->GetCargoSection(left == 1 ? CargoSectionType::Single : CargoSectionType::Double,
                                           look.direction, look.locationType, Object()));
    if (!sections.empty()) sections.front()->SetDriver(driver);
  }
  LayOut();
  const DropZone zone = DropZoneFor(look.cargoPlaces, look.locationType);
  PlaceDropZone(zone.position, zone.size);
}

// A leaving truck has its engine at the far end.
void TruckView::LayOut() {
  const bool isInbound = look.direction == SectionDirection::Inbound;
  Vector2 place;
  for (size_t i = 0; i < sections.size(); ++i) {
    const size_t index = isInbound ? i : sections.size() - 1 - i;
    VehicleSection& section = *sections[index];
    section.Object().SetLocalPosition({place, float(index) * (isInbound ? inboundDepthStep : outboundDepthStep)});
    place = place + section.AttachmentPoint();
  }
  const float height = sections.empty() ? 0 : place.y + belowOrigin;
  tapArea->size = {tapWidth, height, 0};
  tapArea->center = {0, height / 2 - belowOrigin};
}

// ---- What it carries

void TruckView::ShowCargo(std::span<const CargoType> cargos) {
  if (int(cargos.size()) == shownCargo) return;
  shownCargo = int(cargos.size());
  for (VehicleSection* section : sections) {
    const auto here = cargos.first(std::min(cargos.size(), size_t(section->CargoPlaces())));
    section->ShowCargo(here);
    cargos = cargos.subspan(here.size());
  }
}

void TruckView::ShowCash(float share) {
  int places = 0;
  for (const VehicleSection* section : sections) places += section->CargoPlaces();
  int count = Truncate<int>(float(places) * share);
  if (count == shownCash) return;
  shownCash = count;
  for (VehicleSection* section : sections) {
    const int here = std::min(count, section->CargoPlaces());
    section->ShowCash(here);
    count -= here;
  }
}

void TruckView::AnimateDelivery() {
  for (VehicleSection* section : sections) section->SpawnCashParticles();
}
