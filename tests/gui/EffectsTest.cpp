/*
 * Tests the small visual effects of the user interface and whether its templates can be built.
 * Most tests put one component on a canvas, set the clock or the screen by hand, run a step and
 * compare the result with a number worked out beforehand. The shine is tested without a scene, and
 * the shade in a playfield scene of its own.
 */
#include "GuiFixture.h"
#include "engine/SceneDrawing.h"
#include "gui/AnimatedTransition.h"
#include "gui/Effects.h"
#include "playfield/OverlayMesh.h"
#include "playfield/SegmentLight.h"

namespace {

class EffectsTest : public GuiFixture {
 protected:
  template <class T>
  T& AddTo(Canvas& canvas) {
    return canvas.Object().CreateChild("Effect").Add<T>();
  }
};

TEST_F(EffectsTest, AShineRunsAndRests) {
  ShineCycle shine;
  // After 0.5 and 0.6 seconds the sum of 1.1 is cut to 1. The shine then rests at 1 for one
  // second, so 0.8 more changes nothing, and the next 0.2 ends the rest and returns it to 0.
  EXPECT_FLOAT_EQ(shine.Step(0.5f), 0.5f);
  EXPECT_EQ(shine.Step(0.6f), 1);
  EXPECT_EQ(shine.Step(0.8f), 1);
  EXPECT_EQ(shine.Step(0.2f), 0);
  // With no speed the shine counts as resting instead of standing still halfway.
  shine.shineSpeed = 0;
  EXPECT_EQ(shine.Step(0.1f), 1);
}

TEST_F(EffectsTest, GlowingFollowsRealTime) {
  Canvas& canvas = Open("Hud");
  auto& image = AddTo<Image>(canvas);
  image.Object().Add<GlowAnimator>();
  time.realSeconds = 0;
  // Both steps get the same argument, so the difference in alpha can only come from `realSeconds`.
  Step(5);
  EXPECT_FLOAT_EQ(image.tint.a, 0.4f);
  time.realSeconds = 3.14159265 / 4;
  Step(5);
  EXPECT_FLOAT_EQ(image.tint.a, 0.8f);
}

TEST_F(EffectsTest, PanelsFitIntoTheSafeArea) {
  Canvas& canvas = Open("Hud");
  auto& adjuster = AddTo<UISafeAreaAdjuster>(canvas);
  const LayoutRect& panel = LayoutRect::Of(adjuster.Object());
  input.screen = {2000, 1000};
  input.safeArea = {100, 50, 1800, 900};
  Step();
  // The anchors are fractions of the screen: 100 / 2000 and 50 / 1000 give 0.05, (100 + 1800) /
  // 2000 and (50 + 900) / 1000 give 0.95.
  EXPECT_EQ(panel.AnchorMin(), (Vector2{0.05f, 0.05f}));
  EXPECT_EQ(panel.AnchorMax(), (Vector2{0.95f, 0.95f}));
  // A screen without a size must not be divided by; the last anchors stay.
  input.screen = {0, 0};
  Step();
  EXPECT_EQ(panel.AnchorMax(), (Vector2{0.95f, 0.95f}));
}

// The shade of a segment gets the right size each time, because it is measured from its template.
TEST_F(EffectsTest, AShadeCoversItsSegment) {
  RegisterDrawingComponents();
  RegisterComponents<SegmentLight>();
  const Assets game("assets");
  Scene playfield(game);
  playfield.SetDefaultContext(&context);
  const Handle<MeshView> shade = CreateOverlayMesh(playfield.Root());
  ASSERT_TRUE(shade);
  EXPECT_FALSE(shade->visible);
  // The second call would stretch the shade again if it started from the result of the first.
  for (int i = 0; i < 2; ++i) shade->SetSize(5, 0);
  EXPECT_EQ(shade->Bounds(), (Rectangle{0, -6, 5, 11.2f}));
}

// Every template of this module is built without a mistake.
TEST_F(EffectsTest, AllTemplatesCanBeBuilt) {
  for (const char* name :
       {"AnimatedTransitionFadeInOutScreenMV", "FloatingMessageOverlayMV", "LoadingIndicatorScreenMV",
        "OverlayBlockerMV", "PopupAdPlaceholderMV", "PopupDiskFull", "PopupQuitApplicationMV", "PopupRateAppMV",
        "PopupResetProgressMV", "PopupSurveyMV", "SettingsScreenMV", "StoreDialogMV"}) {
    SceneObject* canvas = scene->Instantiate("GUI/Canvas Prefabs/" + std::string(name), scene->Root());
    ASSERT_TRUE(canvas) << name;
    // A DefaultMV gets its context from outside, and it must have it before the first step.
    if (canvas->Find<DefaultMV>())
      ContextHolder::Of(*canvas).SetContext(std::make_shared<AnimatedTransitionScreenContext>());
    Step();
    // The message is evaluated only on failure, so `front` isn't called on an empty list.
    EXPECT_TRUE(errors.empty()) << name << ": " << errors.front();
    canvas->Destroy();
  }
}

}  // namespace
