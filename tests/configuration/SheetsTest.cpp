/*
 * Follows sheet text on its way into a configuration: text is cut into cells, cells are read as
 * numbers, and the sheet's name picks the table that receives its columns. The last test then lays
 * one parsed configuration over another with Merge. The sheets carry four leading rows, with
 * column names in the first and segment names in the second, so values start at the fifth.
 */
#include "ConfigurationFixture.h"
#include "configuration/ConfigurationParser.h"
#include "configuration/LiteCsvParser.h"

namespace {

using Grid = LiteCsvParser::Grid;

TEST(Sheets, CellsAreCutAsWritten) {
  // Blank lines give no row, a lone \r ends a row just as \n does, and spaces are kept. The
  // trailing comma in "a,b," leaves an empty last cell. Inside quotes \r\n becomes \n, and text
  // after a closing quote joins the same cell.
  const std::pair<std::string_view, Grid> cases[] = {
      {"a,,b\n\r\n\na,b,\r c ,d", {{"a", "", "b"}, {"a", "b", ""}, {" c ", "d"}}},
      {"\"say \"\"hi\"\"\",\"ab\"cd,e", {{"say \"hi\"", "abcd", "e"}}},
      {"\"one\r\n\ntwo, \",x\ny", {{"one\n\ntwo, ", "x"}, {"y"}}},
      {"\xEF\xBB\xBF"
       "Key,\"open\nend",
       {{"Key", "open\nend"}}},
      {"\n\r\n", {}},
  };
  for (const auto& [text, expected] : cases) EXPECT_EQ(LiteCsvParser::ReadAll(text), expected) << text;
}

TEST(Sheets, NumbersHaveUsNotation) {
  struct Case {
    std::string_view text;
    // An empty optional means the text is refused. "(3)" is -3 in the generic style but refused in
    // the segment style, and both refuse "1e999", which overflows a double.
    std::optional<double> segment, generic;
  };
  const std::optional<double> none;
  const Case cases[] = {
      {"1,234.5", 1234.5, 1234.5}, {" -7 ", -7, -7},     {"7-", -7, -7},      {".5", .5, .5},
      {"1e6", none, 1e6},          {"2E-2", none, .02},  {"(3)", none, -3},   {"$4", none, 4},
      {"1.2.3", none, none},       {"nan", none, none},  {"inf", none, none}, {"0x10", none, none},
      {"x", none, none},           {"--1", none, none},  {"(3", none, none},  {"1e", none, none},
      {"1e999", none, none},       {"12 %", none, none}, {",1", none, none},  {"-", none, none},
  };
  for (const Case& c : cases) {
    EXPECT_EQ(ParseNumber(c.text, NumberStyle::Segment), c.segment) << c.text;
    EXPECT_EQ(ParseNumber(c.text, NumberStyle::Generic), c.generic) << c.text;
  }
}

TEST(Sheets, TheFileNameTellsWhatIsConfigured) {
  using Transport = ParsedConfiguration::Transport;
  struct Case {
    std::string name;
    Transport ParsedConfiguration::*transport;
    std::vector<SegmentValueDictionary> Transport::*list;
    // The index is 0 when the name has no number after Location or one too large for an int.
    int locationIndex;
    LocationType locationType = LocationType::Generic;
  };
  const auto segments = &Transport::segments, buildings = &Transport::buildings;
  const Case cases[] = {
      {"LocSegment_Trucks_Event_Location2", &ParsedConfiguration::Trucks, segments, 2, LocationType::Event},
      {"LocSegment_Train_Event", &ParsedConfiguration::Train, segments, 0},
      {"PerSegment_TrainTrucks_Location99999999999", &ParsedConfiguration::Train, segments, 0},
      {"LocSegment_Building_Trucks_Event_Location_Location12.csv", &ParsedConfiguration::Trucks, buildings, 12},
      {"LocSegment_SeaPort_Location3", &ParsedConfiguration::SeaPort, segments, 3},
      {"LocSegment_Building_Airport_Location", &ParsedConfiguration::AirPort, buildings, 0},
  };
  for (const Case& c : cases) {
    const auto parsed = ParseConfiguration(std::vector<SheetFile>{{c.name, "Key,A\nSegment,S1\n,\n,\n0,5"}});
    const auto& list = parsed.*c.transport.*c.list;
    ASSERT_EQ(list.size(), 1u) << c.name;
    EXPECT_EQ(list[0].LocationIndex, c.locationIndex) << c.name;
    EXPECT_EQ(list[0].locationType, c.locationType) << c.name;
    EXPECT_TRUE(parsed.GenericValueDictionary.empty()) << c.name;
  }
  // Both sheets say a = 1, so the missing b shows that the Harbour sheet was left out.
  // Settings_Trucks lands in the generic table although it names a transport.
  const auto other = ParseConfiguration(
      std::vector<SheetFile>{{"PerSegment_Harbour", "a,b\nS,S\n,\n,\n1,2"}, {"Settings_Trucks", "a\n,\n,\n,\n1"}});
  EXPECT_EQ(other.GenericValueDictionary, (ConfigurationColumns{{"a", {1}}}));
}

TEST(Sheets, ColumnsEndAtEmptyCellsAndTheFirstOneWins) {
  // A comma followed by /endrow ends a row here, while /endrow straight after D is part of the
  // column's name.
  const std::string text =
      "Key,A,B,A,C,D/endrow,/endrowS,S1,S1,S1,S2,\t,/endrow,,,,,\n,,,,,\n12,12,7,1,,8\nx,x,,2,5,8\n14,14,9,3,6,8";
  const std::vector<SheetFile> sheets = {
      {"Generic", text}, {"Later", "B,Z\n,\n,\n,\n1,"}, {"LocSegment_Trucks_Location1", text}};
  const auto parsed = ParseConfiguration(sheets);
  EXPECT_EQ(
      parsed.GenericValueDictionary,
      (ConfigurationColumns{{"A", {12}}, {"B", {7}}, {"C", {}}, {"D/endrow", {8, 8, 8}}, {"Key", {12}}, {"Z", {}}}));
  ASSERT_EQ(parsed.Trucks.segments.size(), 2u);
  // In a segment the x between 12 and 14 is skipped, whereas it ends the generic column A at 12.
  // The empty cell ends B at 7 in both.
  EXPECT_EQ(parsed.Trucks.segments[0].valueDictionary, (ConfigurationColumns{{"A", {12, 14}}, {"B", {7}}}));
  EXPECT_EQ(parsed.Trucks.segments[1].valueDictionary, (ConfigurationColumns{{"C", {}}}));
}

TEST(Sheets, AnOverrideReplacesWholeColumnsAndAppendsSegments) {
  const std::string name = "LocSegment_Trucks_Location1";
  const auto base = ParseConfiguration(std::vector<SheetFile>{
      {"Generic", "A,B\n,\n,\n,\n1,2\n3,4"}, {name, "Key,A,B,A\nSegment,S1,S1,S2\n,,,\n,,,\n,1,2,3\n,1,2,3"}});
  const auto merged = base.Merge(ParseConfiguration(
      std::vector<SheetFile>{{"Generic", "B,C\n,\n,\n,\n9,8"}, {name, "Key,A,A\nSegment,S0,S1\n,,\n,,\n,7,6"}}));
  EXPECT_EQ(merged.GenericValueDictionary, (ConfigurationColumns{{"A", {1, 3}}, {"B", {9}}, {"C", {8}}}));
  ASSERT_EQ(merged.Trucks.segments.size(), 3u);
  // A becomes {6} and not {6, 1}, since a column is replaced as a whole; B is absent from the
  // override and stays.
  EXPECT_EQ(merged.Trucks.segments[0].valueDictionary, (ConfigurationColumns{{"A", {6}}, {"B", {2, 2}}}));
  EXPECT_EQ(merged.Trucks.segments[1].SegmentKey, "S2");
  // S0 comes first in the override but goes to the end, so the positions of the base segments
  // don't shift.
  EXPECT_EQ(merged.Trucks.segments[2].SegmentKey, "S0");
  EXPECT_EQ(base.Trucks.segments[0].valueDictionary.at("A"), (std::vector<double>{1, 1}));
}

}  // namespace
