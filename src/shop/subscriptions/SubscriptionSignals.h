#pragma once
#include "base/Signal.h"

struct StoreProduct;

// The player wants to buy this membership.
struct StartPurchaseSubscriptionSignal : Signal<const StoreProduct&> {};
// Opens a popup that thanks a new member, for the type Purchased. The other types open none.
enum class SubscriptionPopupType { None, Expired, Purchased, PurchaseFailed };
struct OpenSubscriptionPopupSignal : Signal<SubscriptionPopupType> {
  using PopupType = SubscriptionPopupType;
};

// Advertises the membership among the popups that greet the player.
struct AddSubscriptionToStartupPopupChainSignal : Signal<> {};
