/*
 * Fills the values that the settings screen shows and turns its buttons into signals and calls to
 * services. Created() sets the button handlers, while Initialize() refreshes the values whenever
 * the screen is opened. The Show methods read the current state of profile, sign-in and consent,
 * and run again after a change. Several buttons that lead to another view go through LeaveFor().
 */
#include "gui/SettingsScreenMV.h"

class PopupDevMenuMV;

void SettingsScreenMV::Created() {
  VersionString = "v. " + device->version;
  // A build number of -1 adds nothing. Version 1.2 with build 34 gives "v. 1.2.34".
  if (const int build = application->GetBuildNumber(); build != -1)
    VersionString = VersionString.Get() + "." + std::to_string(build);
  Keep(signInStateChanged->Add([this] { ShowSignInState(); }));

  OnSFXSwitched = [this] { SwitchSound(&PlayerProfile::sfxEnabled); };
  OnMusicSwitched = [this] { SwitchSound(&PlayerProfile::musicEnabled); };

  OnAuthenticationClicked = [this] {
    // Comes before the signal: if signInStateChanged is sent during the dispatch, its result must
    // not be overwritten by the progress display.
    ShowSignInProgress();
    signIn->Dispatch();
  };
  OnSignOutClicked = [this] {
    ShowSignInProgress();
    signOut->Dispatch();
  };
  OnAcceptGDPRClicked = [this] {
    sounds->PlayButtonClick();
    consent->SetAccepted(true);
    analytics->ReceiveEvent("GDPR_ConsentWindow_Accepted");
    ShowConsent();
  };

  OnChangeNameClicked = [this] { LeaveFor([this] { openChangeName->Dispatch(); }); };
  OnSupportClicked = [this] { LeaveFor([this] { contactSupport->Dispatch(); }); };
  OnSupportCodeClicked = [this] { LeaveFor([this] { openSupportCode->Dispatch(); }); };
  OnRejectGDPRClicked = [this] { LeaveFor([this] { openRevokeConsent->Dispatch(); }); };
  OnVipMembershipClicked = [this] {
    LeaveFor([this] { openSubscriptionMenu->Dispatch(SubscriptionMenuSender::Settings); });
  };

  OnTermAndConditionsClicked = [this] { application->OpenTermAndConditions(); };
  OnPrivacyPolicyClicked = [this] { application->OpenPrivacyPolicy(); };
  OnEULAClicked = [this] { application->OpenEULA(); };
  OnForumClicked = [this] { application->OpenUrl(settings->forumPage); };
  OnSurveyClicked = [this] { openSurvey->Dispatch(); };
  OnDevMenuClicked = [this] {
    // Hides the button only until the next Initialize(), which sets it from developmentBuild
    // again.
    const std::function<void()> hideButton = [this] { DevMenuEnabled = false; };
    createPopup->Dispatch(PopupParameters<PopupDevMenuMV>(hideButton, 105));
    CloseWindow();
  };
}

void SettingsScreenMV::Initialize() {
  ShowSound();
  ShowConsent();
  ShowSignInState();
  ForumEnabled = !settings->forumPage.empty();
  SupportEnabled = !settings->supportAddress.empty();
  LegalPagesEnabled = !settings->legalPage.empty();
  DevMenuEnabled = settings->developmentBuild;
  IsGooglePlayAvailable =
      authentication->IsAvailable() && configuration->GetControlValue(ControlTypes::AuthenticationGoogleEnabled, false);
}

// Read in each update, so the label follows a change of language without a signal.
void SettingsScreenMV::ModelUpdate(float) { LanguageString = std::string(ToName(localization->GetLanguage())); }

void SettingsScreenMV::ShowSound() {
  // Needs a loaded profile. OpenScreen() ensures this by refusing to open a screen without one.
  const PlayerProfile& profile = *profileModel->Profile();
  SfxEnabled = profile.sfxEnabled;
  MusicEnabled = profile.musicEnabled;
}

// The click is played last, so that it is heard after effects were switched on, but not after they were switched off.
void SettingsScreenMV::SwitchSound(bool PlayerProfile::*which) {
  PlayerProfile& profile = *profileModel->Profile();
  profile.*which = !(profile.*which);
  profileController->Save(false);
  ShowSound();
  soundStateChanged->Dispatch(profile.sfxEnabled, profile.musicEnabled);
  sounds->PlayButtonClick();
}

void SettingsScreenMV::StepLanguage(int step) {
  constexpr int count = int(Language::TypeCount) - 1;
  const int position = int(localization->GetLanguage()) - 1;
  // Value 0 is left out, and the others form a ring. With 5 languages, a step of -1 from the first
  // gives (0 - 1 + 5) % 5 = 4, which is Language 5. Adding count keeps the sum from going negative
  // for such a step.
  localization->LoadLanguage(Language(1 + (position + step + count) % count));
  profileController->Save(false);
  sounds->PlayButtonClick();
}

// Ends the progress display, too, so that either signing in or signing out is offered again.
void SettingsScreenMV::ShowSignInState() {
  SignOutEnabled = authentication->IsAuthenticated();
  AuthenticationEnabled = !SignOutEnabled;
  AuthenticationChangingEnabled = false;
}

void SettingsScreenMV::ShowSignInProgress() {
  SignOutEnabled = AuthenticationEnabled = false;
  AuthenticationChangingEnabled = true;
}

void SettingsScreenMV::ShowConsent() {
  IsGDPRAccepted = consent->IsAccepted();
  IsGDPRRejected = !IsGDPRAccepted;
}

// Closes the screens before calling `next`, because the closing would otherwise also hit a screen
// that `next` opens. It sends WindowClosed directly, as CloseWindow() would add the closing sound
// to the click.
void SettingsScreenMV::LeaveFor(const std::function<void()>& next) {
  sounds->PlayButtonClick();
  WindowClosed.Dispatch();
  next();
}
