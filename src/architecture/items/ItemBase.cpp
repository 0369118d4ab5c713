/*
 * Holds the shared parts of catalogue entries that make an item, test the limit and give access to
 * the catalogue; each throws when its precondition is not met.
 */
#include "architecture/items/ItemBase.h"

#include "architecture/items/IItemManager.h"

std::unique_ptr<ItemBase> DefinitionBase::MakeItem(int64_t itemId) {
  const ItemMaker make = ItemType();
  if (!make) throw std::logic_error("Given definition type(" + ClassName() + ") cannot be created as item.");
  return make(itemId, *this);
}

bool DefinitionBase::LimitReached(const IItemManager& items, int64_t addAmount) const {
  if (addAmount == 0) throw std::invalid_argument("addAmount cannot be 0");
  // Counts items, not stock. With a limit of 5 and 3 items, 2 more fit and 3 do not.
  return limit > 0 && addAmount > limit - int64_t(items.GetItems(this).Size());
}

const IDefinitionManager& DefinitionBase::Manager() const {
  if (!manager) throw std::logic_error(ClassName() + " " + name + " is not part of a complete catalogue yet");
  return *manager;
}
