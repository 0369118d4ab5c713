#pragma once
#include <string_view>

#include "base/Signal.h"
#include "runtime/UpdateSignals.h"

class ResourceDefinition;

// Income of an absence is calculated and kept first. Then a popup shows it, and the player collects it there.

// Starts the popups that greet a returning player, after the income of the absence was calculated. True when there is
// nothing to collect.
struct ExecuteStartupPopupChainSignal : Signal<IdleTimeSource, bool> {};
// Adds a special offer, by its payment identifier, to the popups that greet a returning player.
struct AddOneTimeOfferToStartupPopupChainSignal : Signal<std::string_view> {};

// Opens the popup with the income of the absence, if there is any.
struct OpenIdleCashSignal : Signal<> {};

// Pays out the kept income of a currency. True doubles it, for a watched video.
struct ProcessIdleGainsSignal : Signal<ResourceDefinition&, bool> {};
struct IdleGainsProcessedSignal : Signal<const ResourceDefinition&, int64_t> {};

// The kept income of a currency was set to 0. Boosters that ended during the absence are no longer needed then.
struct IdleCashResettedSignal : Signal<const ResourceDefinition&> {};
