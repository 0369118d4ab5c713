/*
 * Tests the queue of popups and the small popups themselves. Request sends a popup whose callback
 * writes its name into `closed`, so this string shows which popups ended and in what order, while
 * Shown names the one that is open. Popups requested during a frame or between frames appear with
 * a later Frame, which is why the tests run one or two before they look. The later tests cover
 * what lies in front of popups, such as the loading indicator, videos and store dialogs, and then
 * what the buttons of the small popups do.
 */
#include "GuiFixture.h"

namespace {

class PopupsTest : public GuiFixture {
 protected:
  // With `single` the request is dropped if a popup of that name is open or waiting. The popups
  // share one context, so `question->presses` counts the presses in all of them.
  void Request(const std::string& name, bool single = false) {
    PopupContextParameters popup(question, name, 15, single);
    popup.ClosedCallback = [this, name](const std::any& parameters) {
      EXPECT_EQ(std::any_cast<ContextPointer>(parameters), question);
      EXPECT_NE(Shown(), name) << "the popup must be gone before its callback runs";
      closed += name + " ";
      // Requests a popup from within a callback, while the manager is still busy with closing. If
      // the name is "Second", each one that closes asks for another until the test clears
      // `followedBySecond`.
      if (name == followedBySecond) Request("Second");
    };
    Send<CreatePopupSignal>(popup);
  }
  // The object has the name of its template. Empty if no popup is open.
  std::string Shown() {
    const auto* popup = scene->Root().Find<PopupMV>(false);
    return popup ? popup->Object().name : "";
  }
  void Press(const char* button) { Tap(On<PopupDefaultMV>(button)); }

