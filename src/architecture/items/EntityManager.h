#pragma once
#include "architecture/items/Entities.h"

// Knows which parts belong to which entity. A part of the item manager.
class EntityManager {
 public:
  explicit EntityManager(IItemManager& served) : items(served) {}

  // An entity has one component of each class; a second one throws.
  void AddComponent(int64_t entityId, EntityComponentItemBase& component);
  void SetupEntity(EntityItem& entity, std::vector<ItemBase*>* addedComponents);
  // The list itself, which grows with the entity.
  const std::vector<EntityComponentItemBase*>& GetComponents(int64_t entityId) const { return byEntity[entityId]; }

 private:
  IItemManager& items;
  mutable std::unordered_map<int64_t, std::vector<EntityComponentItemBase*>> byEntity;
};
