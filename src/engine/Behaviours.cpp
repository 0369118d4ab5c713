#include "engine/Behaviours.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/ILook.h"
#include "engine/SkeletalPlayer.h"

void AnimationConfig::Configure(Context&) {
  RegisterComponents<ClipPlayer, SkeletalPlayer, RandomAnimBehaviour, BlinkerBehavior, FlowBehaviour,
                     AlwaysFaceDirectionComponent, DelayedActivateSceneObject, TweenAnimation,
                     PlayTweenAnimationOnActivate, ChangeTweenStartToLastTouchPosition>();
}

void RandomAnimBehaviour::Describe(Members& m) {
  m("player", player);
  m("animMinTime", animMinTime);
  m("animMaxTime", animMaxTime);
  m("animTriggers", animTriggers);
}

void RandomAnimBehaviour::Update(float delta) {
  if (animTimer > 0) {
    animTimer -= delta;
    return;
  }
  if (!player || animTriggers.empty()) return;
  player->Play(animTriggers[size_t(random->Int(0, int64_t(animTriggers.size())))]);
  animTimer = random->Float(animMinTime, animMaxTime);
}

void BlinkerBehavior::Describe(Members& m) { m("player", player); }

void BlinkerBehavior::Update(float delta) {
  if (blinkTimer <= 0) {
    if (player) player->Play("blinkTrigger");
    blinkTimer = random->Float(1, 4);
  }
  blinkTimer -= delta;
}

void FlowBehaviour::Describe(Members& m) {
  m("sprite", sprite);
  m("speed", speed);
}

void FlowBehaviour::Update(float delta) {
  constexpr float wholeCopies = 400;  // units; a jump by so much can't be seen if the picture's size divides it
  const Vector2 shift = sprite->tileShift + speed * delta;
  sprite->tileShift = {std::fmod(shift.x, wholeCopies), std::fmod(shift.y, wholeCopies)};
}

void AlwaysFaceDirectionComponent::Describe(Members& m) { m("direction", direction); }

void AlwaysFaceDirectionComponent::LateUpdate(float) {
  const float wanted = std::atan2(direction.x, direction.y) * 180 / std::numbers::pi_v<float>;
  Object().SetRotation(wanted - (Object().WorldRotation() - Object().Rotation()));
}

void DelayedActivateSceneObject::Describe(Members& m) {
  m("delayTimeInSeconds", delayTimeInSeconds);
  m("targetToActivate", targetToActivate);
  m("activateTarget", activateTarget);
}

void DelayedActivateSceneObject::Enabled() {
  delay = delayTimeInSeconds;
  running = targetToActivate != nullptr;
  if (running) targetToActivate->SetActive(!activateTarget);
}

void DelayedActivateSceneObject::Update(float delta) {
  if (!running || (delay -= delta) > 0) return;
  running = false;
  targetToActivate->SetActive(activateTarget);
}

void TweenAnimation::Describe(Members& m) {
  m("kind", kind);
  m("value", value);
  m("from", from);
  m("duration", duration);
  m("delay", delay);
  m("ease", ease);
  m("loop", loop);
}

void TweenAnimation::Created() {
  place = shown = Object().LocalPosition();
  scale = Object().Scale();
  rotation = Object().Rotation();
}

void TweenAnimation::Enabled() {
  if (loop) Restart();
}

void TweenAnimation::Restart() {
  time = -delay;
  running = true;
  Show(0);
}

void TweenAnimation::Update(float delta) {
  if (!running) return;
  time += delta;
  if (loop && duration > 0 && time > 0) time = std::fmod(time, 2 * duration);
  float share = duration > 0 ? std::max(time, 0.f) / duration : 1;
  if (loop)
    share = 1 - std::abs(1 - share);
  else if (share >= 1)
    running = false;
  Show(std::min(share, 1.f));
}

void TweenAnimation::Show(float share) {
  const float eased = Easing::Ease(ease, share);
  const float away = from ? 1 - eased : eased;  // 1 at `value`, 0 in the template's state
  switch (kind) {
    case TweenKind::LocalMove:
      // The layout may have moved the object since the last step.
      if (Object().LocalPosition() != shown) place = Object().LocalPosition();
      shown = place + value * away;
      Object().SetLocalPosition(shown);
      break;
    case TweenKind::Scale:
      Object().SetScale({scale.x * (1 + (value.x - 1) * away), scale.y * (1 + (value.y - 1) * away)});
      break;
    case TweenKind::Rotate:
      Object().SetRotation(rotation + value.z * away);
      break;
    case TweenKind::Fade:
      SetAlpha(Object(), 1 + (value.x - 1) * away);
      break;
  }
}

void PlayTweenAnimationOnActivate::Describe(Members& m) { m("animations", animations); }

void PlayTweenAnimationOnActivate::Enabled() {
  for (SceneObject* object : animations)
    for (const auto& component : object->Components())
      if (auto* tween = dynamic_cast<TweenAnimation*>(component.get())) tween->Restart();
}

void ChangeTweenStartToLastTouchPosition::Describe(Members& m) {
  m("animation", animation);
  m("maxStrength", maxStrength);
  m("changeOnActivate", changeOnActivate);
}

void ChangeTweenStartToLastTouchPosition::Enabled() {
  if (!changeOnActivate || !animation || animation->Kind() != TweenKind::LocalMove) return;
  if (input->screen.x <= 0 || input->screen.y <= 0) return;
  const Vector2 touch{input->pointer.x / input->screen.x - 0.5f, input->pointer.y / input->screen.y - 0.5f};
  const float length = touch.Length();
  const Vector2 side = length > 0 ? touch * (1 / length) : Vector2();
  animation->SetValue({side.x * maxStrength.x, side.y * maxStrength.y});
}
