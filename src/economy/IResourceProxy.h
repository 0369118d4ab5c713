#pragma once
#include <array>
#include <cstdint>

#include "states/Enumerations.h"

class DefinitionBase;
class ResourceDefinition;
class RewardDefinition;

// Knows which resources are the game's currencies, and which of them a location pays in. For use once the catalogue
// stands.
class IResourceProxy {
 public:
  virtual ~IResourceProxy() = default;

  virtual ResourceDefinition& SoftCurrency() const = 0;
  virtual ResourceDefinition& HardCurrency() const = 0;
  virtual ResourceDefinition& Breakthroughs() const = 0;
  virtual ResourceDefinition& TropicalIslandCurrency() const = 0;

  // 0 for what the player never had.
  virtual int64_t GetStockAmount(const ResourceDefinition& resource) const = 0;

  // The money of the location on screen, or of any location of a type.
  virtual ResourceDefinition& GetLocationResourceDefinition() const = 0;
  virtual ResourceDefinition& GetLocationResourceDefinition(LocationType locationType) const = 0;

  // The currencies that are earned while the player is away.
  virtual std::array<ResourceDefinition*, 2> GetIdleResourceDefinitions() const = 0;
  virtual bool IsIdleCurrency(const DefinitionBase* definition) const = 0;

  // The currency that a reward gives; none when it gives anything else.
  virtual ResourceDefinition* GetResourceDefinitionFromReward(const RewardDefinition& reward) const = 0;
};
