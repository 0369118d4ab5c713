#pragma once
#include <optional>

#include "architecture/items/Offers.h"

// The changes that an executed offer has made.
struct OfferExecution {
  bool succeeded = false;
  std::vector<ItemBase*> bookedItems;
  std::vector<ItemBase*> debitedItems;
  std::vector<RewardStruct> rewards;
};

// Creates offers for screens to show, keeps their state up to date, and executes them.
class IOfferController {
 public:
  virtual ~IOfferController() = default;

  // Creates an offer with a count of 1 for each definition. Offers whose state would be Unknown are left out.
  virtual std::vector<std::shared_ptr<OfferItem>> Create(const std::vector<OfferDefinition*>& definitions,
                                                         int16_t limitOffset = 0) = 0;
  virtual std::shared_ptr<OfferItem> CreateSingle(OfferDefinition* definition, int64_t count = 1, double share = 1,
                                                  int16_t limitOffset = 0) = 0;

  // Updates invoices and state of the offer. They don't follow the player's stock by themselves.
  virtual void UpdateOffer(OfferItem& offer, std::optional<int64_t> count = {}, std::optional<double> share = {}) = 0;
  virtual void UpdateOfferState(OfferItem& offer) = 0;
  // Call this before checking or executing an offer. An offer that was paid through the store stays as it is, whatever
  // it costs now.
  void Refresh(OfferItem& offer) {
    if (offer.state != OfferState::Purchased) UpdateOffer(offer);
  }

  // Charges the player, then grants the offer. Has no effect unless the state is OK or Purchased. Throws when the offer
  // was already executed: call UpdateOffer before executing it again.
  virtual OfferExecution Execute(OfferItem& offer) = 0;
};
