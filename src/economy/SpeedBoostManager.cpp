/*
 * Runs the timed boost of the location on screen for two managers that differ in their traits. The
 * start signal moves the end time forward and saves the profile; the time left is derived from
 * that end and the clock, so nothing counts it down. The end is kept in the location's booster
 * item or, for the bird at an event's location, in the running event. A regular update notices
 * when a boost ends and counts down the wait after a free one.
 */
#include "economy/SpeedBoostManager.h"

#include <algorithm>

#include "base/Log.h"
#include "base/Numbers.h"

template <class Manager>
void SpeedBoostManager<Manager>::PostConstruct() {
  connections += start->Add([this] { Start(); });
  connections += updates->Register([this](float delta) { Update(delta); });
}

// ---- The location's boost

template <class Manager>
void SpeedBoostManager<Manager>::FindDefinition() const {
  const int index = location->CurrentLocationIndex();
  // The index is remembered even when the search finds nothing, so the error is logged once per
  // change of location, not at each call.
  if (index == knownLocation) return;
  knownLocation = index;
  definition = nullptr;
  item = nullptr;
  for (RainbowBoosterDefinition* candidate : items->Definitions().GetDefinitions<RainbowBoosterDefinition>())
    if (candidate->rainbowBoosterType == Traits::type && candidate->locationIndex == index) definition = candidate;
  if (definition)
    item = items->GetItem<RainbowBoosterItem>(definition);
  else
    LogError("SpeedBoostManager: location " + std::to_string(index) + " has no boost");
}

template <class Manager>
float SpeedBoostManager<Manager>::Value(float RainbowBoosterDefinition::*field) const {
  FindDefinition();
  return definition ? definition->*field : 1;
}

template <class Manager>
bool SpeedBoostManager<Manager>::IsKeptByEvent() const {
  return Traits::isOfEvents && location->CurrentLocationType() == LocationType::Event;
}

template <class Manager>
SpecialEventItem* SpeedBoostManager<Manager>::RunningEvent() const {
  for (SpecialEventItem* event : items->GetItems<SpecialEventItem>())
    if (event->IsRunning()) return event;
  return nullptr;
}

template <class Manager>
int64_t SpeedBoostManager<Manager>::EndTime() const {
  if (IsKeptByEvent()) {
    const SpecialEventItem* event = RunningEvent();
    return event ? event->boostFinishTicks : 0;
  }
  FindDefinition();
  return item ? item->endTime : 0;
}

template <class Manager>
float SpeedBoostManager<Manager>::SpeedBoostSecondsLeft() const {
  const int64_t end = EndTime();
  if (end == 0) return 0;
  return std::max(0.f, float(double(SubtractSaturating(end, clock->Ticks())) / IClock::ticksPerSecond));
}

// ---- Start

template <class Manager>
void SpeedBoostManager<Manager>::Start() {
  if (!Traits::isExtendedForFree && IsFree() && IsSpeedBoosted()) return;
  FindDefinition();
  if (!definition) return;
  const double skill = skills->GetBoost(SkillEffect::AdsRainbowBoostDuration, location->CurrentLocationType());
  const auto duration = float(double(definition->speedBoostDurationInSeconds) * skill);
  // A running boost is extended from its end, an ended one from now: with 40 seconds left and a
  // duration of 60, the new end is 100 seconds away.
  const int64_t end =
      AddSaturating(std::max(EndTime(), clock->Ticks()), Truncate(double(duration) * IClock::ticksPerSecond));

  if (IsKeptByEvent()) {
    if (SpecialEventItem* event = RunningEvent()) {
      event->boosted = true;
      event->boostFinishTicks = end;
    }
  } else {
    // The location's first boost has no item yet. It is booked and then fetched here, because
    // FindDefinition doesn't search again until the location changes.
    if (!item) book->Dispatch(definition, 1, {});
    item = items->GetItem<RainbowBoosterItem>(definition);
    if (item) item->endTime = end;
    profile->Profile()->speedBoosterUsed = true;
  }
  profileController->Save(true);
}

// ---- The wait after a free boost

template <class Manager>
bool SpeedBoostManager<Manager>::IsFree() const {
  return subscriptions->HasActiveSubscription() && subscriptions->CurrentSubscription()->IsSpeedBoostFree();
}

template <class Manager>
void SpeedBoostManager<Manager>::Update(float delta) {
  WatchForTheEnd();
  if (inactivity <= 0 || tutorial->GetState() <= TutorialState::DoubleBooster) return;
  // While GetRVAvailable returns false, the wait stands still. Otherwise it shrinks by the elapsed
  // time, or drops to 0 at once if boosts aren't free for the player.
  if (ads->GetRVAvailable(RVContext::RainbowBoost)) inactivity = IsFree() ? std::max(0.f, inactivity - delta) : 0;
}

// Starts the wait when a free boost has ended. Leaving a boosted location doesn't count as the end of its boost.
template <class Manager>
void SpeedBoostManager<Manager>::WatchForTheEnd() {
  // The remembered state stays as it is while suspended, so an end in that time is noticed
  // afterwards if the location is still the same.
  if (suspended) return;
  const bool isBoosted = IsSpeedBoosted();
  const bool hasEnded = std::exchange(wasBoosted, isBoosted) && !isBoosted;
  const std::pair here(location->CurrentLocationType(), location->CurrentLocationIndex());
  // The exchange must stay first in this condition: behind `hasEnded`, it would be skipped in most
  // updates and leave an old location recorded.
  if (std::exchange(watchedLocation, here) == here && hasEnded && IsFree())
    inactivity = float(configuration->FreeSpeedBoostReloadDuration());
}

template <class Manager>
bool SpeedBoostManager<Manager>::IsRainbowBirdEnabled() const {
  return Traits::type == RainbowBoosterType::Bird && configuration->BoostRainbowEnableBird() != 0;
}

// The member templates are defined in this source file, so the instances used elsewhere must be
// listed here.
template class SpeedBoostManager<ISpeedBoostManager>;
template class SpeedBoostManager<IRainbowBoostManager>;
