/*
 * Drives the settings screen through its buttons and methods, and checks what it changes in the
 * profile, the language, the sign-in state and other menus. The constructor starts the GUI and
 * opens the screen, so each test begins with it shown. A test that changes the profile, the
 * settings or a service calls Open again, so that the screen takes up the new values. Effects are
 * gathered in lists and strings, which lets the tests compare their order and number as well.
 */
#include "GuiFixture.h"

namespace {

class SettingsTest : public GuiFixture {
 protected:
  SettingsTest() {
    StartGui();
    // Shares one list with the played sounds, so that their order can be checked. Effects alone
    // give "effects ", music alone gives "music", and with both off the entry is empty.
    connections += context.Get<SoundStateChangedSignal>()->Add([this](bool effects, bool music) {
      sounds.played.push_back(std::string(effects ? "effects " : "") + (music ? "music" : ""));
    });
    Open();
  }
  // Clears the sounds last, so that a test does not see those of the opening. The screen is looked
  // up anew each time; a pointer from before the call should not be used afterwards.
  SettingsScreenMV& Open() {
    Send<OpenSettingsScreenSignal>();
    Frame();
    sounds.played.clear();
    return *(screen = scene->Root().Find<SettingsScreenMV>());
  }
  void Press(const char* button) { Tap(On<SettingsScreenMV>(button)); }

