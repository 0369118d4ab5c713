#include <gtest/gtest.h>

#include <cmath>
#include <filesystem>
#include <fstream>

#include "TemporaryFolder.h"
#include "base/Log.h"
#include "engine/Assets.h"
#include "engine/Audio.h"
#include "engine/Behaviours.h"
#include "engine/ILook.h"
#include "engine/SkeletalPlayer.h"
#include "engine/Templates.h"

namespace {

struct TestLook final : Component, ILook {
  std::string picture;
  float alpha = 1;
  void SetPicture(std::string_view path) override { picture = path; }
  void SetAlpha(float newAlpha) override { alpha = newAlpha; }
};

TEST(Curves, ShippedCurvesLetEverythingArrive) {
  const Assets assets("assets");
  Scene scene(assets);
  const auto load = [&](const char* path) {
    const auto curve = LoadCurveConfig(scene.GetTemplates(), path);
    EXPECT_TRUE(curve) << path;
    return curve.value_or(Curve());
  };
  // Trucks count as arrived within 0.01 of the 9 units they drive: at the end, and not noticeably before.
  for (const char* path : {"Playfield/Trucks/DriveIn", "PlayField/trucks/DriveOut"}) {
    const Curve drive = load(path);
    EXPECT_EQ(drive.Evaluate(0), 0);
    EXPECT_EQ(drive.Evaluate(1), 1);
    EXPECT_EQ(drive.Evaluate(1.5f), 1);
    for (float t = 0; t < 0.985f; t += 0.005f) {
      EXPECT_GT(drive.Evaluate(t + 0.005f), drive.Evaluate(t)) << path << " " << t;
      EXPECT_GE(9 * (1 - drive.Evaluate(t)), 0.01f) << path << " " << t;
    }
  }
  const Curve belt = load("Playfield/Cargo/BeltAdvance");
  EXPECT_EQ(belt.Evaluate(0), 0);
  EXPECT_EQ(belt.Evaluate(1), 1);
  for (const char* path : {"Playfield/Trucks/ClawSpeed", "PlayField/Camera/TargetMovementProcessorAnimation"}) {
    const Curve speed = load(path);
    for (float distance = 0; distance < 400; distance += 0.25f) EXPECT_GE(speed.Evaluate(distance), 0.05f) << path;
  }
  EXPECT_FLOAT_EQ(load("PlayField/Camera/TargetMovementProcessorAnimation").Evaluate(6), 0.7f);
}

TEST(Curves, MissingOnesAreNamed) {
  const Assets assets("assets");
  Scene scene(assets);
  std::string line;
  const LogHook before = SetLogHook([&](LogLevel, const std::string& text) { line = text; });
  EXPECT_FALSE(LoadCurveConfig(scene.GetTemplates(), "Playfield/Nowhere"));
  SetLogHook(before);
  EXPECT_EQ(line, "CurveConfig: Unable to load config at Playfield/Nowhere");
}

TEST(Curves, FollowSlopesBetweenKeysAndWrapOutside) {
  const std::vector<Curve::Key> keys{{1, 0, {}, 0}, {3, 2, 0, {}}, {4, 0}};
  const Curve curve(keys);
  EXPECT_FLOAT_EQ(curve.Evaluate(1.5f), 2 * (3 * 0.0625f - 2 * 0.015625f));  // 3t² - 2t³ at a quarter
  EXPECT_FLOAT_EQ(curve.Evaluate(3.5f), 1);
  EXPECT_EQ(curve.Evaluate(-1e9f), 0);
  EXPECT_EQ(curve.Evaluate(NAN), 0);
  EXPECT_FLOAT_EQ(Curve(keys, Curve::Wrap::Loop).Evaluate(9.5f), 1);
  EXPECT_FLOAT_EQ(Curve(keys, Curve::Wrap::PingPong).Evaluate(4.5f), 1);
  const ColorGradient gradient({{0, {0, 0, 0}}, {1, {1, 0.5f, 0}}});
  EXPECT_EQ(gradient.Evaluate(0.5f), (Color{0.5f, 0.25f, 0}));
}

TEST(Curves, EasingsStartAndEndWhereTheyShould) {
  using enum Easing::EaseType;
  for (int type = 0; type <= int(BounceInOut); ++type) {
    const auto ease = [type](float t) { return Easing::Ease(Easing::EaseType(type), t); };
    EXPECT_NEAR(ease(0), 0, 1e-6) << type;
    EXPECT_NEAR(ease(1), 1, 1e-6) << type;
    if (type % 3 == 0 && type > 0) {
      EXPECT_NEAR(ease(0.3f) + ease(0.7f), 1, 1e-5) << type;  // the InOut ones are symmetric
    }
  }
  const std::pair<Easing::EaseType, float> quarters[] = {
      {QuadraticIn, 0.0625f},     {CubicOut, 0.578125f},    {QuinticInOut, 0.015625f}, {SinusoidalOut, 0.382683f},
      {ExponentialIn, 0.005524f}, {CircularOut, 0.661438f}, {ElasticOut, 1.125f},      {ElasticIn, 0.003906f},
      {BackIn, -0.064137f},       {BackInOut, -0.099682f},  {BounceOut, 0.472656f}};
  for (const auto& [type, value] : quarters) EXPECT_NEAR(Easing::Ease(type, 0.25f), value, 1e-3) << int(type);
}

class AnimationTest : public ::testing::Test {
 protected:
  AnimationTest() {
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    context.AddConfig<AnimationConfig>();
    RegisterComponents<TestLook>();
    context.Bind<Random>().ToValue(random);
    context.Bind<Input>().ToValue(input);
  }
  SceneObject& Make(const std::string& text) {
    std::ofstream(folder / "Test.xml") << text;
    assets = std::make_unique<Assets>(folder);
    scene = std::make_unique<Scene>(*assets);
    scene->SetDefaultContext(&context);
    return *scene->Instantiate("Test", scene->Root());
  }
  std::filesystem::path folder = TemporaryFolder("animation");
  Random random{1};
  Input input;
  Context context;
  std::unique_ptr<Assets> assets;
  std::unique_ptr<Scene> scene;
  int errors = LoggedErrorCount();
};

TEST_F(AnimationTest, ClipsAreSampledOrPlayed) {
  std::ofstream(folder / "Sail.xml") << R"(<Clip length="2">
      <Track target="Ship" property="X"><Key time="0" value="12"/><Key time="2" value="0"/></Track>
      <Track target="Ship" property="Rotation"><Key time="0" value="90"/></Track>
      <Track target="Ship" property="Picture"><Picture time="0" path="Full"/><Picture time="1" path="Empty"/></Track>
      </Clip>)";
  SceneObject& port = Make(R"(<Object><ClipPlayer><Clip name="In" asset="Sail"/>
      <Clip name="Blink" length="0.5"><Track property="Y"><Key time="0" value="3"/></Track></Clip></ClipPlayer>
      <Object name="Ship" position="5 1"><TestLook/></Object></Object>)");
  auto& player = *port.Get<ClipPlayer>();
  const SceneObject& ship = *port.At("Ship");
  EXPECT_EQ(player.Length("In"), 2);
  player.Sample("In", 1.5f);
  EXPECT_EQ(ship.LocalPosition(), Vector3(3, 1));
  EXPECT_EQ(ship.Rotation(), 90);
  EXPECT_EQ(ship.Get<TestLook>()->picture, "Empty");

