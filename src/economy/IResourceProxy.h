#pragma once
#include <array>
#include <cstdint>

#include "states/Enumerations.h"

class DefinitionBase;
class ResourceDefinition;
class RewardDefinition;

// Knows which resources are the game's currencies, and which currency each location uses. Can be used only after the
// catalogue was built.
class IResourceProxy {
 public:
  virtual ~IResourceProxy() = default;

  virtual ResourceDefinition& SoftCurrency() const = 0;
  virtual ResourceDefinition& HardCurrency() const = 0;
  virtual ResourceDefinition& Breakthroughs() const = 0;
  virtual ResourceDefinition& TropicalIslandCurrency() const = 0;

  // Returns how much the player has; 0 for a resource that the player never had.
  virtual int64_t GetStockAmount(const ResourceDefinition& resource) const = 0;

  // Return the currency of the location on screen, or of all locations of a type.
  virtual ResourceDefinition& GetLocationResourceDefinition() const = 0;
  virtual ResourceDefinition& GetLocationResourceDefinition(LocationType locationType) const = 0;

  // The currencies that are earned while the player is away.
  virtual std::array<ResourceDefinition*, 2> GetIdleResourceDefinitions() const = 0;
  virtual bool IsIdleCurrency(const DefinitionBase* definition) const = 0;

  // Returns the currency that a reward gives, or nullptr when the reward is something else.
  virtual ResourceDefinition* GetResourceDefinitionFromReward(const RewardDefinition& reward) const = 0;
};
