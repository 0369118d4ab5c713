#include "CanvasFixture.h"

namespace {

struct QuestContext : BindingContext {
  QuestContext(int64_t id) { DefinitionID = id; }
  Property<int64_t> DefinitionID{this, "DefinitionID"};
};
struct ControlsContext : BindingContext {
  List<std::shared_ptr<QuestContext>> Quests{this, "Quests"};
  Property<int64_t> Current{this, "Current"};
  Property<bool> On{this, "On"};
  Trigger Collected{this, "Collected"};
  Property<std::string> Terms{this, "Terms", "Read the <link=https://terms>terms</link>"};
};

class ControlsTest : public CanvasFixture {
 protected:
  Canvas& Show(const std::string& name) {
    Canvas& canvas = Open(name);
    ContextHolder::Of(canvas.Object()).SetContext(shown);
    Step();
    return canvas;
  }
  void Tap(Canvas& canvas, Vector2 at) {
    canvas.HandleTouch({at, TouchPhase::Began}, false);
    canvas.HandleTouch({at, TouchPhase::Ended}, false);
  }
  std::shared_ptr<ControlsContext> shown = std::make_shared<ControlsContext>();
};

TEST_F(ControlsTest, ListsScrollByFingerWheelAndToEntries) {
  Template("Scrolling", R"(<Canvas>
    <ScrollView left="0" bottom="0" width="400" height="300">
      <ScrollToEntry entry="{Current}" by="DefinitionID" duration="0.5" offset="0.1"/>
      <VerticalGroup><Repeater items="{Quests}"/><Panel height="100"/></VerticalGroup>
    </ScrollView></Canvas>)");
  input.screen = {1920, 1080};
  std::vector<std::shared_ptr<QuestContext>> quests;
  for (int64_t id = 1; id <= 10; ++id) quests.push_back(std::make_shared<QuestContext>(id * 7));
  Canvas& canvas = Show("Scrolling");
  shown->Current = 35;  // before the list has any entry
  Step();
  shown->Quests = quests;
  auto& list = *canvas.Object().Find<ScrollView>();
  const auto place = [&] { return list.Content()->AnchoredPosition().y; };
  for (int i = 0; i < 3; ++i) Step(0);
  Step(0.2f);
  // The fifth entry's middle is 450 below the top; a tenth of the view stays above it.
  EXPECT_NEAR(place(), 420 * 0.4f, 0.5f);
  Step(0.3f);
  EXPECT_NEAR(place(), 420, 0.01f);
  list.ScrollTo(*LayoutRect::Find(*list.Content()->Object().Children()[2]), 0.5f);
  Step(0.6f);
  EXPECT_NEAR(place(), 200, 0.01f);  // without an offset the entry's beginning counts
  shown->Current = 70;               // the list scrolls no farther than to its end
  Step(0.6f);
  Step(0.6f);
  EXPECT_NEAR(place(), 700, 0.01f);

  input.wheel = 1;
  EXPECT_TRUE(canvas.HandleTouch({{200, 150}, TouchPhase::Canceled}, false));
  EXPECT_NEAR(place(), 580, 0.01f);
  EXPECT_FALSE(canvas.HandleTouch({{900, 150}, TouchPhase::Canceled}, false));
  input.wheel = 0;

  // A list that is pulled beyond its end follows the finger less, and springs back.
  canvas.HandleTouch({{200, 10}, TouchPhase::Began}, false);
  for (float y = 60; y <= 260; y += 50) {
    canvas.HandleTouch({{200, y}, TouchPhase::Moved}, false);
    Step();
  }
  EXPECT_GT(place(), 700);
  canvas.HandleTouch({{200, 260}, TouchPhase::Ended}, false);
  for (int i = 0; i < 60; ++i) Step();
  EXPECT_NEAR(place(), 700, 0.01f);

  canvas.HandleTouch({{200, 250}, TouchPhase::Began}, false);
  canvas.HandleTouch({{200, 50}, TouchPhase::Ended}, false);
  EXPECT_NEAR(place(), 500, 0.01f) << "a fast finger is lifted before it is seen to move";
}

TEST_F(ControlsTest, AListThatWasTappedStillKeepsToItsEnds) {
  Template("Shrinking", R"(<Canvas>
    <ScrollView left="0" bottom="0" width="400" height="300">
      <ResetScrollViewOnActivate/>
      <VerticalGroup><Repeater items="{Quests}"/><Panel height="100"/></VerticalGroup>
    </ScrollView></Canvas>)");
  input.screen = {1920, 1080};
  std::vector<std::shared_ptr<QuestContext>> quests;
  for (int64_t id = 1; id <= 10; ++id) quests.push_back(std::make_shared<QuestContext>(id));
  shown->Quests = quests;
  Canvas& canvas = Show("Shrinking");
  input.wheel = -9;
  canvas.HandleTouch({{200, 150}, TouchPhase::Canceled}, false);
  Tap(canvas, {200, 150});
  auto& list = *canvas.Object().Find<ScrollView>();
  EXPECT_NEAR(list.Content()->AnchoredPosition().y, 700, 0.01f);
  quests.resize(4);
  shown->Quests = quests;
  for (int i = 0; i < 60; ++i) Step();
  EXPECT_NEAR(list.Content()->AnchoredPosition().y, 100, 0.01f);
  canvas.Object().SetActive(false);
  canvas.Object().SetActive(true);
  EXPECT_EQ(list.Content()->AnchoredPosition(), Vector2());
}

TEST_F(ControlsTest, WindowsOnlyGrowWhileTheyAppear) {
  Template("Window", R"(<Canvas><Panel name="Window" width="100" height="100"><PopIn/></Panel></Canvas>)");
  Canvas& canvas = Show("Window");
  const LayoutRect& window = *LayoutRect::Find(*canvas.Object().At("Window"));
  for (int opening = 0; opening < 2; ++opening) {
    float zoom = window.zoom, alpha = window.alpha;
    EXPECT_LT(zoom, 1);
    EXPECT_LT(alpha, 1);
    for (int i = 0; i < 20; ++i) {
      Step(0.01f);
      EXPECT_GE(window.zoom, std::exchange(zoom, window.zoom));
      EXPECT_GE(window.alpha, std::exchange(alpha, window.alpha));
    }
    EXPECT_EQ(zoom, 1);
    EXPECT_EQ(alpha, 1);
    canvas.Object().SetActive(false);
    canvas.Object().SetActive(true);
  }
}

TEST_F(ControlsTest, OpenWindowsKeepTheirUpperEdge) {
  Template("Window", R"(<Canvas><Panel name="Window" anchor="Center" width="100">
    <PopIn/>
    <VerticalGroup left="0" right="0" top="0" bottom="0"><Repeater items="{Quests}"/><Panel height="100"/></VerticalGroup>
  </Panel></Canvas>)");
  input.screen = {1920, 1080};
  Canvas& canvas = Show("Window");
  const LayoutRect& window = *LayoutRect::Find(*canvas.Object().At("Window"));
  const auto upperEdgeWith = [&](int entries) {
    std::vector<std::shared_ptr<QuestContext>> quests;
    for (int64_t id = 1; id <= entries; ++id) quests.push_back(std::make_shared<QuestContext>(id));
    shown->Quests = quests;
    for (int i = 0; i < 5; ++i) Step(0.2f);
    EXPECT_EQ(window.ScreenArea().height, 100.f * float(entries));
    return window.ScreenArea().Top();
  };
  for (int opening = 0; opening < 2; ++opening) {
    EXPECT_EQ(upperEdgeWith(2), 640);
    EXPECT_EQ(upperEdgeWith(4), 640);
    EXPECT_EQ(upperEdgeWith(1), 640);
    EXPECT_EQ(upperEdgeWith(8), 820) << "the window has left the screen at the bottom";
    EXPECT_EQ(upperEdgeWith(2), 820);
    canvas.Object().SetActive(false);
    canvas.Object().SetActive(true);
  }
}

TEST_F(ControlsTest, SwitchesLinksAndTriggers) {
  Template("Parts", R"(<Canvas>
    <Toggle name="Switch" left="0" bottom="0" width="116" height="64" on="{On}"/>
    <Toggle name="Opposite" left="200" bottom="0" width="116" height="64" on="{!On}"/>
    <Text name="Terms" left="0" top="0" text="{Terms}"/>
    <Panel name="Cash" right="0" top="0" width="100" height="100"><Pulse on="{Collected}"/></Panel>
  </Canvas>)");
  input.screen = {1920, 1080};
  Canvas& canvas = Show("Parts");
  Tap(canvas, {50, 30});
  EXPECT_TRUE(shown->On);
  shown->On = false;
  EXPECT_FALSE(canvas.Object().Find<Toggle>()->on);
  Tap(canvas, {250, 30});
  EXPECT_TRUE(shown->On);

  std::string opened;
  Connection links = context.Get<LinkSelectedSignal>()->Add([&](const std::string& target) { opened = target; });
  const Rectangle terms = LayoutRect::Find(*canvas.Object().At("Terms"))->ScreenArea();
  Tap(canvas, {terms.x + 5, terms.Center().y});
  EXPECT_EQ(opened, "");
  Tap(canvas, {terms.Right() - 10, terms.Center().y});
  EXPECT_EQ(opened, "https://terms");

  const LayoutRect& cash = *LayoutRect::Find(*canvas.Object().At("Cash"));
  Step(0.1f);
  EXPECT_EQ(cash.zoom, 1);
  shown->Collected.Fire();
  Step(0.1f);
  EXPECT_GT(cash.zoom, 1);
  Step(1);
  EXPECT_EQ(cash.zoom, 1);
  EXPECT_TRUE(errors.empty()) << errors.front();
}

TEST_F(ControlsTest, AssetsHavePictures) {
  GetScene();
  const auto sprites = context.Get<StringToSpriteConfigurationCollection>();
  EXPECT_EQ(sprites->GetSprite("Currency_Hard"), "GUI/Pictures/Catalogue/Currency_Hard");
  EXPECT_EQ(sprites->GetSprite("Nothing"), "GUI/Pictures/Catalogue/Currency_Soft");
  ASSERT_EQ(errors.size(), 1u);
  EXPECT_EQ(
      errors[0],
      "StringToSpriteConfigurationCollection: Unable to provide sprite config for key: Nothing. Attempting to fall "
      "back on first available.");
}

}  // namespace
