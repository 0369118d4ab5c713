/*
 * Declares the currency lookup, whose accessors each pair a catalogue name with a cache field and
 * leave the work to one shared search. They return references, because a missing currency throws
 * instead of giving null. The cache fields are mutable so that const methods can fill them.
 */
#pragma once
#include "architecture/items/IItemManager.h"
#include "economy/IResourceProxy.h"
#include "playfield/ILocationMediator.h"

class ResourceProxy final : public IResourceProxy {
 public:
  ResourceDefinition& SoftCurrency() const override { return Find(soft, "Currency.Soft"); }
  ResourceDefinition& HardCurrency() const override { return Find(hard, "Currency.Hard"); }
  ResourceDefinition& Breakthroughs() const override { return Find(breakthroughs, "Currency.Breakthroughs"); }
  ResourceDefinition& TropicalIslandCurrency() const override {
    return Find(tropicalIsland, "Currency.TropicalIsland");
  }

  int64_t GetStockAmount(const ResourceDefinition& resource) const override;
  ResourceDefinition& GetLocationResourceDefinition() const override;
  // Event locations use the tropical island's currency, others the soft currency.
  ResourceDefinition& GetLocationResourceDefinition(LocationType locationType) const override;
  std::array<ResourceDefinition*, 2> GetIdleResourceDefinitions() const override;
  bool IsIdleCurrency(const DefinitionBase* definition) const override;
  ResourceDefinition* GetResourceDefinitionFromReward(const RewardDefinition& reward) const override;

 private:
  // `known` and `name` must belong together: once `known` is set, `name` is no longer looked at.
  ResourceDefinition& Find(ResourceDefinition*& known, std::string_view name) const;

  Inject<IItemManager> items;
  Inject<IDefinitionManager> definitions;
  Inject<ILocationMediator> locations;
  // Found on first use, since the catalogue is built later than this object.
  mutable ResourceDefinition* soft = nullptr;
  mutable ResourceDefinition* hard = nullptr;
  mutable ResourceDefinition* breakthroughs = nullptr;
  mutable ResourceDefinition* tropicalIsland = nullptr;
};
