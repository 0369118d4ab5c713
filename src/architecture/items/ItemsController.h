/*
 * Declares the controller that books, debits and rewards; it keeps no state of its own and works
 * through the injected item manager.
 */
#pragma once
#include "architecture/items/IItemManager.h"
#include "architecture/items/IItemsController.h"

class ItemsController final : public IItemsController {
 public:
  std::vector<ItemBase*> Book(int64_t definitionId, int64_t totalAmount) override;
  std::vector<ItemBase*> Debit(int64_t itemId, int64_t totalAmount, int64_t removedTick) override;
  std::vector<ItemBase*> DebitCharge(const std::vector<ChargeInvoice*>& invoices) override;
  std::vector<RewardStruct> Reward(const std::vector<RewardDefinition*>& rewards, double factor,
                                   int64_t executionTick) override;

 private:
  /* Serves Reward when an amount is negative; `amount` is what to take, as a positive number. */
  void Take(DefinitionBase& definition, int64_t amount, int64_t removedTick);

  Inject<IItemManager> items;
};
