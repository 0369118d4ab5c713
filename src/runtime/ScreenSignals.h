#pragma once
#include <string_view>

#include "engine/BindingContext.h"
#include "states/EconomyTypes.h"

// Closing

// Closes every screen. HUD and popups stay open.
struct CloseAllUiScreensSignal : Signal<> {};
// All screens are being closed, perhaps because another one opens.
struct AllUiScreensClosedSignal : Signal<> {};
// Closes one screen, by the name of its template.
struct CloseUIScreenSignal : Signal<std::string_view> {};

// Opens a screen that shows a context and has no view model of its own. Its template is named by the path below
// "GUI/Canvas Prefabs/". Other screens stay open, unless the caller closes them first.
struct OpenUiScreenSignal : Signal<std::string_view, const ContextPointer&> {};
// Builds a screen in advance, and keeps it hidden, for screens that are slow to build.
struct CreateUiScreenSignal : Signal<std::string_view, const ContextPointer&> {};
// Opens the main view's controls. Dispatched again, it replaces their context.
struct OpenHudSignal : Signal<std::string_view, const ContextPointer&> {};

// Screens and popups of this module
struct OpenSettingsScreenSignal : Signal<> {};
struct OpenSurveyScreenSignal : Signal<> {};
struct OpenSpeedBoostScreenSignal : Signal<> {};
struct OpenRainbowBoosterScreenSignal : Signal<> {};

// Shows that the game waits for an answer from outside. Closes by itself after the given seconds.
struct OpenLoadingIndicatorScreenSignal : Signal<float> {};
struct CloseLoadingIndicatorScreenSignal : Signal<> {};

// Blocks all touches of the playfield, and covers it with a fading shade.
struct ScreenOverlayBlockerChangeStateSignal : Signal<bool> {
  static constexpr bool shared = true;
};

// Lets a text rise from a point of the playfield. Takes the text's localization key and the point.
struct SpawnFloatingMessageSignal : Signal<std::string_view, Vector2> {};

// Offers a discount for a video. It applies to purchases in the currency of the given page.
struct OpenDiscountPopupSignal : Signal<BoosterMenuPage> {};

// Popups and screens of other modules that several places open
struct OpenChangeNameSignal : Signal<> {};
struct OpenSupportCodeRequestPopupSignal : Signal<> {};
struct OpenRevokeGDPRPopupSignal : Signal<> {};
// The place from which the player opens the membership menu.
enum class SubscriptionMenuSender { Default, IdleCash, HUD, BoosterMenu, Settings, Shop, StartupPopup };
struct OpenSubscriptionMenuSignal : Signal<SubscriptionMenuSender> {
  using Sender = SubscriptionMenuSender;
};
