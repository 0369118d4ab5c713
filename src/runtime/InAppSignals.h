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

// Lets the player buy what the offer's payment identifier names in the platform's store.
struct ShopExecutePaymentOfferSignal : Signal<OfferDefinition&> {};

// The store tells its prices, or that it can't. May come again when the internet is back.
struct InAppStoreInitializeSuccessSignal : Signal<> {};
struct InAppStoreInitializeFailSignal : Signal<StoreInitializationFailure> {};
// All its products; those that the player owns have a receipt.
struct InAppOwnedProductsLoadedSignal : Signal<std::span<const StoreProduct>> {};

// The store has taken a purchase one step further.
struct InAppPurchaseStateSignal : Signal<const StoreProduct&, InAppPurchaseState> {};
// The same step, once its price in US dollars is known; never when it can't be found out.
struct InAppPurchaseStateCurrencyConvertedSignal : Signal<const StoreProduct&, InAppPurchaseState, Decimal> {};

// What was paid for has been granted.
struct InAppPurchaseOfferExecutedSignal : Signal<const std::shared_ptr<OfferItem>&> {};
// The player waits for something that he has paid for, but it can't be granted in this run. It comes at a later start.
struct InAppPurchaseDelayedSignal : Signal<const StoreProduct&> {};

// Asks the store for purchases of other devices, if it is one that has to be asked; and how that went.
struct InAppRestoreRequestSignal : Signal<> {};
struct InAppAppleRestoreInitiatedSignal : Signal<> {};
struct InAppAppleRestoreResultSignal : Signal<bool> {};

// Answers at once with a price times a factor, as the player writes amounts of that currency: "4,38 €".
struct RequestModifiedLocalizedPriceStringSignal
    : Signal<std::string_view /*isoCurrencyCode*/, Decimal, float, const std::function<void(const std::string&)>&> {};
