/*
 * Creates profiles, swaps the installed one, and copies the state of the running game into the
 * record before a save. PrepareForSave writes times, items and carried records itself, and then
 * lets the listeners of a signal add theirs. Defaults supplies the same values to new profiles and
 * to the repair of loaded ones.
 */
#include "profile/ProfileModel.h"

#include "profile/ProfileValidation.h"
#include "profile/SavedItems.h"

namespace {

bool IsBank(const std::unique_ptr<SegmentPersistentState>& state) { return state->Type() == SegmentType::Bank; }

}  // namespace

ProfileDefaults ProfileModel::Defaults() const {
  const bool hasWorldMap = Truncate(controls->GetControlValue(ControlTypes::WorldmapEnabled, 0.f)) != 0;
  return {localization->GetLanguage(), hasWorldMap ? 1 : 0, hasWorldMap ? CargoType::Green : CargoType::Red,
          clock->Ticks()};
}

std::shared_ptr<PlayerProfile> ProfileModel::CreateProfile() const {
  const int64_t price = economy->GetPrice(0, EconomyType::StartingMoney);
  // The fallback price is not an amount to give away; the player then starts with 0.
  const ResourceState startingMoney{0, "Currency.Soft", price == IEconomyConfiguration::FallbackPrice ? 0 : price};
  const ProfileDefaults defaults = Defaults();
  return std::make_shared<PlayerProfile>(CreateDefaultProfile(startingMoney, defaults.language, defaults.locationIndex,
                                                              defaults.cargoType, device->uniqueIdentifier,
                                                              defaults.now));
}

void ProfileModel::SetProfile(std::shared_ptr<PlayerProfile> record) {
  // Installing the same record again announces nothing.
  if (record == profile) return;
  const std::shared_ptr<PlayerProfile> before =
      std::exchange(profile, std::move(record));  // listeners may still use it
  signals->ProfileChanged.Dispatch(*profile);
}

void ProfileModel::PrepareForSave(PlayerProfile& record) {
  record.language = localization->GetLanguage();
  record.idleStartTime = DateTimeOffset::FromUtcTicks(clock->Ticks());
  // Never moves back: if 500 is already paid and the clock was set back to 400, it stays 500, so
  // that the same time isn't paid twice.
  record.idlePaidUntilTicks = std::max(record.idlePaidUntilTicks, clock->Ticks());
  record.modificationTimestamp = record.idleStartTime;
  record.deviceUniqueIdentifier = device->uniqueIdentifier;
  record.totalPlayTimeMinutes = CalculateTotalPlayTimeMinutes(record);
  SaveItems(*items, record);
  carried->AppendTo(record);
  // Keeps the saved banks when no bank is on the playfield, unless the player was compensated for them.
  SegmentStates banks;
  // Copied before the signal, since its listeners may rewrite the segments.
  if (record.compensationRewardState.OverviewValueSum == 0)
    for (const auto& state : record.playfieldSegmentStates)
      if (IsBank(state)) banks.push_back(state->Copy());
  prepare->Dispatch(record);
  SegmentStates& segments = record.playfieldSegmentStates;
  // Looks again after the signal. A bank that is there by now wins over the copies, which would
  // otherwise double it.
  if (std::none_of(segments.begin(), segments.end(), IsBank))
    std::move(banks.begin(), banks.end(), std::back_inserter(segments));
}

float ProfileModel::CalculateTotalPlayTimeMinutes(const PlayerProfile& record) {
  // Moves the mark to now, so the caller must store the result or the time is lost. With the mark
  // at 120 seconds and 300 now, 3 minutes are added.
  const double before = std::exchange(lastSavedSessionLength, time->realSeconds);
  return record.totalPlayTimeMinutes + float((time->realSeconds - before) / 60);
}
