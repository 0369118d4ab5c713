#pragma once
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "base/Signal.h"

class Decimal;
class OfferDefinition;
class OfferItem;
enum class InAppPurchaseState;  // IAnalytics.h
enum class StoreInitializationFailure;
struct StoreProduct;

// Purchases for real money

// Lets the player buy the offer's product in the platform's store. The offer's payment identifier names it.
struct ShopExecutePaymentOfferSignal : Signal<OfferDefinition&> {};

// The store has reported its prices, or a failure. May come again when the internet is back.
struct InAppStoreInitializeSuccessSignal : Signal<> {};
struct InAppStoreInitializeFailSignal : Signal<StoreInitializationFailure> {};
// Carries all products of the store. Those that the player owns have a receipt.
struct InAppOwnedProductsLoadedSignal : Signal<std::span<const StoreProduct>> {};

// A purchase has reached its next state.
struct InAppPurchaseStateSignal : Signal<const StoreProduct&, InAppPurchaseState> {};
// Follows InAppPurchaseStateSignal once the price in US dollars is known. Never comes when it can't be found out.
struct InAppPurchaseStateCurrencyConvertedSignal : Signal<const StoreProduct&, InAppPurchaseState, Decimal> {};

// The player has received what was paid for.
struct InAppPurchaseOfferExecutedSignal : Signal<const std::shared_ptr<OfferItem>&> {};
// The player has paid for something that can't be granted in this run. It is granted at a later start.
struct InAppPurchaseDelayedSignal : Signal<const StoreProduct&> {};

// Asks the store for purchases from other devices, if the store reports them only on request. The other two signals
// report the start and the result.
struct InAppRestoreRequestSignal : Signal<> {};
struct InAppAppleRestoreInitiatedSignal : Signal<> {};
struct InAppAppleRestoreResultSignal : Signal<bool> {};

// Calls back at once with a price times a factor, written as the player writes amounts of that currency: "4,38 €".
struct RequestModifiedLocalizedPriceStringSignal
    : Signal<std::string_view /*isoCurrencyCode*/, Decimal, float, const std::function<void(const std::string&)>&> {};
