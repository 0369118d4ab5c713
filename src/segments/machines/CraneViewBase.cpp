/*
 * Runs a crane as a small state machine and leaves the placing of its parts to subclasses. Each
 * Update first moves the claw towards the last target, then follows the model and lets Grab or
 * Carry choose a new target, and at last picks the operator's animation. The logic chooses cargo
 * and receiver; the view only moves there, picks up and lets go. Held cargo follows the claw until
 * it is delivered, dropped or picked up by someone else.
 */
#include "segments/machines/CraneViewBase.h"

#include <algorithm>
#include <cmath>

#include "base/CountOf.h"
#include "base/Log.h"
#include "configuration/catalogue/WorldDefinitions.h"

namespace {

const Vector3 cargoFromClaw{0, -0.6f, 0.1f};
constexpr float arrivedSquared = 0.05f;
constexpr float leastMotion = 0.05f;
constexpr float idleAnimationTime = 10;
constexpr float boredAnimationTime = 4.667f;

}  // namespace

CraneViewBase* CreateCraneView(ICraneModel& model, ICraneOperationLogic& logic, SceneObject& parent,
                               std::string_view resourcePath, Vector3 basePosition) {
  SceneObject* made = parent.GetScene().Instantiate(resourcePath, parent);
  auto* view = made ? made->Find<CraneViewBase>() : nullptr;
  if (view)
    view->Initialize(model, logic, basePosition);
  else
    LogError("CraneViewBase: there is no crane at " + std::string(resourcePath));
  return view;
}

void CraneViewBase::Describe(Members& m) {
  m("restPosition", restPosition);
  m("claw", claw);
  m("openClaw", openClaw);
  m("closedClaw", closedClaw);
  m("cabin", cabin);
  m("craneLockedGroup", craneLockedGroup);
  m("craneUnLockedGroup", craneUnLockedGroup);
  m("upgradeIndicator", upgradeIndicator);
  m("purchaseIndicator", purchaseIndicator);
  m("priceTag", priceTag);
  m("entrance", entrance);
}

void CraneViewBase::Initialize(ICraneModel& shown, ICraneOperationLogic& work, Vector3 basePosition) {
  model = &shown;
  logic = &work;
  locationType = shown.ParentSegment().Definition()->locationType;
  Keep(model->FacingChanged.Add([this](ICraneModel& changed) { SetFacingLeft(changed.FacingLeft()); }));
  // The signal tells only of later changes, so the current side is applied here.
  SetFacingLeft(model->FacingLeft());
  SetBasePosition(basePosition);
  if (priceTag) priceTag->Initialize(locationType);
  // Done before the first FollowModel, so that a crane bought earlier does not play its entrance.
  ShowUnlocked(model->IsCraneUnlocked() && model->Enabled());
}

void CraneViewBase::SetBasePosition(Vector3 place) {
  Object().SetLocalPosition(place);
  // The target is reset too, or the claw would set off for an old one.
  position = target = restPosition;
  PlaceParts();
}

// ---- Looks

void CraneViewBase::ShowUnlocked(bool wanted) {
  if (wanted == isUnlocked) return;
  isUnlocked = wanted;
  craneLockedGroup->SetActive(!wanted);
  craneUnLockedGroup->SetActive(wanted);
}

void CraneViewBase::FollowModel() {
  const bool isWorking = model->IsCraneUnlocked() && model->Enabled();
  // Must be read before ShowUnlocked, which changes the answer.
  const bool isNew = isWorking && !IsUnlocked();
  ShowUnlocked(isWorking);
  if (isNew && entrance) entrance->Play();
}

void CraneViewBase::ShowUpgrades() {
  const int count = model->Enabled() ? model->GetAvailableUpgradesCount() : 0;
  upgradeIndicator->SetUpgradeableLevelsCount(count);
  purchaseIndicator->SetUpgradeableLevelsCount(count);
  if (priceTag) ShowPrice();
}

// The cranes of a locked segment are not for sale.
void CraneViewBase::ShowPrice() {
  const auto& offers = model->UnlockOffers();
  if (!model->Enabled() || model->IsCraneUnlocked() || offers.empty()) return priceTag->Hide();
  const ChargeDefinition& charge = *offers.front()->ChargeDefinitions().front();
  priceTag->Show(charge.feeAmount, dynamic_cast<const ResourceDefinition*>(charge.feeDefinition),
                 model->CanUnlockCrane());
}

// ---- Work

void CraneViewBase::Update(float delta) {
  // Taken before the move, so that the last step to a target still shows as motion.
  const Vector2 before = position;
  MoveClaw(delta);
  UpdateOperation();
  if (IsUnlocked()) Animate(before - target, delta);
}

