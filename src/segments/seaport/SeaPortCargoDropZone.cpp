/*
 * Keeps cargo from the docked ship in a grid of slots and divides ship and grid among the cranes.
 * TryReceive() passes dropped cargo to the nearest free slot, and RemoveCargoFromSlot() frees it
 * again. GetUnhandledCargo() and GetFreeCargoDropSlot() both ask ShareOf(), which works out the
 * division anew at each call, so switching a crane on or off takes effect with the next request.
 */
#include "segments/seaport/SeaPortCargoDropZone.h"

#include <algorithm>
#include <cmath>

namespace {

const Vector3 indicatorPlace{0.05f, -0.05f, -1};
constexpr Vector2 indicatorSize{5.2f, 1.5f};

// Whether a crane takes the cargo or slot at `a` before the one at `b`: the lower one first, then the one nearer to the
// side at which the crane begins.
bool ComesFirst(Vector2 a, Vector2 b, bool fromLeft) {
  constexpr float sameHeight = 0.01f;
  // Heights within 0.01 count as one row; otherwise tiny differences would override the order from
  // the crane's side.
  if (std::abs(a.y - b.y) > sameHeight) return a.y < b.y;
  return fromLeft ? a.x < b.x : a.x > b.x;
}

}  // namespace

// ---- Slots

bool SeaPortCargoDropZoneSlot::TryReceive(IPickUpable& object, DropType dropType) {
  auto* dropped = dynamic_cast<CargoMono*>(&object);
  if (cargo || !dropped || !zone.IsOnShip(*dropped)) return false;
  cargo = *dropped;
  dropped->SetShadowEnabled(true);
  dropped->SetRestPosition(Position());
  // Comes last, so that listeners find the slot taken and the resting place set.
  zone.CargoDropped.Dispatch(*dropped, dropType);
  return true;
}

Vector3 SeaPortCargoDropZoneSlot::Position() const { return zone.Object().ToWorld(localPosition); }

// ---- The quay

void SeaPortCargoDropZone::Describe(Members& m) {
  m("columns", columns);
  m("rows", rows);
  m("pitch", pitch);
}

void SeaPortCargoDropZone::Created() {
  for (int row = 0; row < rows; ++row)
    for (int column = 0; column < columns; ++column) {
      // Centres the grid on the quay: 6 columns at a pitch of 0.84 run from -2.1 to 2.1, and 2
      // rows at 0.72 lie at -0.36 and 0.36.
      const Vector2 place{(float(column) - float(columns - 1) / 2) * pitch.x,
                          (float(row) - float(rows - 1) / 2) * pitch.y};
      const float depth = 0.1f * float(row);  // the lower row stands in front
      slots.push_back(std::make_unique<SeaPortCargoDropZoneSlot>(*this, Vector3(place, depth), column));
    }
  indicator = indicatorController->CreateView(
      Object(), {CargoType::None, SegmentType::SeaPort, SegmentSubtype::SeaPortCargoDropZone});
  if (!indicator) return;
  indicator->Object().SetLocalPosition(indicatorPlace);
  indicator->SetSize(indicatorSize);
}

// Puts the cargo into the nearest free slot.
bool SeaPortCargoDropZone::TryReceive(IPickUpable& object, DropType dropType) {
  SeaPortCargoDropZoneSlot* nearest = nullptr;
  float least = 0;
  for (const auto& slot : slots) {
    if (slot->cargo) continue;
    const float distance = (slot->Position().Flat() - object.Position()).Length();
    if (nearest && distance >= least) continue;
    nearest = slot.get();
    least = distance;
  }
  // On a full quay `nearest` is null. Whether the object is cargo from the ship is checked by the
  // slot.
  return nearest && nearest->TryReceive(object, dropType);
}

void SeaPortCargoDropZone::RemoveCargoFromSlot(const CargoMono& cargo) {
  for (const auto& slot : slots)
    if (slot->cargo.Get() == &cargo) slot->cargo = nullptr;
}

