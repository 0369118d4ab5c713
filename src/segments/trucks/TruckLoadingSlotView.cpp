/*
 * Drives a slot's truck through arriving, parking, leaving and vanishing. Each Update shows the
 * truck, moves it along the current animation and then lets AdvanceCycle compare its height with
 * the goal, so a new animation starts to move one update later. The model state says what should
 * happen next, while the animation says what is on screen. The slot sets the state for arriving
 * and for leaving when full, and AdvanceCycle answers it.
 */
#include "segments/trucks/TruckLoadingSlotView.h"

#include <algorithm>
#include <cmath>

#include "segments/trucks/drones/DroneMarkable.h"

using enum TruckModelState;

namespace {

constexpr float longestFrame = 0.05f;  // seconds; a truck does not leap after a hitch
constexpr float nearEnough = 0.01f;

}  // namespace

void TruckLoadingSlotView::Describe(Members& m) {
  m("truckView", truckView);
  m("upgradeIndicator", upgradeIndicator);
  m("laneNumber", laneNumber);
  m("exhaust", exhaust);
  m("inboundMovementAnimation", inboundMovementAnimation);
  m("outboundMovementAnimation", outboundMovementAnimation);
}

void TruckLoadingSlotView::Initialize(TruckLoadingSlot& shown) {
  slot = &shown;
  // Starts out of sight, because AdvanceCycle would take a truck that is already at the parking
  // point as arrived and pay it without a drive.
  truckView->MoveTo(OutboundPoint, 0);
  truckView->SetTakesAnyCargo(slot->TakesAnyCargo());
  truckView->SetReceiver(*this);
  Keep(truckView->Interacted.Add([this] { Interact(); }));
  upgradeIndicator->SetActive(false);
  laneNumber->text = std::to_string(slot->LaneIndex());
  Keep(slot->LaneIndexChanged.Add(
      [this](const TruckLoadingSlot& changed) { laneNumber->text = std::to_string(changed.LaneIndex()); }));
}

void TruckLoadingSlotView::Update(float delta) {
  TruckModel* truck = slot->Model();
  if (!truck) return upgradeIndicator->SetActive(false);
  if (IsSeen()) ShowUpgrades(*truck);
  ShowTruck(*truck);
  Move(*truck, delta);
  AdvanceCycle(*truck);
}

// ---- What is seen

void TruckLoadingSlotView::ShowUpgrades(const TruckModel& truck) {
  const bool isOffered = animation == TruckAnimation::Parked && tutorial->GetState() > TutorialState::TruckUpgrade;
  const int count = isOffered ? truck.GetAvaliableUpgradesCount() : 0;
  if (count > 0) upgradeIndicator->SetUpgradeableLevelsCount(count);
  upgradeIndicator->SetActive(count > 0);
}

// A returning truck shows money instead of cargo.
void TruckLoadingSlotView::ShowTruck(TruckModel& truck) {
  // Looks up the driver's skin only when the slot shows another truck than in the last update.
  if (std::exchange(shownTruck, &truck) != &truck) {
    driver = skins->GetSkinConfig(truck.DriverSkinKey());
    truck.SetView(truckView->Object());
  }
  using enum TruckAnimation;
  SectionDirection direction = animation == MoveToOutbound ? SectionDirection::Outbound : SectionDirection::Inbound;
  if (animation == Hidden) direction = SectionDirection::None;
  truckView->SetBoosted(truck.IsBoosted());
  truckView->Show(
      {truck.VisualLevel(), truck.Capacity(), direction, truck.GetCargoType(), truck.Configuration().GetLocationType()},
      driver);
  const bool isReturning = animation == MoveToParking;
  truckView->ShowCargo(isReturning ? std::span<const CargoType>() : truck.Cargos());
  // A returning truck with a fill of 3 and a capacity of 4 shows 0.75 of the cash.
  truckView->ShowCash(isReturning ? float(truck.CargoFill()) / float(truck.Capacity()) : 0);
  truckView->SetDropZoneEnabled(truck.ModelState() == LoadingZoneParked);
}

