/*
 * Cargo either lies at its rest position or is held at its drag position, and Place derives the
 * depth, lift and glide from that state. Picking up, dragging and returning move the object at
 * once, while LateUpdate advances the animations and places it again. LateUpdate also compares the
 * wanted look with the shown one, so holders need only set the public display modes and flags.
 * Initialize must run before the ghost is made, because the ghost copies pictures and colour just
 * once.
 */
#include "playfield/cargo/CargoMono.h"

namespace {

constexpr float liftsPerSecond = 12;
constexpr float glidesPerSecond = 9;
constexpr float lifted = 0.999f;

// In front of everything that the player can carry cargo over.
constexpr float playerDepth = -5;
constexpr float machineDepth = -2;
constexpr float glideDepth = -3;

constexpr const char* ghostTemplate = "Playfield/Cargo/CargoGhost";
constexpr float ghostAlphaHorizontal = 0.3f;
constexpr float ghostAlphaVertical = 0.5f;

}  // namespace

void CargoMono::Describe(Members& m) {
  m("look", look);
  m("featureRenderer", featureRenderer);
  m("bodyHorizontalRenderer", bodyHorizontalRenderer);
  m("bodyVerticalRenderer", bodyVerticalRenderer);
  m("shadowRenderer", shadowRenderer);
  m("collider", collider);
  m("colliderSizeHorizontal", colliderSizeHorizontal);
  m("colliderSizeVertical", colliderSizeVertical);
  m("appearance", appearance);
}

void CargoMono::Initialize(CargoType kind, const CargoAssetConfiguration& assets) {
  cargoType = kind;
  color = assets.color;
  featureRenderer->SetPicture(assets.logo);
  bodyHorizontalRenderer->SetPicture(assets.bodyHorizontal);
  bodyVerticalRenderer->SetPicture(assets.bodyVertical);
  bodyHorizontalRenderer->tint = bodyVerticalRenderer->tint = color;
  ShowBody(restDisplayMode);
}

void CargoMono::SetRestPosition(Vector3 position) {
  if (position == restPosition) return;
  restPosition = position;
  Place();
}

void CargoMono::Drag(Vector3 position, bool overridesZDepth) {
  if (position == dragPosition && overridesZDepth == dragOverridesZDepth) return;
  dragPosition = position;
  dragOverridesZDepth = overridesZDepth;
  Place();
}

void CargoMono::PickUpStart(PickUpType type) {
  BeginGlide();
  dragPosition = Position();
  // Place adds the current lift again, so it is taken off here. Cargo caught half lifted, at
  // 0.075, would otherwise jump up by that amount.
  dragPosition.y -= ContainerPickUpHeight * pickedAnimation;
  dragOverridesZDepth = false;
  pickUpType = type;
  isPickedUp = true;
  secondsInHand = 0;
  appearance->JumpToEnd();
  Place();
  // Listeners run after the state is complete, so they already see the new holder type and
  // position.
  PickedUp.Dispatch(*this);
  if (type != PickUpType::Player) return;
  SetSortingLayer(SortingLayer::Dragging);
  pickUpStarted->Dispatch(cargoType, segmentType, segmentSubtype);
}

void CargoMono::PickUpEnd() {
  // Makes repeated calls harmless, so that the end of a drag is announced once even if the cargo
  // is first disabled and then destroyed.
  if (!isPickedUp) return;
  const bool fromPlayer = pickUpType == PickUpType::Player;
  BeginGlide();
  isPickedUp = false;
  handlerDisplayMode = DisplayMode::Horizontal;
  Place();
  if (!fromPlayer) return;
  SetSortingLayer(SortingLayer::Default);
  pickUpEnded->Dispatch();
}

void CargoMono::PutDown() {
  // This must come before PickUpEnd, which places the object at its rest position.
  if (isPickedUp) SetRestPosition(Object().Position());
  PickUpEnd();
}

// The player can't hold cargo that is hidden or destroyed. Machines keep their cargo, because they are hidden together
// with it.
void CargoMono::LeaveHand() {
  if (pickUpType == PickUpType::Player) PickUpEnd();
}

// Must be called before the object moves, because it records where the picture is seen now. A
// glide that is cut short thus continues from that point without a jump.
void CargoMono::BeginGlide() {
  glideStart = look->Position().Flat();
  glideLeft = 1;
}

