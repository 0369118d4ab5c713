/*
 * Drives the scene engine with small components that record or provoke events, so that tests can
 * compare the exact order in which things happen. The fixture writes XML templates to a temporary
 * folder, then makes the assets and a scene that reads them. Objects come from a template or from
 * CreateChild and Add, and Step moves the game on by a frame. A destroyed object leaves its parent
 * at once, but references to it stay usable until the next Step.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "TemporaryFolder.h"
#include "base/Log.h"
#include "engine/Assets.h"
#include "engine/Scene.h"

namespace {

struct IReceiver {
  virtual ~IReceiver() = default;
};
struct PlaceRect final : Component {
  Vector2 size;
  void Describe(Members& m) override { m("size", size); }
};
struct TestButton final : Component {
  // As a tag, TestButton makes an object of its own and needs no Object around it. The companion
  // PlaceRect comes along on the same object and takes the attribute size, which TestButton itself
  // doesn't describe.
  static constexpr bool ownObject = true;
  using Companion = PlaceRect;
  std::string text;
  void Describe(Members& m) override { m("text", text); }
};
// Each event adds a letter to life, so one string shows both order and number. IReceiver is a
// second base, so its address can differ from that of the truck, and references and handles must
// convert between them.
struct TestTruck final : Component, IReceiver {
  float width = 0;
  std::string life;
  void Describe(Members& m) override { m("width", width); }
  void Created() override { life += "c"; }
  void Start() override { life += "s"; }
  void Enabled() override { life += "e"; }
  void Update(float) override { life += "u"; }
  void Disabled() override { life += "d"; }
};
struct TestSlot final : Component {
  TestTruck* truck = nullptr;
  IReceiver* receiver = nullptr;
  std::vector<TestButton*> buttons;
  int frames = 0;
  void Describe(Members& m) override {
    m("truck", truck);
    m("receiver", receiver);
    m("buttons", buttons);
  }
  void Start() override { Run(Count()); }
  Routine Count() {
    for (;;) {
      ++frames;
      co_await Wait{};
    }
  }
};

// Destroys its own object as soon as it is enabled.
struct TestEffect final : Component {
  void Enabled() override { Object().Destroy(); }
};
// Destroys all its siblings when it is destroyed.
struct TestCollapse final : Component {
  // Runs while Destroy is still at work on this object. It reorders the siblings and then destroys
  // them, itself included, so Destroy must bear being entered again.
  void Destroyed() override {
    Object().SetAsLastSibling();
    Object().Parent()->DestroyChildren();
  }
};
struct TestWorker final : Component {
  int frames = 0;
  void Start() override { Run(Begin()); }
  Routine Begin() {
    co_await Wait{};
    Run(Count());
    Run(Fail());
    co_await Wait{};
  }
  Routine Count() {
    // Counts waits that have ended, so the start itself adds nothing, unlike in TestSlot.
    for (;; ++frames) co_await Wait{};
  }
  Routine Fail() {
    co_await Wait{};
    throw std::runtime_error("thrown on purpose");
  }
};

class SceneTest : public ::testing::Test {
 protected:
  SceneTest() {
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder / "Playfield");
    // The slot names its truck and buttons before they appear in the text, so references can be
    // resolved only after the children exist. Row is a template used as a tag: title replaces the
    // default "t", tail keeps "!", and Inner lands where the template has its Slot.
    Write("TruckSlot", R"(<Object><TestSlot truck="Truck" receiver="Truck" buttons="Buy|Row/B"/>
      <Object name="Truck" position="1 2" layer="Dropable"><TestTruck width="0.8"/></Object>
      <TestButton name="Buy" text="x" size="3 4"/>
      <Row name="Row" title="Speed" size="9"><Object name="Inner"/></Row></Object>)");
    Write("Row", R"(<TestButton text="none"><Parameters title="t" tail="!"/>
      <TestButton name="B" text="$title$tail"/><Object name="List"><Slot/></Object></TestButton>)");
    Write("Broken",
          "<Object active=\"no\"><TestTruck widht=\"1\"/>\n<Lorry/><TestSlot truck=\"Nowhere\"/>"
          "<Parameters color=\"\"/></Object>");
    // Only these four can be used as tags. The other components are added from code.
    RegisterComponents<PlaceRect, TestButton, TestTruck, TestSlot>();
    assets = std::make_unique<Assets>(folder);
    scene = std::make_unique<Scene>(*assets);
    scene->SetDefaultContext(&context);
  }
  void Write(const std::string& name, const std::string& text) {
    // The temporary stream closes at the end of the statement, so the text is on disk before
    // anybody reads it.
    std::ofstream(folder / "Playfield" / (name + ".xml")) << text;
  }

  std::filesystem::path folder = TemporaryFolder("scene");
  Context context;
  std::unique_ptr<Assets> assets;
  // Declared last and so destroyed first, while the assets and the context that it was given still
  // exist.
  std::unique_ptr<Scene> scene;
};

TEST_F(SceneTest, TemplatesFillMembersReferencesAndParameters) {
  // The case differs from the name of the file on purpose: templates are found regardless of it.
  SceneObject* slot = scene->Instantiate("PlayField/truckslot", scene->Root());
  ASSERT_TRUE(slot);
  const auto& view = *slot->Get<TestSlot>();
  EXPECT_EQ(view.truck->width, 0.8f);
  EXPECT_EQ(dynamic_cast<TestTruck*>(view.receiver), view.truck);
  ASSERT_EQ(view.buttons.size(), 2u);
  EXPECT_EQ(view.buttons[1]->text, "Speed!");
  EXPECT_EQ(slot->At("Row")->Get<PlaceRect>()->size, (Vector2{9, 9}));
  EXPECT_TRUE(slot->At("Row/List/Inner"));
  EXPECT_EQ(slot->At("Truck")->layer, Layer::Dropable);
  slot->At("Truck")->SetScale({-1, 1});
  SceneObject* copy = scene->Clone(*slot->At("Truck"), scene->Root());
  EXPECT_EQ(copy->Get<TestTruck>()->width, 0.8f);
  // The truck stands at (1, 2) with its x axis mirrored, so its point (1, 0) lies at (1 - 1, 2 +
  // 0).
  EXPECT_EQ(copy->ToWorld({1, 0}), Vector3(0, 2)) << "the copy of a mirrored truck isn't mirrored";
}

TEST_F(SceneTest, MistakesAreNamedWithFileAndLine) {
  std::vector<std::string> lines;
  // The hook holds a reference to the local `lines`, so it has to be replaced before the test
  // returns. That is why the checks in between are EXPECT and not ASSERT.
  auto before = SetLogHook([&](LogLevel, const std::string& text) { lines.push_back(text); });
  EXPECT_TRUE(scene->Instantiate("Playfield/Broken", scene->Root()));
  EXPECT_FALSE(scene->Instantiate("Playfield/Missing", scene->Root()));
  SetLogHook(before);
  // The order matters too: unknown tags and unused parameters come first, then attributes, and
  // references last. The missing template adds no line, it just gives null.
  const std::vector<std::string> mistakes{"Playfield/Broken:2: there is no component and no template named Lorry.",
                                          "Playfield/Broken:2: the parameter color is never used.",
                                          "Playfield/Broken:1: an object can't take active=\"no\".",
                                          "Playfield/Broken:1: TestTruck has no member widht.",
                                          "Playfield/Broken:2: TestSlot can't take truck=\"Nowhere\"."};
  EXPECT_EQ(lines, mistakes);
}

TEST_F(SceneTest, StepsFollowTheLifeOfAComponent) {
  SceneObject& lane = scene->Root().CreateChild("Lane");
  auto& truck = lane.Add<TestTruck>();
  SceneObject& hidden = scene->Root().CreateChild("Hidden");
  auto& closed = hidden.Add<TestTruck>();
  hidden.SetActive(false);  // hidden before the first frame, so the component is never enabled
  scene->Step(0.1f);
  scene->Step(0.1f);
  lane.SetActive(false);
  scene->Step(0.1f);
  lane.SetActive(true);
  scene->Step(0.1f);
  // Adding gives c, the first step s, e and u, the second u. Hiding gives d and the third step
  // nothing; showing again gives e and u, without another s.
  EXPECT_EQ(truck.life, "cseuudeu");
  EXPECT_EQ(closed.life, "c");

  Handle<TestTruck> handle(truck);
  Handle<IReceiver> receiver(static_cast<IReceiver&>(truck));
  lane.Destroy();
  EXPECT_FALSE(handle);
  EXPECT_FALSE(receiver);
  EXPECT_EQ(truck.life, "cseuudeud");  // the memory stays valid until the frame ends
  scene->Step(0.1f);
}

TEST_F(SceneTest, RoutinesGoOnOnceAFrameWhileActive) {
  SceneObject& object = scene->Root().CreateChild("Slot");
  auto& slot = object.Add<TestSlot>();
  for (int frame = 1; frame <= 3; ++frame) {  // the first one starts it
    scene->Step(0.1f);
    EXPECT_EQ(slot.frames, frame);
  }
  object.SetActive(false);
  scene->Step(0.1f);
  EXPECT_EQ(slot.frames, 3);
}

TEST_F(SceneTest, RoutinesMayBeginOthersAndFail) {
  // Keeps the intended exception out of the log. The level isn't part of the fixture, so the test
  // sets it back at the end.
  SetLogLevel(LogLevel(int(LogLevel::Exception) + 1));
  SceneObject& object = scene->Root().CreateChild("Worker");
  auto& worker = object.Add<TestWorker>();
  for (int i = 0; i < 2; ++i) scene->Step(0.1f);  // the first routine starts the others
  for (int i = 0; i < 5; ++i) scene->Step(0.1f);
  EXPECT_EQ(worker.frames, 5);
  object.SetActive(false);
  object.SetActive(true);
  // Hiding has ended the old routine for good. Had it merely been paused, two routines would count
  // now and the result would be 7.
  worker.Run(worker.Count());
  scene->Step(0.1f);
  EXPECT_EQ(worker.frames, 6);
  SetLogLevel(LogLevel::Information);
}

TEST_F(SceneTest, WhoeverEndsWhenShownHidesNobodyElse) {
  SceneObject& window = scene->Root().CreateChild("Window");
  auto& effect = window.CreateChild("Effect").Add<TestEffect>();
  SceneObject& button = window.CreateChild("Button");
  effect.StartNow();
  window.SetActive(false);
  window.SetActive(true);
  // The effect leaves the list of children from within Enabled. The button stands behind it, so a
  // loop over the children that loses its place there would miss the button.
  EXPECT_TRUE(button.IsActive());
  EXPECT_EQ(window.Children().size(), 1u);
}

TEST_F(SceneTest, OneThatEndsMayEndAllAroundIt) {
  SceneObject& yard = scene->Root().CreateChild("Yard");
  for (const char* name : {"First", "Middle", "Last"}) yard.CreateChild(name);
  SceneObject& middle = *yard.At("Middle");
  middle.Add<TestCollapse>();
  // No step has started the component, yet it is told of its end.
  middle.Destroy();
  EXPECT_TRUE(yard.Children().empty());
  SceneObject& next = yard.CreateChild("Next");
  middle.SetAsLastSibling();  // has no effect, because `middle` was destroyed
  ASSERT_EQ(yard.Children().size(), 1u);
  EXPECT_EQ(yard.Children()[0].get(), &next);
}

TEST_F(SceneTest, NothingLivesBelowWhatIsGone) {
  SceneObject& lane = scene->Root().CreateChild("Lane");
  SceneObject& cargo = scene->Root().CreateChild("Cargo");
  const Handle<TestTruck> carried = cargo.Add<TestTruck>();
  lane.Destroy();
  // The lane is already destroyed but still in memory. Whatever is created in it or moved into it
  // has to end with it, or it would stay in the scene without a living parent.
  const Handle<TestTruck> late = lane.CreateChild("Late").Add<TestTruck>();
  cargo.SetParent(lane);
  scene->Step(0.1f);
  EXPECT_FALSE(late);
  EXPECT_FALSE(carried);
  scene->Step(0.1f);
  // The root is the one object left.
  EXPECT_EQ(scene->ObjectCount(), 1u);
}

TEST_F(SceneTest, PlacesSurviveTurnedAndMirroredParents) {
  SceneObject& mirrored = scene->Root().CreateChild("Mirrored");
  mirrored.SetLocalPosition({3, 1, -1});
  mirrored.SetScale({-2, 2});
  mirrored.SetRotation(90);
  SceneObject& child = mirrored.CreateChild("Child");
  child.SetPosition({5, 5, -3});
  EXPECT_NEAR(child.Position().x, 5, 1e-4);
  EXPECT_NEAR(child.Position().y, 5, 1e-4);
  // Scale and rotation leave z alone, so the local value is -3 - (-1) = -2.
  EXPECT_NEAR(child.LocalPosition().z, -2, 1e-4);
  child.SetParent(scene->Root(), true);
  EXPECT_NEAR(child.LocalPosition().x, 5, 1e-4);
}

}  // namespace
