#pragma once
#include "analytics/IAnalytics.h"
#include "app/gdpr/Gdpr.h"
#include "app/sound/ISound.h"
#include "engine/BindingContext.h"
#include "gui/PopupSignals.h"
#include "gui/ScreenSignals.h"

struct RevokeGDPRContext final : BindingContext {
  Action RevokeGDPR{this, "RevokeGDPR"};
  Action Exit{this, "Exit"};
};

// Asks whoever wants to take back the consent whether he means it. Either answer leads back to the settings.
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
