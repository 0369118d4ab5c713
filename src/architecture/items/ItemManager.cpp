/*
 * Keeps the player's items, finds them by id, class or definition, and changes their stock. A
 * registered item is owned by `items` for as long as the manager lives, while the tables list only
 * those in play, so removing one hides it without destroying it. Initialize must run first: it
 * takes over the provided items, completes their ids and fills the tables. After that, Register
 * brings in new items and RemoveOrArchive takes them out of the tables.
 */
#include "architecture/items/ItemManager.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

#include "base/Numbers.h"

void ItemManager::Initialize(const IDefinitionManager& definitions, IItemManagerDataProvider& provider) {
  catalogue = &definitions;
  items = provider.Items();
  // The largest id must be known before the next loop hands out new ones: with the ids 0 and 8,
  // the first item gets 9. Archived items count too.
  for (const auto& item : items) lastId = std::max(lastId, item->id);
  for (const auto& item : items) {
    if (item->id == 0) item->id = NewId();
    item->manager = this;
    // Archived items stay owned, but no lookup finds them.
    if (item->archived <= 0) Add(*item);
  }
  // Needs the tables that the loop above has filled.
  for (auto* component : GetItems<EntityComponentItemBase>()) entities.AddComponent(component->entityId, *component);
}

int64_t ItemManager::NewId() {
  if (lastId == std::numeric_limits<int64_t>::max())
    throw std::overflow_error("Item count reached limit no free id available!");
  return ++lastId;
}

void ItemManager::Add(ItemBase& item) {
  // Comes first because it throws on a duplicate id, which leaves both tables unchanged.
  live.Add(item);
  byDefinition[item.definition->id].Add(item);
}

bool ItemManager::Remove(ItemBase& item) { return live.Remove(item) && byDefinition[item.definition->id].Remove(item); }

const EntryList& ItemManager::Of(const DefinitionBase* definition) const {
  static const EntryList none;
  // A definition without items gets an empty list of its own instead of `none`, so a view taken
  // now will show items that are added later.
  return definition ? byDefinition[definition->id] : none;
}

ItemBase* ItemManager::Find(int64_t itemId) const { return static_cast<ItemBase*>(live.Find(itemId)); }

const std::vector<EntityComponentItemBase*>& ItemManager::GetComponents(int64_t entityItemId) const {
  return entities.GetComponents(entityItemId);
}

int64_t ItemManager::GetDefinitionTotalStockAmount(const DefinitionBase* definition) const {
  // Other definitions have no stock, so each of their items counts as 1.
  if (!dynamic_cast<const ResourceDefinition*>(definition)) return int64_t(GetItems(definition).Size());
  int64_t total = 0;
  for (const auto* item : GetItems<ResourceItem>(definition)) total = AddSaturating(total, item->stockAmount);
  return total;
}

ItemBase& ItemManager::Register(DefinitionBase* definition, int64_t itemId) {
  if (!definition) throw std::invalid_argument("definition");
  std::unique_ptr<ItemBase> item = definition->MakeItem(itemId);
  if (itemId == 0) item->id = NewId();
  item->manager = this;
  if (item->Persistence() == PersistenceType::NotPersistent) item->scope = Scope::Session;
  // Must precede the transfer to `items`: if the id is taken, this throws and the new item is
  // simply destroyed.
  Add(*item);
  // An id chosen by the caller may be above the counter. Raising the counter keeps NewId from
  // handing it out again.
  lastId = std::max(lastId, item->id);
  return *items.emplace_back(std::move(item));
}

std::unique_ptr<ItemBase> ItemManager::MakeTransient(DefinitionBase* definition) {
  if (!definition) throw std::invalid_argument("definition");
  // These ids may equal those of registered items. The item enters no table and belongs to the
  // caller.
  std::unique_ptr<ItemBase> item = definition->MakeItem(++lastMemoryId);
  item->manager = this;
  item->scope = Scope::Memory;
  return item;
}

EntityItem& ItemManager::SetupEntityItem(EntityItem& entity, std::vector<ItemBase*>* addedComponents) {
  entities.SetupEntity(entity, addedComponents);
  return entity;
}

ResourceItem& ItemManager::CreateOrIncreaseStock(ResourceDefinition* definition, int64_t amount) {
  auto& item = GetOrCreate<ResourceItem>(definition);
  item.Increase(amount);
  return item;
}

ResourceItem* ItemManager::DecreaseStock(ResourceDefinition* definition, int64_t amount) {
  if (amount < 0) throw std::invalid_argument("Decreasing requires a positive amount.");
  int64_t rest = amount;
  // Goes through the stocks in order of registration. If the first can give only 3 of 5, the
  // second is asked for 2.
  for (auto* item : GetItems<ResourceItem>(definition)) rest -= item->Decrease(rest);
  // The first stock bears what is still missing: at 0, with 5 missing and a lower limit of -3, it
  // ends at -3. The outer min keeps a stock that is already below the limit from being raised.
  auto* first = GetItem<ResourceItem>(definition);
  // Only a resource with a negative lower limit can fall below 0.
  if (first && rest > 0 && definition->stockMinLimit < 0)
    first->stockAmount =
        std::min(first->stockAmount, std::max(SubtractSaturating(first->stockAmount, rest), definition->stockMinLimit));
  return first;
}

ResourceItem& ItemManager::DecreaseStock(ResourceItem& item, int64_t amount) {
  if (amount < 0) throw std::invalid_argument("Decreasing requires a positive amount.");
  // What this stock cannot give is not taken from others.
  item.Decrease(amount);
  return item;
}

bool ItemManager::RemoveOrArchive(ItemBase& item, int64_t removedTick) {
  // Also false for a transient item, even if a registered one has the same id.
  if (!Remove(item)) return false;
  if (item.scope == Scope::Permanent && item.Persistence() == PersistenceType::Archivable) item.archived = removedTick;
  if (dynamic_cast<EntityItem*>(&item))
    for (auto* component : GetComponents(item.id)) Remove(*component);
  return true;
}
