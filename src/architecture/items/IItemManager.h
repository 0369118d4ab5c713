#pragma once
#include "architecture/items/IDefinitionManager.h"

class EntityComponentItemBase;
class EntityItem;
class ResourceDefinition;
class ResourceItem;

// Rebuilds what the player owned when the game was last closed.
class IItemManagerDataProvider {
 public:
  virtual ~IItemManagerDataProvider() = default;
  // Hands the items over. Their ids are unique; 0 asks for a new one.
  virtual std::vector<std::unique_ptr<ItemBase>> Items() = 0;
};

// The one store of what the player owns. It announces nothing: game code books and debits through BookItemSignal and
// DebitItemSignal. Removed items can no longer be found, but live on until the manager is gone.
class IItemManager {
 public:
  virtual ~IItemManager() = default;

  // Once, when the catalogue is complete.
  virtual void Initialize(const IDefinitionManager& definitions, IItemManagerDataProvider& provider) = 0;
  virtual const IDefinitionManager& Definitions() const = 0;

  // All of a class, derived classes included, or all of a definition; in order of registration.
  template <class T = ItemBase>
  ListOf<T> GetItems() const {
    return ListOf<T>(All(wantedClass<T>));
  }
  template <class T = ItemBase>
  ListOf<T> GetItems(const DefinitionBase* definition) const {
    return ListOf<T>(Of(definition));
  }
  // None when there is no such item, or it is of another class.
  template <class T = ItemBase>
  T* GetItem(int64_t itemId) const {
    return dynamic_cast<T*>(Find(itemId));
  }
  // The first one of a definition.
  template <class T = ItemBase>
  T* GetItem(const DefinitionBase* definition) const {
    return dynamic_cast<T*>(Of(definition).First());
  }
  // The parts of an entity, also of one that was removed.
  virtual const std::vector<EntityComponentItemBase*>& GetComponents(int64_t entityItemId) const = 0;
  // The stock of a resource, or the number of a definition's items.
  virtual int64_t GetDefinitionTotalStockAmount(const DefinitionBase* definition) const = 0;

  // Making an item throws when there is no definition, or when it can have no items.
  template <class T = ItemBase>
  T& Create(DefinitionBase* definition) {
    return dynamic_cast<T&>(Register(definition, 0));
  }
  template <class T = ItemBase>
  T& GetOrCreate(DefinitionBase* definition, int64_t newItemId = 0) {
    ItemBase* present = GetItem(definition);
    return dynamic_cast<T&>(present ? *present : Register(definition, newItemId));
  }
  template <class T = ItemBase>
  T& GetOrCreate(int64_t definitionId) {
    return GetOrCreate<T>(Definitions().GetDefinition(definitionId));
  }
  // An item that is registered nowhere and belongs to the caller. It has a numbering of its own.
  template <class T>
  std::shared_ptr<T> CreateMemory(DefinitionBase* definition) {
    std::shared_ptr<ItemBase> item = MakeTransient(definition);
    return {item, &dynamic_cast<T&>(*item)};
  }
  // Gives a new entity its parts, and lists them in `addedComponents`.
  virtual EntityItem& SetupEntityItem(EntityItem& entity, std::vector<ItemBase*>* addedComponents = nullptr) = 0;

  // Stock stays within the limits of its definition; what does not fit, or is not there, is left out.
  virtual ResourceItem& CreateOrIncreaseStock(ResourceDefinition* definition, int64_t amount) = 0;
  // None when the player never had any of it.
  virtual ResourceItem* DecreaseStock(ResourceDefinition* definition, int64_t amount) = 0;
  virtual ResourceItem& DecreaseStock(ResourceItem& item, int64_t amount) = 0;

  // With its parts, if it is an entity. False when it is not, or no longer, registered.
  virtual bool RemoveOrArchive(ItemBase& item, int64_t removedTick) = 0;

 protected:
  virtual const EntryList& All(const WantedClass& wanted) const = 0;
  virtual const EntryList& Of(const DefinitionBase* definition) const = 0;
  virtual ItemBase* Find(int64_t itemId) const = 0;
  virtual ItemBase& Register(DefinitionBase* definition, int64_t itemId) = 0;
  virtual std::unique_ptr<ItemBase> MakeTransient(DefinitionBase* definition) = 0;
};
