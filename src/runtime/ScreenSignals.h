#pragma once
#include <string_view>

#include "engine/BindingContext.h"
#include "states/EconomyTypes.h"

// Closing

// Closes every screen; HUD and popups stay.
struct CloseAllUiScreensSignal : Signal<> {};
// All screens are being closed, perhaps because another one opens.
struct AllUiScreensClosedSignal : Signal<> {};
// Closes one screen, by the name of its template.
struct CloseUIScreenSignal : Signal<std::string_view> {};

// Screens that show a context and have no view model of their own, by the path of their template below
// "GUI/Canvas Prefabs/". The others stay open: whoever wants them closed says so before.
struct OpenUiScreenSignal : Signal<std::string_view, const ContextPointer&> {};
// The same, but keeps it hidden: what is slow to build can be built ahead.
struct CreateUiScreenSignal : Signal<std::string_view, const ContextPointer&> {};
// The main view's controls; again with another context to replace it.
struct OpenHudSignal : Signal<std::string_view, const ContextPointer&> {};

// Screens and popups of this module
struct OpenSettingsScreenSignal : Signal<> {};
struct OpenSurveyScreenSignal : Signal<> {};
struct OpenSpeedBoostScreenSignal : Signal<> {};
struct OpenRainbowBoosterScreenSignal : Signal<> {};

// Something outside has to answer. Closes by itself after so many seconds.
struct OpenLoadingIndicatorScreenSignal : Signal<float> {};
struct CloseLoadingIndicatorScreenSignal : Signal<> {};

// Keeps all touches from the playfield, behind a fading shade.
struct ScreenOverlayBlockerChangeStateSignal : Signal<bool> {
  static constexpr bool shared = true;
};

// Lets a text rise from a place of the playfield: its localization key, and the place.
struct SpawnFloatingMessageSignal : Signal<std::string_view, Vector2> {};

// Offers a discount for a video, for the purchases of that page's currency.
struct OpenDiscountPopupSignal : Signal<BoosterMenuPage> {};

// Popups and screens of other modules that several places open
struct OpenChangeNameSignal : Signal<> {};
struct OpenSupportCodeRequestPopupSignal : Signal<> {};
struct OpenRevokeGDPRPopupSignal : Signal<> {};
// Where the player comes from when the membership's menu opens.
enum class SubscriptionMenuSender { Default, IdleCash, HUD, BoosterMenu, Settings, Shop, StartupPopup };
struct OpenSubscriptionMenuSignal : Signal<SubscriptionMenuSender> {
  using Sender = SubscriptionMenuSender;
};