  std::vector<std::string> finished;
  const Connection listener = player.Finished.Add([&](const std::string& clip) { finished.push_back(clip); });
  player.Play("In");
  EXPECT_EQ(ship.LocalPosition().x, 12);
  for (int i = 0; i < 21; ++i) scene->Step(0.1f);
  EXPECT_EQ(ship.LocalPosition().x, 0);
  player.Play("Blink");
  player.JumpToEnd();
  EXPECT_EQ(finished, (std::vector<std::string>{"In", "Blink"}));
  EXPECT_EQ(LoggedErrorCount(), errors);
}

TEST_F(AnimationTest, SkeletonsQueueAnimationsAndChangeSkins) {
  std::ofstream(folder / "Captain.xml") << R"(<Skeleton>
      <Animation name="Greet" length="1"><Track target="Arm" property="Rotation"><Key time="0" value="10"/></Track></Animation>
      <Animation name="Idle" length="4"><Track target="Arm" property="Rotation">
        <Key time="0" value="0"/><Key time="4" value="40"/></Track></Animation>
      <Skin name="Red"><Part target="Arm" picture="RedArm"/></Skin>
      <Skin name="Blue"><Part target="Arm" picture="BlueArm"/></Skin></Skeleton>)";
  SceneObject& figure = Make(R"(<Object><SkeletalPlayer skeleton="Captain" skin="Blue"/>
      <Object name="Arm"><TestLook/></Object></Object>)");
  auto& player = *figure.Get<SkeletalPlayer>();
  const SceneObject& arm = *figure.At("Arm");
  EXPECT_EQ(arm.Get<TestLook>()->picture, "BlueArm");
  player.SetSkeleton("Captain", "Red");
  EXPECT_EQ(arm.Get<TestLook>()->picture, "RedArm");

  player.Play(0, "Greet", false);
  player.Queue(0, "Idle", true, 2);
  player.Advance(1.5f);
  EXPECT_EQ(player.Playing(0), "Greet");
  player.Advance(1.5f);
  EXPECT_EQ(player.Playing(0), "Idle");
  EXPECT_FLOAT_EQ(arm.Rotation(), 10);
  player.Advance(9);  // the animation is in its third round
  player.Queue(0, "Greet", false);
  player.Advance(1.9f);
  EXPECT_EQ(player.Playing(0), "Idle");
  player.Advance(0.2f);
  EXPECT_EQ(player.Playing(0), "Greet");

  // After weeks of running, the animation still moves as exactly as in its first minute.
  player.Play(0, "Idle", true);
  player.Advance(4 << 20);
  for (int i = 0; i < 100; ++i) player.Advance(0.01f);
  EXPECT_NEAR(arm.Rotation(), 10, 0.1f);

  player.Play(0, "Idle", true);
  player.timeScale = 0;
  scene->Step(1);
  scene->Step(1);
  EXPECT_FLOAT_EQ(arm.Rotation(), 0);
  player.SetNormalizedTime(0.5f);
  EXPECT_FLOAT_EQ(arm.Rotation(), 20);
  player.Play(0, "", true);
  player.Advance(1);
  EXPECT_FLOAT_EQ(arm.Rotation(), 20);  // stands still
  EXPECT_EQ(LoggedErrorCount(), errors);
}

