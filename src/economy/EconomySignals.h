#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string_view>

#include "base/Signal.h"
#include "engine/Geometry.h"
#include "states/EconomyTypes.h"

class ChargeModificationDefinition;
class ChargeModificationItem;
class OfferDefinition;
class OfferItem;
class ResourceDefinition;
struct EconomyOfferExecutedSignalParams;  // PurchaseResult.h

// Changes of the player's money

// Income that was credited, and where on the playfield the player sees it.
struct MoneyGainedSignalParameters {
  int64_t BoostedGainAmount = 0;
  const ResourceDefinition* GainedResource = nullptr;
  int64_t StockAmount = 0;  // the player's amount after the gain
  Vector2 ViewPosition;
  MoneyGainType GainType = MoneyGainType::None;
};

struct IEconomySignals {
  Signal<> Purchase;  // any purchase succeeded
  Signal<const MoneyGainedSignalParameters&> MoneyGained;
  // The text names the purchase in reports.
  Signal<int64_t, const ResourceDefinition&, PurchaseType, std::string_view> MoneySpent;
  Signal<const EconomyOfferExecutedSignalParams&> OfferExecuted;
};

// Offers

using OfferExecutedCallback = std::function<void(const EconomyOfferExecutedSignalParams& executed)>;  // may be empty

// Carries out an offer. The player is asked first where that is needed. The pointer is the owner, by which listeners of
// OfferExecuted recognise their offers. The callback is called after the attempt, even if it failed: check the offer's
// state. It is never called when the player declines, or lacks the money and doesn't buy any.
struct EconomyExecuteOfferItemSignal
    : Signal<const std::shared_ptr<OfferItem>&, const void*, PurchaseType, const OfferExecutedCallback&> {};
// Makes an offer from a definition and carries it out at once, without asking the player.
struct EconomyExecuteOfferDefinitionSignal
    : Signal<OfferDefinition*, const void*, PurchaseType, const OfferExecutedCallback&> {};

// The player lacks money for an offer. The listener lets the player buy some, executes the offer, and calls back with
// true when that succeeded.
using DeficiencyCallback = std::function<void(bool resolved, const EconomyOfferExecutedSignalParams& executed)>;
struct ResolveOfferDeficiencySignal
    : Signal<const std::shared_ptr<OfferItem>&, const void*, const DeficiencyCallback&> {};
// The player lacks money for a plain price in hard currency. After the callback with true the sender takes the price.
struct ResolvePriceDeficiencySignal : Signal<int64_t, ResourceDefinition&, const std::function<void(bool)>&> {};

// Ask the player to confirm a purchase. The callback is called once: with true when the player agrees and the offered
// thing can still be bought.
using ConfirmationCallback = std::function<void(bool confirmed)>;
struct OpenUseResourcePopupSignal : Signal<const std::shared_ptr<OfferItem>&, const ConfirmationCallback&> {};
struct OpenUseResourceNonOfferPopupSignal : Signal<int64_t, ResourceDefinition*, const ConfirmationCallback&> {};

// Timed discounts

// Starts a discount, or extends it when it runs already.
struct StartChargeModificationSignal : Signal<ChargeModificationDefinition&> {};
struct ChargeModificationStartedSignal : Signal<ChargeModificationItem&> {};
struct ChargeModificationExtendedSignal : Signal<ChargeModificationItem&> {};
struct ChargeModificationFinishedSignal : Signal<ChargeModificationItem&> {};
