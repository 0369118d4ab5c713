#include "CanvasFixture.h"
#include "engine/Behaviours.h"

namespace {

class LayoutTest : public CanvasFixture {
 protected:
  Rectangle AreaOf(Canvas& canvas, const char* path) {
    SceneObject* object = canvas.Object().At(path);
    EXPECT_TRUE(object) << path;
    return object ? LayoutRect::Find(*object)->ScreenArea() : Rectangle();
  }
};

void ExpectNear(Rectangle actual, Rectangle wanted) {
  EXPECT_NEAR(actual.x, wanted.x, 0.1f);
  EXPECT_NEAR(actual.y, wanted.y, 0.1f);
  EXPECT_NEAR(actual.width, wanted.width, 0.1f);
  EXPECT_NEAR(actual.height, wanted.height, 0.1f);
}

TEST_F(LayoutTest, EdgesHoldOnEveryScreen) {
  Template("Edges", R"(<Canvas>
    <Panel name="Corner" right="20" top="10" width="300" height="80"/>
    <Panel name="Strip" left="0" right="0" bottom="0" height="100"/>
    <Panel name="Middle" width="400" height="200"><Panel name="Inner" left="10" right="30" top="5" bottom="15"/></Panel>
  </Canvas>)");
  Canvas& canvas = Open("Edges");
  // 16:9, 4:3, 20:9, and a window that is narrower than any of them
  for (const Vector2 screen : {Vector2{1920, 1080}, Vector2{1440, 1080}, Vector2{2400, 1080}, Vector2{720, 1080}}) {
    input.screen = screen;
    Step();
    const float scale = std::min(1.f, screen.x / 1440);
    ExpectNear(AreaOf(canvas, "Corner"), {screen.x - 320 * scale, screen.y - 90 * scale, 300 * scale, 80 * scale});
    ExpectNear(AreaOf(canvas, "Strip"), {0, 0, screen.x, 100 * scale});
    ExpectNear(AreaOf(canvas, "Middle/Inner"),
               {screen.x / 2 - 190 * scale, screen.y / 2 - 85 * scale, 360 * scale, 180 * scale});
  }
  input.screen = {};  // minimized
  Step();
}

TEST_F(LayoutTest, GroupsShareRoomAndFollowTheirChildren) {
  Template("Groups", R"(<Canvas>
    <VerticalGroup name="List" left="0" top="0" width="500" padding="10 20 30 40" spacing="6">
      <Panel name="A" height="50"/>
      <Panel name="B" height="70" width="100" anchor="Right"/>
      <HorizontalGroup name="C" height="60" spacing="10">
        <Panel name="Fixed" width="90"/><Panel name="Grows" grow="1"/><Panel name="Twice" grow="2"/>
      </HorizontalGroup>
    </VerticalGroup>
    <GridGroup name="Grid" right="0" top="0" width="330" columns="3" spacing="15 5">
      <Panel height="40"/><Panel/><Panel/><Panel name="Fourth"/>
    </GridGroup>
  </Canvas>)");
  input.screen = {1920, 1080};
  Canvas& canvas = Open("Groups");
  Step();
  ExpectNear(AreaOf(canvas, "List"), {0, 1080 - 262, 500, 262});  // 30 + 50 + 6 + 70 + 6 + 60 + 40
  ExpectNear(AreaOf(canvas, "List/A"), {10, 1000, 470, 50});
  ExpectNear(AreaOf(canvas, "List/B"), {380, 924, 100, 70});
  ExpectNear(AreaOf(canvas, "List/C/Grows"), {110, 858, 120, 60});
  ExpectNear(AreaOf(canvas, "List/C/Twice"), {240, 858, 240, 60});
  ExpectNear(AreaOf(canvas, "Grid/Fourth"), {1590, 995, 100, 40});

  int resized = 0;
  Connection hears = LayoutRect::Find(*canvas.Object().At("List"))->SizeChanged.Add([&] { ++resized; });
  canvas.Object().At("List/A")->SetActive(false);
  Step();
  ExpectNear(AreaOf(canvas, "List"), {0, 1080 - 206, 500, 206});
  Step();
  EXPECT_EQ(resized, 1);
}

TEST_F(LayoutTest, RowsWithTooLittleRoomShrinkWhatCanShrink) {
  Template("Narrow", R"(<Canvas>
    <HorizontalGroup name="Row" left="0" top="0" width="300" height="60" spacing="10">
      <Text name="Title" text="A title that needs more room than there is"/><Panel name="Gap" grow="1"/>
      <Panel name="Button" width="100"/>
    </HorizontalGroup></Canvas>)");
  input.screen = {1920, 1080};
  Canvas& canvas = Open("Narrow");
  Step();
  ExpectNear(AreaOf(canvas, "Row/Title"), {0, 1020, 180, 60});
  ExpectNear(AreaOf(canvas, "Row/Button"), {200, 1020, 100, 60});
}

TEST_F(LayoutTest, RowsOfAFlowEndWithTheRoom) {
  Template("Flow", R"(<Canvas>
    <FlowGroup name="Flow" left="100" right="0" top="0" padding="5 5 10 10" spacing="20 30">
      <Panel name="High" width="900" height="100"/><Panel name="Low" width="600" height="50"/><Panel name="Last" width="600" height="50"/>
    </FlowGroup></Canvas>)");
  input.screen = {1920, 1080};
  Canvas& canvas = Open("Flow");
  Step();
  ExpectNear(AreaOf(canvas, "Flow"), {100, 1080 - 200, 1820, 200});
  ExpectNear(AreaOf(canvas, "Flow/Low"), {1025, 1020, 600, 50});
  ExpectNear(AreaOf(canvas, "Flow/Last"), {105, 890, 600, 50});
  input.screen = {2600, 1080};
  Step();
  ExpectNear(AreaOf(canvas, "Flow/Last"), {1645, 1020, 600, 50});
}

TEST_F(LayoutTest, ContentGivesItsSizeToWhatHasNone) {
  Template("Content", R"(<Canvas>
    <Panel name="Bubble" left="0" top="0"><Text name="Text" text="{@Hello}" left="10" right="10" top="5" bottom="5"/></Panel>
    <Image name="Icon" picture="Icons/Truck" right="0" top="0" height="64"/>
  </Canvas>)");
  input.screen = {1920, 1080};
  texts.texts["Hello"] = "Hi";
  Canvas& canvas = Open("Content");
  Step();
  const Rectangle small = AreaOf(canvas, "Bubble");
  ExpectNear(AreaOf(canvas, "Icon"), {1920 - 64, 1080 - 64, 64, 64});
  texts.texts["Hello"] = "Hello there, how are you?";
  texts.Changed.Dispatch();
  Step();
  const Rectangle wide = AreaOf(canvas, "Bubble");
  EXPECT_GT(wide.width, small.width + 100);
  EXPECT_EQ(wide.height, small.height);
  EXPECT_NEAR(wide.width, AreaOf(canvas, "Bubble/Text").width + 20, 0.1f);
}

TEST_F(LayoutTest, BubblesAreNoWiderThanTheirLines) {
  Template("Lines", R"(<Canvas><Panel name="Room" anchor="Top" width="300" height="0">
    <Panel name="Bubble" anchor="BottomLeft"><Text text="wwwwwwww wwwwwwww" wrap="true" left="10" right="10" top="5" bottom="5"/></Panel>
  </Panel></Canvas>)");
  input.screen = {1920, 1080};
  Canvas& canvas = Open("Lines");
  Step();
  const Vector2 word = measures->TextSize("wwwwwwww", {.size = 34});
  const Rectangle bubble = AreaOf(canvas, "Room/Bubble");
  EXPECT_NEAR(bubble.width, word.x + 20, 1.5f);
  EXPECT_NEAR(bubble.height, 2 * word.y + 10, 1.5f);
}

TEST_F(LayoutTest, WhatIsShownDecidesAboutTheSize) {
  Template("Changing", R"(<Canvas>
    <Panel name="Bubble" left="0" top="0">
      <Text name="Text" text="{Text}" left="10" right="10" top="5" bottom="5"/>
      <Text name="More" text="much more than there was before" left="10" right="10" top="5" bottom="5" visible="{More}"/>
    </Panel>
    <Image name="Icon" picture="{Picture}" right="0" top="0" height="60"/>
    <Text name="Wrapped" text="{Text}" wrap="true" anchor="BottomLeft" width="{Width}"/>
  </Canvas>)");
  struct ShownContext : BindingContext {
    Property<std::string> Picture{this, "Picture"};
    Property<std::string> Text{this, "Text", "ii wwwwww ii"};
    Property<bool> More{this, "More"};
    Property<float> Width{this, "Width", 100};
  };
  const auto shown = std::make_shared<ShownContext>();
  input.screen = {1920, 1080};
  Canvas& canvas = Open("Changing");
  ContextHolder::Of(canvas.Object()).SetContext(shown);
  Step();
  EXPECT_EQ(AreaOf(canvas, "Icon").width, 0);
  shown->Picture = std::string("Icons/Truck");
  Step();
  EXPECT_NEAR(AreaOf(canvas, "Icon").width, 60, 0.1f);

  const float narrow = AreaOf(canvas, "Bubble").width;
  shown->More = true;
  Step();
  EXPECT_GT(AreaOf(canvas, "Bubble").width, narrow + 50);
  shown->More = false;
  Step();
  EXPECT_NEAR(AreaOf(canvas, "Bubble").width, narrow, 0.1f);

  // The new text has the same width in one line, but needs fewer lines.
  const float word = measures->TextSize("wwwwww", {.size = 34}).x;
  shown->Width = word + 1;
  Step();
  const float three = AreaOf(canvas, "Wrapped").height;
  shown->Text = std::string("ii ii wwwwww");
  Step();
  EXPECT_LT(AreaOf(canvas, "Wrapped").height, three);
}

TEST_F(LayoutTest, RectanglesFollowOthers) {
  Template("Followers", R"(<Canvas>
    <Panel name="Source" left="10" bottom="40" width="{Width}" height="50"/>
    <Panel name="Copy" right="0" top="0" width="1" height="1">
      <LayoutRectAfterFrameCountSetter source="Source" frameCount="2" invertY="true"/></Panel>
    <Panel name="AsWide" right="0" top="0" width="1" height="20">
      <LayoutRectDimensionSetter dimension="Width" source="Source" sourceDimension="Width"/></Panel>
    <Panel name="Bound" right="0" top="0" width="1" height="20">
      <LayoutRectDimensionSetter dimension="Width" value="{Width}"/></Panel>
  </Canvas>)");
  struct SizeContext : BindingContext {
    Property<float> Width{this, "Width", 100};
  };
  const auto context = std::make_shared<SizeContext>();
  Canvas& canvas = Open("Followers");
  ContextHolder::Of(canvas.Object()).SetContext(context);
  const auto& copy = *LayoutRect::Find(*canvas.Object().At("Copy"));
  for (int i = 0; i < 2; ++i) {  // the copy waits for two frames before it follows
    Step();
    EXPECT_EQ(copy.AnchoredPosition(), Vector2());
  }
  Step();
  EXPECT_EQ(copy.AnchoredPosition(), (Vector2{10, -40}));
  EXPECT_EQ(copy.SizeDelta(), (Vector2{100, 50}));
  context->Width = 300;
  Step();
  Step();
  EXPECT_EQ(LayoutRect::Find(*canvas.Object().At("AsWide"))->Size().x, 300);
  EXPECT_EQ(LayoutRect::Find(*canvas.Object().At("Bound"))->Size(), (Vector2{300, 20}));
}

TEST_F(LayoutTest, DimensionsAreReadAndSet) {
  Template("Dimensions", R"(<Canvas><Panel name="P" left="10" right="10" top="10" bottom="10"/></Canvas>)");
  input.screen = {1920, 1080};
  Canvas& canvas = Open("Dimensions");
  Step();
  LayoutRect& rect = *LayoutRect::Find(*canvas.Object().At("P"));
  rect.SetDimension(LayoutRectDimension::Right, 20);
  EXPECT_EQ(rect.OffsetMax(), (Vector2{-20, -10}));
  EXPECT_EQ(rect.Dimension(LayoutRectDimension::Right), 20);
  rect.SetDimension(LayoutRectDimension::Bottom, 30);
  rect.SetDimension(LayoutRectDimension::Top, 40);
  rect.SetDimension(LayoutRectDimension::Left, 50);
  Step();
  ExpectNear(rect.ScreenArea(), {50, 30, 1850, 1010});
  EXPECT_THROW(rect.SetDimension(LayoutRectDimension(9), 1), std::out_of_range);
  // An element that follows a point of the world keeps its place when the canvas updates its layout.
  rect.SetScreenPosition({300, 200});
  rect.MarkDirty();
  Step();
  EXPECT_EQ(rect.ScreenPosition(), (Vector2{300, 200}));
}

TEST_F(LayoutTest, WhatFollowsTheWorldStaysThereInTheFrameInWhichTheWindowChanges) {
  Template("Tag", R"(<Canvas><Panel name="P" anchor="Center" width="100" height="100"/></Canvas>)");
  LayoutRect& rect = *LayoutRect::Find(*Open("Tag").Object().At("P"));
  Step();
  for (const Vector2 screen : {Vector2{1920, 1080}, Vector2{1024, 768}}) {
    input.screen = screen;
    rect.SetScreenPosition({300, 200});
    Step();
    ExpectNear(rect.ScreenArea(),
               {300 - 50 * screen.y / 1080, 200 - 50 * screen.y / 1080, 100 * screen.y / 1080, 100 * screen.y / 1080});
  }
}

TEST_F(LayoutTest, MotionsGoOnAroundThePlaceThatTheLayoutGives) {
  Template("Moving", R"(<Canvas><Panel name="P" anchor="Center" width="100" height="100">
      <TweenAnimation value="0 10" duration="0.5" ease="Linear" loop="true"/></Panel></Canvas>)");
  GetScene();
  context.AddConfig<AnimationConfig>();
  Canvas& canvas = Open("Moving");
  const LayoutRect& rect = *LayoutRect::Find(*canvas.Object().At("P"));
  for (const Vector2 screen : {Vector2{1920, 1080}, Vector2{2400, 1080}}) {
    input.screen = screen;
    Step();
    float least = 1e6f, most = 0;
    for (int i = 0; i < 60; ++i) {
      Step();
      EXPECT_FLOAT_EQ(rect.ScreenPosition().x, screen.x / 2);
      least = std::min(least, rect.ScreenPosition().y);
      most = std::max(most, rect.ScreenPosition().y);
    }
    EXPECT_NEAR(least, 540, 0.5f);
    EXPECT_NEAR(most, 550, 0.5f);
  }
}

}  // namespace
