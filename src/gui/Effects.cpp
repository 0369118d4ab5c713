/*
 * Draws and animates small effects on controls and sprites. The effects over time advance a clock
 * by the frame's delta and turn it into a share of their duration, from which position, opacity or
 * size follow. Where the layout also sets the position, an effect remembers both the layout's
 * place and the one it last set itself. The remaining code prepares pictures ahead of a screen,
 * restores a position, and fits an object to the safe area.
 */
#include "gui/Effects.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/Canvas.h"
#include "engine/Easing.h"
#include "engine/LayoutRect.h"
#include "engine/PictureNames.h"

namespace {

constexpr float pi = std::numbers::pi_v<float>;
constexpr float dropTime = 0.5f;
constexpr float riseTime = 1.6f;
constexpr float riseHeight = 60;
constexpr float dropHeight = 140;
constexpr int coins = 21;
constexpr float coinTime = 0.5f;
constexpr float timeBetweenCoins = 0.045f;
constexpr float coinSize = 104;
constexpr float turnBetweenCoins = 2.4f;  // radians; spreads the coins evenly

}  // namespace

void ShineCycle::Describe(Members& m) {
  m("shineSpeed", shineSpeed);
  m("delay", delay);
}

// With shineSpeed 1 and delay 1, a time of 0.5 gives 0.5, 1.5 gives 1, and 2 starts again at 0.
// The time beyond the end of a cycle is dropped.
float ShineCycle::Step(float delta) {
  time += delta;
  if (time >= shineSpeed + delay) time = 0;
  return time < shineSpeed ? time / shineSpeed : 1;
}

void UISpriteShine::Draw(IRenderer& renderer, const Placement& placement) {
  // Both ends of the range mean that there is no light, which covers the rest between runs and a
  // disabled element. In between, the streak travels from just left of the area to its right edge,
  // and the clip cuts off what sticks out.
  if (location <= 0 || location >= 1) return;
  const Rectangle& area = placement.area;
  const float width = area.height * 0.6f;
  const float edge = 6 * placement.scale;  // keeps the light inside of round corners
  renderer.PushClip({area.x + edge, area.y + edge, area.width - 2 * edge, area.height - 2 * edge});
  PictureOptions options;
  options.tint = Color{1, 1, 1, std::sin(location * pi) * placement.alpha};
  renderer.DrawPicture(GuiPicturePath("Effects/Shine"),
                       {area.x - width + location * (area.width + width), area.y, width, area.height}, options);
  renderer.PopClip();
}

// Pictures are prepared in Draw(), which is only called when there is a window.
void PicturesAhead::Draw(IRenderer& renderer, const Placement&) {
  // The flag is set before loading, so a template that can't be loaded is not tried again in every
  // frame.
  if (!std::exchange(isCollected, true))
    if (const auto root = GetScene().GetTemplates().Load("GUI/Canvas Prefabs/" + screen)) Collect(*root);
  for (const Picture& picture : pictures)
    renderer.PreparePicture(picture.path, picture.size * GetCanvas()->ScaleFactor());
}

void PicturesAhead::Collect(const TemplateNode& node) {
  for (const TemplateNode::Part& part : node.parts) {
    const std::string* picture = part.element.Find("picture");
    const std::string* width = part.element.Find("width");
    const std::string* height = part.element.Find("height");
    Vector2 room;
    if (!picture || !width || !height || !FromText(*width + ' ' + *height, room)) continue;
    const std::string path = GuiPicturePath(*picture);
    // A name starting with a brace is a binding, whose picture isn't known from the template.
    // Pictures with a border are left out too.
    if (picture->starts_with('{') || GetCanvas()->Borders().BorderOf(path) > 0) continue;
    const Vector2 natural = GetCanvas()->Measures().PictureSize(path);
    if (natural.x <= 0 || natural.y <= 0) continue;
    const std::string* fit = part.element.Find("fit");
    const bool isStretched = fit && *fit == ToName(PictureFit::Stretch);
    // Unless stretched, a picture keeps its proportions: 200 x 200 in a room of 100 x 50 gets the
    // factor 0.25 and is prepared as 50 x 50.
    pictures.push_back({path, isStretched ? room : natural * std::min(room.x / natural.x, room.y / natural.y)});
  }
  for (const auto& child : node.children) Collect(*child);
}

void Drop::Enabled() {
  // A negative time is the wait: the share is held at 0, and the control stays transparent until
  // the delay has passed.
  time = -delay;
  place = shown = Object().LocalPosition();
  Show(0);
}

