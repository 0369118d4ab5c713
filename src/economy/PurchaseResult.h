#pragma once
#include "architecture/items/Offers.h"
#include "states/EconomyTypes.h"

// The result of buying an offer. The lists are empty unless `Success` is true.
struct PurchaseResult {
  bool Success = false;
  std::shared_ptr<OfferItem> offerItem;  // null when the player declined
  std::vector<ItemBase*> BookedItems;
  std::vector<ItemBase*> DebitedItems;
  std::vector<RewardStruct> ExecutedUpfrontRewardItems;
};

// The result of an executed offer, for listeners of OfferExecuted and for callbacks.
struct EconomyOfferExecutedSignalParams {
  std::shared_ptr<OfferItem> offerItem;
  const void* Owner = nullptr;  // identifies the buyer; only compared, never dereferenced
  std::vector<ItemBase*> BookedItems;
  std::vector<RewardStruct> ExecutedRewards;
  PurchaseType purchaseType = PurchaseType::InAppShopMain;
};
