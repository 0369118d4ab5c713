/*
 * Shows a train as a chain of sections, the engine first, and animates its couplings and its
 * cargo. Show() rebuilds the chain when the look changes, Drive() or PlaceAt() moves it, and
 * Update() lets dropped cargo glide into place. Cargo places are numbered through all sections,
 * and FindPlace() turns such a number into a section and an index within it. The list of cargo
 * therefore has to be as long as the places of all sections together.
 */
#include "segments/train/TrainView.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr const char* trolleyTemplate = "Playfield/Train Station/Sections/Trolley";
constexpr float trolleyHeight = 1.9f;
constexpr float engineDepth = -0.3f;  // over the first trolley
constexpr float trolleyDepthStep = 0.02f;
constexpr float tapWidth = 0.9f;
constexpr float engineBelowOrigin = 1.15f;

constexpr float followsPerSecond = 3;
constexpr float playPerSpeed = 0.1f;
constexpr float mostPlay = 0.07f;  // of each coupling
constexpr float atRest = 0.001f;
constexpr float shakePerUnit = 0.5f;
// The share of the way that is left after one second. After half a second it is 0.01, the square
// root.
constexpr float glideShareLeftPerSecond = 0.0001f;

}  // namespace

// ---- Sections

void TrainView::Show(const TrainLook& wanted, const CharacterSkinConfiguration* driver) {
  // The driver isn't part of the look, so a different driver alone causes no rebuild.
  if (wanted == look) return;
  look = wanted;
  Rebuild(driver);
}

void TrainView::Rebuild(const CharacterSkinConfiguration* driver) {
  // Must come before the sections are given back: glides are found through the current sections,
  // and a pooled trolley must not keep its cargo shifted.
  EndGlides();
  GiveBackSections();
  SetCargoType(look.cargoType);
  if (look.trolleys > 0) Add(sectionProvider->GetEngineAttachment(look.engineLevel, Object()));
  if (!sections.empty()) sections.front()->SetDriver(driver);
  for (int i = 0; i < look.trolleys; ++i) Add(pool->Take(trolleyTemplate, Object()));

  int places = 0;
  for (const VehicleSection* section : sections) places += section->CargoPlaces();
  // Cargo in the remaining places is kept, and added places start free. ShowCargo() needs the new
  // size, as it hands each section its own slice.
  cargos.resize(size_t(places), CargoType::None);
  ShowCargo();

  // Three trolleys have a length of 5.7. The tap area is then 8 high and centered at 2.85, so it
  // reaches from -1.15 to 6.85, and the drop zone is 7.8 high around 2.75.
  const auto further = float(std::max(0, look.trolleys - 1));
  trolleysLength = float(look.trolleys) * trolleyHeight;
  PlaceDropZone({0, further * trolleyHeight / 2 + 0.85f, -0.5f}, {0.8f, further * trolleyHeight + 4});
  const float height = sections.empty() ? 0 : trolleysLength + 2 * engineBelowOrigin;
  tapArea->size = {tapWidth, height, 0};
  tapArea->center = {0, height / 2 - engineBelowOrigin};
  LayOut();
}

void TrainView::LayOut() {
  // With trolleys at -2 and the engine braked to -1.5, the play is -0.05. It adds up from coupling
  // to coupling, and a difference of 0.7 or more reaches the limit.
  const float play = std::clamp((trolleysSpeed - speed) * playPerSpeed, -mostPlay, mostPlay);
  Vector2 place;
  for (size_t i = 0; i < sections.size(); ++i) {
    const float depth = i == 0 ? engineDepth : trolleyDepthStep * float(i);
    sections[i]->Object().SetLocalPosition({place, depth});
    place = place + sections[i]->AttachmentPoint() + Vector2{0, play};
  }
}

// ---- Motion

void TrainView::Drive(float height, float delta) {
  // Without elapsed time there is no speed to work out, and the division below would be by zero.
  if (delta <= 0) return;
  const float way = height - Height();
  speed = way / delta;
  // The cap of 1 keeps the trolleys from overshooting the engine's speed when a step is longer
  // than a third of a second.
  trolleysSpeed += (speed - trolleysSpeed) * std::min(1.f, followsPerSecond * delta);
  // A standing engine alone isn't enough to stop: the layout goes on until the couplings have
  // settled.
  if (way == 0 && std::abs(trolleysSpeed) < atRest) return;
  MoveTo(height, std::abs(way) * shakePerUnit);
  LayOut();
}

void TrainView::PlaceAt(float height) {
  MoveTo(height, 0);
  // Cleared before LayOut(), so that the sections are placed without play.
  speed = trolleysSpeed = 0;
  LayOut();
}

// ---- Cargo

TrainView::Place TrainView::FindPlace(int place) const {
  // With sections of 0, 2 and 2 places, place 3 skips the engine, loses 2 for the first trolley
  // and ends as index 1 of the second. A number past the end gives a null trolley.
  for (VehicleSection* section : sections) {
    if (place < section->CargoPlaces()) return {section, place};
    place -= section->CargoPlaces();
  }
  return {};
}

Vector3 TrainView::PositionOf(int place) const {
  const Place found = FindPlace(place);
  return found.trolley ? found.trolley->PositionOf(found.index) : Object().Position();
}

void TrainView::VisualizeCargoPlacement(CargoType cargo, Vector2 dropped) {
  int nearest = -1;
  Vector2 way;
  for (int place = 0; place < CargoPlaces(); ++place) {
    if (cargos[size_t(place)] != CargoType::None) continue;
    const Vector2 there = dropped - PositionOf(place).Flat();
    // On equal distance the earlier place wins, the one closer to the engine.
    if (nearest >= 0 && there.Length() >= way.Length()) continue;
    nearest = place;
    way = there;
  }
  if (nearest < 0) return;
  cargos[size_t(nearest)] = cargo;
  ShowCargo();
  // The way leads from the place back to the drop. Shifting the cargo at once makes it appear
  // where it was dropped.
  glides.push_back({nearest, way});
  FindPlace(nearest).trolley->ShiftCargo(FindPlace(nearest).index, way);
}

void TrainView::ResetCargoVisualization() {
  std::fill(cargos.begin(), cargos.end(), CargoType::None);
  EndGlides();
  ShowCargo();
}

void TrainView::EndGlides() {
  for (const Glide& glide : glides) FindPlace(glide.place).trolley->ShiftCargo(FindPlace(glide.place).index, {});
  glides.clear();
}

void TrainView::ShowCargo() {
  std::span<const CargoType> left = cargos;
  for (VehicleSection* section : sections) {
    section->ShowCargo(left.first(size_t(section->CargoPlaces())));
    left = left.subspan(size_t(section->CargoPlaces()));
  }
}

void TrainView::Update(float delta) {
  VehicleView::Update(delta);
  for (Glide& glide : glides) {
    constexpr float near = 0.01f;
    // The power makes the glide independent of the frame rate: two steps of 0.25 seconds leave 0.1
    // each, together the same 0.01 as one step of 0.5.
    glide.way = glide.way * std::pow(glideShareLeftPerSecond, delta);
    // Shrinking by a share doesn't reach zero by itself, and the cleanup below only removes glides
    // whose way is exactly zero.
    if (glide.way.Length() < near) glide.way = {};
    const Place place = FindPlace(glide.place);
    place.trolley->ShiftCargo(place.index, glide.way);
  }
  std::erase_if(glides, [](const Glide& glide) { return glide.way == Vector2(); });
}
