#pragma once
#include "states/ProfileStates.h"

class ResourceDefinition;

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
};
