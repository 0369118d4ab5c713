#pragma once
#include <memory>
#include <string>
#include <vector>

#include "architecture/items/Entities.h"
#include "architecture/items/IDefinitionManager.h"
#include "architecture/items/IItemManager.h"
#include "architecture/items/Offers.h"

// A catalogue of the test's own definitions, whose ids follow the order of the calls, and the saved items.
// Definitions() and Items() hand them over, so each can be called only once.
struct StandInCatalogue : IDefinitionManagerDataProvider, IItemManagerDataProvider {
  template <class T>
  T& Define(std::string name = {}) {
    auto made = std::make_unique<T>(int64_t(definitions.size()) + 1);
    T& definition = *made;
    definition.name = std::move(name);
    definitions.push_back(std::move(made));
    return definition;
  }
  template <class T>
  T& DefineComponent(const EntityDefinition& entity) {
    T& component = Define<T>(entity.name + ".Component");
    component.entityDefinitionId = entity.id;
    return component;
  }
  ChargeDefinition& DefineCharge(DefinitionBase* fee, int64_t amount) {
    auto& charge = Define<ChargeDefinition>("Charge");
    charge.feeDefinition = fee;
    charge.feeAmount = amount;
    return charge;
  }

  void Initialize() override {}
  std::vector<std::unique_ptr<DefinitionBase>> Definitions() override { return std::move(definitions); }
  std::vector<std::unique_ptr<ItemBase>> Items() override { return std::move(saved); }

  std::vector<std::unique_ptr<DefinitionBase>> definitions;
  std::vector<std::unique_ptr<ItemBase>> saved;
};
