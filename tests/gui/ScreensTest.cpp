/*
 * Tests how screens open, close, cover each other and share touches with the playfield, and how
 * floating messages rise over the places where money is gained. ScreensTest registers three screen
 * signals in its constructor, before a test calls StartGui; the tests then send signals, run
 * frames and search the scene for what is shown. Tap tells whether a touch was left for the
 * playfield, while the press counters tell which screen took it. MessagesTest raises messages
 * through MoneyGained or SpawnFloatingMessageSignal and reads text, position and zoom back from
 * the scene.
 */
#include "GuiFixture.h"
#include "architecture/items/Resources.h"
#include "gui/AnimatedTransition.h"
#include "playfield/OverlayMesh.h"

namespace {

class ScreensTest : public GuiFixture {
 protected:
  ScreensTest() {
    AddScreen<OpenTestScreenSignal>(context, &TestScreenMV::AttachTo);
    // With enabledFirst the number that was sent survives: 8 is still 8 below, while the
    // registration above ends with 0 after 7 was sent.
    AddScreen<OpenOtherScreenSignal>(context, &TestScreenMV::AttachTo,
                                     {.name = "OtherScreenMV", .isWindow = false, .enabledFirst = true});
    // Combines a tutorial state to wait for with a template that does not exist, so one
    // registration serves both checks of TheTutorialHoldsSomeBack.
    AddScreen<OpenLateScreenSignal, TestScreenMV>(context,
                                                  [](TestScreenMV& screen, int number) { screen.number = number; },
                                                  {.from = TutorialState::CranePurchase, .name = "NoSuchScreenMV"});
    closings = context.Get<AllUiScreensClosedSignal>()->Add([this] { ++allClosed; });
  }
  TestScreenMV* Screen(const char* name) {
    // With false the search leaves out hidden objects, so the result is null for a screen that is
    // merely switched off as well.
    for (TestScreenMV* screen : scene->Root().FindAll<TestScreenMV>(false))
      if (screen->Object().name == name) return screen;
    return nullptr;
  }
  // Callers run at least one frame after opening the screen, so that the layout is up to date when
  // the centre is read. The model must have a control named "Press", as the result of FindNamed is
  // dereferenced.
  Vector2 PressOn(const Component& model) {
    return LayoutRect::Of(*FindNamed(model.Object(), "Press")).ScreenArea().Center();
  }
  bool HasWindow() { return context.Get<IGuiWindowQuery>()->HasOpenedWindow(); }

