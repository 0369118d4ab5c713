#pragma once
#include "architecture/items/ItemBase.h"

// What is counted rather than made one by one: currencies, breakthroughs, skipped adverts.
class ResourceDefinition : public DefinitionOf<class ResourceItem> {
 public:
  using DefinitionOf::DefinitionOf;
  int64_t stockMinLimit = 0;
  int64_t stockMaxLimit = 0;
};

// The player's stock of a resource.
class ResourceItem : public ItemOf<ResourceDefinition, PersistenceType::Archivable> {
 public:
  using ItemOf::ItemOf;
  int64_t stockAmount = 0;
  int64_t stockPeakAmount = 0;
  int64_t stockTotalIncreasedAmount = 0;
  int64_t stockTotalDecreasedAmount = 0;

  // Adds what fits below the limit. A negative amount takes, as far as the lower limit allows.
  void Increase(int64_t amount);
  // Takes what is there, and tells how much that was.
  int64_t Decrease(int64_t amount);
};

// A tag that offers and entities point to.
class CategoryDefinition : public DefinitionOf<void> {
 public:
  using DefinitionOf::DefinitionOf;
};
// Whether one of them has the name, in whatever letter case: what IsOfCategory() of entities and offers answers.
bool HasCategory(const std::vector<CategoryDefinition*>& categories, std::string_view name);

class ShopDefinition : public DefinitionOf<class ShopItem> {
 public:
  using DefinitionOf::DefinitionOf;
};
class ShopItem : public ItemOf<ShopDefinition, PersistenceType::NotPersistent> {
 public:
  using ItemOf::ItemOf;
};

class ProfitBoosterDefinition : public DefinitionOf<class ProfitBoosterItem> {
 public:
  using DefinitionOf::DefinitionOf;
};
class ProfitBoosterItem : public ItemOf<ProfitBoosterDefinition, PersistenceType::NotPersistent> {
 public:
  using ItemOf::ItemOf;
};
