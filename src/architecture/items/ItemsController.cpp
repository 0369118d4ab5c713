/*
 * Adds and takes what the player owns: it books definitions, debits items, pays invoices and
 * grants rewards. Resources change their stock, while other definitions gain or lose whole items.
 * The work is done by the item manager, and the affected items or granted rewards are returned to
 * the caller. Whether the player can afford an invoice is not tested here, so that check belongs
 * before the call.
 */
#include "architecture/items/ItemsController.h"

#include <algorithm>
#include <stdexcept>

#include "architecture/items/Entities.h"
#include "base/Numbers.h"

std::vector<ItemBase*> ItemsController::Book(int64_t definitionId, int64_t totalAmount) {
  DefinitionBase* definition = items->Definitions().GetDefinition(definitionId);
  if (!definition)
    throw std::invalid_argument("Given definition(" + std::to_string(definitionId) + ") could not be found");
  // An amount of 5 raises one stock by 5, whereas 5 of anything else creates five items below.
  if (auto* resource = dynamic_cast<ResourceDefinition*>(definition))
    return {&items->CreateOrIncreaseStock(resource, totalAmount)};

  const bool isEntity = dynamic_cast<EntityDefinition*>(definition) != nullptr;
  std::vector<ItemBase*> booked;
  for (int64_t i = 0; i < totalAmount; ++i) {
    booked.push_back(&items->Create(definition));
    // Components are appended to `booked` too, so the result can be longer than totalAmount. The
    // reference is to the item itself, so it survives growth of the vector.
    if (isEntity) items->SetupEntityItem(dynamic_cast<EntityItem&>(*booked.back()), &booked);
  }
  return booked;
}

std::vector<ItemBase*> ItemsController::Debit(int64_t itemId, int64_t totalAmount, int64_t removedTick) {
  ItemBase* item = items->GetItem(itemId);
  if (!item) throw std::out_of_range("item");
  if (totalAmount < 0) throw std::invalid_argument("TotalAmount has to be 0 or greater");
  // Works by definition, so other stocks of the same resource may be lowered too, and the first of
  // them is returned.
  if (auto* resource = dynamic_cast<ResourceItem*>(item))
    return {items->DecreaseStock(resource->Definition(), totalAmount)};
  items->RemoveOrArchive(*item, removedTick);
  return {item};
}

std::vector<ItemBase*> ItemsController::DebitCharge(const std::vector<ChargeInvoice*>& invoices) {
  std::vector<ItemBase*> debited;
  for (const ChargeInvoice* invoice : invoices) {
    auto* resource = dynamic_cast<ResourceDefinition*>(invoice->FeeDefinition());
    if (!resource) continue;
    ItemBase* paid = items->DecreaseStock(resource, invoice->totalFeeAmount);
    // Two invoices for the same resource lower the same stock, which is reported once.
    if (paid && std::find(debited.begin(), debited.end(), paid) == debited.end()) debited.push_back(paid);
  }
  return debited;
}

std::vector<RewardStruct> ItemsController::Reward(const std::vector<RewardDefinition*>& rewards, double factor,
                                                  int64_t executionTick) {
  std::vector<RewardStruct> granted;
  for (const RewardDefinition* reward : rewards) {
    if (!reward->gainDefinition) continue;
    const int64_t amount = reward->GetTotalAmount(factor);
    // A negative reward takes things away: -3 takes 3. Plain negation would overflow for the
    // smallest int64_t.
    if (amount < 0) Take(*reward->gainDefinition, SubtractSaturating(0, amount), executionTick);
    if (amount <= 0) continue;
    Book(reward->gainDefinition->id, amount);
    // Rewards that take something never get here, so the result lists only visible gains.
    if (!reward->isInternal) granted.push_back({reward->gainDefinition, amount});
  }
  return granted;
}

void ItemsController::Take(DefinitionBase& definition, int64_t amount, int64_t removedTick) {
  if (auto* resource = dynamic_cast<ResourceDefinition*>(&definition)) {
    items->DecreaseStock(resource, amount);
    return;
  }
  // Removes the oldest items first, and all of them if there are fewer than `amount`. The list
  // allows removal during the loop.
  for (ItemBase* item : items->GetItems(&definition)) {
    if (amount-- <= 0) return;
    items->RemoveOrArchive(*item, removedTick);
  }
}
