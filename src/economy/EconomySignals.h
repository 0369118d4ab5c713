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

// What happened to the player's money

// Income that was credited, and where on the playfield the player sees it.
struct MoneyGainedSignalParameters {
  int64_t BoostedGainAmount = 0;
  const ResourceDefinition* GainedResource = nullptr;
  int64_t StockAmount = 0;  // after it
  Vector2 ViewPosition;
  MoneyGainType GainType = MoneyGainType::None;
};

struct IEconomySignals {
  Signal<> Purchase;  // any purchase succeeded
  Signal<const MoneyGainedSignalParameters&> MoneyGained;
  Signal<int64_t, const ResourceDefinition&, PurchaseType, std::string_view> MoneySpent;  // with the context of reports
  Signal<const EconomyOfferExecutedSignalParams&> OfferExecuted;
};

// Offers

using OfferExecutedCallback = std::function<void(const EconomyOfferExecutedSignalParams& executed)>;  // may be empty

// Carry out an offer, after asking the player where that is due. `owner` tells listeners of OfferExecuted whose it was.
// The callback comes after the attempt, also after a failed one: look at the offer's state. It never comes when the
// player declines, or lacks the money and does not buy any.
struct EconomyExecuteOfferItemSignal
    : Signal<const std::shared_ptr<OfferItem>&, const void*, PurchaseType, const OfferExecutedCallback&> {};
// The same for a new offer of a definition, which is carried out at once.
struct EconomyExecuteOfferDefinitionSignal
    : Signal<OfferDefinition*, const void*, PurchaseType, const OfferExecutedCallback&> {};

// The player lacks what the offer charges. Whoever finds a way to get it executes the offer and calls back with true.
using DeficiencyCallback = std::function<void(bool resolved, const EconomyOfferExecutedSignalParams& executed)>;
struct ResolveOfferDeficiencySignal
    : Signal<const std::shared_ptr<OfferItem>&, const void*, const DeficiencyCallback&> {};
// The same for a plain price in hard currency. The caller then pays it.
struct ResolvePriceDeficiencySignal : Signal<int64_t, ResourceDefinition&, const std::function<void(bool)>&> {};

// Questions to the player. Each is answered once: true when the player agrees, and what an offer sells is still for
// sale.
using ConfirmationCallback = std::function<void(bool confirmed)>;
struct OpenUseResourcePopupSignal : Signal<const std::shared_ptr<OfferItem>&, const ConfirmationCallback&> {};
struct OpenUseResourceNonOfferPopupSignal : Signal<int64_t, ResourceDefinition*, const ConfirmationCallback&> {};

// Timed discounts

// Starts one, or lets it run longer.
struct StartChargeModificationSignal : Signal<ChargeModificationDefinition&> {};
struct ChargeModificationStartedSignal : Signal<ChargeModificationItem&> {};
struct ChargeModificationExtendedSignal : Signal<ChargeModificationItem&> {};
struct ChargeModificationFinishedSignal : Signal<ChargeModificationItem&> {};
