/*
 * Declares the state and the buttons of a screen, together with the services behind them.
 * Properties carry values out to the view, and actions bring the player's clicks back in. Closing
 * and the two language steps are wired up right here; the other actions are declared without a
 * function and need one assigned before a click can have an effect. Controllers, models and
 * signals arrive as injected members, so the class creates none of them itself.
 */
#pragma once
#include "configuration/IControlConfiguration.h"
#include "configuration/ILocalizationController.h"
#include "engine/Device.h"
#include "engine/Settings.h"
#include "gui/ScreenMV.h"
#include "profile/AuthenticationSignals.h"
#include "profile/IAuthenticationController.h"
#include "profile/IProfileController.h"
#include "profile/IProfileModel.h"
#include "runtime/IAnalytics.h"
#include "runtime/IAppController.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"
#include "runtime/gdpr/Gdpr.h"

// The settings: sound, language, account, data, and links to the makers of the game. Changes take effect at once.
class SettingsScreenMV final : public ScreenMV {
 public:
  void Created() override;
  void Initialize();  // called each time the screen opens
  void ModelUpdate(float deltaTime) override;

  // The name is passed as a string, here and for the actions below. Renaming a member therefore
  // doesn't rename what is registered under that string.
  Property<std::string> LanguageString{this, "LanguageString"};  // the key of the language's name
  Property<std::string> VersionString{this, "VersionString"};
  Property<bool> SfxEnabled{this, "SfxEnabled"};
  Property<bool> MusicEnabled{this, "MusicEnabled"};
  Property<bool> AuthenticationEnabled{this, "AuthenticationEnabled"};
  Property<bool> SignOutEnabled{this, "SignOutEnabled"};
  Property<bool> AuthenticationChangingEnabled{this, "AuthenticationChangingEnabled"};
  Property<bool> IsGooglePlayAvailable{this, "IsGooglePlayAvailable"};
  Property<bool> IsICloudAvailable{this, "IsICloudAvailable"};
  Property<bool> DevMenuEnabled{this, "DevMenuEnabled"};
  Property<bool> IsSurveyButtonEnabled{this, "IsSurveyButtonEnabled"};
  Property<bool> ForumEnabled{this, "ForumEnabled"};
  Property<bool> SupportEnabled{this, "SupportEnabled"};
  Property<bool> LegalPagesEnabled{this, "LegalPagesEnabled"};
  Property<bool> IsGDPRAccepted{this, "IsGDPRAccepted"};
  // Starts as true, while IsGDPRAccepted is given no start value. The two are separate flags for
  // one answer, so a change of the answer has to set both.
  Property<bool> IsGDPRRejected{this, "IsGDPRRejected", true};

  // Members are built in the order of their declaration, so the injected ones further down don't
  // exist yet at this point. That does no harm, because the function runs only on a click.
  Action OnCloseClicked{this, "OnCloseClicked", [this] { CloseWindow(); }};
  Action OnSFXSwitched{this, "OnSFXSwitched"};
  Action OnMusicSwitched{this, "OnMusicSwitched"};
  Action OnPreviousLanguageClicked{this, "OnPreviousLanguageClicked", [this] { StepLanguage(-1); }};
  Action OnNextLanguageClicked{this, "OnNextLanguageClicked", [this] { StepLanguage(1); }};
  Action OnAuthenticationClicked{this, "OnAuthenticationClicked"};
  Action OnSignOutClicked{this, "OnSignOutClicked"};
  Action OnChangeNameClicked{this, "OnChangeNameClicked"};
  Action OnSupportClicked{this, "OnSupportClicked"};
  Action OnSupportCodeClicked{this, "OnSupportCodeClicked"};
  Action OnVipMembershipClicked{this, "OnVipMembershipClicked"};
  Action OnAcceptGDPRClicked{this, "OnAcceptGDPRClicked"};
  Action OnRejectGDPRClicked{this, "OnRejectGDPRClicked"};
  Action OnTermAndConditionsClicked{this, "OnTermAndConditionsClicked"};
  Action OnPrivacyPolicyClicked{this, "OnPrivacyPolicyClicked"};
  Action OnEULAClicked{this, "OnEULAClicked"};
  Action OnForumClicked{this, "OnForumClicked"};
  Action OnSurveyClicked{this, "OnSurveyClicked"};
  Action OnDevMenuClicked{this, "OnDevMenuClicked"};

 private:
  // The caller picks the flag by a pointer to a bool member of PlayerProfile. One function can so
  // work on different flags, and a field of another type doesn't compile.
  void SwitchSound(bool PlayerProfile::*which);
  void ShowSound();
  // Gets -1 from the button for the previous language and 1 from the one for the next.
  void StepLanguage(int step);
  void ShowSignInState();
  void ShowSignInProgress();
  void ShowConsent();
  // The function comes by reference and is often a temporary, so code that keeps it for after the
  // call needs its own copy.
  void LeaveFor(const std::function<void()>& next);

  Inject<IAppController> application;
  Inject<IAuthenticationController> authentication;
  Inject<IProfileController> profileController;
  Inject<IProfileModel> profileModel;
  Inject<ILocalizationController> localization;
  Inject<IControlConfiguration> configuration;
  Inject<IAnalyticsEventReceiver> analytics;
  Inject<IGdprService> consent;
  Inject<Settings> settings;
  Inject<Device> device;
  Inject<CreatePopupSignal> createPopup;
  Inject<SoundStateChangedSignal> soundStateChanged;
  Inject<ExecuteAuthenticationSignal> signIn;
  Inject<ExecuteSignOutSignal> signOut;
  Inject<AuthenticationStateChangedSignal> signInStateChanged;
  Inject<ContactSupportSignal> contactSupport;
  Inject<OpenSubscriptionMenuSignal> openSubscriptionMenu;
  Inject<OpenSupportCodeRequestPopupSignal> openSupportCode;
  Inject<OpenRevokeGDPRPopupSignal> openRevokeConsent;
  Inject<OpenChangeNameSignal> openChangeName;
  Inject<OpenSurveyScreenSignal> openSurvey;
};
