/*
 * Builds canvases from text templates and plays touches, keys and typed text against them, frame
 * by frame. The fixture registers the view model and the templates; a test usually builds a facade
 * with CanvasFactory, puts it into facades and drives it with Frame, Tap and Look. Bindings carry
 * values from TestScreenMV to the widgets and carry clicks back into its actions, whose counters
 * and Closed signal the tests read. Objects are found by path, so the tests depend on the names in
 * the templates. A facade has to leave facades before it is destroyed, because that list holds
 * plain pointers.
 */
#include "Album.h"
#include "architecture/CanvasFactory.h"
#include "architecture/CanvasLayerConfig.h"
#include "architecture/InputKeyEventWatcher.h"
#include "architecture/SafeArea.h"
#include "engine/CanvasFixture.h"

namespace {

// The view model of one list row. The strings are the names that the templates bind to, so
// renaming one means changing the template text as well; the compiler won't notice a mismatch.
struct OfferContext : BindingContext {
  Property<std::string> LocalizationTag{this, "LocalizationTag"};
  Property<std::string> Asset{this, "Asset"};
  Property<int64_t> Price{this, "Price"};
  Property<bool> CanBuy{this, "CanBuy"};
  Action SelectOffer{this, "SelectOffer"};
};

// A typical window of the game: a stat, a list of offers and a button.
struct TestScreenMV final : CanvasMV {
  Property<std::string> statName{this, "statName"};
  Property<std::string> levelString{this, "levelString"};
  Property<std::string> priceString{this, "priceString"};
  Property<std::string> resourceSprite{this, "resourceSprite", "Catalogue/Currency_Soft"};
  Property<bool> canAffordPriceAndNotMaxedOut{this, "canAffordPriceAndNotMaxedOut", true};
  Property<bool> isMaxed{this, "isMaxed"};
  Property<float> Progress{this, "Progress", 0.4f};
  List<std::shared_ptr<OfferContext>> Offers{this, "Offers"};
  Action OnClicked{this, "OnClicked", [this] { ++upgrades; }};
  // Closing only raises the signal. The screen stays open unless a handler disables or destroys
  // its facade, which lets a test count close requests without losing the screen.
  Action OnExitClick{this, "OnExitClick", [this] { Closed.Dispatch(); }};
  Signal<> Closed;
  int upgrades = 0;
  int updates = 0;
  bool wrapped = false;
  std::string bought;

  void OnWrapped() override { wrapped = true; }
  void ModelUpdate(float) override { ++updates; }
  // The texts are fetched in the language spoken at the time of the call, so Fill has to run again
  // after a change of language. Offers carry a localization key instead, which the template
  // translates.
  void Fill(const ITexts& texts) {
    statName = texts.GetText("Truck_Total_Time");
    levelString = std::string("12 lvl");
    priceString = std::string("123.46K");
    std::vector<std::shared_ptr<OfferContext>> offers;
    for (const char* name : {"Bricks", "Wood", "Steel", "Tomatoes", "Cucumber", "Corn", "Bananas", "Oranges"}) {
      auto offer = std::make_shared<OfferContext>();
      offer->LocalizationTag = "Resource_" + std::string(name);
      offer->Asset = std::string("Currency_Hard");
      // The size is read before the offer is added, so prices run from 1234 for Bricks to 8 * 1234
      // = 9872 for Oranges.
      offer->Price = int64_t(offers.size() + 1) * 1234;
      // Indices 2 and 5 can't be bought, which are Steel and Corn. The scrolling test relies on
      // Steel being the third row.
      offer->CanBuy = offers.size() % 3 != 2;
      // The name points to a string literal, so the copied pointer stays valid after the loop. The
      // captured screen has to be alive when the action runs.
      offer->SelectOffer = [this, name] { bought += std::string(name) + " "; };
      offers.push_back(std::move(offer));
    }
    Offers = std::move(offers);
  }
};

// Names in braces are looked up in TestScreenMV, but inside the Repeater's row they belong to the
// OfferContext of that row. Card, StatRow and the other widgets expand into objects of their own,
// which is why the tests use longer paths than the nesting here suggests.
constexpr const char* testScreen = R"(<Canvas>
  <TestScreenMV/>
  <Card name="Card" title="{@Segment_TruckLoadingArea}" close="{OnExitClick}" width="980">
    <StatRow name="Speed"/>
    <ScrollList name="List" height="360">
      <Repeater items="{Offers}"/>
      <ListRow icon="{Asset|sprite}" title="{LocalizationTag|localized}" text="{@General_InStock Price|number}">
        <PriceButton name="Buy" price="{Price|price}" icon="Catalogue/Currency_Hard" picture="Buttons/Purple" enabled="{CanBuy}" command="{SelectOffer}"/>
      </ListRow>
    </ScrollList>
    <HorizontalGroup name="Bottom" spacing="24" height="96">
      <ProgressBar value="{Progress}" text="{Progress|times 100|percent}" grow="1" anchor="Left"/>
      <PrimaryButton name="Video" text="{@Button_CollectDouble}" picture="Buttons/Orange"/>
    </HorizontalGroup>
  </Card>
</Canvas>)";

