#pragma once
#include <string>
#include <vector>

#include "base/Random.h"
#include "engine/Clip.h"
#include "engine/Easing.h"
#include "engine/Input.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"

// Small components that templates use without any code behind them.

// Plays one of several clips now and then: figures that look around.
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

// Lets eyes blink, at first at once.
class BlinkerBehavior final : public Component {
 public:
  void Describe(Members& m) override;
  void Update(float delta) override;

 private:
  Inject<Random> random;
  ClipPlayer* player = nullptr;  // with a clip "blinkTrigger"
  float blinkTimer = 0;
};

// Lets a tiled picture flow: water.
class FlowBehaviour final : public Component {
 public:
  void Describe(Members& m) override;
  void Update(float delta) override;

 private:
  Sprite* sprite = nullptr;
  Vector2 speed;  // units per second
};

// Keeps its object turned, whatever its parents do to it.
class AlwaysFaceDirectionComponent final : public Component {
 public:
  void Describe(Members& m) override;
  void LateUpdate(float delta) override;

 private:
  Vector2 direction;
};

// Shows or hides another object some time after its own was shown.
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

// Moves its object from where the template put it by `value`, or, the usual case for screens, from there back to its
// place.
class TweenAnimation final : public Component {
 public:
  // From its beginning, after its delay.
  void Restart();
  // Sets where the motion starts, or ends.
  void SetValue(Vector3 newValue) { value = newValue; }
  TweenKind Kind() const { return kind; }

  void Describe(Members& m) override;
  void Created() override;
  void Enabled() override;
  void Update(float delta) override;

 private:
  void Show(float share);

  TweenKind kind = TweenKind::LocalMove;
  Vector3 value;  // added to a place or a rotation; for Scale a factor, for Fade the alpha
  bool from = true;
  float duration = 0.3f;
  float delay = 0;
  Easing::EaseType ease = Easing::EaseType::CubicOut;
  bool loop = false;  // there and back as long as it is shown
  Vector3 place;      // without the motion
  Vector3 shown;
  Vector2 scale;
  float rotation = 0;
  float time = 0;
  bool running = false;
};

// Starts the tweens of other objects whenever its own is shown.
class PlayTweenAnimationOnActivate final : public Component {
 public:
  void Describe(Members& m) override;
  void Enabled() override;

 private:
  std::vector<SceneObject*> animations;
};

// Lets a screen open from the side where the player has just touched.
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

// Makes these, ClipPlayer and SkeletalPlayer known to templates.
class AnimationConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