void Drop::Update(float delta) {
  if (time >= dropTime) return;
  time = std::min(dropTime, time + delta);
  Show(std::max(0.f, time / dropTime));
}

void Drop::Show(float share) {
  Rect().alpha = std::min(1.f, 5 * share);
  // A position other than the last one shown was set from outside, so it becomes the new place and
  // the drop continues relative to it.
  if (Object().LocalPosition() != shown) place = Object().LocalPosition();
  shown = place + Vector3(0, dropHeight * (1 - Easing::Ease(Easing::EaseType::BounceOut, share)));
  Object().SetLocalPosition(shown);
}

void Rise::Enabled() {
  time = 0;
  place = shown = Object().LocalPosition();
}

void Rise::Update(float delta) {
  time = std::min(riseTime, time + delta);
  const float share = time / riseTime;
  // Fades in during the first eighth of the time, is opaque until two thirds, then fades out to 0
  // at the end.
  Rect().alpha = std::min({1.f, 8 * share, 3 * (1 - share)});
  if (Object().LocalPosition() != shown) place = Object().LocalPosition();
  shown = place + Vector3(0, riseHeight * share * (2 - share));
  Object().SetLocalPosition(shown);
  if (share < 1) return;
  // The copy keeps the commands valid while they run, even if they change this element.
  const Commands called = ended;
  called.Invoke();
}

void CoinFlight::Describe(Members& m) {
  Bind(m, "on", isOn);
  Bind(m, "picture", picture);
  m("target", target);
}

void CoinFlight::Draw(IRenderer& renderer, const Placement& placement) {
  if (!isOn || !target) return;
  const Rectangle purse = target->ScreenArea();
  PictureOptions options;
  // Going backwards draws the first coins last, so they lie on top.
  for (int coin = coins - 1; coin >= 0; --coin) {
    // Negative until the coin's turn, when it still rests at its start. The last coin, number 20,
    // leaves after 0.9 seconds and arrives after 1.4.
    const float share = (time - float(coin) * timeBetweenCoins) / coinTime;
    if (share >= 1) continue;
    const float way = Easing::Ease(Easing::EaseType::QuadraticIn, std::max(0.f, share));
    // The square root gives each coin about the same area of the ellipse; without it they would
    // crowd in the middle.
    const float out = std::sqrt(float(coin) / float(coins)) / 2;
    const float turn = turnBetweenCoins * float(coin);
    const Vector2 start = placement.area.Center() + Vector2{placement.area.width * out * std::cos(turn),
                                                            placement.area.height * out * std::sin(turn)};
    // The coin flies in a curve from below, so that the balance beside the purse can be read while it counts up.
    const Vector2 place = Lerp(Lerp(start, Vector2{purse.Center().x, start.y}, way), purse.Center(), way);
    const float size = Lerp(coinSize * placement.scale, purse.height, way);
    renderer.DrawPicture(picture, {place.x - size / 2, place.y - size / 2, size, size}, options);
  }
}

void SpriteShine::Update(float delta) {
  const float location = cycle.Step(delta);
  for (Sprite* sprite : affectedRenderers) sprite->hoverEffect = std::sin(location * pi);
}

void GlowAnimator::Update(float) {
  // Swings between 0 and 0.8, about once in 3.1 real seconds.
  if (glow) glow->tint.a = 0.4f + 0.4f * float(std::sin(2 * time->realSeconds));
}

void UIPositionResetComponent::Enabled() {
  if (targetTransform) resetPosition = targetTransform->LocalPosition();
}

void UIPositionResetComponent::Disabled() {
  if (targetTransform) targetTransform->SetLocalPosition(resetPosition);
}

void UISafeAreaAdjuster::Adjust() {
  const Vector2 screen = input->screen;
  Rectangle area = input->SafeArea();
  // Runs in every update, so it stops early when nothing has changed. A screen without a size
  // would cause a division by zero below.
  if (screen.x <= 0 || screen.y <= 0 || (area == lastSafeArea && screen == lastScreen)) return;
  lastSafeArea = area;
  lastScreen = screen;
  // For a screen 2000 high and a safe area from 100 to 1900, an increase of 1 gives the height
  // 2000 and a top of 2100, which is then limited to the anchor 1.
  area.height = std::trunc(Lerp(area.height, screen.y, safeAreaProportionalIncrease));
  LayoutRect::Of(Object()).SetAnchors({area.x / screen.x, area.y / screen.y},
                                      {area.Right() / screen.x, std::min(area.Top() / screen.y, 1.f)});
}
