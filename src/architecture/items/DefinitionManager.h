#pragma once
#include "architecture/items/IDefinitionManager.h"

class DefinitionManager final : public IDefinitionManager {
 public:
  void Initialize(IDefinitionManagerDataProvider& provider) override;
  const std::vector<EntityComponentDefinitionBase*>& GetComponents(int64_t entityDefinitionId) const override;

 protected:
  const EntryList& All(const WantedClass& wanted) const override { return tables.Of(wanted); }
  DefinitionBase* Find(int64_t definitionId) const override;
  std::span<DefinitionBase* const> Named(std::string_view name) const override;

 private:
  void AddComponent(EntityComponentDefinitionBase& component);

  std::vector<std::unique_ptr<DefinitionBase>> definitions;
  ClassTables tables;
  std::unordered_map<std::string_view, std::vector<DefinitionBase*>> byName;  // keys refer to the definitions' names
  std::unordered_map<int64_t, std::vector<EntityComponentDefinitionBase*>> byEntity;
};
