#pragma once
#include "base/Signal.h"

class ICraneModel;
class ResourceDefinition;
class TruckModel;

// What the crew earns while the player is away.
class IIdleEconomyManager {
 public:
  virtual ~IIdleEconomyManager() = default;
  // Somebody has to load: from the first crane, hotel or drone on.
  virtual bool IdleGainsEnabled() const = 0;
  virtual float GetResourceGainPerIdleMinute(const ResourceDefinition& resource) const = 0;
  // The longest absence that is paid, before banks and extensions: ticks.
  virtual int64_t MaxIdleTimeSpanBaseValue() const = 0;

  // For upgrade screens: whether a truck's area earns while the player is away, and what a crane's currency would bring
  // in a minute with that crane at a level.
  virtual bool IdleGainsCalculatedForModel(const TruckModel&) const { return false; }
  virtual float SimulateGainPerIdleMinute(const ICraneModel&, int /*level*/) const { return 0; }
};

// What was earned meanwhile in a currency is being paid out; true: twice, for a watched video.
struct ProcessIdleGainsSignal : Signal<const ResourceDefinition&, bool> {};
