#pragma once
#include "architecture/items/ItemBase.h"

// Things that are only counted, such as currencies, breakthroughs and skipped adverts.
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

  // Adds as much as the upper limit allows. A negative amount lowers the stock, as far as the lower limit allows.
  void Increase(int64_t amount);
  // Lowers the stock by at most `amount`, and returns by how much.
  int64_t Decrease(int64_t amount);
};

// A tag that offers and entities point to.
class CategoryDefinition : public DefinitionOf<void> {
 public:
  using DefinitionOf::DefinitionOf;
};
// Returns whether one of the categories has this name. Upper and lower case are the same.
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
