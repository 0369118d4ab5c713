#include "gui/FloatingMessages.h"

#include <algorithm>

#include "architecture/items/Resources.h"
#include "engine/Canvas.h"
#include "engine/ContextHolder.h"
#include "engine/Easing.h"
#include "engine/LayoutRect.h"
#include "engine/Scene.h"

namespace {

constexpr const char* messageTemplate = "GUI/Parts/FloatingMessage";
constexpr std::string_view softCurrencyPicture = "Currency_Soft";  // others, as shells, are not counted in dollars
constexpr float spaceBetween = 0.05f;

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
  rect.GetCanvas()->Refresh();  // its first place is that of the layout, which must not come later
  const Rectangle area = rect.ScreenArea();
  size = (camera->ScreenToWorldSpace(Vector2{area.Right(), area.Top()}) -
          camera->ScreenToWorldSpace(Vector2{area.x, area.y}))
             .Flat();
  MakeRoomFor(others);
  Step(0);
}

// Trucks of neighbouring lanes often come back together.
void FloatingMessageInstance::MakeRoomFor(const std::vector<FloatingMessageInstance*>& others) {
  const auto findObstacle = [&] {
    return std::find_if(others.begin(), others.end(),
                        [&](const auto* other) { return CoveredSoFar().Overlaps(other->CoveredSoFar()); });
  };
  for (auto obstacle = findObstacle(); obstacle != others.end(); obstacle = findObstacle())
    origin.y = (*obstacle)->CoveredSoFar().Top() + spaceBetween + size.y / 2;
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
  if (!IsActive() || !CanBeSeen(place)) return;  // without a canvas it would wait for ever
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

// Soon enough, should the camera move: a busy hub earns in many places at once.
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
