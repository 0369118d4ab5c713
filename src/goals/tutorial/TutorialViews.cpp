/*
 * Draws and animates the speech bubble, the character and the dark mask of the tutorial. A control
 * value selects the older variant, which changes the bubble and does without the character. The
 * mask doesn't slide to a new target: it fades out, jumps while it is almost invisible and fades
 * in again at the new place. Setting the target therefore only records the wish, and repeated
 * calls of ModelUpdate carry it out.
 */
#include "goals/tutorial/TutorialViews.h"

#include <cmath>

#include "engine/Canvas.h"
#include "engine/Scene.h"
#include "gui/widgets/TutorialPointerMV.h"

namespace {

constexpr Color darkness{0.055f, 0.082f, 0.149f, 0.62f};  // must match the picture HoleMask

// Returns 1 for the older variant of the tutorial, which has no characters.
float OldVariant(const IControlConfiguration& configuration) {
  return configuration.GetControlValue(ControlTypes::TutorialOldVariantEnabled, 0.f);
}

}  // namespace

// ---- Messenger

void TutorialMessengerMV::Describe(Members& m) {
  m("defaultPositionPoint", defaultPositionPoint);
  m("topPositionPoint", topPositionPoint);
  m("messageGroupLeft", messageGroupLeft);
  m("messageGroupRight", messageGroupRight);
  m("oldTutorialVariant", oldTutorialVariant);
}

void TutorialMessengerMV::Set(std::string text, TutorialSide side, PositionType position) {
  messageString = std::move(text);
  const bool old = OldVariant(*configuration) == 1;
  // The three groups exclude each other: the old variant ignores the side, and the newer one shows
  // the group on the speaker's side.
  oldTutorialVariant->Object().SetActive(old);
  messageGroupLeft->Object().SetActive(!old && side == TutorialSide::Left);
  messageGroupRight->Object().SetActive(!old && side == TutorialSide::Right);
  const LayoutRect& point = position == PositionType::Top ? *topPositionPoint : *defaultPositionPoint;
  // Hidden groups are moved as well, and each keeps its own horizontal position.
  for (LayoutRect* group : {messageGroupLeft, messageGroupRight, oldTutorialVariant})
    group->SetAnchoredPosition({group->AnchoredPosition().x, point.AnchoredPosition().y});
}

// ---- Circle

// Rounds to whole pixels, so that no lines are visible between the parts.
void TutorialMask::Draw(IRenderer& renderer, const Placement& placement) {
  const Vector2 screen = renderer.TargetSize();
  const float left = std::round(placement.area.x);
  const float bottom = std::round(placement.area.y);
  const float right = std::round(placement.area.Right());
  const float top = std::round(placement.area.Top());
  const Color shade = darkness.Faded(placement.alpha);
  // Shades the screen around the opening in four parts that don't overlap, since a translucent
  // colour drawn twice would be darker. On a screen of 1000 by 800, an opening from (100, 200) to
  // (300, 400) gives full rows at heights 0 to 200 and 400 to 800, and between them the columns 0
  // to 100 and 300 to 1000.
  const auto fill = [&](float x, float y, float endX, float endY) {
    // When the opening reaches beyond the screen, some parts have no width or height left, or a
    // negative one, and are skipped.
    if (endX > x && endY > y) renderer.FillRectangle({x, y, endX - x, endY - y}, shade);
  };
  fill(0, 0, screen.x, std::min(bottom, screen.y));
  fill(0, std::max(top, 0.f), screen.x, screen.y);
  fill(0, std::max(bottom, 0.f), left, std::min(top, screen.y));
  fill(right, std::max(bottom, 0.f), screen.x, std::min(top, screen.y));
  PictureOptions options;
  options.tint = Color().Faded(placement.alpha);
  renderer.DrawPicture("GUI/Pictures/Effects/HoleMask", {left, bottom, right - left, top - bottom}, options);
}

void TutorialCircleOverlayMV::Describe(Members& m) {
  m("pointerGroup", pointerGroup);
  m("images", images);
}

void TutorialCircleOverlayMV::SetTargetPosition(Vector3 position, TargetingMode newMode, float newSize) {
  targetPosition = position;
  targetMode = newMode;
  targetSize = newSize;
  // A time of 0 leaves the alpha as it is, but lets an invisible mask take over the new target at
  // once.
  ModelUpdate(0);
}

