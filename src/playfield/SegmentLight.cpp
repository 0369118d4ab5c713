#include "playfield/SegmentLight.h"

#include "engine/Easing.h"

namespace {
constexpr float runTime = 1.8f;
}

void SegmentLight::Describe(Members& m) {
  m("shade", shade);
  m("dark", dark);
  m("light", light);
}

void SegmentLight::Update(float delta) {
  timeLeft = shade->visible ? runTime : std::max(0.f, timeLeft - delta);
  dark->visible = timeLeft > 0;
  light->SetActive(dark->visible && !shade->visible);
  if (!dark->visible) return;
  const float width = shade->Bounds().width;
  const float lit = width * Easing::Ease(Easing::EaseType::SinusoidalInOut, 1 - timeLeft / runTime);
  for (SceneObject* part : {light, &dark->Object()}) part->SetLocalPosition({lit, 0, part->LocalPosition().z});
  dark->SetSize(width - lit, 0);
}
