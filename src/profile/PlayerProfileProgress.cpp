/*
 * Reduces a profile to a few numbers and weighs two profiles by them. AddSegments walks the saved
 * segments and adds up what they hold; the conversion and both comparisons go through it, so what
 * the player is shown and what is compared are counted alike. Money, sessions, play time and
 * timestamps are copied for the conversion, but have no part in the comparisons. The functions
 * keep no state and leave the profiles unchanged.
 */
#include "profile/PlayerProfileProgress.h"

#include <algorithm>

#include "engine/Formats.h"
#include "engine/ITexts.h"
#include "states/PlayerProfile.h"
#include "states/SeaPortStates.h"
#include "states/TrainStates.h"
#include "states/TruckStates.h"

namespace {

template <class Entry>
int32_t Count(const std::optional<std::vector<Entry>>& entries) {
  // A list that the save doesn't have counts as 0, like an empty one.
  return entries ? int32_t(entries->size()) : 0;
}

int32_t CountUnlocked(const std::optional<std::vector<CraneState>>& cranes) {
  if (!cranes) return 0;
  return int32_t(std::count_if(cranes->begin(), cranes->end(), [](const CraneState& crane) { return crane.unlocked; }));
}

// Returns the player's amount of a currency. Old files hold it in a field of its own, passed as `ofOldFiles`.
int64_t AmountOf(const PlayerProfile& profile, std::string_view currency, int64_t ofOldFiles) {
  // The first entry with this name decides. An entry of 0 gives way to a positive old field: 0
  // with an old 500 gives 500, but 20 with an old 500 gives 20.
  for (const ResourceState& resource : profile.resourceStates)
    if (resource.Name == currency) return resource.Amount == 0 && ofOldFiles > 0 ? ofOldFiles : resource.Amount;
  return ofOldFiles;
}

void AddSegments(const PlayerProfile& profile, PlayerProfileProgress& progress) {
  int32_t lanes = 0;
  bool hasTrucks = false;
  // Counts add up over the segments, so two ports with 3 and 2 ships give 5. Segments of other
  // kinds change nothing.
  for (const auto& segment : profile.playfieldSegmentStates) {
    if (const auto* port = dynamic_cast<const SeaPortSegmentPersistentState*>(segment.get())) {
      progress.ShipsLength += Count(port->Ships);
      progress.ForkliftsLength += Count(port->Forklifts);
      progress.ShipCranesLength += CountUnlocked(port->Cranes);
    } else if (const auto* station = dynamic_cast<const TrainSegmentPersistentState*>(segment.get())) {
      progress.TrainStatesLength += Count(station->trainStates);
      progress.TrainCranesLength += CountUnlocked(station->craneStates);
    } else if (const auto* trucks = dynamic_cast<const TruckLoadingAreaPersistentState*>(segment.get())) {
      hasTrucks = true;
      lanes += trucks->laneCount;
      // The flag adds 1 or 0.
      progress.TruckCranesLength += trucks->craneState.unlocked;
    }
  }
  // The sum replaces the default of 1 lane instead of adding to it: areas with 2 and 3 lanes give
  // 5. Without a truck area the default stays.
  if (hasTrucks) progress.TruckLaneCount = lanes;
}

// A measure that AddSegments fills must also be listed here, or the comparisons ignore it.
constexpr int32_t PlayerProfileProgress::*measures[] = {
    &PlayerProfileProgress::ShipsLength,       &PlayerProfileProgress::ForkliftsLength,
    &PlayerProfileProgress::ShipCranesLength,  &PlayerProfileProgress::TrainStatesLength,
    &PlayerProfileProgress::TrainCranesLength, &PlayerProfileProgress::TruckLaneCount,
    &PlayerProfileProgress::TruckCranesLength};

// Counts the measures in which `other` is strictly greater. With ships 3 against 5, forklifts 4
// against 2 and the rest equal, the result is 1: ahead in any segment, but not in all.
int CountMeasuresAhead(const PlayerProfile& profile, const PlayerProfile& other) {
  PlayerProfileProgress own;
  PlayerProfileProgress others;
  AddSegments(profile, own);
  AddSegments(other, others);
  return int(std::count_if(std::begin(measures), std::end(measures),
                           [&](auto measure) { return others.*measure > own.*measure; }));
}

}  // namespace

PlayerProfileProgress ConvertToPlayerProfileProgress(const PlayerProfile* profile) {
  PlayerProfileProgress progress;
  // Without a profile the defaults are returned, which include one truck lane.
  if (!profile) return progress;
  AddSegments(*profile, progress);
  progress.CreationTimestamp = profile->creationTimestamp;
  progress.ModificationTimestamp = profile->modificationTimestamp;
  progress.LoginSessions = profile->loginSessions;
  progress.SoftCurrency = AmountOf(*profile, "Currency.Soft", profile->money);
  progress.HardCurrency = AmountOf(*profile, "Currency.Hard", profile->hardCurrency);
  progress.TotalPlayTimeMinutes = profile->totalPlayTimeMinutes;
  return progress;
}

bool IsOtherMoreAdvancedInAnySegment(const PlayerProfile& profile, const PlayerProfile& other) {
  return CountMeasuresAhead(profile, other) > 0;
}

bool IsOtherMoreAdvancedInAllSegments(const PlayerProfile& profile, const PlayerProfile& other) {
  // A single tie is enough to make this false.
  return CountMeasuresAhead(profile, other) == int(std::size(measures));
}

bool IsObsoleteSaveGame(const PlayerProfile* profile) {
  if (!profile) return false;
  const SegmentStates& segments = profile->playfieldSegmentStates;
  // A profile without segments is not obsolete, since any_of is false for an empty range.
  return std::any_of(segments.begin(), segments.end(), [](const auto& state) { return state->LocationIndex == 0; });
}

PlayerProfileProgressTexts DeconstructProfile(const PlayerProfileProgress& progress, const ITexts& localization) {
  PlayerProfileProgressTexts texts;
  texts.HardCurrency = std::to_string(progress.HardCurrency);
  // The default timestamp marks a profile that was never saved; its date stays empty.
  if (progress.ModificationTimestamp != DateTimeOffset()) {
    const std::string date = ToText(progress.ModificationTimestamp);  // 2026-03-04T05:06...
    // The pieces here are 2026, 03, 04 and 05:06. They are passed one by one, so that each
    // language can order them in its own way.
    texts.ModificationDate = FillPlaces(localization.GetText("Format_Date"),
                                        {date.substr(0, 4), date.substr(5, 2), date.substr(8, 2), date.substr(11, 5)});
  }
  texts.Cranes = std::to_string(progress.TruckCranesLength + progress.ShipCranesLength + progress.TrainCranesLength);
  texts.Forklifts = std::to_string(progress.ForkliftsLength);
  texts.Ships = std::to_string(progress.ShipsLength);
  texts.Trains = std::to_string(progress.TrainStatesLength);
  texts.TruckLanes = std::to_string(progress.TruckLaneCount);
  return texts;
}
