#pragma once
#include <string_view>

#include "base/Signal.h"
#include "runtime/UpdateSignals.h"

class ResourceDefinition;

// How income that was earned during an absence reaches the player: it is calculated and kept, a popup shows it, and the
// player collects it.

// The player is back, and what he has earned is known: time for the popups that greet him. True when there is nothing
// to collect.
struct ExecuteStartupPopupChainSignal : Signal<IdleTimeSource, bool> {};
// Lets a special offer come up among them, by its payment identifier.
struct AddOneTimeOfferToStartupPopupChainSignal : Signal<std::string_view> {};

// Shows the popup, if there is something to collect; and it has gone, whatever the player did.
struct OpenIdleCashSignal : Signal<> {};
struct IdleCashClosedSignal : Signal<> {};

// Pays a currency out; true: twice, for a watched video.
struct ProcessIdleGainsSignal : Signal<ResourceDefinition&, bool> {};
struct IdleGainsProcessedSignal : Signal<const ResourceDefinition&, int64_t> {};

// Nothing of a currency is left to collect: boosters that ended during the absence are no longer needed.
struct IdleCashResettedSignal : Signal<const ResourceDefinition&> {};
