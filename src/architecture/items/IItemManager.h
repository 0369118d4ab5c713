#pragma once
#include "architecture/items/IDefinitionManager.h"

class EntityComponentItemBase;
class EntityItem;
class ResourceDefinition;
class ResourceItem;

// Restores the items that the player owned when the game was last closed.
class IItemManagerDataProvider {
 public:
  virtual ~IItemManagerDataProvider() = default;
  // Hands over the items. Their ids must be unique; an item with id 0 gets a new one.
  virtual std::vector<std::unique_ptr<ItemBase>> Items() = 0;
};

// Stores everything that the player owns. It announces no changes: game code adds and removes items through
// BookItemSignal and DebitItemSignal. Removed items can no longer be found, but aren't destroyed before the manager.
class IItemManager {
 public:
  virtual ~IItemManager() = default;

  // Must be called once, when the catalogue is complete.
  virtual void Initialize(const IDefinitionManager& definitions, IItemManagerDataProvider& provider) = 0;
  virtual const IDefinitionManager& Definitions() const = 0;

  // Returns all items of class T and its derived classes, or all items of a definition, in order of registration.
  template <class T = ItemBase>
  ListOf<T> GetItems() const {
    return ListOf<T>(All(wantedClass<T>));
  }
  template <class T = ItemBase>
  ListOf<T> GetItems(const DefinitionBase* definition) const {
    return ListOf<T>(Of(definition));
  }
  // Returns nullptr when there is no such item, or when it is of another class.
  template <class T = ItemBase>
  T* GetItem(int64_t itemId) const {
    return dynamic_cast<T*>(Find(itemId));
  }
  // Returns the first item of a definition, or nullptr.
  template <class T = ItemBase>
  T* GetItem(const DefinitionBase* definition) const {
    return dynamic_cast<T*>(Of(definition).First());
  }
  // Returns the components of an entity, even after it was removed.
  virtual const std::vector<EntityComponentItemBase*>& GetComponents(int64_t entityItemId) const = 0;
  // Returns the stock of a resource, or the number of items of any other definition.
  virtual int64_t GetDefinitionTotalStockAmount(const DefinitionBase* definition) const = 0;

  // The following functions throw when they have to create an item and `definition` is null or can't have items.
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
  // Creates an item that isn't registered and belongs to the caller. Such items have ids of their own, which may equal
  // those of registered items.
  template <class T>
  std::shared_ptr<T> CreateMemory(DefinitionBase* definition) {
    std::shared_ptr<ItemBase> item = MakeTransient(definition);
    return {item, &dynamic_cast<T&>(*item)};
  }
  // Creates the components of a new entity, and adds them to `addedComponents`.
  virtual EntityItem& SetupEntityItem(EntityItem& entity, std::vector<ItemBase*>* addedComponents = nullptr) = 0;

  // These functions change the stock of a resource within the limits of its definition. Any amount beyond a limit is
  // ignored. DecreaseStock throws when the amount is negative.
  virtual ResourceItem& CreateOrIncreaseStock(ResourceDefinition* definition, int64_t amount) = 0;
  // Returns nullptr when the player never had any of the resource.
  virtual ResourceItem* DecreaseStock(ResourceDefinition* definition, int64_t amount) = 0;
  virtual ResourceItem& DecreaseStock(ResourceItem& item, int64_t amount) = 0;

  // Removes an item; an entity is removed with its components. Returns false when the item isn't registered.
  virtual bool RemoveOrArchive(ItemBase& item, int64_t removedTick) = 0;

 protected:
  virtual const EntryList& All(const WantedClass& wanted) const = 0;
  virtual const EntryList& Of(const DefinitionBase* definition) const = 0;
  virtual ItemBase* Find(int64_t itemId) const = 0;
  virtual ItemBase& Register(DefinitionBase* definition, int64_t itemId) = 0;
  virtual std::unique_ptr<ItemBase> MakeTransient(DefinitionBase* definition) = 0;
};
