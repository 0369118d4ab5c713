/*
 * Repairs a profile in place, replacing bad values instead of refusing the profile.
 * ValidateProfile first sends NumberRepair through all members that the profile describes, and
 * then mends the language, tutorial, name, times, cargo and segments one after another. The
 * general pass comes first, so the later steps can rely on its result.
 */
#include "profile/ProfileValidation.h"

#include <algorithm>
#include <cmath>

#include "engine/Strings.h"
#include "states/TrainStates.h"
#include "states/TruckStates.h"

namespace {

constexpr int64_t day = 24 * 60 * 60 * IClock::ticksPerSecond;
constexpr int64_t oldestIdleStart = 636'939'072'000'000'000;  // 2019-05-20
constexpr size_t longestName = 30;                            // characters
// This is 31,536,000 seconds, so at most 17,520 items.
constexpr double longestBoost = 365 * 24 * 60 * 60;           // seconds; each half hour of it becomes an item

// Sets negative amounts, levels, counters and times to 0, and also numbers that are not finite.
class NumberRepair final : public Members {
 public:
  using Members::operator();
  void operator()(const char*, bool&) override {}
  void operator()(const char* name, int32_t& value) override { Repair(name, value); }
  void operator()(const char* name, int64_t& value) override { Repair(name, value); }
  void operator()(const char* name, float& value) override { RepairFloating(name, value); }
  void operator()(const char* name, double& value) override { RepairFloating(name, value); }
  void operator()(const char*, std::string&) override {}
  void AnyOf(const char*, const char*, std::vector<std::unique_ptr<Record>>& records,
             std::span<const RecordKind>) override {
    // Each record describes itself to this same visitor, so nested numbers are repaired too, at
    // any depth.
    for (const auto& record : records) record->Describe(*this);
  }

 protected:
  void Choice(const char*, int64_t&, std::span<const std::string_view>) override {}
  void Converted(const char*, std::string&, const std::function<bool(std::string_view)>&) override {}
  void Nested(const char*, const std::function<void(Members&)>& describe) override { describe(*this); }
  // Passes the answer on unchanged, so an optional part is neither created nor dropped.
  bool Present(const char*, bool present) override { return present; }
  void List(const char* name, const char* entry, ListMember& list) override {
    // Entries without a name of their own go by the name of the list, and MayBeNegative then
    // judges that name.
    for (size_t i = 0; i < list.Size(); ++i) list.Visit(i, *entry ? entry : name, *this);
  }
  void Reference(const char*, const std::function<bool(Held&)>&) override {}

 private:
  // Ids and places may be negative. The entries of plain lists, "long" and "int", are ids too.
  static bool MayBeNegative(std::string_view name) {
    // Names must match completely, including case: "Id" doesn't cover "TaskId". A new member for
    // which -1 has a meaning must be added here, or it is loaded as 0.
    constexpr std::string_view names[] = {"Id",
                                          "ParentQuestId",
                                          "ParentTaskId",
                                          "BoosterID",
                                          "BotID",
                                          "EventDateId",
                                          "long",
                                          "int",
                                          "NumberValue",
                                          "debuggingTimeModificationTicks",
                                          "LocationIndex",
                                          "currentShortTermContractNodeID"};
    return std::find(std::begin(names), std::end(names), name) != std::end(names);
  }
  template <class Number>
  static void Repair(const char* name, Number& value) {
    if (value < 0 && !MayBeNegative(name)) value = 0;
  }
  template <class Number>
  static void RepairFloating(const char* name, Number& value) {
    // Has to be tested separately, because NaN < 0 is false and Repair would let it pass. This
    // also applies to names that may be negative.
    if (!std::isfinite(value)) value = 0;
    Repair(name, value);
  }
};

void RepairTimes(PlayerProfile& profile, int64_t now) {
  if (profile.creationTimestamp == DateTimeOffset())
    profile.creationTimestamp = DateTimeOffset::FromUtcTicks(now - day);
  // If the clock was set back since the last save, the absence would be negative.
  const int64_t idleStart = profile.idleStartTime.UtcTicks();
  // `idleStart` keeps the loaded value for the next test, even if the profile gets a new one here.
  // Example for that test: with a start at 10:00, paid until 12:00 and the clock at 15:00, the
  // absence begins at 12:00, so the player gets three hours and not five.
  if (idleStart < oldestIdleStart || idleStart > now) profile.idleStartTime = DateTimeOffset::FromUtcTicks(now);
  // If the clock was set back before the last save and is right again, the absence would begin too early.
  if (profile.idlePaidUntilTicks > idleStart && profile.idlePaidUntilTicks <= now)
    profile.idleStartTime = DateTimeOffset::FromUtcTicks(profile.idlePaidUntilTicks);
  // Limits only the upper end; negative numbers are the business of NumberRepair.
  profile.boostTimeInSeconds = std::min(profile.boostTimeInSeconds, longestBoost);
}

void RepairSegments(PlayerProfile& profile, const ProfileDefaults& defaults) {
  SegmentStates& segments = profile.playfieldSegmentStates;
  // Must come before the test for an empty list: a profile that held nothing but train yards then
  // gets a loading area like a new player.
  std::erase_if(segments, [](const auto& state) {
    return dynamic_cast<const TrainYardSegmentPersistentState*>(state.get()) != nullptr;
  });
  if (segments.empty())
    segments.push_back(
        TruckLoadingAreaPersistentState::CreateNewPlayerInitial(defaults.locationIndex, defaults.cargoType));
  // Includes the segment that may just have been added.
  for (const auto& state : segments) state->ValidateState();
}

}  // namespace

std::string CleanPlayerName(std::string_view name) {
  std::string clean;
  while (!name.empty()) {
    const std::string_view character = FirstCharacter(name);
    // Removes at least one byte, even if no character was recognized, or the loop would never end.
    name.remove_prefix(std::max<size_t>(1, character.size()));
    // Longer characters are never control characters. The cast is needed because char may be
    // signed: bytes from 0x80 up would then be negative and count as less than a space.
    const bool isControl = character.size() == 1 && (uint8_t(character[0]) < ' ' || character[0] == 0x7F);
    if (!isControl) clean += character;
  }
  // Trimmed before it is cut, so leading spaces don't use up any of the 30 characters.
  return std::string(Truncate(Trimmed(clean), longestName));
}

void ValidateProfile(PlayerProfile& profile, const ProfileDefaults& defaults) {
  NumberRepair repair;
  profile.Describe(repair);
  // Covers a missing language as well as a number beyond the known ones.
  if (profile.language == Language::None || profile.language >= Language::TypeCount)
    profile.language = defaults.language;
  // A step before the first one starts the tutorial at its beginning, while an unknown later step
  // counts as completed, so that the player isn't stuck in it.
  if (profile.tutorialState < TutorialState::CargoDrag) profile.tutorialState = TutorialState::CargoDrag;
  if (profile.tutorialState >= TutorialState::TypeCount) profile.tutorialState = TutorialState::Completed;
  profile.playerName = CleanPlayerName(profile.playerName);
  RepairTimes(profile, defaults.now);
  profile.cargoStateCollection.Validate();
  RepairSegments(profile, defaults);
}
