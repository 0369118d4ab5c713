/*
 * Computes income per minute by asking each segment for its gain, then adding hotels and the skill
 * factor at generic locations. The public rate methods and the upgrade simulations all end in Gain
 * and differ only in the playfield, the location and the IdleTerms they pass. The longest paid
 * absence is computed separately, from the configured hours, the banks and the extensions.
 */
#include "economy/IdleEconomyManager.h"

#include "base/Numbers.h"
#include "engine/Clock.h"
#include "playfield/IHotelSegment.h"

// Resets only the soft currency's kept income; the event's record stays. The profile is fetched
// when the signal arrives, and may be null then.
void IdleEconomyManager::PostConstruct() {
  clearing = segmentsCleared->Add([this] {
    if (PlayerProfile* record = profile->Profile()) record->idleGainState.Reset();
  });
}

bool IdleEconomyManager::IdleGainsEnabled() const {
  return genericQuery->IsFirstCraneUnlocked() || genericQuery->IsAnyHotelPresent() || genericQuery->IsAnyDronePresent();
}

// ---- Rates

float IdleEconomyManager::GetResourceGainPerIdleMinute(const ResourceDefinition& resource) const {
  return GetResourceGainPerIdleMinuteForLocation(resource, IPlayfieldQuery::allLocations);
}

float IdleEconomyManager::GetResourceGainPerIdleMinuteForLocation(const ResourceDefinition& resource,
                                                                  int locationIndex) const {
  // Every resource other than the soft currency is answered with the event's rate, so callers
  // should pass an idle currency.
  return Gain(&resource != &resources->SoftCurrency(), locationIndex, Terms());
}

IdleTerms IdleEconomyManager::Terms() const {
  const float wanted = configuration->GetIdleEconomyValue(0, IdleEconomyTypes::EachSegmentRequireCrane);
  return {.needCranes = Truncate(double(wanted)) == 1};
}

// The income of a single location also includes all hotels, since hotels belong to no location.
float IdleEconomyManager::Gain(bool isEvent, int locationIndex, const IdleTerms& terms) const {
  const IPlayfieldQuery& playfield = isEvent ? *eventQuery : *genericQuery;
  const bool isEverywhere = locationIndex == IPlayfieldQuery::allLocations;
  float gain = 0;
  // WorksUnseen is asked only for a single location; the sum over all locations takes every
  // segment.
  for (const ISegment* segment : playfield.Segments())
    if (isEverywhere || (segment->LocationIndex() == locationIndex && segment->WorksUnseen()))
      gain += segment->GainPerIdleMinute(terms);
  // Hotels are inside the skill factor: segments 90, hotels 10 and a factor of 1.5 give 150. Don't
  // add up single locations, as each result contains the hotels again.
  return isEvent ? gain : (gain + HotelBonusPerMinute()) * float(skills->GetBoost(SkillEffect::IdleCashBoost));
}

float IdleEconomyManager::HotelBonusPerMinute() const {
  float bonus = 0;
  for (const IHotelSegment& hotel : genericQuery->Hotels()) bonus += float(hotel.IdleBonus());
  return bonus;
}

// ---- Upgrade screens

float IdleEconomyManager::SimulateGainPerIdleMinute(const ICraneModel& crane, int level) const {
  return Simulate(crane, level);
}
float IdleEconomyManager::SimulateGainPerIdleMinute(const CargoTransporterModel& transporter, int level) const {
  return Simulate(transporter, level);
}

// Looks for the machine among the event's segments by address; when it isn't there, it counts as
// generic. The result is the income of the whole playfield with the machine at that level, not the
// machine's own share.
template <class Machine>
float IdleEconomyManager::Simulate(const Machine& machine, int level) const {
  bool isEvent = false;
  auto compare = [&](const Machine& other) { isEvent |= &other == &machine; };
  PartVisitor visitor = PartVisitor::For<Machine>(compare);
  for (const ISegment* segment : eventQuery->Segments()) segment->VisitParts(visitor);
  IdleTerms terms = Terms();
  terms.machine = &machine;
  terms.machineLevel = level;
  return Gain(isEvent, IPlayfieldQuery::allLocations, terms);
}

// Screens ask in each frame, so only the gain of the part's own segment is calculated.
bool IdleEconomyManager::IsEarningPart(PartVisitor search, const bool& isFound) const {
  if (!IdleGainsEnabled()) return false;
  for (const IPlayfieldQuery* playfield : {&*genericQuery, &*eventQuery})
    for (const ISegment* segment : playfield->Segments()) {
      // The visitor sets the caller's variable behind `isFound`, so it must be read after each
      // segment to know which one holds the part.
      segment->VisitParts(search);
      if (isFound) return segment->GainPerIdleMinute(Terms()) > 0;
    }
  return false;
}

// ---- The longest absence that is paid

int64_t IdleEconomyManager::MaxIdleTimeSpanBaseValue() const {
  // Hours are multiplied as double and truncated last, so 2.5 hours keep their half: 9000 seconds'
  // worth of ticks.
  constexpr double ticksPerHour = 3600.0 * IClock::ticksPerSecond;
  return Truncate(double(configuration->GetIdleEconomyValue(0, IdleEconomyTypes::MaxIdleTimeHours)) * ticksPerHour);
}

int64_t IdleEconomyManager::MaxIdleTimeSpan() const { return Extended(banks->GetBoostValue()); }
int64_t IdleEconomyManager::GetTotallyMaxBoostedIdleTime() const {
  return Extended(banks->GetTotallyMaxIdleTimeBoost());
}

// The bank factor applies to the base time only. A base of 2 hours, a factor of 1.5 and 1 hour of
// extensions give 4 hours, not 4.5.
int64_t IdleEconomyManager::Extended(float boost) const {
  return AddSaturating(Truncate(double(MaxIdleTimeSpanBaseValue()) * double(boost)),
                       extensions->GetTotalExtendDuration());
}