class CanvasTest : public CanvasFixture {
 protected:
  CanvasTest() {
    RegisterComponents<TestScreenMV>();
    Template("TestScreenMV", testScreen);
    Template("Hud", R"(<Canvas space="Camera">
      <CurrencyPill left="32" top="24" text="{@Currency_Soft}"/>
      <RoundIconButton right="32" top="24" glyph="Glyphs/Shop" new="true"/>
      <RoundIconButton right="32" bottom="24" glyph="Glyphs/Map" enabled="false"/>
      <PrimaryButton anchor="Bottom" bottom="24" text="{@Button_CollectDouble}" picture="Buttons/Orange"/></Canvas>)");
    // One click runs the three actions from left to right. With a handler that destroys the canvas
    // on OnExitClick, the second OnClicked must not run.
    Template("TwoCommands", R"(<Canvas>
      <TestScreenMV/><Button width="400" height="400" command="{OnClicked}{OnExitClick}{OnClicked}"/></Canvas>)");
    Template("Typing", R"(<Canvas><TestScreenMV/><InputKeyEventWatcher OnKeyDown="{OnExitClick}"/>
      <TextField text="{statName}" width="400" height="64" maxLength="5"/></Canvas>)");
    Template("Notch", R"(<Canvas>
      <VerticalGroup padding="10"><SafeAreaLayoutGroup autoRefresh="true" isUsingCanvasScaler="true" modifyTop="true"/></VerticalGroup>
      <Panel name="Fixed" left="0" right="0" top="0" bottom="0"><SafeAreaScaleLayoutRect modifyTop="true" modifyLeft="true"/></Panel>
    </Canvas>)");
    texts.Speak("English");
    input.screen = {1920, 1080};
    GetScene();
    context.AddConfig<CanvasLayerConfig>();
  }
  // Plays one frame of 0.02 seconds. The facades share one input state and get it in list order,
  // so a touch consumed by an earlier canvas is already marked when a later one sees it. The
  // layout is refreshed last, so positions read after Frame include what the input changed.
  void Frame(Touch touch = {}, std::vector<Key> keys = {}) {
    GetScene().Step(0.02f);
    state.Set(touch, 0, 0.02f, std::move(keys));
    for (auto* facade : facades) {
      facade->Update(0.02f);
      facade->UpdateInput(state);
    }
    Canvas::RefreshAll(GetScene());
  }
  // Lets the player see what is on the screen: taps that come earlier don't count.
  void Look() {
    // Only time passes here, a quarter of a second for each facade; no input is delivered.
    for (auto* facade : facades) facade->Update(0.25f);
  }
  // The point is taken once and not tracked, so the tap hits whatever lies there in each frame.
  // The closing Canceled frame replaces the input state, so isConsumed no longer tells about the
  // tap itself afterwards.
  void Tap(Vector2 at) {
    Look();
    Frame({at, TouchPhase::Began});
    Frame({at, TouchPhase::Stationary});
    Frame({at, TouchPhase::Ended});
    Frame({at, TouchPhase::Canceled});
  }
  // Gives the centre of the object on the screen. A wrong path fails the test but returns a zero
  // point instead of reading through null, so the remaining checks still run.
  Vector2 At(const ICanvasFacade& facade, const char* path) {
    SceneObject* object = facade.GetCanvas()->Object().At(path);
    EXPECT_TRUE(object) << path;
    return object ? LayoutRect::Find(*object)->ScreenArea().Center() : Vector2();
  }
  InputState state;
  // Not owned, and in order of input priority: the first canvas gets the touches first.
  std::vector<ICanvasFacade*> facades;
};

