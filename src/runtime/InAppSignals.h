#pragma once
#include <memory>

#include "base/Signal.h"

class OfferDefinition;
class OfferItem;
enum class InAppPurchaseState;  // IAnalytics.h
struct StoreProduct;

// Purchases for real money

// Lets the player buy what the offer's payment identifier names in the platform's store.
struct ShopExecutePaymentOfferSignal : Signal<OfferDefinition&> {};

// The store has taken a purchase one step further.
struct InAppPurchaseStateSignal : Signal<const StoreProduct&, InAppPurchaseState> {};

// What was paid for has been granted.
struct InAppPurchaseOfferExecutedSignal : Signal<const std::shared_ptr<OfferItem>&> {};
