#pragma once
#include <optional>

#include "architecture/items/IDefinitionManager.h"
#include "architecture/items/Resources.h"

// Entities are items made of components: a booster has a duration and a category, a vehicle has owners. Components are
// items themselves, and are added and removed with their entity.

class EntityComponentDefinitionBase;
class EntityComponentItemBase;

class EntityDefinition : public DefinitionOf<class EntityItem> {
 public:
  using DefinitionOf::DefinitionOf;

  const std::vector<EntityComponentDefinitionBase*>& EntityComponentDefinitions() const;
  template <class T>
  std::vector<T*> GetEntityComponents() const {
    std::vector<T*> found;
    for (auto* component : EntityComponentDefinitions())
      if (auto* fitting = dynamic_cast<T*>(component)) found.push_back(fitting);
    return found;
  }
  // Returns the first component of class T, or nullptr.
  template <class T>
  T* GetEntityComponent() const {
    for (auto* component : EntityComponentDefinitions())
      if (auto* fitting = dynamic_cast<T*>(component)) return fitting;
    return nullptr;
  }
  // Returns whether entities of this definition belong to `owner`, as a crane belongs to its segment.
  bool ContainsOwner(const DefinitionBase& owner) const;
  bool IsOfCategory(std::string_view categoryName) const;
};

class EntityItem : public ItemOf<EntityDefinition, PersistenceType::Removable> {
 public:
  using ItemOf::ItemOf;

  // Returns the components of the entity, even after it was removed.
  const std::vector<EntityComponentItemBase*>& EntityComponentItems() const;
  template <class T>
  T* GetEntityComponent() const {
    for (auto* component : EntityComponentItems())
      if (auto* fitting = dynamic_cast<T*>(component)) return fitting;
    return nullptr;
  }
};

class EntityComponentDefinitionBase : public DefinitionBase {
 public:
  using DefinitionBase::DefinitionBase;
  int64_t entityDefinitionId = 0;
  EntityDefinition* GetEntityDefinition() const;
};

class EntityComponentItemBase : public ItemOf<EntityComponentDefinitionBase, PersistenceType::Removable> {
 public:
  using ItemOf::ItemOf;
  int64_t entityId = 0;
  // Returns nullptr until the entity is registered.
  EntityItem* Entity() const;

 private:
  mutable EntityItem* entity = nullptr;
};

class TimerComponentDefinition : public DefinitionOf<class TimerComponentItem, EntityComponentDefinitionBase> {
 public:
  using DefinitionOf::DefinitionOf;
  float duration = 0;  // seconds
};

// Knows when an entity begins and ends. All times are ticks of the clock.
class TimerComponentItem
    : public ItemOf<TimerComponentDefinition, PersistenceType::Removable, EntityComponentItemBase> {
 public:
  using ItemOf::ItemOf;
  int64_t startedTime = 0;
  int64_t elapseTime = 0;
  bool isMarkedFinished = false;  // the end of the entity was announced

  bool IsTimeSet() const { return startedTime > 0 && elapseTime > 0; }
  bool IsStarted(int64_t now) const { return startedTime > 0 && now >= startedTime; }
  bool IsElapsed(int64_t now) const { return now >= elapseTime; }
  bool IsRunning(int64_t now) const { return IsStarted(now) && !IsElapsed(now); }
  bool IsRunningOrScheduled(int64_t now) const { return IsTimeSet() && !IsElapsed(now); }
  int64_t GetTimeLeft(int64_t now) const { return IsRunning(now) ? elapseTime - now : 0; }
};

class DurationComponentDefinition : public DefinitionOf<class DurationComponentItem, EntityComponentDefinitionBase> {
 public:
  using DefinitionOf::DefinitionOf;
  float duration = 0;  // seconds
};
class DurationComponentItem
    : public ItemOf<DurationComponentDefinition, PersistenceType::Removable, EntityComponentItemBase> {
 public:
  using ItemOf::ItemOf;
};

class OwnerComponentDefinition : public DefinitionOf<class OwnerComponentItem, EntityComponentDefinitionBase> {
 public:
  using DefinitionOf::DefinitionOf;
  std::vector<int64_t> ownerDefinitionIds;
  // Returns the owners of class T.
  template <class T>
  std::vector<T*> GetOwnerDefinitionId() const {
    return Manager().template GetDefinitions<T>(ownerDefinitionIds);
  }
};
class OwnerComponentItem
    : public ItemOf<OwnerComponentDefinition, PersistenceType::Removable, EntityComponentItemBase> {
 public:
  using ItemOf::ItemOf;
  int64_t ownerId = 0;  // the item that owns the entity
};

class CategoryComponentDefinition : public DefinitionOf<class CategoryComponentItem, EntityComponentDefinitionBase> {
 public:
  using DefinitionOf::DefinitionOf;
  std::vector<int64_t> categoryDefinitionIds;
  // The categories, in the order of the catalogue.
  const std::vector<CategoryDefinition*>& CategoryDefinitions() const;

 private:
  mutable std::optional<std::vector<CategoryDefinition*>> categoryDefinitions;
};
class CategoryComponentItem
    : public ItemOf<CategoryComponentDefinition, PersistenceType::Removable, EntityComponentItemBase> {
 public:
  using ItemOf::ItemOf;
};

class BoosterComponentDefinition : public DefinitionOf<class BoosterComponentItem, EntityComponentDefinitionBase> {
 public:
  using DefinitionOf::DefinitionOf;
  float boostFactor = 0;
  std::vector<ResourceDefinition*> boostedResources;
};
class BoosterComponentItem
    : public ItemOf<BoosterComponentDefinition, PersistenceType::Archivable, EntityComponentItemBase> {
 public:
  using ItemOf::ItemOf;
};
