/*
 * Tells which definition is which currency and how much of it is in stock. Currencies are found in
 * the catalogue by name once and then kept, so that the other methods can compare definitions by
 * address.
 */
#include "economy/ResourceProxy.h"

#include <stdexcept>

#include "architecture/items/Offers.h"
#include "engine/Strings.h"

int64_t ResourceProxy::GetStockAmount(const ResourceDefinition& resource) const {
  const auto* item = items->GetItem<ResourceItem>(&resource);
  // A resource without an item counts as a stock of zero.
  return item ? item->stockAmount : 0;
}

ResourceDefinition& ResourceProxy::GetLocationResourceDefinition() const {
  return GetLocationResourceDefinition(locations->ActiveLocation());
}

ResourceDefinition& ResourceProxy::GetLocationResourceDefinition(LocationType locationType) const {
  return locationType == LocationType::Event ? TropicalIslandCurrency() : SoftCurrency();
}

std::array<ResourceDefinition*, 2> ResourceProxy::GetIdleResourceDefinitions() const {
  return {&SoftCurrency(), &TropicalIslandCurrency()};
}

bool ResourceProxy::IsIdleCurrency(const DefinitionBase* definition) const {
  return definition && (definition == &SoftCurrency() || definition == &TropicalIslandCurrency());
}

ResourceDefinition* ResourceProxy::GetResourceDefinitionFromReward(const RewardDefinition& reward) const {
  // Building this list looks up all four currencies, so one that the catalogue lacks throws even
  // if the reward gives another.
  for (ResourceDefinition* currency : {&SoftCurrency(), &HardCurrency(), &Breakthroughs(), &TropicalIslandCurrency()})
    if (reward.gainDefinition == currency) return currency;
  return nullptr;
}

ResourceDefinition& ResourceProxy::Find(ResourceDefinition*& known, std::string_view name) const {
  if (known) return *known;
  // `known` is the caller's cache field, so a hit is stored there for later calls.
  for (ResourceDefinition* candidate : definitions->GetDefinitions<ResourceDefinition>())
    if (EqualsIgnoringCase(candidate->name, name)) return *(known = candidate);
  throw std::logic_error("The catalogue lacks the currency " + std::string(name));
}