void TutorialCircleOverlayMV::SetTargetPosition(const SceneObject& control, float newSize, Vector2 offset) {
  SetTargetPosition(MiddleOf(control, offset), TargetingMode::ScreenSpace, newSize);
}

void TutorialCircleOverlayMV::ModelUpdate(float deltaTime) {
  const Vector3 way = targetPosition - (mode == TargetingMode::ScreenSpace ? Vector3(ScreenPosition()) : worldPosition);
  // The squared distance is compared, so the mask may be off by about 0.32 units. A change of mode
  // counts as being elsewhere, because positions of the two modes can't be compared.
  const bool isThere = mode == targetMode && way.x * way.x + way.y * way.y + way.z * way.z <= 0.1f;
  // The only place where the mask jumps. After a jump `isThere` still holds the old answer, so the
  // fade-in starts with the next update.
  if (alpha < 0.01f) {
    mode = targetMode;
    size = targetSize;
    worldPosition = targetPosition;
    if (mode == TargetingMode::ScreenSpace) pointerGroup->SetScreenPosition(targetPosition.Flat());
  }
  // Projected again in each update, so that the opening stays on its place in the playfield while
  // the camera moves.
  if (mode == TargetingMode::WorldSpace)
    pointerGroup->SetScreenPosition(cameraTransformationProvider->WorldToScreenSpace(worldPosition));

  const float goal = isThere && OverlayEnabled && IsActive() ? MaxAlpha : 0;
  // Fading out is seven times as fast as fading in, which keeps the wait before a jump short.
  const float rate = alpha < goal ? AlphaAnimationSpeed : 7 * AlphaAnimationSpeed;
  // The clamp keeps a long frame from overshooting the goal.
  SetAlpha(Lerp(alpha, goal, std::clamp(rate * deltaTime, 0.f, 1.f)));
}

void TutorialCircleOverlayMV::SetAlpha(float value) {
  alpha = value;
  // Turns the alpha into a share of the shade's own 0.62: an alpha of 0.31 gives 0.5.
  images->alpha = alpha / darkness.a;
  const float unit = mode == TargetingMode::WorldSpace ? UnitOfPlayfield() : 1;
  // With a size of 3.2 and an alpha 0.5 below the maximum, the opening measures 3.2 + 2 * 0.5 =
  // 4.2 before the unit is applied.
  const float scale = (size + 2 * (MaxAlpha - alpha)) * unit;  // the opening shrinks while the mask darkens
  pointerGroup->Object().SetScale({scale, scale});
}

// Returns the size of a playfield unit in hundreds of canvas units. The two scale differently in tall windows.
float TutorialCircleOverlayMV::UnitOfPlayfield() const {
  const Canvas* canvas = pointerGroup->GetCanvas();
  const ICameraTransformationProvider& camera = *cameraTransformationProvider;
  // Measures the pixels between two points that lie one unit apart. With 150 pixels and a scale
  // factor of 1.5, the result is 150 / (100 * 1.5) = 1.
  const float pixels = camera.WorldToScreenSpace({1, 0}).x - camera.WorldToScreenSpace({}).x;
  return canvas && canvas->ScaleFactor() > 0 && pixels > 0 ? pixels / (100 * canvas->ScaleFactor()) : 1;
}

// ---- Character

void TutorialCharacterMV::Describe(Members& m) {
  m("characterImagesMale", characterImagesMale);
  m("characterImagesFemale", characterImagesFemale);
  m("leftGroup", leftGroup);
  m("rightGroup", rightGroup);
}

void TutorialCharacterMV::Enabled() {
  if (OldVariant(*configuration) != 0) Object().SetActive(false);
}

void TutorialCharacterMV::Set(CharacterType type, TutorialSide side, Position position) {
  for (SceneObject* image : characterImagesMale) image->SetActive(type == CharacterType::Male);
  for (SceneObject* image : characterImagesFemale) image->SetActive(type == CharacterType::Female);
  leftGroup->Object().SetActive(side == TutorialSide::Left);
  rightGroup->Object().SetActive(side == TutorialSide::Right);
  // Upper raises the group by a tenth of the reference height, and any other position puts it at
  // 0.
  const float height = position == Position::Upper ? 0.1f * Canvas::referenceHeight : 0;  // canvas units
  for (LayoutRect* group : {leftGroup, rightGroup}) group->SetAnchoredPosition({group->AnchoredPosition().x, height});
}
