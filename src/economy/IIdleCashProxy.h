#pragma once
#include "states/ProfileStates.h"

class ResourceDefinition;
class SpecialOfferDefinition;

// What was earned while the player was away and waits to be collected, for each idle currency. It is saved with the
// profile, and grows with each absence.
class IIdleCashProxy {
 public:
  // Shorter absences are neither paid nor shown.
  static constexpr int64_t MinIdleTimeSeconds = 12;

  virtual ~IIdleCashProxy() = default;
  // Zeros for any other currency.
  virtual IdleGainState CurrentIdleGain(const ResourceDefinition& resource) const = 0;
  // Adds it to what is there.
  virtual void SetIdleGain(const IdleGainState& gain, const ResourceDefinition& resource) = 0;
  virtual void ResetIdleGain(const ResourceDefinition& resource) = 0;

  // What is advertised to a player who comes back: the bundle for the night or a membership. None when he can get
  // neither. Of two that matter alike, either.
  virtual SpecialOfferDefinition* AdvertisementOffer() const = 0;
};
