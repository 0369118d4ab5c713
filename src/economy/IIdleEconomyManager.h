#pragma once
#include <cstdint>

#include "playfield/PartVisitor.h"

class CargoTransporterModel;
class ICraneModel;
class ResourceDefinition;

// Calculates the crew's income while the player is away, from the present state of the segments. Generic locations earn
// soft currency, the event's location earns the event's currency. All rates are per minute and without boosters.
class IIdleEconomyManager {
 public:
  virtual ~IIdleEconomyManager() = default;

  // Returns true as soon as the player has a crane, a hotel or a drone at a generic location.
  virtual bool IdleGainsEnabled() const = 0;
  virtual float GetResourceGainPerIdleMinute(const ResourceDefinition& resource) const = 0;
  // Returns the income of one location plus that of all hotels.
  virtual float GetResourceGainPerIdleMinuteForLocation(const ResourceDefinition& resource,
                                                        int locationIndex) const = 0;
  virtual float HotelBonusPerMinute() const = 0;

  // Return the longest absence that is paid, in ticks: without banks and extensions, with the player's own ones, and
  // with every possible bank.
  virtual int64_t MaxIdleTimeSpanBaseValue() const = 0;
  virtual int64_t MaxIdleTimeSpan() const = 0;
  virtual int64_t GetTotallyMaxBoostedIdleTime() const = 0;

  // For upgrade screens: return the income in the machine's currency if this machine had the given level.
  virtual float SimulateGainPerIdleMinute(const ICraneModel& crane, int level) const = 0;
  virtual float SimulateGainPerIdleMinute(const CargoTransporterModel& transporter, int level) const = 0;
  // Returns true when a vehicle or machine belongs to a segment that earns. `Part` must be the class under which
  // segments pass the part to visitors.
  template <class Part>
  bool IdleGainsCalculatedForModel(const Part& model) const {
    bool isFound = false;
    auto compare = [&](const Part& part) { isFound |= &part == &model; };
    return IsEarningPart(PartVisitor::For<Part>(compare), isFound);
  }

 protected:
  // Passes vehicles and machines to `search` until that sets `isFound`. Returns true when the last one's segment earns.
  virtual bool IsEarningPart(PartVisitor search, const bool& isFound) const = 0;
};