void SeaPortCargoDropZone::OnHover(IPickUpable& object) {
  const auto* cargo = dynamic_cast<const CargoMono*>(&object);
  isHovered = cargo && IsOnShip(*cargo);
}

// OnHover() is called late in each frame, as long as cargo hovers here. So `isHovered` is reset after use.
void SeaPortCargoDropZone::Update(float) {
  for (const auto& slot : slots)
    if (slot->cargo) slot->cargo->SetRestPosition(slot->Position());
  if (indicator) indicator->SetHoverColorEnabled(isHovered);
  isHovered = false;
}

// ---- Cranes

// A crane that was switched off while it carries cargo may put it down anywhere.
SeaPortCargoDropZone::Share SeaPortCargoDropZone::ShareOf(const ICraneModel& crane) const {
  const auto isWorking = [](const ICraneModel* other) {
    return other->IsCraneUnlocked() && other->Enabled() && !other->DisabledByUser();
  };
  const auto working = std::count_if(cranes.begin(), cranes.end(), isWorking);
  const auto first = std::find_if(cranes.begin(), cranes.end(), isWorking);
  const bool isFirst = first != cranes.end() && *first == &crane;
  // With two working cranes, the one added first gets {false, true} and the other {false, false}.
  // If one stops, both get isAlone and may reach everything.
  return {working < 2 || !isWorking(&crane), isFirst || working < 2};
}

CargoMono* SeaPortCargoDropZone::GetUnhandledCargo(const ICraneModel& crane) {
  if (!ship) return nullptr;
  const Share share = ShareOf(crane);
  const int last = ship->LastColumn();
  // The claim needs no release: it lapses as soon as its cargo is gone or no longer on the ship.
  const bool isMiddleTaken = craneInTheMiddle != &crane && cargoInTheMiddle && IsOnShip(*cargoInTheMiddle);
  const auto isReachable = [&](int column) {
    if (share.isAlone) return true;
    // If the last column is 4, column 2 is the middle, 0 and 1 are left, 3 and 4 right. If it is
    // 3, there is no middle, and the halves are 0 to 1 and 2 to 3.
    if (2 * column == last) return !isMiddleTaken;
    return (2 * column < last) == share.fromLeft;
  };
  CargoMono* chosen = nullptr;
  int chosenColumn = 0;
  for (const SeaPortShipView::CargoSlot& slot : ship->CargoSlots()) {
    CargoMono* cargo = slot.cargo.Get();
    if (!cargo || cargo->IsPickedUp() || slot.IsCovered() || !isReachable(slot.column)) continue;
    if (chosen && !ComesFirst(cargo->Position(), chosen->Position(), share.fromLeft)) continue;
    chosen = cargo;
    chosenColumn = slot.column;
  }
  // A lone crane claims the middle too, so the claim already stands if a second one starts
  // working.
  if (chosen && 2 * chosenColumn == last) {
    craneInTheMiddle = &crane;
    cargoInTheMiddle = chosen;
  }
  return chosen;
}

SeaPortCargoDropZoneSlot* SeaPortCargoDropZone::GetFreeCargoDropSlot(const ICraneModel& crane) const {
  const Share share = ShareOf(crane);
  // 6 columns give 3, so the halves are equal. 5 columns give 2, and the middle column belongs to
  // the right; unlike on the ship, no column is shared.
  const int half = int(std::ceil(float(columns - 1) * 0.5f));
  SeaPortCargoDropZoneSlot* chosen = nullptr;
  for (const auto& slot : slots) {
    if (slot->cargo || (!share.isAlone && (slot->column < half) != share.fromLeft)) continue;
    if (!chosen || ComesFirst(slot->Position().Flat(), chosen->Position().Flat(), share.fromLeft)) chosen = slot.get();
  }
  // Null also when free slots are left only in the other half, so the crane gets no slot there.
  return chosen;
}
