#include "gui/FloatingMessages.h"

#include <algorithm>

#include "architecture/items/Resources.h"
#include "engine/Canvas.h"
#include "engine/ContextHolder.h"
#include "engine/Easing.h"
#include "engine/Formats.h"
#include "engine/LayoutRect.h"
#include "engine/Scene.h"
#include "gui/overlays/Signs.h"

namespace {

constexpr const char* messageTemplate = "GUI/Parts/FloatingMessage";
constexpr std::string_view softCurrencyPicture = "Currency_Soft";  // only soft currency gets a dollar sign, not shells
constexpr int64_t longSum = 1'000'000;
constexpr float spaceBetween = 0.05f;  // units of the playfield
constexpr float farthestBeside = 2.5f;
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

// Avoids overlapping texts: trucks of neighbouring lanes often return together. The text is moved to the side; if there
// is no room, it starts higher, or lower if the HUD is above.
void FloatingMessageInstance::MakeRoomFor(const std::vector<FloatingMessageInstance*>& others) {
  const float height = size.y + spaceBetween;
  const float step = origin.y + mostRows * height > highest ? -height : height;
  const float farthest = std::max(farthestBeside, size.x + 2 * spaceBetween);  // even long texts fit beside each other
  for (int row = 0; row < mostRows; ++row, origin.y += step) {
    const float left = FreePlaceBeside(others, false), right = FreePlaceBeside(others, true);
    const bool fitsLeft = left >= std::max(leftmost, origin.x - farthest);
    const bool fitsRight = right <= std::min(rightmost, origin.x + farthest);
    if (!fitsLeft && !fitsRight) continue;
    origin.x = !fitsLeft || (fitsRight && right - origin.x < origin.x - left) ? right : left;
    return;
  }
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
  std::string text =
      (isMoney ? "+$" : "+") + (gain.BoostedGainAmount < longSum ? std::to_string(gain.BoostedGainAmount)
                                                                 : FormatPrice(gain.BoostedGainAmount, *texts));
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
