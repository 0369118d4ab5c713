#pragma once
#include <cstdint>

#include "playfield/PartVisitor.h"

class CargoTransporterModel;
class ICraneModel;
class ResourceDefinition;

// What the crew earns while the player is away, as the segments stand now: soft currency at the generic locations, the
// event's currency at the event's. All rates are for a minute, and without boosters.
class IIdleEconomyManager {
 public:
  virtual ~IIdleEconomyManager() = default;

  // Somebody has to load: from the first crane, hotel or drone on.
  virtual bool IdleGainsEnabled() const = 0;
  virtual float GetResourceGainPerIdleMinute(const ResourceDefinition& resource) const = 0;
  // The income in which contracts, presents and other rewards are measured. Where trucks and trains bring little in an
  // absence, it is higher: a reward keeps its worth.
  virtual float GetRewardIncomePerMinute(const ResourceDefinition& resource) const = 0;
  // Of one location, and of all hotels.
  virtual float GetResourceGainPerIdleMinuteForLocation(const ResourceDefinition& resource,
                                                        int locationIndex) const = 0;
  virtual float HotelBonusPerMinute() const = 0;

  // The longest absence that is paid: before banks and extensions, with them, and with every bank that there can be.
  // In ticks.
  virtual int64_t MaxIdleTimeSpanBaseValue() const = 0;
  virtual int64_t MaxIdleTimeSpan() const = 0;
  virtual int64_t GetTotallyMaxBoostedIdleTime() const = 0;

  // For upgrade screens: what the currency of a machine would bring, if that machine had the level.
  virtual float SimulateGainPerIdleMinute(const ICraneModel& crane, int level) const = 0;
  virtual float SimulateGainPerIdleMinute(const CargoTransporterModel& transporter, int level) const = 0;
  // Whether a vehicle or machine belongs to a segment that earns. By the class under which segments offer it.
  template <class Part>
  bool IdleGainsCalculatedForModel(const Part& model) const {
    bool isFound = false;
    auto compare = [&](const Part& part) { isFound |= &part == &model; };
    VisitEarningParts(PartVisitor::For<Part>(compare));
    return isFound;
  }

 protected:
  virtual void VisitEarningParts(PartVisitor visitor) const = 0;
};
