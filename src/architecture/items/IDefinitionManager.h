#pragma once
#include <span>

#include "architecture/items/ItemBase.h"

class EntityComponentDefinitionBase;

// Builds the catalogue.
class IDefinitionManagerDataProvider {
 public:
  virtual ~IDefinitionManagerDataProvider() = default;
  virtual void Initialize() = 0;
  // Hands over what was built, in the catalogue's order.
  virtual std::vector<std::unique_ptr<DefinitionBase>> Definitions() = 0;
};

// The catalogue of everything that the player can own, earn, buy or run. Complete once the session has started; until
// its end nothing is added or removed.
class IDefinitionManager {
 public:
  virtual ~IDefinitionManager() = default;

  // Once. Throws when two definitions have the same id.
  virtual void Initialize(IDefinitionManagerDataProvider& provider) = 0;

  // All of a class, derived classes included, in the catalogue's order.
  template <class T>
  ListOf<T> GetDefinitions() const {
    return ListOf<T>(All(wantedClass<T>));
  }
  // Names are not unique: all of a class with that name.
  template <class T>
  std::vector<T*> GetDefinitions(std::string_view name) const {
    std::vector<T*> found;
    for (DefinitionBase* definition : Named(name))
      if (auto* fitting = dynamic_cast<T*>(definition)) found.push_back(fitting);
    return found;
  }
  // In the order of the ids; those that no such definition has are left out.
  template <class T>
  std::vector<T*> GetDefinitions(const std::vector<int64_t>& ids) const {
    std::vector<T*> found;
    for (const int64_t id : ids)
      if (auto* fitting = GetDefinition<T>(id)) found.push_back(fitting);
    return found;
  }

  // None when there is no such definition, or it is of another class.
  template <class T = DefinitionBase>
  T* GetDefinition(int64_t definitionId) const {
    return dynamic_cast<T*>(Find(definitionId));
  }
  // The first of that class with the name.
  template <class T = DefinitionBase>
  T* GetDefinition(std::string_view name) const {
    for (DefinitionBase* definition : Named(name))
      if (auto* fitting = dynamic_cast<T*>(definition)) return fitting;
    return nullptr;
  }

  // The parts of an entity.
  virtual const std::vector<EntityComponentDefinitionBase*>& GetComponents(int64_t entityDefinitionId) const = 0;
  template <class T>
  T* GetComponent(int64_t entityDefinitionId) const {
    for (auto* component : GetComponents(entityDefinitionId))
      if (auto* fitting = dynamic_cast<T*>(component)) return fitting;
    return nullptr;
  }

 protected:
  virtual const EntryList& All(const WantedClass& wanted) const = 0;
  virtual DefinitionBase* Find(int64_t definitionId) const = 0;
  virtual std::span<DefinitionBase* const> Named(std::string_view name) const = 0;
};