float CraneViewBase::MovedTowards(float value, float target, float step) {
  // Never oversteps: from 1 to 3 a step of 0.5 gives 1.5, and a step of 5 gives 3. The step must
  // not be negative.
  return std::clamp(target, value - step, value + step);
}

// Only sets the target, and MoveClaw does the moving in the next frame; Grab and Carry repeat the
// call until it returns true.
bool CraneViewBase::MoveTo(Vector2 worldTarget, float speedFactor) {
  target = Object().ToLocal(worldTarget).Flat();
  speedModifier = speedFactor;
  const Vector2 way = target - position;
  return way.x * way.x + way.y * way.y < arrivedSquared;
}

void CraneViewBase::UpdateOperation() {
  FollowModel();
  if (IsSeen()) ShowUpgrades();
  if (!IsUnlocked()) return;
  // A crane that is switched off from the start stays in None; one switched off later returns to
  // rest through Grab.
  if (state == State::None && !model->DisabledByUser()) state = State::GrabbingCargo;
  if (state == State::GrabbingCargo)
    Grab();
  else if (state == State::MovingCargo)
    Carry();
  // Comes last, so that cargo picked up in this frame already hangs on the claw.
  if (heldCargo) heldCargo->Drag(claw->Position() + cargoFromClaw, true);
}

void CraneViewBase::Grab() {
  CargoMono* cargo = model->DisabledByUser() ? nullptr : logic->UpdateGrabbingCargo(GetLocationType());
  if (!cargo) {
    MoveTo(Object().ToWorld(restPosition).Flat(), model->UnloadedSpeed());
    return;
  }
  if (!MoveTo(logic->GetValidTargetPosition(cargo->Position()), model->UnloadedSpeed())) return;
  PickUp(*cargo);
  state = State::MovingCargo;
}

// A switched-off crane still delivers what it holds.
void CraneViewBase::Carry() {
  // The cargo was dropped, delivered, taken away or destroyed; the crane looks for the next one.
  if (!heldCargo) {
    state = State::GrabbingCargo;
    return;
  }
  const auto [receiver, dropNow] = logic->UpdateMovingCargo(*heldCargo, GetLocationType());
  if (dropNow) return LetGo(true);
  if (!receiver || !MoveTo(receiver->Position().Flat(), model->LoadedSpeed())) return;
  // A refused cargo returns to where the claw took it.
  receiver->TryReceive(*heldCargo, DropType::Crane);
  LetGo(true);
}

void CraneViewBase::PickUp(CargoMono& cargo) {
  // PickUpStart() dispatches PickedUp, too, so the crane must not listen before.
  cargo.PickUpStart(PickUpType::Crane);
  heldCargo = cargo;
  // Whoever takes the cargo now owns the pick-up, so the crane must not end it.
  takenAway = cargo.PickedUp.Add([this](CargoMono&) { LetGo(false); });
}

void CraneViewBase::LetGo(bool endsPickUp) {
  takenAway = {};
  if (heldCargo && endsPickUp) heldCargo->PickUpEnd();
  heldCargo = nullptr;
}

// ---- The operator

void CraneViewBase::Animate(Vector2 way, float delta) {
  if (bool(heldCargo) != isClosed) {
    isClosed = !isClosed;
    openClaw->SetActive(!isClosed);
    closedClaw->SetActive(isClosed);
  }
  using enum ViewState;
  // The way points from the target to the claw, so a positive y means that the claw must go down.
  if (std::abs(way.y) > leastMotion) {
    idleTime = 0;
    return SetViewState(way.y > 0 ? MoveDown : MoveUp);
  }
  if (std::abs(way.x) > leastMotion) {
    idleTime = 0;
    return SetViewState(way.x > 0 ? MoveBackward : MoveForward);
  }
  idleTime += delta;
  if (viewState != Wait && viewState != Bored) return SetViewState(Wait);
  // Ten seconds of waiting lead to Bored, which lasts 4.667 seconds and leads back to Wait; motion
  // restarts the count.
  if (idleTime < (viewState == Bored ? boredAnimationTime : idleAnimationTime)) return;
  idleTime = 0;
  SetViewState(viewState == Bored ? Wait : Bored);
}

void CraneViewBase::SetViewState(ViewState wanted) {
  if (wanted == viewState) return;
  viewState = wanted;
  constexpr const char* animations[] = {
      "Operate_CraneForward", "Operate_CraneBackward", "Move", "Move", "Idle2", "Idle"};
  // Checks only the number of entries; their order must be kept in line with ViewState by hand.
  static_assert(std::size(animations) == countOf<ViewState>);
  cabin->Play(1, animations[size_t(viewState)], viewState < ViewState::Wait);
}