  int allClosed = 0;
  Connection closings;
};

TEST_F(ScreensTest, OpeningOneClosesTheOthers) {
  Send<OpenTestScreenSignal>(1);  // has no effect before the GUI exists
  StartGui();
  EXPECT_TRUE(sounds.played.empty());
  EXPECT_FALSE(HasWindow());
  // Starting again from zero keeps out whatever was dispatched while the GUI started; the next
  // opening must add exactly one.
  allClosed = 0;
  Send<OpenTestScreenSignal>(7);
  EXPECT_EQ(allClosed, 1);
  EXPECT_TRUE(HasWindow());
  EXPECT_EQ(Screen("TestScreenMV")->number, 0) << "enabling comes after attaching";
  Send<OpenOtherScreenSignal>(8);
  EXPECT_FALSE(Screen("TestScreenMV"));
  EXPECT_EQ(Screen("OtherScreenMV")->number, 8);
  // The two queries differ here because of isWindow = false: the screen counts as opened, but not
  // as a window.
  EXPECT_FALSE(HasWindow());
  EXPECT_TRUE(context.Get<IGuiWindowQuery>()->HasOpenedScreen());

  auto menu = std::make_shared<TestContext>();
  Send<OpenUiScreenSignal>("ShopMenu", menu);
  EXPECT_TRUE(Screen("OtherScreenMV")) << "OpenUiScreenSignal must not close other screens";
  EXPECT_TRUE(HasWindow());
  Send<CloseUIScreenSignal>("OtherScreenMV");
  EXPECT_FALSE(Screen("OtherScreenMV"));
  EXPECT_TRUE(HasWindow());
  Send<CreateUiScreenSignal>("ShopMenu", menu);
  EXPECT_FALSE(HasWindow());
  // The whole list is compared: three screens were opened but two sounds are heard, and closing
  // has left no sound of its own.
  EXPECT_EQ(sounds.played, (std::vector<std::string>{"open", "open"}));
}

TEST_F(ScreensTest, TheTutorialHoldsSomeBack) {
  StartGui();
  ASSERT_EQ(errors.size(), 1u) << "the missing template is reported once";
  Send<OpenTestScreenSignal>(1);
  // In this state the signal must be ignored as a whole. If it closed the other screens before
  // looking at the tutorial, the test screen would be gone.
  profile.profile.tutorialState = TutorialState::GatherMoneyUntilCanBuyCrane;
  for (int i = 0; i < 2; ++i) Send<OpenLateScreenSignal>(1);
  EXPECT_TRUE(Screen("TestScreenMV"));
  profile.profile.tutorialState = TutorialState::CranePurchase;
  // Now the tutorial permits the screen, but its template is missing. The open screen must stay,
  // and the error from the start is not reported again.
  Send<OpenLateScreenSignal>(1);
  EXPECT_TRUE(Screen("TestScreenMV"));
  EXPECT_EQ(errors.size(), 1u);
}

TEST_F(ScreensTest, NothingPassesThroughAnOpenScreen) {
  StartGui();
  auto hud = std::make_shared<TestContext>();
  int escapes = 0;
  hud->Close = [&] { ++escapes; };
  Send<OpenHudSignal>("Hud", hud);
  Frame();
  EXPECT_FALSE(Tap({960, 540}));
  EXPECT_EQ(hud->presses, 1);
  EXPECT_TRUE(Tap({10, 10})) << "touches beside the HUD's controls are for the playfield";

  Send<OpenTestScreenSignal>(1);
  Frame();
  const Vector2 press = PressOn(*Screen("TestScreenMV"));
  EXPECT_FALSE(Tap(press));
  // The same point reached the playfield while only the HUD was shown. No control lies there, yet
  // the open screen holds the touch back.
  EXPECT_FALSE(Tap({10, 10}));
  EXPECT_EQ(Screen("TestScreenMV")->presses, 1);
  auto shop = std::make_shared<TestContext>();
  auto vip = std::make_shared<TestContext>();
  Send<OpenUiScreenSignal>("VipMenu", vip);
  Send<OpenUiScreenSignal>("ShopMenu", shop);
  // The count of three open screens further down also shows that opening it again does not add a
  // second one.
  Send<OpenUiScreenSignal>("VipMenu", vip);  // opened again, it is in front again
  Frame();
  Tap(press);
  EXPECT_EQ(vip->presses, 1);
  // These two are the earlier presses, one on the HUD and one on the test screen; the shop has
  // none.
  EXPECT_EQ(shop->presses + Screen("TestScreenMV")->presses + hud->presses, 2);

  // Escape closes one screen after the other, and reaches the HUD at last.
  vip->Close = [this] { Send<CloseUIScreenSignal>("VipMenu"); };
  shop->Close = [this] { Send<CloseUIScreenSignal>("ShopMenu"); };
  for (int open = 3; open >= 0; --open) {
    // The HUD is a DefaultMV too and is taken off by the - 1. At first this is 1 + 3 - 1 = 3, for
    // the test screen, the HUD and the two menus. After three Escapes it is 0 + 1 - 1 = 0, and the
    // fourth goes to hud->Close.
    EXPECT_EQ(IsShown<TestScreenMV>() + scene->Root().FindAll<DefaultMV>(false).size() - 1, size_t(open));
    EXPECT_EQ(escapes, 0);
    Frame({}, {Key::Escape});
  }
  EXPECT_EQ(escapes, 1);
}

// The end of a touch may be reported twice while the press closes a screen.
TEST_F(ScreensTest, APressNeverCountsTwice) {
  StartGui();
  auto shop = std::make_shared<TestContext>();
  Send<OpenTestScreenSignal>(1);
  Send<OpenUiScreenSignal>("ShopMenu", shop);
  // Gives the shop time to accept presses, since a screen that has just opened ignores them at
  // first.
  Frames(0.3f);
  const Vector2 press = PressOn(*Screen("TestScreenMV"));
  // Replaces the context's own handler and so has to count by itself. While the press is still
  // being handled, it closes the pressed screen and opens another with a control at the same
  // point, where the second end of the touch could land.
  shop->Press = [&] {
    ++shop->presses;
    Send<CloseAllUiScreensSignal>();
    Send<OpenTestScreenSignal>(2);
  };
  Frame({press, TouchPhase::Began});
  Frame({press, TouchPhase::Ended});
  Frame({press, TouchPhase::Ended});
  EXPECT_EQ(shop->presses, 1);
  EXPECT_EQ(Screen("TestScreenMV")->presses, 0);
  // The one error is the missing template reported at the start.
  EXPECT_EQ(errors.size(), 1u);
}

// The second tap of a double tap must not press a control of the screen that the first tap has opened.
TEST_F(ScreensTest, TheSecondTapOfTwoIsNotForWhatTheFirstHasOpened) {
  StartGui();
  // Opened just to learn where its button lies, and closed again before the HUD gets a control at
  // the same point.
  Send<OpenTestScreenSignal>(1);
  Frame();
  const Vector2 press = PressOn(*Screen("TestScreenMV"));
  Send<CloseAllUiScreensSignal>();
  auto hud = std::make_shared<TestContext>();
  hud->Press = [this] { Send<OpenTestScreenSignal>(1); };
  Send<OpenHudSignal>("Hud", hud);
  Frames(1);
  state = {};
  // The first tap hits the HUD and opens the screen. The other two follow within a few frames and
  // land on the new screen's button, so its counter must stay at 0 in all three passes.
  for (int taps = 0; taps < 3; ++taps) {
    Frame({press, TouchPhase::Began});
    Frame({press, TouchPhase::Ended});
    ASSERT_TRUE(Screen("TestScreenMV"));
    EXPECT_EQ(Screen("TestScreenMV")->presses, 0);
  }
  // After this wait the same tap counts, which shows that the taps above were refused for their
  // time and not for their place.
  Frames(0.3f);
  Frame({press, TouchPhase::Began});
  Frame({press, TouchPhase::Ended});
  EXPECT_EQ(Screen("TestScreenMV")->presses, 1);
}

TEST_F(ScreensTest, TheLoadingIndicatorWaitsForTheLongestTime) {
  StartGui();
  // A shorter request must not cut a longer one short: after about 1.5 seconds the indicator is
  // still there, although 0.5 has long passed, and after about 2.1 it is gone.
  Send<OpenLoadingIndicatorScreenSignal>(2.f);
  Send<OpenLoadingIndicatorScreenSignal>(0.5f);
  Frame();
  EXPECT_FALSE(Tap({960, 540}));
  Frames(1.5f);
  EXPECT_TRUE(IsShown<LoadingIndicatorScreenMV>());
  EXPECT_FALSE(HasWindow());
  Frames(0.6f);
  EXPECT_FALSE(IsShown<LoadingIndicatorScreenMV>());
}

TEST_F(ScreensTest, TheBlockerKeepsThePlayfieldFromTouches) {
  StartGui();
  EXPECT_TRUE(Tap({960, 540}));
  Send<ScreenOverlayBlockerChangeStateSignal>(true);
  Frames(0.3f);
  EXPECT_FALSE(Tap({960, 540}));
  Frames(0.3f);
  // Touches pass again one frame later, while the alpha checked below is still above 0. The
  // blocking follows the switch and not the fading.
  Send<ScreenOverlayBlockerChangeStateSignal>(false);
  Frame();
  EXPECT_TRUE(Tap({960, 540}));
  EXPECT_GT(scene->Root().Find<CanvasGroup>()->Alpha(), 0);
}

TEST_F(ScreensTest, OverlaysFollowTheScreens) {
  StartGui();
  auto hud = std::make_shared<TestContext>();
  // The overlay is built by hand instead of through a screen signal. It gets its context before
  // OverlayUICreatedSignal announces it, so that listeners find it complete.
  const std::shared_ptr<ICanvasFacade> overlay =
      CanvasFactory::Build<DefaultMV>(scene->Root(), "Hud", ScreenSpaceType::Camera);
  ContextHolder::Of(overlay->GetCanvas()->Object()).SetContext(hud);
  Send<OverlayUICreatedSignal>(overlay);
  Frame();
  EXPECT_FALSE(Tap({960, 540}));
  EXPECT_EQ(hud->presses, 1);
  Send<OpenTestScreenSignal>(1);
  Tap({960, 540});
  EXPECT_EQ(hud->presses, 1);
  Send<CloseAllUiScreensSignal>();
  // All screens are closed by now, so the overlay alone could still take the touch.
  Send<SetViewsActiveSignal>(false);
  EXPECT_TRUE(Tap({960, 540}));
}

TEST_F(ScreensTest, ATransitionCallsBackWhenNothingCanBeSeen) {
  StartGui();
  const auto transition = context.Get<IAnimatedTransitionMediator>();
  const long others = frames.Count();
  int covered = 0;
  // Starts the next transition from within the callback of the first, and without a callback. This
  // must neither run the function a second time nor fail on the empty one.
  transition->StartTransition([&] {
    ++covered;
    Send<CloseAllUiScreensSignal>();
    transition->StartTransition(nullptr);
  });
  // Touches are held back from early on, before the callback has run.
  Frames(0.1f);
  EXPECT_FALSE(Tap({960, 540}));
  EXPECT_EQ(covered, 0);
  Frames(0.1f);
  EXPECT_EQ(covered, 1);
  EXPECT_FALSE(Tap({960, 540}));
  Frames(2);
  EXPECT_EQ(covered, 1);
  EXPECT_TRUE(Tap({960, 540}));
  EXPECT_EQ(frames.Count(), others) << "a finished transition must not run every frame";
}

// ---- Floating messages

class MessagesTest : public GuiFixture {
 protected:
  // The gain carries the address of cash, so a test picks the currency by changing cash.asset
  // before the call.
  void Gain(int64_t amount, MoneyGainType type = MoneyGainType::TruckDelivery, Vector2 place = {3, 2}) {
    economy.MoneyGained.Dispatch({amount, &cash, 0, place, type});
  }
  // Leaves out instances that are hidden and wait for their next use. The checks by index rely on
  // the older message coming first.
  std::vector<Text*> Messages() {
    std::vector<Text*> shown;
    for (auto* message : scene->Root().FindAll<FloatingMessageInstance>(false))
      shown.push_back(message->Object().Find<Text>());
    return shown;
  }
  ResourceDefinition cash{1};
};

TEST_F(MessagesTest, RiseOverTheirPlaceAndAreUsedAgain) {
  cash.asset = "Currency_Soft";
  StartGui();
  Gain(0);
  Frame();
  EXPECT_TRUE(Messages().empty());
  Gain(1);
  Gain(12'345'678'901, MoneyGainType::TrainManualPlacedFull);
  // A frame of no duration shows the messages without moving them, so their first position and
  // zoom can be compared exactly.
  Frame({}, {}, 0);
  ASSERT_EQ(Messages().size(), 2u);
  EXPECT_EQ(Messages()[0]->text, "+$1");
  EXPECT_EQ(Messages()[1]->text, "Perfect load!\n+$12345678901");
  LayoutRect& message = LayoutRect::Of(*Messages()[0]->Object().Parent());
  EXPECT_EQ(message.ScreenPosition(), (Vector2{300, 250}));
  EXPECT_EQ(message.zoom, 1);
  SavePicture("FloatingMessages");
  // After 1.6 seconds the message has climbed from 250 to 290, grown from 1 to about 1.33 and
  // faded below half; another 0.2 ends it.
  Frames(1.6f);
  EXPECT_NEAR(message.ScreenPosition().y, 290, 0.1f);
  EXPECT_NEAR(message.zoom, 1.33f, 0.01f);
  EXPECT_LT(message.alpha, 0.5f);
  Frames(0.2f);
  EXPECT_TRUE(Messages().empty());

  cash.asset = "Currency_TropicalIsland";
  Gain(50);
  Frame();
  ASSERT_EQ(Messages().size(), 1u);
  EXPECT_EQ(Messages()[0]->text, "+50");
  Frames(1.8f);

  Send<SpawnFloatingMessageSignal>("No_Such_Text", Vector2{});
  Send<SpawnFloatingMessageSignal>("PerfectFill", Vector2{});
  Frame();
  ASSERT_EQ(Messages().size(), 1u);
  EXPECT_EQ(Messages()[0]->text, "Perfect load!");
  // This count includes hidden instances. Four messages have been shown, but at most two at once,
  // so the later two must have used the first two instances again.
  EXPECT_EQ(scene->Root().FindAll<FloatingMessageInstance>().size(), 2u);
  EXPECT_TRUE(errors.empty()) << errors.front();
}

// Messages come close together when trucks of neighbouring lanes are paid.
TEST_F(MessagesTest, DoNotCoverEachOther) {
  cash.asset = "Currency_Soft";
  StartGui();
  Frame();
  for (int lane = 0; lane < 5; ++lane) {
    // The places run from x = 3 to 7.12, with one short text among long ones. The waits after
    // lanes 1 and 3 let the messages start at different times, and so stand at different heights.
    Gain(lane == 2 ? 7 : 1500000, MoneyGainType::TruckDelivery, {3 + 1.03f * float(lane), 2});
    if (lane % 2) Frames(0.2f);
  }
  SavePicture("FloatingMessagesOfNeighbours");
  ASSERT_EQ(Messages().size(), 5u);
  // Time advances in the loop's increment, so the first comparison is made before any of it
  // passes. With b < a each pair is checked once, which makes ten pairs for five messages.
  for (int i = 0; i < 12; ++i, Frames(0.1f)) {
    const auto messages = scene->Root().FindAll<FloatingMessageInstance>(false);
    for (size_t a = 0; a < messages.size(); ++a)
      for (size_t b = 0; b < a; ++b) {
        const Rectangle one = LayoutRect::Of(messages[a]->Object()).ScreenArea();
        const Rectangle other = LayoutRect::Of(messages[b]->Object()).ScreenArea();
        ASSERT_FALSE(one.Overlaps(other)) << "messages " << b << " and " << a << " after step " << i;
      }
  }
}

}  // namespace