TEST_F(CanvasTest, AScreenIsShownTappedScrolledAndClosed) {
  auto facade = CanvasFactory::Build<TestScreenMV>(GetScene().Root());
  ASSERT_TRUE(facade);
  facades = {facade.get()};
  TestScreenMV& screen = *facade->canvasMV;
  EXPECT_TRUE(screen.wrapped);
  screen.Fill(texts);
  Connection closes = screen.Closed.Add([&] { facade->SetEnabled(false); });
  // Twelve frames, or 0.24 seconds, pass before positions are read, so that the layout with the
  // new offers has settled.
  for (int i = 0; i < 12; ++i) Frame();

  // The template gives the StatRow no command, yet its button reaches OnClicked: the widget binds
  // to that name by itself.
  Tap(At(*facade, "Card/Window/Content/Speed/Lines/Head/Buy"));
  EXPECT_EQ(screen.upgrades, 1);
  EXPECT_FALSE(state.isConsumed);
  // A fixed point on the screen. After the list has scrolled, the same point lies on the button of
  // another row.
  const Vector2 firstBuy = At(*facade, "Card/Window/Content/List/Rows/ListRow/Line/Buy");
  Tap(firstBuy);
  EXPECT_EQ(screen.bought, "Bricks ");

  // Dragging the list from one of its buttons buys nothing, but moves another row under the finger.
  Frame({firstBuy, TouchPhase::Began});
  EXPECT_TRUE(state.isConsumed);
  // The finger moves 31 steps of 8, which is 248 in total. That brings the third row, Steel, to
  // the point where the first one was.
  for (int i = 1; i <= 31; ++i) Frame({firstBuy + Vector2{0, 8.f * float(i)}, TouchPhase::Moved});
  Frame({firstBuy + Vector2{0, 248}, TouchPhase::Stationary});
  // The finger rests before it lifts, so the list isn't let go in the middle of a movement.
  for (int i = 0; i < 10; ++i) Frame({firstBuy + Vector2{0, 248}, TouchPhase::Stationary});
  Frame({firstBuy + Vector2{0, 248}, TouchPhase::Ended});
  EXPECT_EQ(screen.bought, "Bricks ");
  Tap(firstBuy);  // the third offer can't be bought
  EXPECT_EQ(screen.bought, "Bricks ");
  // The change goes straight into the row's view model. The next tap works without filling the
  // list again, which shows that the button follows the binding.
  screen.Offers[2]->CanBuy = true;
  Tap(firstBuy);
  EXPECT_EQ(screen.bought, "Bricks Steel ");

  // Outside of the card the screen takes the touch, and a finger that leaves its button doesn't press it.
  Frame({{5, 5}, TouchPhase::Began});
  EXPECT_TRUE(state.isConsumed);
  Frame({{5, 5}, TouchPhase::Ended});
  const Vector2 close = At(*facade, "Card/Window/Head/Close");
  Frame({close, TouchPhase::Began});
  Frame({close - Vector2{200, 0}, TouchPhase::Moved});
  Frame({close - Vector2{200, 0}, TouchPhase::Ended});
  EXPECT_TRUE(facade->IsEnabled());
  Tap(close);
  EXPECT_FALSE(facade->IsEnabled());
  // The closed screen still takes the second tap of a double tap. It ignores taps elsewhere, and later ones.
  Frame({close, TouchPhase::Began});
  EXPECT_TRUE(state.isConsumed);
  Frame({close - Vector2{200, 0}, TouchPhase::Began});
  EXPECT_FALSE(state.isConsumed);
  // After 15 more frames, 0.3 seconds, the closed screen no longer takes touches. The update count
  // read next shows that it isn't updated either.
  for (int i = 0; i < 15; ++i) Frame();
  const int updates = screen.updates;
  Frame({close, TouchPhase::Began}, {Key::Escape});
  EXPECT_FALSE(state.isConsumed);
  EXPECT_EQ(screen.updates, updates);

  facade->SetEnabled(true);
  // Escape reaches OnExitClick although the template has no key watcher; the close binding of the
  // Card is enough.
  Frame({}, {Key::Escape});
  EXPECT_TRUE(state.isConsumed);
  EXPECT_FALSE(facade->IsEnabled());
  // The message is evaluated only when the check fails, so front() is never called on an empty
  // list.
  EXPECT_TRUE(errors.empty()) << errors.front();
}

