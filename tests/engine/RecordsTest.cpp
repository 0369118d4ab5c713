#include <gtest/gtest.h>

#include <cmath>
#include <limits>

#include "engine/Base64.h"
#include "engine/Ciphers.h"
#include "engine/DateTimeOffset.h"
#include "engine/Decimal.h"
#include "engine/Error.h"
#include "engine/Json.h"
#include "engine/Strings.h"
#include "engine/Xml.h"

namespace {

enum class Cargo { None, Bricks, Lemon = 20 };

struct SegmentState : Record {
  int32_t index = 0;
  void Describe(Members& m) override { m("LocationIndex", index); }
};
struct PortState final : SegmentState {
  std::vector<std::optional<int64_t>> ships;
  std::string_view ClassName() const override { return NameOf<PortState>(); }
  void Describe(Members& m) override {
    SegmentState::Describe(m);
    m("Ships", ships, "long");
  }
};
constexpr RecordKind kinds[] = {KindOf<PortState>()};

struct Quest {
  std::string name;
  void Describe(Members& m) { m("Name", name); }
  bool operator==(const Quest&) const = default;
};

struct Profile {
  int64_t money = 0;
  float minutes = 0;
  double factor = 0;
  bool music = false;
  std::string player;
  Cargo cargo = Cargo::None;
  DateTimeOffset created;
  std::vector<Quest> quests;
  std::optional<std::vector<int32_t>> skills;
  std::optional<std::vector<int32_t>> obsolete;
  std::optional<std::vector<std::unique_ptr<Record>>> segments;
  std::optional<std::vector<std::unique_ptr<Record>>> eventSegments;
  void Describe(Members& m) {
    m("money", money);
    m("minutes", minutes);
    m("factor", factor);
    m("music", music);
    m("PlayerName", player);
    m("cargo", cargo);
    m("CreationTimestamp", created);
    m("questStates", quests);
    m("skills", skills, "int");
    m("obsolete", obsolete, "int");
    m.AnyOf("segments", "SegmentPersistentState", segments, kinds);
    m.AnyOf("eventSegments", "SegmentPersistentState", eventSegments, kinds);
  }
};

const std::string head =
    R"(<?xml version="1.0" encoding="utf-16"?><PlayerProfile xmlns:xsi="http://www.w3.org/2001/XMLSchema-instance" )"
    R"(xmlns:xsd="http://www.w3.org/2001/XMLSchema">)";

TEST(Records, XmlKeepsOrderClassesAndWhatIsAbsent) {
  Profile profile;
  profile.money = -5;
  profile.minutes = 0.1f;
  profile.factor = std::numeric_limits<double>::infinity();
  profile.player = "Ann & <Bob> \xF0\x9F\x9A\x9A\x01\xFF";
  profile.cargo = Cargo::Lemon;
  profile.quests = {{"Load"}, {""}};
  profile.skills.emplace();
  auto port = std::make_unique<PortState>();
  port->index = 2;
  port->ships = {7, std::nullopt, 9};
  profile.segments.emplace().push_back(std::move(port));

  const std::string text = ToXml("PlayerProfile", profile);
  EXPECT_EQ(text, head +
                      "<money>-5</money><minutes>0.1</minutes><factor>INF</factor><music>false</music>"
                      "<PlayerName>Ann &amp; &lt;Bob&gt; \xF0\x9F\x9A\x9A</PlayerName><cargo>Lemon</cargo>"
                      "<CreationTimestamp>0001-01-01T00:00:00.0000000+00:00</CreationTimestamp>"
                      "<questStates><Name>Load</Name></questStates><questStates /><skills />"
                      "<segments><SegmentPersistentState xsi:type=\"PortState\"><LocationIndex>2</LocationIndex>"
                      "<Ships><long>7</long><long xsi:nil=\"true\" /><long>9</long></Ships>"
                      "</SegmentPersistentState></segments></PlayerProfile>");

  Profile read;
  FromXml(text, "PlayerProfile", read);
  EXPECT_EQ(read.minutes, 0.1f);
  EXPECT_EQ(read.factor, profile.factor);
  EXPECT_EQ(read.player, "Ann & <Bob> \xF0\x9F\x9A\x9A");
  EXPECT_EQ(read.cargo, Cargo::Lemon);
  EXPECT_EQ(read.quests, profile.quests);
  EXPECT_EQ(read.skills, profile.skills);
  EXPECT_FALSE(read.obsolete);
  EXPECT_FALSE(read.eventSegments);
  EXPECT_EQ(ToXml("PlayerProfile", read), ToXml("PlayerProfile", profile));
}

TEST(Records, XmlFromOutsideIsRefusedOrReadSafely) {
  const std::string refused[] = {
      "",
      "<PlayerProfile><money>1</money>",
      "<Profile></Profile>",
      "<PlayerProfile><money>12a</money></PlayerProfile>",
      "<PlayerProfile><money>99999999999999999999</money></PlayerProfile>",
      "<PlayerProfile><cargo>Gold</cargo></PlayerProfile>",
      "<PlayerProfile><segments><SegmentPersistentState xsi:type=\"Casino\"/></segments></PlayerProfile>",
      "<!DOCTYPE PlayerProfile [<!ENTITY a \"b\">]><PlayerProfile><PlayerName>&a;</PlayerName></PlayerProfile>",
      "<PlayerProfile>" + std::string(17 << 20, ' ') + "</PlayerProfile>",
  };
  for (const std::string& text : refused) {
    Profile profile;
    EXPECT_THROW(FromXml(text, "PlayerProfile", profile), Error) << text.substr(0, 100);
  }
  std::string many = "<PlayerProfile>";
  for (int i = 0; i < 100'001; ++i) many += "<questStates/>";
  Profile profile;
  EXPECT_THROW(FromXml(many + "</PlayerProfile>", "PlayerProfile", profile), Error);

  FromXml(R"(<?xml version="1.0" encoding="utf-8"?> <PlayerProfile><later><money>3</money></later>
             <music> true </music></PlayerProfile>)",
          "PlayerProfile", profile);
  EXPECT_TRUE(profile.music);
  EXPECT_EQ(profile.money, 0);
}

TEST(Records, JsonMatchesNamesIgnoringCase) {
  struct Entry {
    std::string definition;
    int32_t amount = 1;
    void Describe(Members& m) {
      m("definition", definition);
      m("amount", amount);
    }
  };
  std::vector<Entry> entries;
  ASSERT_TRUE(FromJson(R"([{"Definition": "Currency.Soft", "AMOUNT": 5.0, "more": {}}, {"amount": null}])", entries));
  ASSERT_EQ(entries.size(), 2u);
  EXPECT_EQ(entries[0].definition, "Currency.Soft");
  EXPECT_EQ(entries[0].amount, 5);
  EXPECT_EQ(entries[1].amount, 1);
  std::vector<Entry> again;
  EXPECT_TRUE(FromJson(ToJson(entries), again));
  EXPECT_EQ(again[0].definition, "Currency.Soft");
  for (const char* text :
       {"", "[", "{}", R"([{"amount": "5"}])", R"([{"amount": 5000000000}])", R"([{"amount": 0.5}])"})
    EXPECT_FALSE(FromJson(text, entries)) << text;
}

TEST(Records, Base64IsStrict) {
  std::string bytes;
  for (int length = 0; length < 70; ++length) {
    EXPECT_EQ(FromBase64(ToBase64(bytes)), bytes);
    bytes += char(length * 37);
  }
  EXPECT_EQ(ToBase64("freight"), "ZnJlaWdodA==");
  for (const char* text : {"Zg", "Zg=", "Zg==\n", "Z===", "Zh==", "Zg==Zg==", "Zm9v*A==", "====", "Z m9"})
    EXPECT_FALSE(FromBase64(text)) << text;
}

TEST(Records, LegacyProfilesAreDeciphered) {
  const std::string key = "abcdefghijklmnopqrstuvwxyz012345";
  const std::string vector = "ABCDEFGHIJKLMNOP";
  const std::string data = FromBase64("oKbGWhLFDKTUq8KC/YXSCw==").value();
  EXPECT_EQ(DecryptAes(data, key, vector), "freight hub");
  EXPECT_FALSE(DecryptAes(data, std::string(32, 'x'), vector));
  EXPECT_FALSE(DecryptAes(data.substr(1), key, vector));
  EXPECT_FALSE(DecryptAes(data, "", ""));
}

TEST(Records, DatesKeepTheirOffsetToTheTick) {
  DateTimeOffset date;
  ASSERT_TRUE(FromText("2026-12-22T23:44:19.1234567+05:30", date));
  EXPECT_EQ(ToText(date), "2026-12-22T23:44:19.1234567+05:30");
  DateTimeOffset utc;
  ASSERT_TRUE(FromText("2026-12-22T18:14:19.1234567Z", utc));
  EXPECT_EQ(date.UtcTicks(), utc.localTicks);
  ASSERT_TRUE(FromText("1970-01-01T00:00:00", utc));
  EXPECT_EQ(utc.localTicks, 621355968000000000);
  for (const char* text : {"", "today", "2026-02-30T00:00:00Z", "2026-12-22T25:00:00Z", "2026-12-22T23:44:19+"})
    EXPECT_FALSE(FromText(text, date)) << text;
}

TEST(Records, PricesAreExact) {
  Decimal price;
  ASSERT_TRUE(FromText("4.99", price));
  Decimal sum;
  for (int i = 0; i < 100; ++i) sum = sum + price;
  EXPECT_EQ(sum, Decimal(499));
  EXPECT_EQ(ToText(price * Decimal::FromDouble(1.0873)), "5.425627");
  EXPECT_EQ(ToText(Decimal(-3) * price), "-14.97");
  ASSERT_TRUE(FromText("-0.0000000005", price));
  EXPECT_EQ(ToText(price), "-0.000000001");
  for (const char* text : {"", ".", "1.", "4,99", "-", "1e3"}) EXPECT_FALSE(FromText(text, price)) << text;
}

TEST(Records, ErrorsReportWhereTheyHappened) {
  Error error("Profile save error");
  EXPECT_EQ(error.ToString(), "Error: Profile save error\nStack Trace: \n");
  error.Add("Stage", "Opening").Add("Stage", "Writing").Add("Log", "<xml/>");
  const Error copy = Error::FromException(static_cast<const std::exception&>(error));
  EXPECT_EQ(copy.ToString(),
            "Error: Profile save error\nStack Trace: \nData:\nStage : Writing\nLog : <xml/>\nLog:\n<xml/>\n");
  EXPECT_FALSE(Error::FromMessage("x", true).StackTrace().empty());
}

TEST(Records, TextsAreCutAndEscapedByCharacter) {
  EXPECT_EQ(Truncate("Größe", 4), "Größ");
  EXPECT_EQ(Truncate("ab", 3), "ab");
  EXPECT_EQ(EscapeUrl("a b&c=d+ü"), "a%20b%26c%3Dd%2B%C3%BC");
  EXPECT_EQ(ParseEnumValue("LEMON", Cargo::None), Cargo::Lemon);
  EXPECT_EQ(ParseEnumValue("", Cargo::Bricks), Cargo::Bricks);
}

}  // namespace
