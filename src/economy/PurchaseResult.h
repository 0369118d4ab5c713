#pragma once
#include "architecture/items/Offers.h"
#include "states/EconomyTypes.h"

// What became of an offer that the player took. Without success the lists are empty.
struct PurchaseResult {
  bool Success = false;
  std::shared_ptr<OfferItem> offerItem;  // none when the player declined
  std::vector<ItemBase*> BookedItems;
  std::vector<ItemBase*> DebitedItems;
  std::vector<RewardStruct> ExecutedUpfrontRewardItems;
};

// The same for those who only asked for it, or listen.
struct EconomyOfferExecutedSignalParams {
  std::shared_ptr<OfferItem> offerItem;
  const void* Owner = nullptr;  // who asked; only to be compared
  std::vector<ItemBase*> BookedItems;
  std::vector<RewardStruct> ExecutedRewards;
  PurchaseType purchaseType = PurchaseType::InAppShopMain;
};
