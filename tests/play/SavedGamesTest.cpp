#include <algorithm>
#include <fstream>
#include <nlohmann/json.hpp>
#include <set>
#include <sstream>

#include "FullHub.h"
#include "Player.h"
#include "economy/IEconomyController.h"
#include "engine/Controls.h"
#include "engine/Json.h"
#include "playfield/ISegment.h"
#include "playfield/UpgradeIndicator.h"
#include "profile/FilledProfile.h"

namespace {

constexpr const char* savedGame = "Profile/PlayerProfile.zrs";

// What a second of play changes, and numbers that the catalogue gives anew.
constexpr const char* moving[] = {"ModificationTimestamp",
                                  "IdleStartTime",
                                  "idlePaidUntilTicks",
                                  "deviceUniqueIdentifier",
                                  "totalPlayTimeMinutes",
                                  "loginSessions",
                                  "NormalizedTime",
                                  "RPAcclamationTimerInSeconds",
                                  "Amount",
                                  "state",
                                  "buildingState",
                                  "drivingState",
                                  "drivingStateTime",
                                  "shipDeliveryState",
                                  "flightState",
                                  "Id",
                                  "long",
                                  "cargoFill",
                                  "Score"};

std::string Decoded(const std::filesystem::path& file) {
  std::stringstream text;
  text << std::ifstream(file, std::ios::binary).rdbuf();
  return FromBase64(text.str()).value_or("");
}

std::vector<std::string> Elements(const std::string& xml) {
  std::vector<std::string> elements;
  std::istringstream text(xml);
  for (std::string element; std::getline(text, element, '<');) {
    const std::string name = element.substr(0, element.find('>'));
    if (std::find(std::begin(moving), std::end(moving), name) == std::end(moving)) elements.push_back(element);
  }
  return elements;
}

// A building's upgrade may end in that second.
bool IsKept(const std::string& before, const std::string& now) {
  const std::string level = "level>";
  if (!before.starts_with(level) || !now.starts_with(level)) return before == now;
  return std::stoi(now.substr(level.size())) >= std::stoi(before.substr(level.size()));
}

// Games that the career has played for a day, for two weeks and for a month.
TEST(SavedGames, KeepEverythingThatTheyHad) {
  for (const std::string age : {"Day1", "Day14", "Day30"}) {
    SCOPED_TRACE(age);
    const std::filesystem::path file = "tests/play/saves/" + age + ".zrs";
    const std::string before = Decoded(file);
    const auto profile = ProfileSerializer::Deserialize(before, 0);
    Player player("saves", [&](const std::filesystem::path& data) {
      std::filesystem::create_directories(data / "Profile");
      std::filesystem::copy(file, data / savedGame);
    });
    player.game->clock.SetTicks(profile->modificationTimestamp.UtcTicks());
    ASSERT_TRUE(player.Arrive());
    player.Wait(1);
    player.Quit();

    const std::string after = Decoded(player.data / savedGame);
    const auto stocks = ProfileSerializer::Deserialize(after, 0)->resourceStates;
    ASSERT_GE(stocks.size(), profile->resourceStates.size());
    for (size_t i = 0; i < profile->resourceStates.size(); ++i)
      EXPECT_GE(stocks[i].Amount, profile->resourceStates[i].Amount) << stocks[i].Name;
    // What is new may stand in between.
    const auto now = Elements(after);
    auto place = now.begin();
    for (const std::string& element : Elements(before)) {
      const auto found =
          std::find_if(place, now.end(), [&](const std::string& other) { return IsKept(element, other); });
      ASSERT_NE(found, now.end()) << "lost: <" << element;
      place = found + 1;
    }
  }
}

// Over boards and garages, whatever else could be bought there with more money.
TEST(SavedGames, ArrowsLeadToWhatThePlayerCanPay) {
  Player player("arrows", [](const std::filesystem::path& data) {
    std::filesystem::create_directories(data / "Profile");
    std::filesystem::copy("tests/play/saves/Day14.zrs", data / savedGame);
  });
  ASSERT_TRUE(player.Arrive());
  player.Wait(1);
  player.LeaveGreetings();
  const auto currency = player.Get<IResourceProxy>();
  std::multiset<std::string> opened;
  for (const int64_t wealth : {int64_t(0), int64_t(3e14)}) {
    player.Get<IEconomyController>()->AddMoney(wealth, currency->SoftCurrency());
    for (const char* place : {"Seaport", "Airport"}) {
      ASSERT_TRUE(player.Tap("HudMV/Navigation/" + std::string(place)));
      player.Wait(2);
      for (const auto* arrow : player.All<UpgradeIndicator>()) {
        const SceneObject& thing = *arrow->Object().Parent();
        const Vector2 spot = player.At(thing);
        const bool isMeant = thing.name == "InfoBoard" || thing.name == "FlightTable" || thing.name == "Garage";
        if (!isMeant || !arrow->IsActive() || spot.x < 100 || spot.x > player.screen.x - 200) continue;
        SCOPED_TRACE(std::string(place) + " " + thing.name);
        player.TapAt(spot);
        player.Wait(0.6);
        const SceneObject* buy = player.See("Card/Window/Content/Upgrade/Speed/Lines/Head/Buy");
        if (!buy) buy = player.See("Card/Window/Content/Purchase/Offers/OfferButton");
        ASSERT_TRUE(buy);
        EXPECT_TRUE(buy->Get<Button>()->enabled);
        opened.insert(thing.name);
        player.Press(Key::Escape);
        player.Wait(0.5);
      }
    }
  }
  EXPECT_GE(opened.size(), 5u);
  EXPECT_TRUE(opened.contains("InfoBoard") && opened.contains("FlightTable") && opened.contains("Garage"));
}

// The places of all members that say something: "/truckStates/0/speedLevel".
std::set<std::string> Filled(SegmentPersistentState& state) {
  std::set<std::string> places;
  const auto members = nlohmann::json::parse(WriteJson([&state](Members& m) { state.Describe(m); })).flatten();
  for (const auto& [place, value] : members.items())
    if (value != 0 && value != false && value != "" && value != "None") places.insert(place);
  return places;
}

// A field that its segment doesn't take over, or doesn't give back, would be lost with the next save.
TEST(SavedGames, SegmentsGiveBackEveryField) {
  Player player("records", [](const auto& data) { SaveFullHub(data, SystemClock().Ticks()); });
  ASSERT_TRUE(player.Arrive());
  // What follows from other fields, and the belt that airports once had
  PlayerProfile profile = FilledProfile({"progressionCompleted", "drivingStateTime", "IsBoosted", "ConveyorState"});
  for (const auto& saved : profile.playfieldSegmentStates) {
    if (dynamic_cast<TrainYardSegmentPersistentState*>(saved.get())) continue;  // of old files
    saved->LocationIndex = 3;
    const auto segment = player.Get<ISegment>(saved->Type());
    ASSERT_TRUE(segment->SetState(*saved, LocationType::Generic, 0));
    const std::set<std::string> kept = Filled(*segment->GetState());
    for (const std::string& place : Filled(*saved)) EXPECT_TRUE(kept.contains(place)) << saved->ClassName() << place;
  }
}

}  // namespace
