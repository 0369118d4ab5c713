#pragma once
#include "architecture/items/Offers.h"

// Adds and removes the player's items, and returns the changed ones. Game code should dispatch BookItemSignal and
// DebitItemSignal instead, which also announce the change.
class IItemsController {
 public:
  virtual ~IItemsController() = default;

  // Raises the stock of a resource, or creates `totalAmount` new items. In the result, the components of an entity
  // follow it.
  virtual std::vector<ItemBase*> Book(int64_t definitionId, int64_t totalAmount) = 0;
  // Lowers the stock of a resource. An item of any other kind is removed, whatever the amount.
  virtual std::vector<ItemBase*> Debit(int64_t itemId, int64_t totalAmount, int64_t removedTick) = 0;
  // Takes the fees from the player's resources. If the stock is too low, takes what is there.
  virtual std::vector<ItemBase*> DebitCharge(const std::vector<ChargeInvoice*>& invoices) = 0;
  // Grants the rewards, and returns those that the player should be told about.
  virtual std::vector<RewardStruct> Reward(const std::vector<RewardDefinition*>& rewards, double factor,
                                           int64_t executionTick) = 0;
};
