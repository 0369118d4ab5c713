/*
 * Checks the profile's XML record, from the serializer through validation to the progress texts.
 * Read wraps loose elements in the root that Serialize writes, and Outline reduces a full text to
 * its structure, so that shape and values are compared apart. The validation and progress tests
 * need no XML: they damage a PlayerProfile in memory and let ValidateProfile mend it, or build
 * small profiles with With, Trucks and OneOfEach. Times that replace missing or bad dates derive
 * from the fixed `now`, so they can be compared to the tick.
 */
#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

#include "FilledProfile.h"
#include "engine/Error.h"
#include "profile/PlayerProfileProgress.h"
#include "profile/ProfileSerializer.h"
#include "profile/ProfileValidation.h"
#include "standins/Texts.h"
#include "states/AirportStates.h"
#include "states/BuildingStates.h"
#include "states/SeaPortStates.h"
#include "states/SegmentTypeExtensions.h"
#include "states/TrainStates.h"
#include "states/TruckStates.h"

namespace {

constexpr int64_t day = 24 * 60 * 60 * IClock::ticksPerSecond;
// The 5 ticks beyond a whole day make a comparison fail if a time is rounded to seconds or days on
// its way.
constexpr int64_t now = 740'000 * day + 5;

// Serialize must start with exactly these characters, so even the order of the two namespace
// declarations counts.
const std::string head = R"(<?xml version="1.0" encoding="utf-16"?><PlayerProfile )"
                         R"(xmlns:xsi="http://www.w3.org/2001/XMLSchema-instance" )"
                         R"(xmlns:xsd="http://www.w3.org/2001/XMLSchema">)";
const std::string tail = "</PlayerProfile>";

std::shared_ptr<PlayerProfile> Read(const std::string& elements) {
  return ProfileSerializer::Deserialize(head + elements + tail, now);
}

// Returns the elements of an XML text as indented names with their classes, without repetitions in lists.
std::string Outline(const std::string& xml) {
  std::string outline;
  std::vector<std::string> open;
  // Has one entry more than `open`. The one at the back is the previous sibling of the next tag,
  // or "" if there is none yet.
  std::vector<std::string> last{""};
  // Counts the open elements from a repeated one inwards. Nothing is printed while it is above 0.
  int hidden = 0;
  // Starting at the root skips the XML declaration. Without a root, the second search also finds
  // nothing and the outline stays empty.
  for (size_t at = xml.find("<PlayerProfile"); (at = xml.find('<', at)) != xml.npos; ++at) {
    std::string tag = xml.substr(at + 1, xml.find('>', at) - at - 1);
    if (tag[0] == '/') {
      open.pop_back();
      last.pop_back();
      if (hidden > 0) --hidden;
      continue;
    }
    const bool isEmpty = tag.ends_with(" /");
    if (isEmpty) tag.resize(tag.size() - 2);
    // The 11 characters end with the opening quote, and pop_back drops the closing one: `State
    // xsi:type="Bank"` becomes `State Bank`. The " /" of an empty element must be gone before, or
    // pop_back would cut the slash instead.
    if (const size_t type = tag.find(" xsi:type=\""); type != tag.npos) {
      tag.replace(type, 11, " ");
      tag.pop_back();
    }
    // Only the direct predecessor counts: A, A, B, A gives A, B, A. The class is part of the tag
    // by now, so neighbours of different classes both appear.
    const bool repeated = last.back() == tag;
    last.back() = tag;
    if (!open.empty() && !repeated && hidden == 0) outline += std::string(2 * (open.size() - 1), ' ') + tag + '\n';
    // No closing tag follows that would pop an empty element, so it must not be pushed.
    if (isEmpty) continue;
    open.push_back(tag);
    last.push_back("");
    // Elements inside a hidden one count too, because each closing tag takes one off. The count is
    // 0 again when the repeated element itself closes.
    if (repeated || hidden > 0) ++hidden;
  }
  return outline;
}

TEST(ProfileRecord, KeepsEveryFieldUnderItsNameAndInItsPlace) {
  PlayerProfile filled = FilledProfile();
  const std::string text = ProfileSerializer::Serialize(filled);
  EXPECT_TRUE(text.starts_with(head));
  std::stringstream expected;
  // The path is relative, so the test must run in the folder that contains `tests`. If the file
  // can't be opened, the expected text is empty and the comparison fails.
  expected << std::ifstream("tests/profile/ProfileOutline.txt").rdbuf();
  EXPECT_EQ(Outline(text), expected.str());

  const auto read = ProfileSerializer::Deserialize(text, now);
  // A field that the reader drops comes back with its default and changes the second text,
  // provided that it was filled with something else.
  EXPECT_EQ(ProfileSerializer::Serialize(*read), text);
  EXPECT_EQ(read->language, Language::Danish);
  EXPECT_EQ(read->playfieldSegmentStates.size(), 11u);
  const SegmentStates copies = CopyOf(read->playfieldSegmentStates);
  // The assignment destroys the segments that were read, so the text stays the same only if a copy
  // of a copy still holds the full records.
  read->playfieldSegmentStates = CopyOf(copies);
  EXPECT_EQ(ProfileSerializer::Serialize(*read), text);
}

TEST(ProfileRecord, WritesEmptyListsOnlyWhereTheyHaveAnElement) {
  PlayerProfile profile =
      CreateDefaultProfile({0, "Currency.Soft", 100}, Language::English, 1, CargoType::Green, "", now);
  std::string text = ProfileSerializer::Serialize(profile);
  EXPECT_EQ(text.find("questStates"), text.npos);
  EXPECT_EQ(text.find("eventPlayfieldSegmentStates"), text.npos);
  EXPECT_NE(text.find("<obsoletePlayfieldSegmentStatesBackup />"), text.npos);
  EXPECT_NE(text.find("<ResearchCurrency>0</ResearchCurrency>"), text.npos);
  // Without a value the optional list leaves no element, but with an empty list it does. Reading
  // must keep that difference.
  profile.eventPlayfieldSegmentStates.emplace();
  text = ProfileSerializer::Serialize(profile);
  EXPECT_NE(text.find("<eventPlayfieldSegmentStates />"), text.npos);
  EXPECT_TRUE(ProfileSerializer::Deserialize(text, now)->eventPlayfieldSegmentStates);
}

TEST(ProfileRecord, ReadsFilesOfOtherWriters) {
  // Missing times don't share one default: creation lies a day before `now`, the idle start is
  // `now`, and the subscription starts at an empty DateTimeOffset.
  const auto empty = Read("");
  EXPECT_EQ(empty->language, Language::English);
  EXPECT_EQ(empty->tutorialState, TutorialState::Completed);
  EXPECT_EQ(empty->creationTimestamp.UtcTicks(), now - day);
  EXPECT_EQ(empty->idleStartTime.UtcTicks(), now);
  EXPECT_EQ(empty->subscriptionState.subscriptionStartDate, DateTimeOffset());
  EXPECT_EQ(empty->researchStateCollection.Breakthroughs, 5);
  EXPECT_FALSE(empty->contractChallengeState);

  // Unreadable values fall back as if they were missing, `german` matches in any case, and money
  // inside an unknown element is not the profile's. The repeated usedCargoTypes elements form one
  // list.
  const auto odd = Read(
      "<language>german</language><tutorialState>Flying</tutorialState>"
      "<CreationTimestamp>yesterday</CreationTimestamp><unknown><money>3</money></unknown>"
      "<appRatingState><LastRequestTime>x</LastRequestTime><IdleStartTime>soon</IdleStartTime>"
      "</appRatingState><idleGainState><IdleTimeSpan>36000000000</IdleTimeSpan></idleGainState>"
      "<usedCargoTypes>Red</usedCargoTypes><usedCargoTypes>Lemon</usedCargoTypes>");
  EXPECT_EQ(odd->language, Language::German);
  EXPECT_EQ(odd->tutorialState, TutorialState::Completed);
  EXPECT_EQ(odd->creationTimestamp.UtcTicks(), now - day);
  EXPECT_EQ(odd->money, 0);
  EXPECT_EQ(odd->appRatingState.LastRequestTime.UtcTicks(), now);
  // 36,000,000,000 ticks at 10,000,000 per second are 3,600 seconds.
  EXPECT_EQ(odd->idleGainState.IdleTime, 3600 * IClock::ticksPerSecond);
  EXPECT_EQ(odd->usedCargoTypes, (std::vector{CargoType::Red, CargoType::Lemon}));

  // The second declaration breaks off amid control bytes, so the reader must reach the root
  // without a well-formed start.
  for (const char* before : {"<?xml version=\"1.0\" encoding=\"utf-8\"?>\n", "<?xml version=\"1.0\" enc\x01\x02 "})
    EXPECT_EQ(
        ProfileSerializer::Deserialize(before + std::string("<PlayerProfile><money>7</money></PlayerProfile>"), now)
            ->money,
        7);
  // An unknown segment class is an error, while an unknown enum value such as `Flying` only falls
  // back.
  EXPECT_THROW(Read("<playfieldSegmentStates><SegmentPersistentState xsi:type=\"Casino\" /></playfieldSegmentStates>"),
               Error);
  EXPECT_TRUE(ProfileSerializer::CheckDataComplete(head + tail));
  EXPECT_FALSE(ProfileSerializer::CheckDataComplete(head + tail + "\n"));
}

TEST(ProfileRecord, CargoLevelsOfOldFilesGoToTheTrucks) {
  CargoStateCollection levels;
  levels.cargo = {{3, CargoType::Red}};
  levels.Validate();
  EXPECT_FALSE(levels.cargo);
  EXPECT_EQ(levels.Get(SegmentType::TruckLoadingArea, CargoType::Red).cargoLevel, 3);
  // Get adds a record of level 0 if the segment has none for this cargo, so the increment gives 1
  // and the collection grows to two.
  ++levels.Get(SegmentType::TrainStation, CargoType::Red).cargoLevel;
  EXPECT_EQ(levels.Get(SegmentType::TrainStation, CargoType::Red).cargoLevel, 1);
  EXPECT_EQ(levels._segmentCargoStates.size(), 2u);

  levels.cargo = {{9, CargoType::Red}};
  // Levels per segment exist by now, so Validate leaves the old list alone: the 9 does not replace
  // the 3.
  levels.Validate();
  EXPECT_TRUE(levels.cargo);
  EXPECT_EQ(levels.Get(SegmentType::TruckLoadingArea, CargoType::Red).cargoLevel, 3);
}

TEST(ProfileRecord, KnowsBuildingsFromTransport) {
  EXPECT_TRUE(IsBuilding(SegmentType::Bank));
  EXPECT_FALSE(IsBuilding(SegmentType::ResearchLab, true));
  EXPECT_FALSE(IsBuilding(SegmentType::Park));
  EXPECT_TRUE(IsBuilding(SegmentType::Park, true));
  EXPECT_EQ(GetLocalizationTag(SegmentType::Hotel), "Unavalible");
}

// Validation

TEST(ProfileValidation, MendsWhatTheGameCanNotWorkWith) {
  PlayerProfile profile;
  profile.tutorialState = TutorialState::CargoDelivery;
  profile.playerName = "<Ann\n" + std::string(10'000, 'x');
  profile.money = -5;
  profile.boostTimeInSeconds = std::numeric_limits<double>::infinity();
  profile.debuggingTimeModificationTicks = -7;
  profile.resourceStates = {{-1, "Currency.Soft", -100}};
  profile.idleStartTime = DateTimeOffset::FromUtcTicks(now + 365 * day);  // the clock was a year ahead
  profile.playfieldSegmentStates.push_back(std::make_unique<TrainYardSegmentPersistentState>());
  const ProfileDefaults defaults{Language::Polish, 1, CargoType::Green, now};
  ValidateProfile(profile, defaults);
  EXPECT_EQ(profile.language, Language::Polish);
  EXPECT_EQ(profile.tutorialState, TutorialState::Completed);
  // The line break is dropped and 30 characters remain, the 4 of `<Ann` and 26 of the 10,000.
  EXPECT_EQ(profile.playerName, "<Ann" + std::string(26, 'x'));
  EXPECT_EQ(profile.money, 0);
  EXPECT_EQ(profile.boostTimeInSeconds, 0);
  EXPECT_EQ(profile.debuggingTimeModificationTicks, -7);
  EXPECT_EQ(profile.resourceStates[0].Id, -1);
  EXPECT_EQ(profile.resourceStates[0].Amount, 0);
  EXPECT_EQ(profile.creationTimestamp.UtcTicks(), now - day);
  EXPECT_EQ(profile.idleStartTime.UtcTicks(), now);
  ASSERT_EQ(profile.playfieldSegmentStates.size(), 1u);
  // The train yard does not survive validation. In its place is a truck area with the location and
  // cargo of the defaults.
  const auto* trucks = dynamic_cast<TruckLoadingAreaPersistentState*>(profile.playfieldSegmentStates[0].get());
  ASSERT_TRUE(trucks);
  EXPECT_EQ(trucks->LocationIndex, 1);
  EXPECT_EQ(trucks->truckStates->at(0).cargoType, CargoType::Green);

  auto station = std::make_unique<TrainSegmentPersistentState>();
  station->craneStates.emplace(4);
  // The references to cranes and hotel stay valid when the unique_ptrs move, but they need
  // ValidateProfile to mend segments in place and not to replace them.
  const auto& cranes = station->craneStates;
  auto hotel = std::make_unique<HotelSegmentPersistentState>();
  hotel->buildingState = BuildingState(77);
  hotel->constructionProcess.NormalizedTime = 12;  // as after the clock was set back
  hotel->level = std::numeric_limits<int32_t>::max();
  const auto& savedHotel = *hotel;
  profile.playfieldSegmentStates.push_back(std::move(hotel));
  profile.playfieldSegmentStates.push_back(std::move(station));
  profile.tutorialState = TutorialState::None;
  // One second to either side of the limit: the earlier start is replaced by `now`, the limit
  // itself is kept.
  const char* const idleStarts[] = {"2019-05-19T23:59:59Z", "2019-05-20T00:00:00Z"};
  for (const char* start : idleStarts) {
    FromText(start, profile.idleStartTime);
    const int64_t before = profile.idleStartTime.UtcTicks();
    ValidateProfile(profile, defaults);
    EXPECT_EQ(profile.idleStartTime.UtcTicks(), start == idleStarts[0] ? now : before);
  }
  EXPECT_EQ(cranes->size(), 2u);
  EXPECT_EQ(savedHotel.buildingState, BuildingState::Locked);
  EXPECT_EQ(savedHotel.constructionProcess.NormalizedTime, 1);
  EXPECT_EQ(savedHotel.level, 1'000'000);
  EXPECT_EQ(profile.tutorialState, TutorialState::CargoDrag);
  EXPECT_EQ(profile.playfieldSegmentStates.size(), 3u);
}

// Progress

PlayerProfile With(std::vector<std::unique_ptr<SegmentPersistentState>> segments) {
  PlayerProfile profile;
  profile.playfieldSegmentStates = std::move(segments);
  return profile;
}

std::unique_ptr<SegmentPersistentState> Trucks(int lanes, bool crane) {
  auto trucks = std::make_unique<TruckLoadingAreaPersistentState>();
  trucks->laneCount = lanes;
  trucks->craneState.unlocked = crane;
  return trucks;
}

SegmentStates OneOfEach(int size) {
  SegmentStates segments;
  auto port = std::make_unique<SeaPortSegmentPersistentState>();
  port->Ships.emplace(size);
  port->Forklifts.emplace(size);
  port->Cranes.emplace(size, CraneState{.unlocked = true});
  // This extra crane is locked and must not be counted.
  port->Cranes->emplace_back();
  segments.push_back(std::move(port));
  auto station = std::make_unique<TrainSegmentPersistentState>();
  station->trainStates.emplace(size);
  station->craneStates.emplace(size, CraneState{.unlocked = true});
  segments.push_back(std::move(station));
  for (int i = 0; i < size; ++i) segments.push_back(Trucks(3, true));
  return segments;
}

TEST(ProfileProgress, ComparesVehiclesLanesAndCranes) {
  SegmentStates open;
  open.push_back(Trucks(3, true));
  SegmentStates locked;
  locked.push_back(Trucks(3, false));
  const PlayerProfile ahead = With(std::move(open));
  const PlayerProfile behind = With(std::move(locked));
  // The second argument is the other profile. Only the crane differs, which is enough for "any"
  // but not for "all".
  EXPECT_TRUE(IsOtherMoreAdvancedInAnySegment(behind, ahead));
  EXPECT_FALSE(IsOtherMoreAdvancedInAllSegments(behind, ahead));
  EXPECT_FALSE(IsOtherMoreAdvancedInAnySegment(ahead, behind));
  EXPECT_FALSE(IsOtherMoreAdvancedInAnySegment(ahead, ahead));
  EXPECT_TRUE(IsOtherMoreAdvancedInAllSegments(With(OneOfEach(1)), With(OneOfEach(2))));
}

TEST(ProfileProgress, IsToldInWords) {
  SheetTexts sheet;
  sheet.Speak("English");
  const PlayerProfileProgressTexts nothing = DeconstructProfile(ConvertToPlayerProfileProgress(nullptr), sheet);
  EXPECT_EQ(nothing.TruckLanes, "1");
  EXPECT_EQ(nothing.Ships, "0");
  EXPECT_EQ(nothing.ModificationDate, "");

  PlayerProfile profile = With(OneOfEach(2));
  profile.money = 500;
  profile.hardCurrency = 9;
  // The soft record holds 0, so the 500 of `money` is told; the hard record's 12 is told and not
  // the 9 of `hardCurrency`.
  profile.resourceStates = {{0, "Currency.Soft", 0}, {0, "Currency.Hard", 12}};
  FromText("2026-03-04T05:06:07+02:00", profile.modificationTimestamp);
  const PlayerProfileProgress progress = ConvertToPlayerProfileProgress(&profile);
  EXPECT_EQ(progress.SoftCurrency, 500);
  const PlayerProfileProgressTexts texts = DeconstructProfile(progress, sheet);
  EXPECT_EQ(texts.HardCurrency, "12");
  // The hour is that of the saved +02:00 offset; in UTC it would be 03:06.
  EXPECT_EQ(texts.ModificationDate, "03/04/2026 05:06");
  // Two each in the port, the station and the truck areas. The locked one would make it 7.
  EXPECT_EQ(texts.Cranes, "6");
  EXPECT_EQ(texts.Forklifts, "2");
  EXPECT_EQ(texts.Trains, "2");
  EXPECT_EQ(texts.TruckLanes, "6");
  sheet.Speak("German");
  EXPECT_EQ(DeconstructProfile(progress, sheet).ModificationDate, "04.03.2026 05:06");
}

}  // namespace