  std::shared_ptr<TestContext> question = std::make_shared<TestContext>();
  std::string closed;
  std::string followedBySecond;
};

TEST_F(PopupsTest, ComeOneAfterTheOther) {
  Request("First");  // before the GUI exists
  StartGui();
  EXPECT_EQ(Shown(), "First");
  // Of these five requests three remain: "First" is open already and the second "Second" is
  // dropped, but "Third" is requested without `single` and comes twice.
  Request("First", true);
  Request("Second", true);
  Request("Second", true);
  Request("Third");
  Request("Third");
  Frame();
  EXPECT_EQ(Shown(), "First");
  // Escape closes the open popup, and the next one is there within the same frame. The last name
  // is empty because the queue has run out.
  for (const char* next : {"Second", "Third", "Third", ""}) {
    Frame({}, {Key::Escape});
    EXPECT_TRUE(state.isConsumed);
    EXPECT_EQ(Shown(), next);
    Frame();
  }
  EXPECT_EQ(closed, "First Second Third Third ");
  // "First" has been closed by now, so `single` no longer stands in its way.
  Request("First", true);
  Frame();
  EXPECT_EQ(Shown(), "First");
  EXPECT_TRUE(errors.empty()) << errors.front();
}

TEST_F(PopupsTest, AreTakenBackByName) {
  const auto hasPopup = [this] { return context.Get<IGuiWindowQuery>()->HasPopup(); };
  StartGui();
  EXPECT_FALSE(hasPopup());
  followedBySecond = "Second";
  for (const char* name : {"First", "Second", "Third", "Second"}) Request(name);
  EXPECT_TRUE(hasPopup()) << "a popup that waits counts, too";
  Frame();
  Send<ClosePopupSignal>("First");
  EXPECT_EQ(closed, "First ");
  Frame();
  EXPECT_EQ(Shown(), "Second");

  // A popup that is requested in a callback is a new one, even if it has the name of the closed one.
  Send<ClosePopupSignal>("Second");
  // Both popups named "Second" end, the open one and the one still waiting behind "Third". Their
  // callbacks request two new ones, which this signal must leave alone, or it would go on without
  // end.
  EXPECT_EQ(closed, "First Second Second ");
  followedBySecond.clear();
  // "Third" is next, then the two new popups, which a single signal closes together.
  for (const char* next : {"Third", "Second"}) {
    Frame();
    EXPECT_EQ(Shown(), next);
    Send<ClosePopupSignal>(std::string(next));
  }
  EXPECT_FALSE(hasPopup());
  // Nothing of that name is left, so no callback may run again.
  Send<ClosePopupSignal>("Second");
  EXPECT_EQ(closed, "First Second Second Third Second Second ");
}

TEST_F(PopupsTest, ThoseThatCantBeShownEndAtOnce) {
  StartGui();
  Request("NoSuchPopup");
  Request("Second");
  Frame();
  // The callback runs even though nothing was shown, so whoever waits for an answer gets one. The
  // error is reported once and the queue goes on.
  EXPECT_EQ(closed, "NoSuchPopup ");
  ASSERT_EQ(errors.size(), 1u);
  EXPECT_EQ(errors[0], "CanvasBuilder: Unable to load prefab for canvas type: NoSuchPopup");
  Frame();
  EXPECT_EQ(Shown(), "Second");
}

TEST_F(PopupsTest, AButtonWorksOnceAndMayAskForMore) {
  followedBySecond = "First";
  StartGui();
  Request("First");
  // Waits by hand instead of using Tap, because this test sends the frames of a touch one by one.
  Frames(0.4f);
  const Vector2 yes = On<PopupDefaultMV>("Yes");
  Frame({yes, TouchPhase::Began});
  Frame({yes, TouchPhase::Ended});
  EXPECT_EQ(question->presses, 1);
  EXPECT_EQ(closed, "First ");
  EXPECT_EQ(Shown(), "Second");
  // "Second" has its button at the same place by now. A touch that didn't begin there must not
  // press it.
  Frame({yes, TouchPhase::Ended});  // some devices report the end again
  EXPECT_EQ(question->presses, 1);
}

// ---- In front of everything

TEST_F(PopupsTest, NothingCanBePressedAgainWhileTheStoreIsAsked) {
  StartGui();
  // Replaces the function of the button: it opens the loading indicator, as a purchase would,
  // before the popup closes.
  question->Press = [this] {
    ++question->presses;
    Send<OpenLoadingIndicatorScreenSignal>(20.f);
  };
  Request("First");
  followedBySecond = "First";
  Frame();
  Frame();
  const Vector2 yes = On<PopupDefaultMV>("Yes");
  // The first tap presses the button in "First", whose end brings up "Second". The other two hit
  // the same place there, but the indicator is in front and holds them back, as it does Escape.
  for (int i = 0; i < 3; ++i) Tap(yes);
  Frame({}, {Key::Escape});
  EXPECT_EQ(question->presses, 1);
  EXPECT_EQ(Shown(), "Second");
  // Up to here less than a second has passed, so the indicator closes because of this signal and
  // not because its time is up.
  Send<CloseLoadingIndicatorScreenSignal>();
  Tap(yes);
  EXPECT_EQ(question->presses, 2);
}

TEST_F(PopupsTest, VideosRunOverThePopupThatAskedForThem) {
  StartGui();
  Request("First");
  Frame();
  std::string watched;
  Send<ShowVideoPlaceholderSignal>([&](bool toItsEnd) { watched += toItsEnd ? "yes " : "no "; });
  Frame();
  const auto* video = scene->Root().Find<PopupAdPlaceholderMV>();
  ASSERT_TRUE(video);
  EXPECT_EQ(video->durationString.Get(), "5");
  // The popup below still exists but must not get the tap. Escape is consumed as well, yet closes
  // neither of the two.
  Press("Yes");
  Frame({}, {Key::Escape});
  EXPECT_TRUE(state.isConsumed);
  EXPECT_EQ(closed, "");
  Frames(5.5f);
  EXPECT_TRUE(IsShown<PopupAdPlaceholderMV>());
  // By now 5.85 seconds have passed: 0.02 for the first frame, 0.31 for the tap, 0.02 for Escape
  // and 5.5 here. The last number is still showing, and the video ends within the next second.
  EXPECT_EQ(video->durationString.Get(), "1");
  Frames(1);
  EXPECT_FALSE(IsShown<PopupAdPlaceholderMV>());
  EXPECT_EQ(watched, "yes ");
  Press("Yes");
  EXPECT_EQ(closed, "First ");
}

TEST_F(PopupsTest, TheStoreAsksOnceForEachPurchase) {
  StartGui();
  StoreProduct gems{"Package.HardCurrency01"};
  gems.localizedPriceText = "$1.99";
  std::string answers;
  const std::function<void(bool)> answer = [&](bool bought) { answers += bought ? "bought " : "cancelled "; };
  Send<OpenLoadingIndicatorScreenSignal>(20.f);
  // Equal requests aren't merged: three dialogs come one after the other, in front of the loading
  // indicator, and each gives its own answer.
  for (int i = 0; i < 3; ++i) Send<ShowStoreDialogSignal>(gems, answer);
  Frame();
  Frame();
  EXPECT_EQ(scene->Root().Find<StoreDialogMV>()->Price.Get(), "$1.99");
  Tap(On<StoreDialogMV>("Buy"));
  EXPECT_EQ(answers, "bought ");
  Tap(On<StoreDialogMV>("Cancel"));
  // Escape counts as cancelling, so the third request gets an answer, too.
  Frame({}, {Key::Escape});
  EXPECT_EQ(answers, "bought cancelled cancelled ");
  Frame();
  EXPECT_FALSE(IsShown<StoreDialogMV>());
}

// ---- The small ones

TEST_F(PopupsTest, QuittingSavesFirst) {
  StartGui();
  Send<CreatePopupSignal>(PopupParameters<PopupQuitApplicationMV>({}, 110));
  Send<CreatePopupSignal>(PopupParameters<PopupResetProgressMV>({}, 1));
  Frame();
  Frame();
  Tap(On<PopupQuitApplicationMV>("Accept"));
  EXPECT_EQ(profileController.done, std::vector<std::string>{"saved at once"});
  // Reads the flag and clears it, so that the check at the end sees only what the reset did.
  EXPECT_TRUE(std::exchange(application.quit, false));
  Tap(On<PopupQuitApplicationMV>("Decline"));
  Frame();
  Tap(On<PopupResetProgressMV>("Accept"));
  EXPECT_EQ(profileController.done.back(), "reset");
  EXPECT_TRUE(application.quit);
}

TEST_F(PopupsTest, AFullDiskIsToldOnce) {
  StartGui();
  profileSignals.DiskFull.Dispatch();
  profileSignals.DiskFull.Dispatch();
  Frame();
  Frame();
  Tap(On<PopupDiskFull>("Confirm"));
  Frame();
  EXPECT_FALSE(IsShown<PopupDiskFull>());
  // A second popup would have added another "open".
  EXPECT_EQ(sounds.played, (std::vector<std::string>{"open", "close"}));
}

TEST_F(PopupsTest, StarsFillUpToTheChosenOne) {
  StartGui();
  Send<CreatePopupSignal>(PopupParameters<PopupRateAppMV>({}, 1));
  Frame();
  Frame();
  // Counts the stars that have exactly the colour of a full one.
  const auto full = [this] {
    int count = 0;
    for (RatingStar* star : scene->Root().FindAll<RatingStar>())
      if (star->Object().Get<Image>()->tint == Color{1, 201 / 255.f, 60 / 255.f, 1}) ++count;
    return count;
  };
  Tap(On<PopupRateAppMV>("Submit"));  // the player hasn't chosen any stars yet
  EXPECT_EQ(full(), 0);
  Tap(On<PopupRateAppMV>("Star3"));
  EXPECT_EQ(full(), 3);
  Tap(On<PopupRateAppMV>("Star1"));
  EXPECT_EQ(full(), 1);
  Tap(On<PopupRateAppMV>("Star4"));
  EXPECT_TRUE(IsShown<PopupRateAppMV>());
  Tap(On<PopupRateAppMV>("Submit"));
  EXPECT_FALSE(IsShown<PopupRateAppMV>());
  // Only the last choice is sent, and only once; the early tap on "Submit" without stars has sent
  // nothing.
  EXPECT_EQ(application.ratings, std::vector<int32_t>{4});
}

TEST_F(PopupsTest, TheSurveySpeaksGermanAndCanBeHidden) {
  int hidden = 0;
  // Kept in a variable so that it lasts until the test ends. It is destroyed before `hidden`,
  // which its listener changes.
  auto connection = context.Get<SurveyDontShowAgainSetSignal>()->Add([&] { ++hidden; });
  StartGui();
  // Dutch has no page of its own here and falls back to the general one.
  for (const auto& [language, page] : {std::pair(Language::German, "umfrage"), {Language::Dutch, "survey"}}) {
    localization.LoadLanguage(language);
    Send<OpenSurveyScreenSignal>();
    Frame();
    Frame();
    Tap(On<PopupSurveyMV>("Feedback"));
    EXPECT_EQ(application.opened.back(), page);
  }
  Frames(0.1f);
  // The survey may be closed by now or still be open; the checks below must hold in both cases.
  if (IsShown<PopupSurveyMV>()) Tap(On<PopupSurveyMV>("DontShow"));
  EXPECT_TRUE(profile.profile.hideSurveyButton);
  EXPECT_GT(hidden, 0);
}

}  // namespace
