/*
 * Declares the calculator of absence income, which reads two playfields through the same
 * interface, one for generic locations and one for the event. The public methods translate a
 * currency or a machine into a playfield and IdleTerms, and the private ones do the sums.
 * PostConstruct must run once the injected members are set, since it subscribes to one of them.
 */
#pragma once
#include "configuration/IEconomyConfiguration.h"
#include "economy/IIdleEconomyManager.h"
#include "economy/IIdleTimeExtendProxy.h"
#include "economy/IResourceProxy.h"
#include "economy/ISkillProvider.h"
#include "playfield/IBankController.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/PlayfieldSignals.h"
#include "profile/IProfileModel.h"

// Adds up the incomes of the segments. Nothing is cached, so new levels, skills and banks count at once.
class IdleEconomyManager final : public IIdleEconomyManager {
 public:
  void PostConstruct();

  bool IdleGainsEnabled() const override;
  float GetResourceGainPerIdleMinute(const ResourceDefinition& resource) const override;
  float GetResourceGainPerIdleMinuteForLocation(const ResourceDefinition& resource, int locationIndex) const override;
  float HotelBonusPerMinute() const override;

  int64_t MaxIdleTimeSpanBaseValue() const override;
  int64_t MaxIdleTimeSpan() const override;
  int64_t GetTotallyMaxBoostedIdleTime() const override;

  float SimulateGainPerIdleMinute(const ICraneModel& crane, int level) const override;
  float SimulateGainPerIdleMinute(const CargoTransporterModel& transporter, int level) const override;

 private:
  // `isFound` must refer to the variable that `search` sets, and must be false at the start;
  // otherwise the first segment would be taken for the part's own.
  bool IsEarningPart(PartVisitor search, const bool& isFound) const override;
  IdleTerms Terms() const;
  float Gain(bool isEvent, int locationIndex, const IdleTerms& terms) const;
  // Defined in the .cpp, where the two SimulateGainPerIdleMinute overloads instantiate it.
  template <class Machine>
  float Simulate(const Machine& machine, int level) const;
  int64_t Extended(float boost) const;

  Inject<IPlayfieldQuery, LocationType::Generic> genericQuery;
  Inject<IPlayfieldQuery, LocationType::Event> eventQuery;
  Inject<IIdleEconomyConfiguration> configuration;
  Inject<IBankController> banks;
  Inject<IIdleTimeExtendProxy> extensions;
  Inject<ISkillProvider> skills;
  Inject<IResourceProxy> resources;
  Inject<IProfileModel> profile;
  Inject<ClearSegmentsSignal> segmentsCleared;
  // Belongs to the listener added in PostConstruct. That listener captures `this`, so it must not
  // be called after the manager is destroyed.
  Connection clearing;
};
