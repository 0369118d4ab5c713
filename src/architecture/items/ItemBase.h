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

// An entry of the catalogue, filled while the catalogue is built. What the player owns are items of definitions.
class DefinitionBase : public Numbered {
 public:
  using Numbered::Numbered;

  std::string name;  // by which code finds it: "Currency.Soft"
  std::string asset;
  std::string localizationTag;
  int32_t sortIndex = 0;
  int32_t limit = 0;  // how many of its items the player may hold; none at 0 or less

  // Nothing when there are no items of it.
  virtual ItemMaker ItemType() const = 0;
  bool CanInstantiate() const { return ItemType() != nullptr; }
  // An item that no manager knows yet.
  std::unique_ptr<ItemBase> MakeItem(int64_t itemId);
  // Whether that many more would be too many.
  bool LimitReached(const IItemManager& items, int64_t addAmount) const;

  void SetManager(const IDefinitionManager& definitions) { manager = &definitions; }

 protected:
  // Throws before the catalogue is complete.
  const IDefinitionManager& Manager() const;

 private:
  const IDefinitionManager* manager = nullptr;
};

// For definitions that are read and never owned: asking for their items is a mistake, and throws.
class CatalogueOnly;

// The base of every class of definitions: names the class of its items, void for none.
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

// What the player has of a definition.
class ItemBase : public Numbered {
 public:
  ItemBase(int64_t itemId, DefinitionBase& itsDefinition) : Numbered(itemId), definition(&itsDefinition) {}

  DefinitionBase* const definition;
  IItemManager* manager = nullptr;
  int64_t archived = 0;  // the tick at which it was put away
  Scope scope = Scope::Permanent;

  // What becomes of it when it is removed.
  virtual PersistenceType Persistence() const = 0;
};

// The base of every class of items: names the class of its definitions, and what becomes of removed ones.
template <class OwnDefinition, PersistenceType persistence, class Base = ItemBase>
class ItemOf : public Base {
 public:
  using Base::Base;
  // Nothing when it was made from something else.
  OwnDefinition* Definition() const { return dynamic_cast<OwnDefinition*>(this->definition); }
  PersistenceType Persistence() const override { return persistence; }
};
