#pragma once
#include <string>
#include <vector>

#include "base/Random.h"
#include "engine/Clip.h"
#include "engine/Easing.h"
#include "engine/Input.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"

// Small components that work in a template without any other code. Most of them are in no template yet.

// Plays a random one of its clips every few seconds, for figures that look around.
class RandomAnimBehaviour final : public Component {
 public:
  void Describe(Members& m) override;
  void Update(float delta) override;

 private:
  Inject<Random> random;
  ClipPlayer* player = nullptr;
  float animMinTime = 2;
  float animMaxTime = 4;
  std::vector<std::string> animTriggers{"TriggerOne", "TriggerTwo"};
  float animTimer = 0;
};

// Makes eyes blink: once at the start, then every 1 to 4 seconds.
class BlinkerBehavior final : public Component {
 public:
  void Describe(Members& m) override;
  void Update(float delta) override;

 private:
  Inject<Random> random;
  ClipPlayer* player = nullptr;  // must have a clip named "blinkTrigger"
  float blinkTimer = 0;
};

// Moves the copies of a tiled picture, for flowing water.
class FlowBehaviour final : public Component {
 public:
  void Describe(Members& m) override;
  void Update(float delta) override;

 private:
  Sprite* sprite = nullptr;
  Vector2 speed;  // units per second
};

// Keeps its object at the same angle, even when its parents turn.
class AlwaysFaceDirectionComponent final : public Component {
 public:
  void Describe(Members& m) override;
  void LateUpdate(float delta) override;

 private:
  Vector2 direction;
};

// Shows or hides another object some time after its own object was shown.
class DelayedActivateSceneObject final : public Component {
 public:
  void Describe(Members& m) override;
  void Enabled() override;
  void Update(float delta) override;
  void Disabled() override { running = false; }

 private:
  float delayTimeInSeconds = 0;
  SceneObject* targetToActivate = nullptr;
  bool activateTarget = true;
  float delay = 0;
  bool running = false;
};

enum class TweenKind { LocalMove, Scale, Rotate, Fade };

// Animates its object between the state that the template gave it and `value`. With `from`, the usual case for screens,
// the motion ends in the template's state; otherwise it begins there.
class TweenAnimation final : public Component {
 public:
  // Starts the motion from its beginning, after the delay.
  void Restart();
  // Replaces the template's `value`.
  void SetValue(Vector3 newValue) { value = newValue; }
  TweenKind Kind() const { return kind; }

  void Describe(Members& m) override;
  void Created() override;
  void Enabled() override;
  void Update(float delta) override;

 private:
  void Show(float share);

  TweenKind kind = TweenKind::LocalMove;
  Vector3 value;  // LocalMove: an offset; Rotate: degrees in z; Scale: a factor in x; Fade: the alpha in x
  bool from = true;
  float duration = 0.3f;
  float delay = 0;
  Easing::EaseType ease = Easing::EaseType::CubicOut;
  bool loop = false;  // moves there and back while the object is shown
  Vector3 place;      // the object's position without the motion
  Vector3 shown;
  Vector2 scale;
  float rotation = 0;
  float time = 0;
  bool running = false;
};

// Restarts the TweenAnimations of other objects whenever its own object is shown.
class PlayTweenAnimationOnActivate final : public Component {
 public:
  void Describe(Members& m) override;
  void Enabled() override;

 private:
  std::vector<SceneObject*> animations;
};

// Makes a screen move in from the side where the player has just touched.
class ChangeTweenStartToLastTouchPosition final : public Component {
 public:
  void Describe(Members& m) override;
  void Enabled() override;

 private:
  Inject<Input> input;
  TweenAnimation* animation = nullptr;
  Vector2 maxStrength{10, 10};
  bool changeOnActivate = false;
};

// Registers these components, ClipPlayer and SkeletalPlayer for templates.
class AnimationConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
