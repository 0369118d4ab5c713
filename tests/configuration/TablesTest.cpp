/*
 * Checks the typed lookups that the game makes on a finished configuration, without parsing any
 * text. Each test builds the columns or segments it needs, installs them through Use, and queries
 * them through one of the configuration's interfaces. The tables differ in how they treat a
 * missing column, a row out of range or a fraction, and in whether they log it, so the tests check
 * the answer and the error lines together. Errors empties the list as it reads it, which means
 * that each check covers the calls since the previous one.
 */
#include "ConfigurationFixture.h"
#include "configuration/CargoTypeExtensions.h"
#include "configuration/ConfigurationParser.h"

namespace {

class Tables : public ConfigurationFixture {
 protected:
  // Replaces the whole configuration, so columns from an earlier call in the same test are gone.
  void Use(ParsedConfiguration sheets) {
    configuration->WrapConfiguration(std::make_shared<const ConfigurationDict>(std::move(sheets)));
  }
  void UseGeneric(ConfigurationColumns columns) {
    ParsedConfiguration sheets;
    sheets.GenericValueDictionary = std::move(columns);
    Use(std::move(sheets));
  }
  // Returns the error lines since the last call.
  std::vector<std::string> Errors() { return std::exchange(errors, {}); }
};
using Lines = std::vector<std::string>;

TEST_F(Tables, LogWhatTheyLackAndAnswerWithFallbacks) {
  // Covers three kinds of column: one with values, one that exists but is empty, and one whose
  // value doesn't fit an int.
  UseGeneric({{"StartMoneyAmount", {40.9, 50, 60}}, {"ResearchSkillID", {}}, {"DailyRewardRewardAmount", {3e9}}});
  const IEconomyConfiguration& economy = *configuration;
  // The fraction is cut off, not rounded: 40.9 gives 40.
  EXPECT_EQ(economy.GetPrice(0, EconomyType::StartingMoney), 40);
  EXPECT_EQ(Errors(), Lines{});
  // Three values make 2 the last level, so level 5 gets the last value, 60, and logs that once.
  EXPECT_EQ(economy.GetPrice(5, EconomyType::StartingMoney), 60);
  EXPECT_EQ(Errors(), Lines{"Configuration: GetPrice: level 5 is outside of defined values for type StartingMoney. Max "
                            "value will be provided instead."});
  EXPECT_EQ(economy.GetPrice(5, EconomyType::StartingMoney), 60);
  EXPECT_EQ(Errors(), Lines{});  // the error is logged only once
  // A negative level is not moved to the first row; it gives the largest int.
  EXPECT_EQ(economy.GetPrice(-1, EconomyType::StartingMoney), 2147483647);
  EXPECT_EQ(Errors(), Lines{"Configuration: GetPrice: Unable to process request for level:-1"});
  EXPECT_EQ(configuration->GetIdleEconomyValue(0, IdleEconomyTypes::MaxIdleTimeHours), 0);
  EXPECT_EQ(Errors(),
            Lines{"ConfigurationDict: GetIdleEconomyValue: Mapped dictionary does not contain key : MaxIdleTimeHours"});
  const IResearchConfiguration& research = *configuration;
  // An empty column gives the caller's fallback and logs one line, while GetValueMax below answers
  // 0 and logs nothing.
  EXPECT_EQ(research.GetValue(0, ResearchConfigType::ResearchSkillID, 7), 7);
  EXPECT_EQ(Errors().size(), 1u);
  EXPECT_EQ(research.GetValueMax(ResearchConfigType::ResearchSkillID), 0);
  const IDailyRewardConfiguration& rewards = *configuration;
  // 3e9 is beyond the range of an int and is held at its upper end.
  EXPECT_EQ(rewards.GetValue(0, DailyRewardConfigType::DailyRewardRewardAmount, 0), 2147483647);
  const IIapPackagesConfiguration& packages = *configuration;
  // No column here feeds this table, yet it answers 9 and logs nothing.
  EXPECT_EQ(packages.GetValueMax(IapPackagesConfigTypes::PackagesHardCurrency), 9);
  EXPECT_EQ(Errors(), Lines{});
}

TEST_F(Tables, RowsOfQuietTablesNeverLog) {
  UseGeneric({{"MegaDoublerHCCost", {1, 2, 3}}, {"MegaDoublerId", {}}});
  const IMegaDoublerConfiguration& doublers = *configuration;
  struct Case {
    int row;
    MegaDoublerConfigType type;
    double expected;
  };
  // Row 7 lies past the three values and gets the last one, 3. A negative row, an empty column and
  // a missing column each give the fallback 99.
  const Case cases[] = {{1, MegaDoublerConfigType::MegaDoublerHCCost, 2},
                        {7, MegaDoublerConfigType::MegaDoublerHCCost, 3},
                        {-1, MegaDoublerConfigType::MegaDoublerHCCost, 99},
                        {0, MegaDoublerConfigType::MegaDoublerId, 99},
                        {0, MegaDoublerConfigType::MegaDoublerDuration, 99}};
  for (const Case& c : cases) EXPECT_EQ(doublers.GetValue(c.row, c.type, 99), c.expected);
  // Three values give 3 here, whereas the truck table in a later test gives 5 for six values. The
  // meaning of GetValueMax therefore has to be checked for each table.
  EXPECT_EQ(doublers.GetValueMax(MegaDoublerConfigType::MegaDoublerHCCost), 3);
  EXPECT_EQ(doublers.GetValueMax(MegaDoublerConfigType::MegaDoublerDuration), 0);
  EXPECT_EQ(Errors(), Lines{});
}

TEST_F(Tables, SwitchesAndWholeNumbersAreReadTheirOwnWay) {
  // The fractions sit on both sides of 1: switches with 0.99, 0.9 and 0.5 read as off, and those
  // with 1, 1.2 and 2 as on. A test for non-zero would turn the first three on.
  UseGeneric({{"DroneEnabled", {0.99}},
              {"BankIsDisabled", {1}},
              {"WorldmapEnabled", {2}},
              {"SubscriptionEnabled", {0.9}},
              {"SubscriptionUseQuarterly", {1.2}},
              {"BoostAdMultiplier", {2.7}},
              {"SpecialOfferEnabled", {0.5, 1}},
              {"SubscriptionButtonIcon", {3}},
              {"ControlsCameraMoveToSegmentSpeed", {9}}});
  EXPECT_FALSE(configuration->GetControlValue(ControlTypes::DroneEnabled, true));
  EXPECT_TRUE(configuration->GetControlValue(ControlTypes::BankIsDisabled, false));
  EXPECT_TRUE(configuration->GetControlValue(ControlTypes::WorldmapEnabled, false));
  const ISubscriptionConfiguration& subscriptions = *configuration;
  EXPECT_FALSE(subscriptions.GetValue(SubscriptionConfigTypes::SubscriptionEnabled, true));
  EXPECT_TRUE(subscriptions.GetValue(SubscriptionConfigTypes::SubscriptionUseQuarterly, false));
  // The column is named SubscriptionButtonIcon, without Index, and the control value of the same
  // name reads it too.
  EXPECT_EQ(subscriptions.GetValue(SubscriptionConfigTypes::SubscriptionButtonIconIndex, 0), 3);
  // The column is missing, but this table returns the fallback without logging, as the check for
  // no errors below confirms.
  EXPECT_EQ(subscriptions.GetValue(SubscriptionConfigTypes::SubscriptionOfferPriority, 10), 10);
  EXPECT_EQ(configuration->GetControlValue(ControlTypes::SubscriptionButtonIconIndex, 0.f), 3);
  // 2.7 is cut to 2.
  EXPECT_EQ(configuration->BoostMultiplier(), 2);
  const ISpecialOfferConfiguration& offers = *configuration;
  EXPECT_FALSE(offers.GetValue(0, SpecialOfferConfigTypes::SpecialOfferEnabled, true));
  EXPECT_TRUE(offers.GetValue(1, SpecialOfferConfigTypes::SpecialOfferEnabled, false));
  EXPECT_EQ(Errors(), Lines{});
  // The sheet has a column for MoveToSegmentSpeed with 9, which must not be taken for this value.
  // The fallback is returned and logged, as it is for the missing switch on the next line.
  EXPECT_EQ(configuration->GetControlValue(ControlTypes::CameraMoveToTargetSpeed, 30.f), 30);
  EXPECT_TRUE(configuration->GetControlValue(ControlTypes::AdsForceRequireInternetConnection, true));
  EXPECT_EQ(Errors().size(), 2u);
}

TEST_F(Tables, SegmentsAreFoundByLocationAndPosition) {
  ParsedConfiguration sheets;
  const auto generic = LocationType::Generic;
  // The position in the list is the segment's index, so S3 is found as index 2.
  for (const std::string key : {"S1", "S2", "S3"})
    sheets.Trucks.segments.push_back({key, 1, generic, {{"CargoValue", {1, 2, 3, 4, 5, 6}}}});
  sheets.AirPort.segments.push_back({"S1", 1, generic, {{"CargoValue", {8}}}});
  Use(std::move(sheets));
  const ITruckSegmentConfigurationDictionary& trucks = *configuration;
  const IAirPortSegmentConfigurationDictionary& airPorts = *configuration;
  const auto cargoValue = TruckSegmentConfigType::TruckCargoValue;
  EXPECT_EQ(trucks.GetSegmentCount(1, generic), 3);
  EXPECT_EQ(trucks.GetSegmentCount(1, LocationType::Event), 0);
  // Gives the index of the last row: six values end at 5.
  EXPECT_EQ(trucks.GetValueMax(2, cargoValue, 1, generic), 5);
  // The arguments are segment, row, type, fallback and location. Row 1 of the values 1 to 6 is 2.
  EXPECT_EQ(trucks.GetValue(2, 1, cargoValue, 0, 1, generic), 2);
  // Airports also have a segment S1 at location 1, but their list is separate, so this finds 8 and
  // not a truck value.
  EXPECT_EQ(airPorts.GetValue(0, 0, AirportConfigType::CargoValue, 0, 1, generic), 8);
  EXPECT_EQ(Errors(), Lines{});
  // Three segments end at index 2, so index 3 gives the fallback and an error that names the
  // limit.
  EXPECT_EQ(trucks.GetValue(3, 0, cargoValue, 99, 1, generic), 99);
  EXPECT_EQ(Errors(), Lines{"TruckSegmentConfigType Dictionary: Attempt to get configuration index:3 location:Generic "
                            "while maximum index is 2defined in config dictionary."});
  // A location without segments answers 0 silently, while a missing column in a segment that
  // exists is logged below.
  EXPECT_EQ(trucks.GetValueMax(0, cargoValue, 0, generic), 0);
  EXPECT_EQ(Errors(), Lines{});
  EXPECT_EQ(trucks.GetValueMax(0, TruckSegmentConfigType::LaneCost, 1, generic), 0);
  EXPECT_EQ(Errors(), Lines{"ConfigurationDict: GetValueMax: Mapped dictionary does not contain key : LaneCost"});
}

TEST_F(Tables, OnlyBanksFallBackToTheFirstLocation) {
  ParsedConfiguration sheets;
  const auto generic = LocationType::Generic;
  // The bank and the hotel are both defined for location 0 alone, so asking for location 3 shows
  // which of them falls back.
  sheets.Train.buildings = {{"Bank", 0, generic, {{"BankUpgradePrice", {20}}}}, {"Hotel", 0, generic, {}}, {"Park"}};
  Use(std::move(sheets));
  const auto bank = configuration->GetBankConfiguration(SegmentType::TrainStation, generic, 3);
  ASSERT_NE(bank, nullptr);
  EXPECT_NE(configuration->GetHotelConfiguration(SegmentType::TrainStation, generic, 0), nullptr);
  EXPECT_EQ(Errors(), Lines{});
  EXPECT_EQ(configuration->GetHotelConfiguration(SegmentType::TrainStation, generic, 3), nullptr);
  // A Park has no such buildings even though the train list holds an entry with that key, and the
  // message names no location.
  EXPECT_EQ(configuration->GetHotelConfiguration(SegmentType::Park, generic, 3), nullptr);
  const std::string refused = "SegmentBuildingConfigurationProvider: Unable to provide building configuration for ";
  EXPECT_EQ(Errors(),
            (Lines{refused + "TrainStation, Generic 3 as it is not defined.", refused + "Park as it is not defined."}));
  Use({});
  EXPECT_EQ(bank->GetValue(0, BankTypes::BankUpgradePrice, 0),
            20);  // the table stays valid after its configuration was replaced
}

TEST(CargoTypes, FollowTheSegmentsPlace) {
  using enum CargoType;
  struct Case {
    int segment, location;
    LocationType locationType;
    std::vector<CargoType> expected;
  };
  // The number of cargo types varies from two to five with the place, and a type may occur twice,
  // as Pineapple does in the event. The order counts as well.
  const Case cases[] = {{1, 7, LocationType::Generic, {Pink, Yellow, Blue}},
                        {9, 0, LocationType::Generic, {LightBlue, Brown, Rose}},
                        {0, 1, LocationType::Generic, {Green, Violet}},
                        {6, 0, LocationType::Event, {Lemon, Pineapple, Melon, Plum, Pineapple}}};
  for (const Case& c : cases) {
    const auto cargo = CargoTypesOf(c.segment, c.location, c.locationType);
    // Copied into a vector so that lists of different lengths can be compared as a whole.
    EXPECT_EQ(std::vector(cargo.begin(), cargo.end()), c.expected);
  }
  EXPECT_EQ(GetLocalizationTag(Lemon), "Resource_Lemon");
  // None has a fixed tag of its own without the Resource_ prefix.
  EXPECT_EQ(GetLocalizationTag(None), "Unavalible");
}

}  // namespace