void CargoMono::Place() {
  if (IsGone()) return;
  const float lift = ContainerPickUpHeight * pickedAnimation;
  Vector3 place = restPosition;
  if (isPickedUp) {
    place = dragPosition;
    // The player's cargo comes to the very front only once it is fully lifted. With an overridden
    // depth, the z value given to Drag is kept.
    if (!dragOverridesZDepth)
      place.z = pickUpType == PickUpType::Player && pickedAnimation > lifted ? playerDepth : machineDepth;
  }
  place.y += lift;
  Object().SetPosition(place);

  // Squaring makes the glide start fast and end softly: with half of glideLeft remaining, only a
  // quarter of the distance is left. As the offset is taken from the current place, the glide also
  // catches up with a moving hand.
  const Vector2 way = (glideStart - place.Flat()) * (glideLeft * glideLeft);
  look->SetLocalPosition({way, glideLeft > 0 && !isPickedUp ? glideDepth : 0});
  // The ghost has to stay at the rest position while the cargo's object moves away. A mode other
  // than None implies that the ghost exists.
  if (ghostDisplayMode != DisplayMode::None) ghost->SetPosition(restPosition);
}

void CargoMono::LateUpdate(float delta) {
  // Checked late in the frame, so that a new holder can still attach the cargo after the old one
  // has let go.
  if (!isPickedUp && !attachedToHandler) return Object().Destroy();
  secondsInHand += delta;

  DisplayMode mode = restDisplayMode;
  if (isPickedUp) mode = pickUpType == PickUpType::Player ? DisplayMode::Horizontal : handlerDisplayMode;
  ShowBody(mode);
  ShowGhost();

  const float step = liftsPerSecond * delta;
  const float target = isPickedUp ? 1 : 0;
  if (pickedAnimation == target && glideLeft == 0) return;
  // The clamp lands exactly on the target, so the comparison above can end the animation. At 60
  // frames a second a step is 0.2, which makes about five frames for a full lift.
  pickedAnimation = std::clamp(target, pickedAnimation - step, pickedAnimation + step);
  glideLeft = std::max(0.f, glideLeft - glidesPerSecond * delta);
  shadowRenderer->tint.a = 1 - pickedAnimation;
  Place();
}

void CargoMono::ShowBody(DisplayMode mode) {
  if (mode == bodyDisplayMode) return;
  bodyDisplayMode = mode;
  const bool horizontal = mode == DisplayMode::Horizontal;
  bodyHorizontalRenderer->visible = featureRenderer->visible = horizontal;
  shadowRenderer->visible = horizontal && shadowEnabled;
  bodyVerticalRenderer->visible = mode == DisplayMode::Vertical;
  collider->size = horizontal ? colliderSizeHorizontal : colliderSizeVertical;
}

bool CargoMono::MakeGhost() {
  ghost = GetScene().Instantiate(ghostTemplate, Object());
  if (!ghost) return false;
  const auto sprite = [this](const char* part, const Sprite& body) {
    Sprite* made = ghost->At(part)->Get<Sprite>();
    made->SetPicture(body.Picture());
    return made;
  };
  ghostHorizontalRenderer = sprite("BodyHorizontal", *bodyHorizontalRenderer);
  ghostVerticalRenderer = sprite("BodyVertical", *bodyVerticalRenderer);
  ghostFeatureRenderer = sprite("Feature", *featureRenderer);
  ghostHorizontalRenderer->tint = color.Faded(ghostAlphaHorizontal);
  ghostVerticalRenderer->tint = color.Faded(ghostAlphaVertical);
  return true;
}

void CargoMono::ShowGhost() {
  const DisplayMode mode = IsMissed() ? restDisplayMode : DisplayMode::None;
  // A ghost is first made when the cargo is in view. If that fails, the mode stays unchanged and
  // the next frame tries again.
  if (mode == ghostDisplayMode || (!ghost && (!IsSeen() || !MakeGhost()))) return;
  ghostDisplayMode = mode;
  ghostHorizontalRenderer->visible = ghostFeatureRenderer->visible = mode == DisplayMode::Horizontal;
  ghostVerticalRenderer->visible = mode == DisplayMode::Vertical;
  ghost->SetPosition(restPosition);
}

// The setting is remembered, because ShowBody hides the shadow in other modes and needs it when
// the horizontal body returns.
void CargoMono::SetShadowEnabled(bool enabled) {
  shadowEnabled = enabled;
  shadowRenderer->visible = enabled && bodyDisplayMode == DisplayMode::Horizontal;
}

void CargoMono::SetSortingLayer(SortingLayer layer) {
  for (Sprite* sprite : {shadowRenderer, bodyHorizontalRenderer, bodyVerticalRenderer, featureRenderer})
    sprite->sortingLayer = layer;
}
