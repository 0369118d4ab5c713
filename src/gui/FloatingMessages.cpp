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
constexpr float rowHeight = 0.35f;                                 // units of the playfield: about half a text
constexpr float belowHud = 225;                                    // canvas units
constexpr float grownToRead = 1.3f;                                // the size of a text that has half faded away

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
  FindRoom(Obstacles(others));
  Step(0);
}

// Returns the areas that the text must leave free: the other texts, and the prices of lanes.
std::vector<Rectangle> FloatingMessageInstance::Obstacles(const std::vector<FloatingMessageInstance*>& others) const {
  std::vector<Rectangle> obstacles;
  for (const FloatingMessageInstance* other : others) obstacles.push_back(other->CoveredSoFar());
  for (Component* component : GetScene().Listed<LanePriceSign>()) {
    const LayoutRect& sign = static_cast<LanePriceSign*>(component)->Rect();
    if (component->IsGone() || !component->IsActive() || sign.alpha == 0) continue;
    const Rectangle area = sign.ScreenArea();
    const Vector2 least = camera->ScreenToWorldSpace(Vector2{area.x, area.y}).Flat();
    const Vector2 most = camera->ScreenToWorldSpace(Vector2{area.Right(), area.Top()}).Flat();
    obstacles.push_back({least.x, least.y - YMax, most.x - least.x, most.y - least.y + YMax});  // the text will rise
  }
  return obstacles;
}

// Starts the text in the nearest free row above its place, or below it if there is no room up to the HUD. The text is
// moved to the side by half a lane at most: the other lanes haven't earned the money.
void FloatingMessageInstance::FindRoom(const std::vector<Rectangle>& obstacles) {
  const Canvas& canvas = *LayoutRect::Of(Object()).GetCanvas();
  const Rectangle screen = LayoutRect::Of(canvas.Object()).ScreenArea();
  const auto heightOf = [this](float pixels) { return camera->ScreenToWorldSpace(Vector2{0, pixels}).y; };
  const float lowest = heightOf(screen.y) + size.y / 2;
  const float highest = heightOf(screen.Top() - belowHud * canvas.ScaleFactor()) - size.y / 2 - YMax;
  const Vector2 start{origin.x, std::min(origin.y, highest)};
  for (const float step : {rowHeight, -rowHeight})
    for (float y = start.y; y >= lowest && y <= highest; y += step) {
      const float x = BesideHud({start.x, y}).x;
      for (const float aside : {0.f, -0.25f, 0.25f, -0.5f, 0.5f}) {
        origin = BesideHud({x + aside, y});
        const auto isHere = [area = CoveredSoFar()](const Rectangle& obstacle) { return area.Overlaps(obstacle); };
        if (std::none_of(obstacles.begin(), obstacles.end(), isHere)) return;
      }
    }
  // There is no free row. At the top the text may cover other texts, but no price.
  origin = BesideHud({start.x, highest});
}

// Returns the nearest place at the same height where no column of the HUD covers the text. A place beside the screen
// stays beside the screen.
Vector2 FloatingMessageInstance::BesideHud(Vector2 place) const {
  const LayoutRect& rect = LayoutRect::Of(Object());
  const Rectangle screen = LayoutRect::Of(rect.GetCanvas()->Object()).ScreenArea();
  const Vector2 least = camera->WorldToScreenSpace({place.x, place.y - size.y / 2});
  const Vector2 most = camera->WorldToScreenSpace({place.x, place.y + size.y / 2 + YMax});
  Stretch free = FreeStretch(rect, {least.x, least.y, 0, most.y - least.y});
  if (least.x < screen.x)
    free = {.right = screen.x};
  else if (least.x > screen.Right())
    free = {.left = screen.Right()};
  else
    free = {std::max(free.left, screen.x), std::min(free.right, screen.Right())};
  const float leftmost = camera->ScreenToWorldSpace(Vector2{free.left, 0}).x + size.x / 2;
  const float rightmost = camera->ScreenToWorldSpace(Vector2{free.right, 0}).x - size.x / 2;
  return {std::max(leftmost, std::min(place.x, rightmost)), place.y};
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
