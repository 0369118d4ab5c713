#pragma once
#include "states/ProfileStates.h"

class ResourceDefinition;
class SpecialOfferDefinition;

// Keeps the income that was earned while the player was away, until it is collected. Each idle currency has its own
// amount. It is saved with the profile, and grows with each absence.
class IIdleCashProxy {
 public:
  // Absences shorter than this are neither paid nor shown.
  static constexpr int64_t MinIdleTimeSeconds = 12;

  virtual ~IIdleCashProxy() = default;
  // Returns zeros for a currency that isn't earned during absences.
  virtual IdleGainState CurrentIdleGain(const ResourceDefinition& resource) const = 0;
  // Adds the gain to the income that is not collected yet.
  virtual void SetIdleGain(const IdleGainState& gain, const ResourceDefinition& resource) = 0;
  virtual void ResetIdleGain(const ResourceDefinition& resource) = 0;

  // Returns the offer to advertise to a returning player: the bundle for the night or a membership, whichever has the
  // higher priority, or a random one when they are equal. Returns nullptr when the player can get neither.
  virtual SpecialOfferDefinition* AdvertisementOffer() const = 0;
};