// ---- Driving

void TruckLoadingSlotView::SetAnimation(TruckAnimation wanted) {
  animation = wanted;
  animationTime = 0;
}

bool TruckLoadingSlotView::IsAt(float height) const { return std::abs(truckView->Height() - height) < nearEnough; }

void TruckLoadingSlotView::Move(const TruckModel& truck, float delta) {
  const bool isArriving = animation == TruckAnimation::MoveToParking;
  if (!isArriving && animation != TruckAnimation::MoveToOutbound) return;
  // Caps long frames: at a time scale of 1, a delta of 0.2 counts as 0.05 before the truck's speed
  // factor applies.
  const float step = std::min(delta, longestFrame * time->scale) * truck.DrivingSpeedFactor();
  animationTime += step;
  const float duration = isArriving ? truck.ArrivalAnimationDuration() : truck.DepartureAnimationDuration();
  // A duration of zero counts as finished, which also avoids a division by zero.
  const float done = duration > 0 ? animationTime / duration : 1;
  const Curve& curve = isArriving ? inboundMovementAnimation : outboundMovementAnimation;
  // The clamp keeps a curve that overshoots from carrying the truck past either end point.
  const float share = std::clamp(curve.Evaluate(done), 0.f, 1.f);
  const float height = isArriving ? Lerp(OutboundPoint, ParkingPoint, share) : Lerp(ParkingPoint, OutboundPoint, share);
  truckView->MoveTo(height, step);
}

void TruckLoadingSlotView::AdvanceCycle(TruckModel& truck) {
  using enum TruckAnimation;
  if (truck.ModelState() == LoadingZoneLeaving) {
    if (IsAt(OutboundPoint)) {
      SetAnimation(Hidden);
      truck.SetModelState(DrivingCargo);
      slot->Release();
      // Forgetting the truck makes ShowTruck set up its skin and view again, even if the same
      // truck is the next to come back.
      shownTruck = nullptr;
      truckView->Show({}, nullptr);
    } else if (animation != MoveToOutbound) {
      SetAnimation(MoveToOutbound);
      if (IsSeen()) exhaust->Play();
      sounds->PlayDeparture(Position());
    }
  } else if (truck.ModelState() == LoadingZoneMoveToParking) {
    if (IsAt(ParkingPoint)) {
      // Payment must come before the state changes, because PayDelivery refuses a truck that is no
      // longer moving to parking.
      PayDelivery(truck);
      truck.SetModelState(LoadingZoneParked);
      SetAnimation(Parked);
      truckView->StandStill();
    } else if (animation != MoveToParking) {
      SetAnimation(MoveToParking);
    }
  }
}

void TruckLoadingSlotView::PayDelivery(TruckModel& truck) {
  if (truck.ModelState() != LoadingZoneMoveToParking) return;
  const Vector3 place = truckView->Position();
  // Animation and sound follow only if this call completed the delivery.
  if (!truck.CompleteCargoDelivery({place.Flat()})) return;
  truckView->AnimateDelivery();
  sounds->PlayPayment(place);
}

// ---- The player

void TruckLoadingSlotView::Interact() {
  TruckModel* truck = slot->Model();
  if (truck && animation == TruckAnimation::MoveToParking) PayDelivery(*truck);
  Interacted.Dispatch(truck, *this);
}

DroneMarkable* TruckLoadingSlotView::FindDroneMarkable() const {
  if (!slot->HasParkedTruck()) return nullptr;
  for (DroneMarkable* crate : droneMarkables)
    if (crate->CanBeMarked() && !crate->IsMarkedByDrone()) return crate;
  return nullptr;
}

bool TruckLoadingSlotView::TryReceive(IPickUpable& object, DropType dropType) {
  // The slot does not check itself that the truck is parked, so the view has to insist on it
  // first.
  if (animation != TruckAnimation::Parked || !slot->TryReceive(object, dropType)) return false;
  truckView->ShowCargo(slot->Model()->Cargos());  // at once: the cargo is no longer in the hand
  return true;
}
