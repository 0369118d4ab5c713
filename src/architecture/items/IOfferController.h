#pragma once
#include <optional>

#include "architecture/items/Offers.h"

// What executing an offer changed.
struct OfferExecution {
  bool succeeded = false;
  std::vector<ItemBase*> bookedItems;
  std::vector<ItemBase*> debitedItems;
  std::vector<RewardStruct> rewards;
};

// Makes offers that screens can show, keeps their state up to date, and executes them.
class IOfferController {
 public:
  virtual ~IOfferController() = default;

  // One for each definition, taken once; those that make no sense are left out.
  virtual std::vector<std::shared_ptr<OfferItem>> Create(const std::vector<OfferDefinition*>& definitions,
                                                         int16_t limitOffset = 0) = 0;
  virtual std::shared_ptr<OfferItem> CreateSingle(OfferDefinition* definition, int64_t count = 1, double share = 1,
                                                  int16_t limitOffset = 0) = 0;

  // Invoices and state are those of the last update: they do not follow the player's stock by themselves.
  virtual void UpdateOffer(OfferItem& offer, std::optional<int64_t> count = {}, std::optional<double> share = {}) = 0;
  virtual void UpdateOfferState(OfferItem& offer) = 0;
  // Before an offer is judged or taken. What the store was paid for is due, whatever it costs now.
  void Refresh(OfferItem& offer) {
    if (offer.state != OfferState::Purchased) UpdateOffer(offer);
  }

  // Charges, then grants. Nothing happens unless the state is OK or Purchased; a booked offer must be updated before it
  // can be taken again, or this throws.
  virtual OfferExecution Execute(OfferItem& offer) = 0;
};
