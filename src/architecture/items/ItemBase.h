#pragma once
#include <memory>
#include <stdexcept>

#include "architecture/items/Lists.h"

class DefinitionBase;
class IDefinitionManager;
class IItemManager;
class ItemBase;

// Makes an item of a definition.
using ItemMaker = std::unique_ptr<ItemBase> (*)(int64_t itemId, DefinitionBase& definition);

// An entry of the catalogue, filled while the catalogue is built. The player owns items, each of which has a
// definition.
class DefinitionBase : public Numbered {
 public:
  using Numbered::Numbered;

  std::string name;  // the name by which code finds the definition: "Currency.Soft"
  std::string asset;
  std::string localizationTag;
  int32_t sortIndex = 0;
  int32_t limit = 0;  // how many items the player may hold; no limit at 0 or less

  // Returns nullptr for definitions that have no items.
  virtual ItemMaker ItemType() const = 0;
  bool CanInstantiate() const { return ItemType() != nullptr; }
  // Creates an item without registering it.
  std::unique_ptr<ItemBase> MakeItem(int64_t itemId);
  // Returns whether `addAmount` more items would exceed the limit.
  bool LimitReached(const IItemManager& items, int64_t addAmount) const;

  void SetManager(const IDefinitionManager& definitions) { manager = &definitions; }

 protected:
  // Throws before the catalogue is complete.
  const IDefinitionManager& Manager() const;

 private:
  const IDefinitionManager* manager = nullptr;
};

// The item class for definitions that are never owned. Asking such a definition for its items is a mistake, and throws.
class CatalogueOnly;

// The base of all classes of definitions. `Item` is the class of their items, or void if they have none.
template <class Item, class Base = DefinitionBase>
class DefinitionOf : public Base {
 public:
  using Base::Base;
  ItemMaker ItemType() const override {
    if constexpr (std::is_void_v<Item>)
      return nullptr;
    else if constexpr (std::is_same_v<Item, CatalogueOnly>)
      throw std::logic_error("Not implemented: " + this->ClassName() + " never becomes an item");
    else
      return [](int64_t itemId, DefinitionBase& definition) -> std::unique_ptr<ItemBase> {
        return std::make_unique<Item>(itemId, definition);
      };
  }
};

enum class PersistenceType { NotPersistent, Removable, Archivable };
enum class Scope { Permanent, Memory, Session };

// Something that the player has, such as a vehicle or the stock of a currency.
class ItemBase : public Numbered {
 public:
  ItemBase(int64_t itemId, DefinitionBase& itsDefinition) : Numbered(itemId), definition(&itsDefinition) {}

  DefinitionBase* const definition;
  IItemManager* manager = nullptr;
  int64_t archived = 0;  // the tick at which the item was archived
  Scope scope = Scope::Permanent;

  // Tells what happens to the item when it is removed.
  virtual PersistenceType Persistence() const = 0;
};

// The base of all classes of items: names the class of their definitions, and what happens to removed items.
template <class OwnDefinition, PersistenceType persistence, class Base = ItemBase>
class ItemOf : public Base {
 public:
  using Base::Base;
  // Returns nullptr when the item has a definition of another class.
  OwnDefinition* Definition() const { return dynamic_cast<OwnDefinition*>(this->definition); }
  PersistenceType Persistence() const override { return persistence; }
};
