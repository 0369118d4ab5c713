#include "architecture/items/EntityManager.h"

#include <stdexcept>

#include "architecture/items/IItemManager.h"

void EntityManager::AddComponent(int64_t entityId, EntityComponentItemBase& component) {
  auto& components = byEntity[entityId];
  for (const auto* other : components)
    if (typeid(*other) == typeid(component))
      throw std::logic_error("Entity '" + std::to_string(entityId) + "' already has component of type '" +
                             component.ClassName() + "'");
  component.entityId = entityId;
  components.push_back(&component);
}

void EntityManager::SetupEntity(EntityItem& entity, std::vector<ItemBase*>* addedComponents) {
  const EntityDefinition* definition = entity.Definition();
  if (!definition) return;
  for (auto* componentDefinition : definition->EntityComponentDefinitions()) {
    if (!componentDefinition->CanInstantiate()) continue;
    auto& component = items.Create<EntityComponentItemBase>(componentDefinition);
    AddComponent(entity.id, component);
    if (addedComponents) addedComponents->push_back(&component);
  }
}
