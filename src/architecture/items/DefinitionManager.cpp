#include "architecture/items/DefinitionManager.h"

#include "architecture/items/Entities.h"
#include "base/Log.h"

void DefinitionManager::Initialize(IDefinitionManagerDataProvider& provider) {
  definitions = provider.Definitions();
  byName.reserve(definitions.size());
  for (const auto& definition : definitions) {
    tables.Add(*definition);
    if (!definition->name.empty()) byName[definition->name].push_back(definition.get());
    definition->SetManager(*this);
    if (auto* component = dynamic_cast<EntityComponentDefinitionBase*>(definition.get())) AddComponent(*component);
  }
}

void DefinitionManager::AddComponent(EntityComponentDefinitionBase& component) {
  if (component.entityDefinitionId == 0) return;
  auto& components = byEntity[component.entityDefinitionId];
  for (const auto* other : components)
    if (typeid(*other) == typeid(component))
      LogError("Duplicate component of type " + component.ClassName() + " for entity " +
               std::to_string(component.entityDefinitionId) + ".");
  components.push_back(&component);
}

const std::vector<EntityComponentDefinitionBase*>& DefinitionManager::GetComponents(int64_t entityDefinitionId) const {
  static const std::vector<EntityComponentDefinitionBase*> none;
  const auto found = byEntity.find(entityDefinitionId);
  return found == byEntity.end() ? none : found->second;
}

DefinitionBase* DefinitionManager::Find(int64_t definitionId) const {
  return static_cast<DefinitionBase*>(tables.Find(definitionId));
}

std::span<DefinitionBase* const> DefinitionManager::Named(std::string_view name) const {
  const auto found = byName.find(name);
  if (found == byName.end()) return {};
  return found->second;
}