TEST_F(AnimationTest, TemplatesAnimateWithoutCode) {
  SceneObject& screen = Make(R"(<Object><DelayedActivateSceneObject delayTimeInSeconds="0.25" targetToActivate="Hint"/>
      <PlayTweenAnimationOnActivate animations="Window"/>
      <ChangeTweenStartToLastTouchPosition animation="Window" changeOnActivate="true"/>
      <Object name="Hint"/><Object name="Window" position="1 1"><TweenAnimation duration="0.2" ease="Linear"/></Object>
      <Object name="Eyes"><BlinkerBehavior player="Eyes"/><ClipPlayer><Clip name="blinkTrigger">
        <Track property="ScaleY"><Key time="0" value="0"/><Key time="1" value="1"/></Track></Clip></ClipPlayer></Object>
      <Object name="Mast" rotation="30"><Object name="Flag"><AlwaysFaceDirectionComponent direction="1 0"/></Object></Object>
      </Object>)");
  input.pointer = {1280, 360};  // touched at the right
  const SceneObject& window = *screen.At("Window");
  scene->StartNew();
  EXPECT_FALSE(screen.At("Hint")->IsActive());
  scene->Step(0.1f);
  EXPECT_FLOAT_EQ(screen.At("Eyes")->Scale().y, 0.1f);
  EXPECT_FLOAT_EQ(window.LocalPosition().x, 6);
  scene->Step(0.1f);
  scene->Step(0.1f);
  EXPECT_FLOAT_EQ(window.LocalPosition().x, 1);
  EXPECT_TRUE(screen.At("Hint")->IsActive());
  EXPECT_FLOAT_EQ(screen.At("Mast/Flag")->WorldRotation(), 90);
  EXPECT_EQ(LoggedErrorCount(), errors);
}

TEST(Audio, MusicPlaysWheneverItIsEnabledAndNotStopped) {
  const Assets assets("assets");
  Audio audio(assets, true);
  audio.EnableMusic(false);
  audio.PlayMusic("Sound/Music", 0.3f);
  EXPECT_FALSE(audio.IsMusicPlaying());
  audio.EnableMusic(true);
  EXPECT_TRUE(audio.IsMusicPlaying());
  audio.StopMusic();
  audio.EnableMusic(false);
  audio.EnableMusic(true);
  EXPECT_FALSE(audio.IsMusicPlaying());
  audio.ResumeMusic();
  EXPECT_TRUE(audio.IsMusicPlaying());
}

}  // namespace
