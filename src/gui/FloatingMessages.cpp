#include "gui/FloatingMessages.h"

#include <algorithm>

#include "architecture/items/Resources.h"
#include "engine/Canvas.h"
#include "engine/ContextHolder.h"
#include "engine/Easing.h"
#include "engine/LayoutRect.h"
#include "engine/Scene.h"
#include "gui/overlays/Signs.h"

namespace {

constexpr const char* messageTemplate = "GUI/Parts/FloatingMessage";
constexpr std::string_view softCurrencyPicture = "Currency_Soft";  // only soft currency gets a dollar sign, not shells
constexpr float spaceBetween = 0.05f;                              // units of the playfield
constexpr float farthestBeside = 2.5f;
constexpr float halfLane = 0.5f;
constexpr int mostRows = 4;
constexpr float belowHud = 225;      // canvas units
constexpr float grownToRead = 1.3f;  // the size of a text that has half faded away

}  // namespace

void FloatingMessageInstance::Created() {
  context = std::make_shared<FloatingMessageContext>();
  ContextHolder::Of(Object()).SetContext(context);
}

void FloatingMessageInstance::Initialize(Vector2 place, const std::string& text, const std::string& picture,
                                         const std::vector<FloatingMessageInstance*>& others) {
  context->Text = text;
  context->Picture = picture;
  origin = place + OriginOffset;
  time = 0;
  LayoutRect& rect = LayoutRect::Of(Object());
  rect.GetCanvas()->Refresh();  // otherwise the layout would later reset the position
  const Rectangle area = rect.ScreenArea();
  size = (camera->ScreenToWorldSpace(Vector2{area.Right(), area.Top()}) -
          camera->ScreenToWorldSpace(Vector2{area.x, area.y}))
             .Flat() *
         grownToRead;
  earnedAt = origin.x;
  LeaveHud();
  MakeRoomFor(others);
  Step(0);
}

// Keeps the text off the HUD. A text for a place beside the screen stays beside the screen.
void FloatingMessageInstance::LeaveHud() {
  const LayoutRect& rect = LayoutRect::Of(Object());
  const Canvas& canvas = *rect.GetCanvas();
  const Rectangle screen = LayoutRect::Of(canvas.Object()).ScreenArea();
  const auto at = [this](float x, float y) { return camera->ScreenToWorldSpace(Vector2{x, y}).Flat(); };
  highest = at(0, screen.Top() - belowHud * canvas.ScaleFactor()).y - size.y / 2 - YMax;
  origin.y = std::min(origin.y, highest);
  const float reach = YMax + mostRows * (size.y + spaceBetween);  // includes all rows that MakeRoomFor() may choose
  const Vector2 least = camera->WorldToScreenSpace({origin.x, origin.y - reach});
  const Vector2 most = camera->WorldToScreenSpace({origin.x, origin.y + reach});
  Stretch free = FreeStretch(rect, {least.x, least.y, 0, most.y - least.y});
  if (least.x < screen.x)
    free = {.right = screen.x};
  else if (least.x > screen.Right())
    free = {.left = screen.Right()};
  else
    free = {std::max(free.left, screen.x), std::min(free.right, screen.Right())};
  leftmost = at(free.left, 0).x + size.x / 2;
  rightmost = at(free.right, 0).x - size.x / 2;
  origin.x = std::max(leftmost, std::min(origin.x, rightmost));
}

FloatingMessageInstance::Gap FloatingMessageInstance::BetweenPrices() const {
  Gap free{.top = origin.y};
  for (Component* component : GetScene().Listed<LanePriceSign>()) {
    const LayoutRect& sign = static_cast<LanePriceSign*>(component)->Rect();
    if (component->IsGone() || !component->IsActive() || sign.alpha == 0) continue;
    const Rectangle area = sign.ScreenArea();
    const Vector2 least = camera->ScreenToWorldSpace(Vector2{area.x, area.y}).Flat();
    const Vector2 most = camera->ScreenToWorldSpace(Vector2{area.Right(), area.Top()}).Flat();
    if (origin.y - size.y / 2 >= most.y || origin.y + size.y / 2 + YMax <= least.y) continue;
    free.top = std::max(free.top, most.y);
    if ((least.x + most.x) / 2 < earnedAt)
      free.left = std::max(free.left, most.x);
    else
      free.right = std::min(free.right, least.x);
  }
  return free;
}

// Avoids the price of the next lane, which would cover the text. A short text is moved to the side. A long one starts
// above the price: beside it, the text would be over a lane that hasn't earned the money. Returns false if there is no
// price next to the text.
bool FloatingMessageInstance::LeavePrice() {
  const Gap free = BetweenPrices();
  if (std::min(earnedAt - free.left, free.right - earnedAt) > 2 * halfLane) return false;
  const float least = std::max(leftmost, free.left + size.x / 2);
  const float most = std::min(rightmost, free.right - size.x / 2);
  const float x = std::max(least, std::min(origin.x, most));
  const float above = free.top + spaceBetween + size.y / 2;
  if (above <= highest && (least > most || std::abs(x - origin.x) > halfLane))
    origin.y = above;
  else
    origin.x = x;
  return true;
}

// Avoids overlapping texts: trucks of neighbouring lanes often return together. The text starts higher or, away from
// prices, lower. It is moved far to the side only if there is no other room, because other lanes haven't earned the
// money.
void FloatingMessageInstance::MakeRoomFor(const std::vector<FloatingMessageInstance*>& others) {
  const bool isBesidePrice = LeavePrice();
  const float height = size.y + spaceBetween;
  const float farthest = std::max(farthestBeside, size.x + 2 * spaceBetween);  // even long texts fit beside each other
  for (const float reach : {halfLane, farthest})
    if (MoveAside(others, reach, height) || (!isBesidePrice && MoveAside(others, reach, -height))) return;
}

