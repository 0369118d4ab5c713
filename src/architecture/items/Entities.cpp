#include "architecture/items/Entities.h"

#include <algorithm>

#include "architecture/items/IItemManager.h"

namespace {

bool Contains(const std::vector<int64_t>& ids, int64_t id) {
  return std::find(ids.begin(), ids.end(), id) != ids.end();
}

}  // namespace

const std::vector<EntityComponentDefinitionBase*>& EntityDefinition::EntityComponentDefinitions() const {
  return Manager().GetComponents(id);
}

bool EntityDefinition::ContainsOwner(const DefinitionBase& owner) const {
  const auto* owners = GetEntityComponent<OwnerComponentDefinition>();
  return owners && Contains(owners->ownerDefinitionIds, owner.id);
}

bool EntityDefinition::IsOfCategory(std::string_view categoryName) const {
  const auto* categories = GetEntityComponent<CategoryComponentDefinition>();
  return categories && HasCategory(categories->CategoryDefinitions(), categoryName);
}

const std::vector<EntityComponentItemBase*>& EntityItem::EntityComponentItems() const {
  static const std::vector<EntityComponentItemBase*> none;
  return manager ? manager->GetComponents(id) : none;
}

EntityDefinition* EntityComponentDefinitionBase::GetEntityDefinition() const {
  return Manager().GetDefinition<EntityDefinition>(entityDefinitionId);
}

EntityItem* EntityComponentItemBase::Entity() const {
  if (!entity && manager) entity = manager->GetItem<EntityItem>(entityId);
  return entity;
}

const std::vector<CategoryDefinition*>& CategoryComponentDefinition::CategoryDefinitions() const {
  if (!categoryDefinitions) {
    categoryDefinitions.emplace();
    for (auto* category : Manager().GetDefinitions<CategoryDefinition>())
      if (Contains(categoryDefinitionIds, category->id)) categoryDefinitions->push_back(category);
  }
  return *categoryDefinitions;
}
