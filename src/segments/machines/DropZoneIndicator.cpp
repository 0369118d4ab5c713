/*
 * Builds a rounded area with a light circling its outline, and decides when the player sees it.
 * The controller listens for the start and end of a pick-up, compares the cargo with the kind its
 * place takes, and activates the view's object after a configured delay. In the view, filler,
 * light and trail all depend on the one list of outline points that SetSize makes. CreateView must
 * come before SetCargoType, because it sets the whole kind anew.
 */
#include "segments/machines/DropZoneIndicator.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/Scene.h"

namespace {

constexpr const char* viewTemplate = "Playfield/Various/DropZoneIndicator";
constexpr float roundness = 0.2f;
constexpr size_t pointsPerCorner = 4;
constexpr float speedPerUnit = 2;  // the light's speed, for each unit of width plus height
constexpr float arrived = 0.01f;
constexpr float hoveredAlpha = 2;

// Returns the outline of a rounded rectangle around the origin, counterclockwise from the right end of the upper right
// corner.
std::vector<Vector2> GetRoundRect(Vector2 size) {
  // A short side caps the radius at half its length, so `inner` never becomes negative. Size {1,
  // 1} gives radius 0.2 and corner centres 0.3 from the middle.
  const float radius = std::min({roundness, size.x / 2, size.y / 2});
  const Vector2 inner{size.x / 2 - radius, size.y / 2 - radius};
  const Vector2 corners[] = {{inner.x, inner.y}, {-inner.x, inner.y}, {-inner.x, -inner.y}, {inner.x, -inner.y}};
  std::vector<Vector2> points;
  for (size_t corner = 0; corner < std::size(corners); ++corner)
    for (size_t i = 0; i < pointsPerCorner; ++i) {
      // Counts quarter turns from the right: corner 1 with i = 3 gives 1 + 3/3 = 2, half a turn.
      // Both ends of each arc are included, so the 16 points also bound the straight sides.
      const float quarters = float(corner) + float(i) / float(pointsPerCorner - 1);
      const float angle = quarters * std::numbers::pi_v<float> / 2;
      points.push_back(corners[corner] + Vector2{std::cos(angle), std::sin(angle)} * radius);
    }
  return points;
}

}  // namespace

// ---- The view

void DropZoneIndicatorView::Describe(Members& m) {
  m("light", light);
  m("trail", trail);
  m("filler", filler);
}

void DropZoneIndicatorView::Created() {
  // Must be read before SetSize, whose Restart overwrites the tint from fillerColor.
  fillerColor = filler->tint;
  SetSize({1, 1});
}

void DropZoneIndicatorView::SetSize(Vector2 newSize) {
  constexpr float leastChange = 1e-5f;
  // Repeated calls with the same size return here, so they don't send the light back to its start.
  if ((newSize - size).Length() < leastChange) return;
  size = newSize;
  outline = GetRoundRect(size);
  std::vector<MeshView::Corner> corners;
  for (const Vector2 point : outline) corners.push_back({point, {}});
  filler->SetCorners(std::move(corners));
  Restart();
}

void DropZoneIndicatorView::SetStartIndex(int index) {
  if (index == startIndex) return;
  startIndex = index;
  Restart();
}

void DropZoneIndicatorView::Restart() {
  // The remainder keeps the index inside the outline: 18 begins at point 2.
  currentIndex = size_t(startIndex) % outline.size();
  light->SetLocalPosition(outline[currentIndex]);
  trail->Clear();
  isHovered = false;
  ShowFiller();
}

void DropZoneIndicatorView::SetEnabled(bool wanted) {
  if (wanted == isEnabled) return;
  isEnabled = wanted;
  light->SetActive(wanted);
  filler->visible = wanted;
  Restart();
}

void DropZoneIndicatorView::SetHoverColorEnabled(bool wanted) {
  if (wanted == isHovered) return;
  isHovered = wanted;
  ShowFiller();
}

void DropZoneIndicatorView::ShowFiller() {
  filler->tint = isHovered ? Color{1, 1, 1, fillerColor.a * hoveredAlpha} : fillerColor;
}

void DropZoneIndicatorView::Update(float delta) {
  if (!isEnabled) return;
  const Vector2 place = light->LocalPosition().Flat();
  const Vector2 way = outline[currentIndex] - place;
  const float distance = way.Length();
  // This speed covers the unrounded perimeter in a second: 10 units for an area of 3 by 2.
  const float step = (size.x + size.y) * speedPerUnit * delta;
  // Stopping at the point prevents overshooting, and a division by zero when the distance is 0.
  light->SetLocalPosition(distance <= step ? outline[currentIndex] : place + way * (step / distance));
  if (distance - step < arrived) currentIndex = (currentIndex + 1) % outline.size();
}

// ---- When it is seen

DropZoneIndicatorView* DropZoneIndicatorController::CreateView(SceneObject& parent, const DropZoneKind& shownFor) {
  kind = shownFor;
  SceneObject* made = parent.GetScene().Instantiate(viewTemplate, parent);
  view = made ? made->Get<DropZoneIndicatorView>() : nullptr;
  if (made) made->SetActive(false);

  // Drops the connections of an earlier call, so that one pick-up isn't handled twice.
  connections.Clear();
  connections +=
      pickUpStarted->Add([this](CargoType cargoType, SegmentType segmentType, SegmentSubtype segmentSubtype) {
        held = {cargoType, segmentType, segmentSubtype};
        ShowIfFits();
      });
  connections += pickUpEnded->Add([this] {
    held.reset();
    Hide();
  });
  return view.Get();
}

void DropZoneIndicatorController::SetCargoType(CargoType cargoType) {
  // Without a held cargo the new kind is only stored; the next pick-up tests it.
  if (std::exchange(kind.cargoType, cargoType) != cargoType && held) ShowIfFits();
}

void DropZoneIndicatorController::ShowIfFits() {
  if (!Fits(*held)) return Hide();
  const float delay = controls->GetControlValue(ControlTypes::DropZoneIndicatorDelay, 0.f);
  showing = updates->Register(
      [this](float) {
        if (view) view->Object().SetActive(true);
      },
      delay, delay, 1);
}

void DropZoneIndicatorController::Hide() {
  // Drops the pending delay too, or a cargo released quickly would still bring up the area.
  showing = {};
  if (view) view->Object().SetActive(false);
}

bool DropZoneIndicatorController::Fits(const DropZoneKind& cargo) const {
  if (kind.cargoType != CargoType::None && kind.cargoType != cargo.cargoType && !TakesAll()) return false;
  // A boost lifts only the test of the cargo type. The subtype must still match, while a cargo
  // with segment type None fits any segment type.
  return cargo.segmentSubtype == kind.segmentSubtype &&
         (cargo.segmentType == kind.segmentType || cargo.segmentType == SegmentType::None);
}

// Boosted vehicles take all kinds of cargo.
bool DropZoneIndicatorController::TakesAll() const {
  // The rainbow boost counts only at generic locations, the speed boost at all of them.
  const bool isGeneric = locations->ActiveLocation() == LocationType::Generic;
  return speedBoost->IsSpeedBoosted() || (isGeneric && rainbowBoost->IsSpeedBoosted());
}