  SettingsScreenMV* screen = nullptr;
  Connections connections;
};

TEST_F(SettingsTest, SwitchesActAtOnce) {
  profile.profile.sfxEnabled = profile.profile.musicEnabled = true;
  Open();
  EXPECT_TRUE(screen->SfxEnabled);
  screen->OnSFXSwitched();
  screen->OnMusicSwitched();
  EXPECT_FALSE(profile.profile.sfxEnabled || profile.profile.musicEnabled || screen->SfxEnabled);
  // Switching the effects off leaves "music", and switching the music off as well leaves "". Each
  // change is announced before its click is played.
  EXPECT_EQ(sounds.played, (std::vector<std::string>{"music", "click", "", "click"}));
  EXPECT_EQ(profileController.done, (std::vector<std::string>{"saved", "saved"}));
}

TEST_F(SettingsTest, LanguagesFollowEachOtherInACircle) {
  EXPECT_EQ(screen->LanguageString.Get(), "English");
  // English and Swedish are neighbours across the end of the circle. From Swedish, two steps
  // forward pass English and reach German; each of the three presses saves the profile.
  Press("Previous");
  EXPECT_EQ(localization.GetLanguage(), Language::Swedish);
  EXPECT_EQ(screen->LanguageString.Get(), "Swedish");
  Press("Next");
  Press("Next");
  EXPECT_EQ(localization.GetLanguage(), Language::German);
  EXPECT_EQ(profileController.done.size(), 3u);
}

TEST_F(SettingsTest, SigningInWaitsForItsAnswer) {
  controls.values[ControlTypes::AuthenticationGoogleEnabled] = 1;
  authentication.isAvailable = false;
  EXPECT_FALSE(Open().IsGooglePlayAvailable);
  authentication.isAvailable = true;
  EXPECT_TRUE(Open().IsGooglePlayAvailable);
  // Runs while the signal is being sent, so the screen must have disabled signing in before it
  // dispatches.
  connections +=
      context.Get<ExecuteAuthenticationSignal>()->Add([this] { EXPECT_FALSE(screen->AuthenticationEnabled); });
  Press("SignIn");
  EXPECT_TRUE(screen->AuthenticationChangingEnabled);
  EXPECT_FALSE(screen->AuthenticationEnabled || screen->SignOutEnabled);
  authentication.isSignedIn = true;
  Send<AuthenticationStateChangedSignal>();
  EXPECT_TRUE(screen->SignOutEnabled);
  EXPECT_FALSE(screen->AuthenticationChangingEnabled);
  // The state may change at once, while the signal is still being sent.
  connections += context.Get<ExecuteSignOutSignal>()->Add([this] {
    authentication.isSignedIn = false;
    Send<AuthenticationStateChangedSignal>();
  });
  Frame();
  Press("SignOut");
  EXPECT_TRUE(screen->AuthenticationEnabled);
}

TEST_F(SettingsTest, ButtonsLeadElsewhere) {
  std::string opened;
  connections += context.Get<OpenChangeNameSignal>()->Add([&] { opened += "name "; });
  connections += context.Get<ContactSupportSignal>()->Add([&] { opened += "support "; });
  connections += context.Get<OpenSupportCodeRequestPopupSignal>()->Add([&] { opened += "code "; });
  connections += context.Get<OpenRevokeGDPRPopupSignal>()->Add([&] { opened += "consent "; });
  // A different sender adds nothing, and the comparison of the whole string below then fails.
  connections += context.Get<OpenSubscriptionMenuSignal>()->Add([&](SubscriptionMenuSender sender) {
    opened += sender == SubscriptionMenuSender::Settings ? "membership " : "";
  });
  Press("Accept");
  EXPECT_TRUE(various.consent && screen->IsGDPRAccepted && !screen->IsGDPRRejected);
  EXPECT_EQ(analytics.events, std::vector<std::string>{"GDPR_ConsentWindow_Accepted"});
  // Each of these buttons closes the screen, hence the Open in every pass. The four pages further
  // down leave it open, so one Open serves them all.
  for (const char* button : {"ChangeName", "Support", "SupportCode", "Reject", "Membership"}) {
    Open();
    Press(button);
    EXPECT_FALSE(IsShown<SettingsScreenMV>()) << button;
  }
  EXPECT_EQ(opened, "name support code consent membership ");
  Open();
  for (const char* page : {"Forum", "Terms", "Privacy", "License"}) Press(page);
  EXPECT_EQ(application.opened, (std::vector<std::string>{"forum", "terms", "privacy", "licence"}));
  EXPECT_TRUE(IsShown<SettingsScreenMV>());
  Frame({}, {Key::Escape});
  EXPECT_FALSE(IsShown<SettingsScreenMV>());
  EXPECT_EQ(sounds.played.back(), "close");
}

TEST_F(SettingsTest, WhatHasNoAddressIsNotThere) {
  // The addresses are cleared one after the other and not restored, so later passes run with the
  // earlier ones empty too. One address can stand behind several buttons.
  const std::pair<std::string*, std::vector<const char*>> links[] = {{&settings.forumPage, {"Forum"}},
                                                                     {&settings.supportAddress, {"Support"}},
                                                                     {&settings.legalPage, {"Terms", "Privacy"}}};
  for (const auto& [address, buttons] : links) {
    address->clear();
    SceneObject& canvas = Open().Object();
    for (const char* button : buttons) EXPECT_FALSE(FindNamed(canvas, button)) << button;
  }
}

TEST_F(SettingsTest, TheDeveloperMenuCanHideItsButton) {
  std::function<void()> hide;
  connections += context.Get<CreatePopupSignal>()->Add([&](const IPopupParameters& popup) {
    EXPECT_EQ(popup.PrefabName, "PopupDevMenuMV");
    // std::any_cast throws unless the stored type is exactly this one, so the screen has to pass a
    // std::function and not a bare lambda.
    hide = std::any_cast<std::function<void()>>(popup.Parameters);
  });
  EXPECT_FALSE(screen->DevMenuEnabled);
  settings.developmentBuild = true;
  Open();
  screen->OnDevMenuClicked();
  ASSERT_TRUE(hide);
  hide();
  EXPECT_FALSE(screen->DevMenuEnabled);
  // Hiding the button lasts until the screen is initialized again; in a development build it then
  // comes back.
  screen->Initialize();
  EXPECT_TRUE(screen->DevMenuEnabled);
}

}  // namespace
