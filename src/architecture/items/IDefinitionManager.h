#pragma once
#include <span>

#include "architecture/items/ItemBase.h"

class EntityComponentDefinitionBase;

// Builds the catalogue.
class IDefinitionManagerDataProvider {
 public:
  virtual ~IDefinitionManagerDataProvider() = default;
  virtual void Initialize() = 0;
  // Hands over the definitions, in the order of the catalogue.
  virtual std::vector<std::unique_ptr<DefinitionBase>> Definitions() = 0;
};

// The catalogue of everything that the player can own, earn, buy or run. It is complete once the session has started,
// and doesn't change until the session ends.
class IDefinitionManager {
 public:
  virtual ~IDefinitionManager() = default;

  // Must be called once. Throws when two definitions have the same id.
  virtual void Initialize(IDefinitionManagerDataProvider& provider) = 0;

  // Returns all definitions of class T and its derived classes, in the order of the catalogue.
  template <class T>
  ListOf<T> GetDefinitions() const {
    return ListOf<T>(All(wantedClass<T>));
  }
  // Returns all definitions of class T with this name. Names are not unique.
  template <class T>
  std::vector<T*> GetDefinitions(std::string_view name) const {
    std::vector<T*> found;
    for (DefinitionBase* definition : Named(name))
      if (auto* fitting = dynamic_cast<T*>(definition)) found.push_back(fitting);
    return found;
  }
  // Returns the definitions with these ids, in the same order. Ids without a definition of class T are left out.
  template <class T>
  std::vector<T*> GetDefinitions(const std::vector<int64_t>& ids) const {
    std::vector<T*> found;
    for (const int64_t id : ids)
      if (auto* fitting = GetDefinition<T>(id)) found.push_back(fitting);
    return found;
  }

  // Returns nullptr when there is no such definition, or when it is of another class.
  template <class T = DefinitionBase>
  T* GetDefinition(int64_t definitionId) const {
    return dynamic_cast<T*>(Find(definitionId));
  }
  // Returns the first definition of class T with this name, or nullptr.
  template <class T = DefinitionBase>
  T* GetDefinition(std::string_view name) const {
    for (DefinitionBase* definition : Named(name))
      if (auto* fitting = dynamic_cast<T*>(definition)) return fitting;
    return nullptr;
  }

  // Returns the components of an entity's definition.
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