// Moves the text to the side by up to `farthest`, or as many rows as necessary by `step`. Returns false if there is no
// room; the text then stays where it is.
bool FloatingMessageInstance::MoveAside(const std::vector<FloatingMessageInstance*>& others, float farthest,
                                        float step) {
  const float start = origin.y;
  for (int row = 0; row < mostRows && origin.y <= highest; ++row, origin.y += step) {
    const Gap free = BetweenPrices();
    const float least = std::max({leftmost, free.left + size.x / 2, origin.x - farthest});
    const float most = std::min({rightmost, free.right - size.x / 2, origin.x + farthest});
    const float left = FreePlaceBeside(others, false), right = FreePlaceBeside(others, true);
    const bool fitsLeft = left >= least && left <= most;
    const bool fitsRight = right >= least && right <= most;
    if (!fitsLeft && !fitsRight) continue;
    origin.x = !fitsLeft || (fitsRight && right - origin.x < origin.x - left) ? right : left;
    return true;
  }
  origin.y = start;
  return false;
}

float FloatingMessageInstance::FreePlaceBeside(const std::vector<FloatingMessageInstance*>& others, bool right) const {
  Rectangle place = CoveredSoFar();
  const auto isCovered = [&](const auto* other) { return place.Overlaps(other->CoveredSoFar()); };
  for (auto obstacle = std::find_if(others.begin(), others.end(), isCovered); obstacle != others.end();
       obstacle = std::find_if(others.begin(), others.end(), isCovered)) {
    const Rectangle covered = (*obstacle)->CoveredSoFar();
    place.x = right ? covered.Right() + spaceBetween : covered.x - spaceBetween - place.width;
  }
  return place.Center().x;
}

float FloatingMessageInstance::Risen() const {
  return YMax * Easing::Ease(Easing::EaseType::CubicOut, time / Duration);
}

Rectangle FloatingMessageInstance::CoveredSoFar() const {
  return {origin.x - size.x / 2, origin.y - size.y / 2, size.x, size.y + Risen()};
}

void FloatingMessageInstance::Step(float delta) {
  time += delta;
  const float progress = time / Duration;
  LayoutRect& rect = LayoutRect::Of(Object());
  rect.SetScreenPosition(camera->WorldToScreenSpace({origin.x, origin.y + Risen()}));
  rect.alpha = std::clamp(1 - Easing::Ease(Easing::EaseType::ExponentialIn, progress), 0.f, 1.f);
  rect.zoom = 1 + YMax * Easing::Ease(Easing::EaseType::CubicIn, progress);
}

void FloatingMessageOverlayMV::Start() {
  Keep(economy->MoneyGained.Add([this](const MoneyGainedSignalParameters& gain) { OnMoneyGained(gain); }));
  Keep(spawn->Add([this](std::string_view key, Vector2 place) {
    std::string text;
    if (localization->TryGet(key, text)) CreateFloatingMessage(place, text, {});
  }));
  // Texts of the previous location are removed.
  Keep(locationChanged->Add([this](auto&&...) {
    for (FloatingMessageInstance* message : activeFloatingMessages) message->End();
    ModelUpdate(0);
  }));
}

void FloatingMessageOverlayMV::OnMoneyGained(const MoneyGainedSignalParameters& gain) {
  if (gain.BoostedGainAmount < 1) return;
  const bool isMoney = gain.GainedResource->asset == softCurrencyPicture;
  std::string text = (isMoney ? "+$" : "+") + std::to_string(gain.BoostedGainAmount);
  if (gain.GainType == MoneyGainType::TrainManualPlacedFull) text = localization->GetText("PerfectFill") + "\n" + text;
  CreateFloatingMessage(gain.ViewPosition, text, resourceSprites->GetSprite(gain.GainedResource->asset));
}

void FloatingMessageOverlayMV::CreateFloatingMessage(Vector2 place, const std::string& text,
                                                     const std::string& picture) {
  if (!IsActive() || !CanBeSeen(place)) return;  // an inactive canvas would never remove the text
  FloatingMessageInstance* message = nullptr;
  if (!inactiveFloatingMessages.empty()) {
    message = inactiveFloatingMessages.back();
    inactiveFloatingMessages.pop_back();
    message->Object().SetActive(true);
    message->Object().SetAsLastSibling();
  } else if (SceneObject* made = GetScene().Instantiate(messageTemplate, Object())) {
    message = made->Get<FloatingMessageInstance>();
  }
  if (!message) return;
  message->Initialize(place, text, picture, activeFloatingMessages);
  activeFloatingMessages.push_back(message);
}

// Returns whether the place is on the screen or near it, where the camera may move soon. Other places are skipped
// because a busy hub earns money in many places at once.
bool FloatingMessageOverlayMV::CanBeSeen(Vector2 place) const {
  const Rectangle screen = LayoutRect::Of(Object()).ScreenArea();
  const float x = camera->WorldToScreenSpace({place.x, place.y}).x;
  return x >= screen.x - screen.width / 2 && x <= screen.Right() + screen.width / 2;
}

void FloatingMessageOverlayMV::ModelUpdate(float) {
  for (size_t i = activeFloatingMessages.size(); i-- > 0;) {
    FloatingMessageInstance* message = activeFloatingMessages[i];
    if (!message->ReadyForDestroy()) continue;
    message->Object().SetActive(false);
    activeFloatingMessages.erase(activeFloatingMessages.begin() + ptrdiff_t(i));
    inactiveFloatingMessages.push_back(message);
  }
}
