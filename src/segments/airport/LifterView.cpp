#include "segments/airport/LifterView.h"

#include <algorithm>

using enum LifterState::LoadingState;

namespace {

// The animation runs from the raised platform to the lowered one.
constexpr const char* liftAnimation = "Lift_Down";
constexpr float lowered = 0.99f;

const Vector3 wayIntoTheBay{0, 1.2f};
constexpr float sizeInTheBay = 0.8f;   // cargo in the bay is further away
constexpr float lightInTheBay = 0.6f;  // cargo in the bay lies in the shade
constexpr float sizeOnTransporter = 1.19f;

const Vector3 indicatorPlace{0, 0.1f, -1};
constexpr Vector2 indicatorSize{1.7f, 1.5f};
constexpr float indicatorWidth = 0.07f;  // lifters stand close together
constexpr float hoverLight = 2;

}  // namespace

void LifterView::Describe(Members& m) {
  m("body", body);
  m("cargo", cargo);
  m("skeletonAnimator", skeletonAnimator);
  m("upgradeIndicator", upgradeIndicator);
}

void LifterView::Initialize(LifterModel& shown) {
  model = &shown;
  restPlace = cargo->Object().LocalPosition();
  restScale = cargo->Object().Scale();
  skeletonAnimator->Play(0, liftAnimation, false);
  Keep(model->CargoReceived.Add([this](const CargoMono& received) { ShowCargo(received); }));
  Keep(updates->Register([this](float) { ShowUpgrades(); }, 1, random->Float(0, 1)));
  upgradeIndicator->SetActive(false);
  indicator = indicatorController->CreateView(Object(), {CargoType::None, SegmentType::Airport});
  if (!indicator) return;
  indicator->Object().SetLocalPosition(indicatorPlace);
  indicator->SetSize(indicatorSize);
  indicator->SetWidth(indicatorWidth);
}

void LifterView::ShowUpgrades() {
  const int count = model->AvailableUpgradesCount();
  if (count > 0) upgradeIndicator->SetUpgradeableLevelsCount(count);
  upgradeIndicator->SetActive(count > 0);
}

// ---- What the player does

bool LifterView::TryReceive(IPickUpable& object, DropType dropType) {
  auto* dropped = dynamic_cast<CargoMono*>(&object);
  if (!dropped || dropped->IsGone() || !model->CanReceiveCargoFromManualDrop()) return false;
  const CargoType kind = dropped->cargoType;
  model->ReceivePickapable(*dropped);
  if (dropType == DropType::Manual) CargoManuallyLoaded.Dispatch(cargo->Object().Position(), kind);
  return true;
}

void LifterView::OnHover(IPickUpable& object) { isHovered = dynamic_cast<const CargoMono*>(&object) != nullptr; }

// ---- What is seen

// Cargo that the player drops lies on the platform at once. Cargo from a transporter slides onto it.
void LifterView::ShowCargo(const CargoMono& received) {
  cargo->visible = true;  // not only in Update(): this frame must already show it
  cargo->SetPicture(received.VerticalBodySprite());
  color = received.BodyColor();
  SceneObject& object = cargo->Object();
  object.SetPosition(received.Object().Position());
  startPlace = object.LocalPosition();
  const bool isFromHand = received.IsPickedUp();
  PlaceCargo(isFromHand ? restPlace : startPlace, isFromHand ? 1 : sizeOnTransporter, 1);
}

// OnHover() is called late in each frame, as long as cargo hovers here. So `isHovered` is reset after use.
void LifterView::Update(float) {
  Move();
  cargo->visible = model->IsFull();
  if (indicator) {
    indicator->SetEnabled(model->GetLoadingState() == WaitingForCargo);
    indicator->SetHoverColorEnabled(isHovered);
  }
  for (Sprite* part : body) part->hoverEffect = isHovered ? hoverLight : 0;
  isHovered = false;
}

void LifterView::Move() {
  const float duration = model->StateDuration();
  const float share = duration > 0 ? std::min(model->StateTime() / duration, 1.f) : 0;
  switch (model->GetLoadingState()) {
    case WaitingForCargo:
      return SetLift(lowered);
    case SlidingCargoIn: {
      const Vector3 place = Lerp(startPlace, restPlace, share);
      PlaceCargo({place.Flat(), startPlace.z}, Lerp(sizeOnTransporter, 1.f, share), 1);
      return SetLift(lowered);
    }
    case Loading:
      PlaceCargo(restPlace, 1, 1);
      return SetLift(std::max(lowered - share, 0.f));
    case SlidingCargoOut:
      return PlaceCargo(restPlace + wayIntoTheBay * share, Lerp(1.f, sizeInTheBay, share),
                        Lerp(1.f, lightInTheBay, share));
    case DispatchingCargo:
      return SetLift(0);
    case ResettingLift:
      return SetLift(share);
  }
}

void LifterView::SetLift(float share) {
  if (std::exchange(lift, share) != share) skeletonAnimator->SetNormalizedTime(share);
}

void LifterView::PlaceCargo(Vector3 place, float size, float light) {
  cargo->Object().SetLocalPosition(place);
  cargo->Object().SetScale(restScale * size);
  cargo->tint = {color.r * light, color.g * light, color.b * light, color.a};
}