TEST_F(CanvasTest, ACanvasMayDestroyItselfInItsButton) {
  auto popup = CanvasFactory::Build<TestScreenMV>(GetScene().Root(), "TwoCommands");
  ASSERT_TRUE(popup);
  facades = {popup.get()};
  Frame();
  // The value -1 tells a handler that never ran from one that ran before any upgrade.
  int upgrades = -1;
  TestScreenMV* dying = popup->canvasMV.Get();
  Connection closes = dying->Closed.Add([&] {
    upgrades = dying->upgrades;
    // The list has to be emptied before the popup goes, or the last Frame would use a dangling
    // pointer.
    facades.clear();
    popup.reset();
  });
  Look();
  // The input goes to the popup directly and not through Frame, because Frame loops over facades
  // and the handler clears that list in the middle of the click. The point is the middle of the
  // 1920 x 1080 screen, where the button lies.
  state.Set({{960, 540}, TouchPhase::Began}, 0, 0.02f, {});
  popup->UpdateInput(state);
  state.Set({{960, 540}, TouchPhase::Ended}, 0, 0.02f, {});
  popup->UpdateInput(state);
  EXPECT_FALSE(popup);
  EXPECT_EQ(upgrades, 1);         // the first command ran before the canvas closed
  EXPECT_EQ(dying->upgrades, 1);  // no command ran after that; the memory stays valid until the frame ends
  // Ends the frame in which the canvas died, so dying must not be read from here on.
  Frame();
}

TEST_F(CanvasTest, EarlierCanvasesTakeInputFromLaterOnes) {
  auto front = CanvasFactory::Build<TestScreenMV>(GetScene().Root());
  auto back = CanvasFactory::Build<TestScreenMV>(GetScene().Root(), ScreenSpaceType::Camera);
  EXPECT_EQ(back->GetCanvas()->space, ScreenSpaceType::Camera);
  // The order of this list alone decides who is in front. Both canvases show the same template, so
  // their close buttons lie at the same place and one tap could hit either.
  facades = {front.get(), back.get()};
  int closedFront = 0;
  int closedBack = 0;
  Connection first = front->canvasMV->Closed.Add([&] { ++closedFront; });
  Connection second = back->canvasMV->Closed.Add([&] { ++closedBack; });
  Frame();
  const Vector2 close = At(*back, "Card/Window/Head/Close");
  Tap(close);
  Frame({}, {Key::Escape});
  // One close comes from the tap and one from Escape. The handlers only count, so the front canvas
  // stays open for both.
  EXPECT_EQ(closedFront, 2);
  EXPECT_EQ(closedBack, 0);

  // When a canvas opens in front of a pressed button, the press ends without a click.
  front->SetEnabled(false);
  Frame({close, TouchPhase::Began});
  // A pressed button shrinks, so a zoom below 1 stands for "pressed" and 1 for "released". The
  // reference is read again after the front canvas has opened.
  LayoutRect& button = *LayoutRect::Find(*back->GetCanvas()->Object().At("Card/Window/Head/Close"));
  EXPECT_LT(button.zoom, 1);
  front->SetEnabled(true);
  Frame({close, TouchPhase::Ended});
  Frame({close, TouchPhase::Canceled});
  EXPECT_EQ(button.zoom, 1);
  EXPECT_EQ(closedBack, 0);
}

TEST_F(CanvasTest, EverythingIsReadableInAllShapesAndLanguages) {
  auto facade = CanvasFactory::Build<TestScreenMV>(GetScene().Root());
  facades = {facade.get()};
  Canvas& hud = Open("Hud");
  for (const char* language : {"English", "German", "Japanese", "Russian"})
    for (const Vector2 screen : {Vector2{1920, 1080}, Vector2{1440, 1080}, Vector2{1600, 720}}) {
      texts.Speak(language);
      // Filled again for each combination, because statName holds text that is already translated.
      facade->canvasMV->Fill(texts);
      input.screen = screen;
      for (int i = 0; i < 12; ++i) Frame();
      // The three widths differ, so names such as German1440 are unique among the twelve
      // combinations.
      const std::string name = std::string(language) + std::to_string(int(screen.x));
      ExpectReadable(*facade->GetCanvas(), name);
      ExpectReadable(hud, name);
      Photograph(GetScene(), *measures, screen, name);
    }
}

