#pragma once
#include "engine/BindingContext.h"
#include "runtime/IAnalytics.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"
#include "runtime/gdpr/Gdpr.h"
#include "runtime/sound/ISound.h"

struct RevokeGDPRContext final : BindingContext {
  Action RevokeGDPR{this, "RevokeGDPR"};
  Action Exit{this, "Exit"};
};

// Asks the player to confirm that the consent is withdrawn. Either answer leads back to the settings.
class RevokeGDPRMediator {
 public:
  static constexpr auto PopupRevokeGDPRName = "PopupRevokeGDPRMV";
  void PostConstruct();

 private:
  void Revoke();
  void ReturnToSettings();

  Inject<OpenRevokeGDPRPopupSignal> asked;
  Inject<CreatePopupSignal> createPopup;
  Inject<OpenSettingsScreenSignal> openSettings;
  Inject<IGdprService> service;
  Inject<IAnalyticsEventReceiver> events;
  Inject<IUISoundPlayer> sounds;
  Connection connection;
};
