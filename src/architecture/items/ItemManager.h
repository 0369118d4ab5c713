/*
 * Combines a vector that owns the items with tables that list those in play by id, class and
 * definition, and an EntityManager that links components to their entities. Initialize must be
 * called before the rest is used.
 */
#pragma once
#include "architecture/items/EntityManager.h"
#include "architecture/items/IItemManager.h"

class ItemManager final : public IItemManager {
 public:
  void Initialize(const IDefinitionManager& definitions, IItemManagerDataProvider& provider) override;
  // Dereferences a pointer that is null until Initialize has run.
  const IDefinitionManager& Definitions() const override { return *catalogue; }

  const std::vector<EntityComponentItemBase*>& GetComponents(int64_t entityItemId) const override;
  int64_t GetDefinitionTotalStockAmount(const DefinitionBase* definition) const override;
  EntityItem& SetupEntityItem(EntityItem& entity, std::vector<ItemBase*>* addedComponents) override;

  ResourceItem& CreateOrIncreaseStock(ResourceDefinition* definition, int64_t amount) override;
  ResourceItem* DecreaseStock(ResourceDefinition* definition, int64_t amount) override;
  ResourceItem& DecreaseStock(ResourceItem& item, int64_t amount) override;
  bool RemoveOrArchive(ItemBase& item, int64_t removedTick) override;

 protected:
  const EntryList& All(const WantedClass& wanted) const override { return live.Of(wanted); }
  const EntryList& Of(const DefinitionBase* definition) const override;
  ItemBase* Find(int64_t itemId) const override;
  ItemBase& Register(DefinitionBase* definition, int64_t itemId) override;
  std::unique_ptr<ItemBase> MakeTransient(DefinitionBase* definition) override;

 private:
  int64_t NewId();
  void Add(ItemBase& item);
  // Takes the item out of both tables without destroying it. Returns false if it is not in them.
  bool Remove(ItemBase& item);

  const IDefinitionManager* catalogue = nullptr;
  std::vector<std::unique_ptr<ItemBase>> items;  // with removed items, because other code may still refer to them
  // Must list the same items as byDefinition, which is why changes go through Add and Remove.
  ClassTables live;
  // By definition id. Mutable because the const method Of creates missing lists; references to
  // them stay valid as the map grows.
  mutable std::unordered_map<int64_t, EntryList> byDefinition;
  EntityManager entities{*this};
  int64_t lastId = 0;  // the largest id ever used; ids are never reused
  // Counted separately, so transient items use up no permanent ids.
  int64_t lastMemoryId = 0;
};
