#pragma once
#include "base/Signal.h"

struct StoreProduct;

// The player wants this membership.
struct StartPurchaseSubscriptionSignal : Signal<const StoreProduct&> {};
// He has become a member: time to thank him.
enum class SubscriptionPopupType { None, Expired, Purchased, PurchaseFailed };
struct OpenSubscriptionPopupSignal : Signal<SubscriptionPopupType> {
  using PopupType = SubscriptionPopupType;
};

// Advertises the membership among the popups that greet the player.
struct AddSubscriptionToStartupPopupChainSignal : Signal<> {};
