/*
 * Places a hand on the screen and lets its image bob. World positions and controls are converted
 * to pixels and end in the same SetScreenPosition, which moves the group, while ModelUpdate moves
 * the image relative to its rest position.
 */
#include "gui/widgets/TutorialPointerMV.h"

#include <cmath>

#include "base/CountOf.h"
#include "engine/Canvas.h"
#include "engine/Scene.h"
#include "playfield/cargo/CargoAssets.h"

Vector2 MiddleOf(const SceneObject& control, Vector2 offset) {
  const LayoutRect* rect = LayoutRect::Find(control);
  if (!rect) return control.Position().Flat();
  // The offset is in canvas units: at a scale factor of 2, {0, -100} becomes 200 pixels.
  return rect->ScreenArea().Center() + offset * rect->GetCanvas()->ScaleFactor();
}

void TutorialPointerMV::Describe(Members& m) {
  m("pointerGroup", pointerGroup);
  m("pointerImageTransform", pointerImageTransform);
}

// Has to be read before ModelUpdate first moves the image. Each dip is subtracted from this fixed
// value, so the dips don't add up.
void TutorialPointerMV::OnWrapped() { restPosition = pointerImageTransform->AnchoredPosition(); }

void TutorialPointerMV::SetWorldPosition(Vector3 position) {
  SetScreenPosition(cameraTransformationProvider->WorldToScreenSpace(position));
}

void TutorialPointerMV::SetScreenPosition(Vector2 pixels, Vector2 offset) {
  pointerGroup->SetScreenPosition(pixels + offset * pointerGroup->GetCanvas()->ScaleFactor());
  ModelUpdate(0);
}

void TutorialPointerMV::SetScreenPosition(const SceneObject& control, Vector2 offset) {
  SetScreenPosition(MiddleOf(control, offset));
}

void TutorialPointerMV::SetRotationType(RotationType type) {
  // Indexed by RotationType, so the order must match the enum. The assertion notices an added
  // value, but not a changed order.
  constexpr float degrees[] = {0, 0, 180, -90, 90};
  static_assert(std::size(degrees) == countOf<RotationType>);
  rotationType = type;
  pointerGroup->Object().SetRotation(degrees[size_t(type)]);
}

void TutorialPointerMV::SetCargo(const CargoAssetConfiguration& look) {
  cargoSprite = look.bodyHorizontal;
  cargoLogo = look.logo;
  cargoColor = look.color;
}

void TutorialPointerMV::ModelUpdate(float) {
  // The absolute sine gives one dip of up to 80 units about every 1.05 seconds (pi / 3), and it is
  // never negative.
  const float dip = animationType == AnimationType::PingPong ? std::abs(std::sin(float(3 * time->seconds))) * 80 : 0;
  pointerImageTransform->SetAnchoredPosition(restPosition - Vector2{0, dip});
}