TEST_F(CanvasTest, ScreensAreLaidOutOnlyWhenSomethingChanges) {
  // Passes each question on to the real measures and counts the text measurements, which stand for
  // layout work.
  struct Counting final : IMeasures {
    explicit Counting(IMeasures& measures) : real(measures) {}
    Vector2 PictureSize(std::string_view path) override { return real.PictureSize(path); }
    Vector2 TextSize(std::string_view text, const TextStyle& style, std::vector<TextLink>* links) override {
      ++texts;
      return real.TextSize(text, style, links);
    }
    IMeasures& real;
    int texts = 0;
  } counting(*measures);
  // Bound before the screen is built, so that its texts are measured through the counter.
  context.Bind<IMeasures>().ToValue(counting);
  auto facade = CanvasFactory::Build<TestScreenMV>(GetScene().Root());
  facades = {facade.get()};
  std::vector<std::shared_ptr<OfferContext>> offers;
  for (int i = 0; i < 50; ++i) offers.push_back(std::make_shared<OfferContext>());
  facade->canvasMV->Offers = offers;
  Frame();
  // Allows fewer than 10 measurements for each offer, 500 in all. The exchange also sets the
  // counter to zero, so the next check sees only the ten idle frames.
  EXPECT_LT(std::exchange(counting.texts, 0), 10 * int(offers.size()));
  for (int i = 0; i < 10; ++i) Frame();
  EXPECT_EQ(counting.texts, 0);
}

TEST_F(CanvasTest, TemplatesThatCantServeAreTold) {
  EXPECT_FALSE(CanvasFactory::Build<TestScreenMV>(GetScene().Root(), "NoSuchMV"));
  // An ASSERT, because the next line reads the first error and needs it to exist.
  ASSERT_EQ(errors.size(), 1u);
  EXPECT_EQ(errors[0], "CanvasBuilder: Unable to load prefab for canvas type: NoSuchMV");
  EXPECT_FALSE(CanvasFactory::Build<TestScreenMV>(GetScene().Root(), "Hud"));  // has another view model
  EXPECT_EQ(errors.size(), 2u);
  // A failed build leaves no half-made objects in the scene.
  EXPECT_TRUE(GetScene().Root().Children().empty());
}

TEST_F(CanvasTest, SafeAreasMoveWhatStandsAtTheEdge) {
  input.screen = {2880, 2250};
  input.safeArea = {0, 0, 2880, 2160};  // a notch of 90 pixels, on a canvas with two pixels for each unit
  Canvas& canvas = Open("Notch");
  const auto& group = *canvas.Object().Find<LayoutGroup>();
  const LayoutRect& fixed = *LayoutRect::Find(*canvas.Object().At("Fixed"));
  // This panel doesn't ask for the canvas scale, so it loses the full 90. Shrinking by 90 and
  // moving down by 45 keeps the lower edge in place and lowers the upper one.
  EXPECT_EQ(fixed.SizeDelta(), (Vector2{0, -90}));
  EXPECT_EQ(fixed.AnchoredPosition(), (Vector2{0, -45}));
  for (int i = 0; i < 2; ++i) Step();  // the scale is known one frame later
  // The third value is the top: 90 pixels are 45 units here, added to the padding of 10 from the
  // template.
  EXPECT_EQ(group.GetPadding(), (Padding{10, 10, 55, 10}));

  input.screen = {2250, 2880};  // the device was turned
  // The notch is now at the left. The group adjusts only its top, so its padding returns to 10 on
  // all sides.
  input.safeArea = {90, 0, 2160, 2880};
  Step();
  EXPECT_EQ(group.GetPadding(), (Padding{10, 10, 10, 10}));
  EXPECT_EQ(fixed.SizeDelta(), (Vector2{0, -90}));  // it keeps its size until the next refresh
}

TEST_F(CanvasTest, TypedTextReachesItsMemberAndNoKeyWatcher) {
  auto facade = CanvasFactory::Build<TestScreenMV>(GetScene().Root(), "Typing");
  facades = {facade.get()};
  TestScreenMV& screen = *facade->canvasMV;
  int closed = 0;
  Connection closes = screen.Closed.Add([&] { ++closed; });
  Frame();
  Tap({960, 540});
  EXPECT_TRUE(input.typing);
  // Five letters, but more than five bytes in UTF-8. The field's limit of 5 has to count letters,
  // or the last one would be lost.
  input.typed = "Zoë B";
  Frame();
  input.typed.clear();
  // The key stays down for three frames and each deletes one letter: B, the space, then the whole
  // ë. That leaves "Zo".
  input.keysDown = {Key::Backspace};
  Frame();
  Frame();
  Frame();
  EXPECT_EQ(screen.statName.Get(), "Zo");
  input.keysDown = {Key::Escape};
  // Escape is sent both ways, to the text field through input and to the canvas through the
  // frame's keys. While the field is being typed in, the key watcher must not see it.
  Frame({}, {Key::Escape});
  EXPECT_EQ(closed, 0);
  input.keysDown.clear();
  Frame();
  EXPECT_FALSE(input.typing);
  // With typing over, the same key reaches the watcher and closes the screen.
  Frame({}, {Key::Escape});
  EXPECT_EQ(closed, 1);
}

}  // namespace
