#pragma once
#include "architecture/items/Entities.h"

// Knows which components belong to which entity. Owned by the item manager.
class EntityManager {
 public:
  explicit EntityManager(IItemManager& served) : items(served) {}

  // Throws when the entity already has a component of the same class.
  void AddComponent(int64_t entityId, EntityComponentItemBase& component);
  void SetupEntity(EntityItem& entity, std::vector<ItemBase*>* addedComponents);
  // Returns the live list, which grows as components are added to the entity.
  const std::vector<EntityComponentItemBase*>& GetComponents(int64_t entityId) const { return byEntity[entityId]; }

 private:
  IItemManager& items;
  mutable std::unordered_map<int64_t, std::vector<EntityComponentItemBase*>> byEntity;
};
