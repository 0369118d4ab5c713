#include "HudFixture.h"
#include "app/developer/AutoUpgrader.h"
#include "app/developer/FpsCounter.h"
#include "architecture/CanvasFactory.h"
#include "playfield/OverlayMesh.h"

namespace {

class DeveloperMenuTest : public HudFixture {
 protected:
  DeveloperMenuTest() {
    StartHud();
    context.Get<ILocalizationController>()->LoadLanguage(Language::German);
    popup = CanvasFactory::Build<PopupMV, PopupDevMenuMV>(scene.Root());
    menu = popup->canvasDerivedMV.Get();
    menu->Initialize(std::function<void()>([this] { ++hidden; }));
    closes = menu->Completed.Add([this] { ++closed; });
  }
  // Owns the canvas that menu points into, so menu is valid as long as this is. The connection to
  // the menu's Completed is declared after it and is therefore destroyed before it.
  std::unique_ptr<CanvasFacadeDerived<PopupMV, PopupDevMenuMV>> popup;
  PopupDevMenuMV* menu;
  int hidden = 0;
  int closed = 0;
  Connection closes;
};

TEST_F(DeveloperMenuTest, AmountsAreClampedToWhatAStockCanHold) {
  constexpr int64_t most = std::numeric_limits<int64_t>::max();
  // The second value is the amount to be added, or -1 where the text must be refused.
  const std::pair<const char*, int64_t> amounts[] = {{"1,000", 1000},
                                                     {"10000000000", 10'000'000'000},
                                                     {"0", 0},
                                                     {"-5", 0},
                                                     {"99999999999999999999999", most},
                                                     {"", -1},
                                                     {"-", -1},
                                                     {"many", -1},
                                                     {"5x", -1}};
  for (const auto& [text, credited] : amounts) {
    // Starting at -1 keeps the largest amount from overflowing. "1,000" ends at 999, and a refused
    // text leaves -1.
    economy.money = -1;
    menu->AddMoneyString = std::string(text);
    menu->AddMoney();
    EXPECT_EQ(economy.money, credited < 0 ? -1 : credited - 1) << text;
  }
}

TEST_F(DeveloperMenuTest, TimeAndTutorialFollowTheButtons) {
  std::vector<float> scales;
  // Five presses go once round the speeds and end at normal speed.
  for (int i = 0; i < 5; ++i) {
    menu->TimeSpeedChange();
    scales.push_back(time.scale);
  }
  EXPECT_EQ(scales, (std::vector<float>{2, 10, 50, 100, 1}));
  // A scale that is not among the menu's steps leads on to 2.
  time.scale = 3;
  menu->ModelUpdate(0);
  menu->TimeSpeedChange();
  EXPECT_EQ(time.scale, 2);

  menu->IncreaseTime();
  EXPECT_EQ(menu->TimeModificationString.Get(), "00:01:59:00");
  menu->ResetTime();
  EXPECT_EQ(saved.debuggingTimeModificationTicks, 0);

  membership.speed = 2;
  menu->ActivateSubscription();
  EXPECT_FALSE(membership.HasActiveSubscription());

  tutorial.state = TutorialState::CargoDrag;
  menu->CompleteTutorial();
  EXPECT_TRUE(tutorial.IsHudUnlocked());
  menu->SwitchToLocation2();
  EXPECT_EQ(location->ActiveLocationIndex(), 2);
  // Of all the buttons used so far in this test, just one has completed the menu.
  EXPECT_EQ(closed, 1);
  menu->HideDevMenu();
  EXPECT_EQ(hidden, 1);
}

TEST_F(DeveloperMenuTest, FrameRateAndAutoUpgradeAreSwitchedOnAndOff) {
  menu->SwitchFpsCounter();
  // Without any elapsed time there is no rate to compute; the label must show zeros instead of the
  // result of a division by zero.
  time.unscaledDelta = 0;
  Frame();
  EXPECT_EQ(scene.Root().Find<FpsCounter>()->Label.Get(), "0.0 ms (0 fps)");
  menu->SwitchFpsCounter();
  EXPECT_FALSE(scene.Root().Find<FpsCounter>());

  // Initializing fills the empty field with its default again, and must also manage without a
  // callback.
  menu->AutoUpgradeSpeedInMillisecondsString = std::string();
  menu->Initialize({});  // the menu is opened again
  EXPECT_EQ(menu->AutoUpgradeSpeedInMillisecondsString.Get(), "500");
  menu->ToggleAutoUpgrade();
  Frame();
  menu->ToggleAutoUpgrade();
  EXPECT_FALSE(scene.Root().Find<AutoUpgrader>());
  Frame();
  // The notices about starting and stopping arrive in errors too. They are expected here and are
  // cleared once compared.
  EXPECT_EQ(errors, (std::vector<std::string>{"Auto Upgrade started!", "Auto Upgrade stopped!"}));
  errors.clear();
}

TEST_F(DeveloperMenuTest, OverlaysCanBeHidden) {
  const auto shade = CreateOverlayMesh(scene.Root());
  shade->visible = true;
  menu->HideOverlays();
  EXPECT_FALSE(shade->visible);
  EXPECT_EQ(closed, 1);
}

TEST_F(DeveloperMenuTest, AllIsReadable) {
  // Narrower than the 1920 by 1080 of the fixture, which leaves the texts less room.
  input.screen = {1440, 1080};
  // The popup is updated by hand, 14 times 0.02 or 0.28 seconds in all, and the canvases are
  // refreshed after each step, so that the texts are measured in their final layout.
  for (int i = 0; i < 14; ++i) {
    Frame();
    popup->Update(0.02f);
    Canvas::RefreshAll(scene);
  }
  for (Text* text : popup->GetCanvas()->Object().FindAll<Text>(false)) EXPECT_TRUE(text->Fits()) << text->text;
  SavePicture("DevMenu");
}

}  // namespace
