#pragma once
#include "engine/Controls.h"
#include "engine/GameTime.h"
#include "engine/Input.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"
#include "engine/Templates.h"

// Small effects that templates put on their objects.

// The timing of a highlight that runs across something, rests, and runs again.
struct ShineCycle {
  float shineSpeed = 1;  // seconds for one run
  float delay = 1;       // seconds of rest
  void Describe(Members& m);
  // Advances by `delta` seconds. Returns the position of the highlight from 0 to 1, and 1 while it rests.
  float Step(float delta);

 private:
  float time = 0;
};

// Lets a streak of light run over the control that contains it: <Button ...><UISpriteShine/></Button>
class UISpriteShine final : public Element {
 public:
  void Describe(Members& m) override { cycle.Describe(m); }
  void Update(float delta) override { location = cycle.Step(delta); }
  void Disabled() override { location = 0; }
  void Draw(IRenderer& renderer, const Placement& placement) override;

 private:
  ShineCycle cycle;
  float location = 0;
};

// Prepares the pictures of a screen while the control that opens it is shown, so that the screen opens without a delay:
// <HudButton ...><PicturesAhead screen="WorldMapMenuMV"/></HudButton>
class PicturesAhead final : public Element {
 public:
  void Describe(Members& m) override { m("screen", screen); }
  void Draw(IRenderer& renderer, const Placement& placement) override;

 private:
  void Collect(const TemplateNode& node);

  std::string screen;
  struct Picture {
    std::string path;
    Vector2 size;  // in canvas units
  };
  std::vector<Picture> pictures;  // only those whose size is set in the screen's template
  bool isCollected = false;
};

// Lets a control drop into its place when it appears.
class Drop final : public Element {
 public:
  void Describe(Members& m) override { m("delay", delay); }
  void Created() override { Rect().alpha = 0; }  // the control is drawn once before it is first enabled
  void Enabled() override;
  void Update(float delta) override;

 private:
  void Show(float share);

  float delay = 0;
  float time = 0;
  Vector3 place;  // the position set by the layout
  Vector3 shown;
};

// Lets a control rise and fade out when it appears, and calls `ended` afterwards:
// <Text visible="{TogglePoint}"><Rise ended="{FinishToggle}"/></Text>
class Rise final : public Element {
 public:
  void Describe(Members& m) override { Bind(m, "ended", ended); }
  void Created() override { Rect().alpha = 0; }  // the control is drawn once before it is first enabled
  void Enabled() override;
  void Update(float delta) override;

 private:
  Commands ended;
  float time = 0;
  Vector3 place;  // the position set by the layout
  Vector3 shown;
};

// Lets coins fly from its control to `target`, one after the other, when `on` becomes true:
// <Image ...><CoinFlight on="{IdlePayout}" picture="Catalogue/Currency_Soft" target="Balances/Main/Icon"/></Image>
class CoinFlight final : public Element {
 public:
  void Describe(Members& m) override;
  void Update(float delta) override { time += delta; }
  void Draw(IRenderer& renderer, const Placement& placement) override;

 private:
  void Changed() override { time = 0; }

  bool isOn = false;
  std::string picture;
  LayoutRect* target = nullptr;
  float time = 0;
};

// Lets the sprites of its object and below light up now and then.
class SpriteShine final : public Component {
 public:
  void Describe(Members& m) override { cycle.Describe(m); }
  void Start() override { affectedRenderers = Object().FindAll<Sprite>(); }
  void Update(float delta) override;

 private:
  ShineCycle cycle;
  std::vector<Sprite*> affectedRenderers;
};

// Lets the picture of its object glow softly. The speed of the game doesn't matter.
class GlowAnimator final : public Component {
 public:
  void Start() override { glow = Object().Get<Image>(); }
  void Update(float delta) override;

 private:
  Inject<GameTime> time;
  Image* glow = nullptr;
};

// Remembers the position of `targetTransform` when its own object is shown, and restores it when its own object is
// hidden.
class UIPositionResetComponent final : public Component {
 public:
  void Describe(Members& m) override { m("targetTransform", targetTransform); }
  void Enabled() override;
  void Disabled() override;

 private:
  SceneObject* targetTransform = nullptr;
  Vector3 resetPosition;
};

// Fits its object into the safe area of the screen, which no notch covers. With `safeAreaProportionalIncrease` 1 the
// object still reaches up to the top of the screen.
class UISafeAreaAdjuster final : public Component {
 public:
  void Describe(Members& m) override { m("safeAreaProportionalIncrease", safeAreaProportionalIncrease); }
  void Created() override { Adjust(); }
  void Update(float) override { Adjust(); }

 private:
  void Adjust();
  Inject<Input> input;
  float safeAreaProportionalIncrease = 0;
  Rectangle lastSafeArea;
  Vector2 lastScreen;
};
