#pragma once
#include "architecture/items/Offers.h"

// Adds to what the player holds and takes from it, and tells which items that touched. Game code dispatches
// BookItemSignal and DebitItemSignal, which also announce the change.
class IItemsController {
 public:
  virtual ~IItemsController() = default;

  // Raises a resource's stock, or makes that many new items; entities are followed by their parts.
  virtual std::vector<ItemBase*> Book(int64_t definitionId, int64_t totalAmount) = 0;
  // Lowers a resource's stock; any other item goes, whatever the amount.
  virtual std::vector<ItemBase*> Debit(int64_t itemId, int64_t totalAmount, int64_t removedTick) = 0;
  // Pays with the player's resources, as far as they go.
  virtual std::vector<ItemBase*> DebitCharge(const std::vector<ChargeInvoice*>& invoices) = 0;
  // Returns what the player is to hear of.
  virtual std::vector<RewardStruct> Reward(const std::vector<RewardDefinition*>& rewards, double factor,
                                           int64_t executionTick) = 0;
};
