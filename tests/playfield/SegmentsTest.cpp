/*
 * Checks how the segments of a location are laid out, shown, saved and priced. The playfield tests
 * save segment states, start the game and compare a location's row with a string that has a
 * character for what stands at each place. A changed state reaches that string only through the
 * next Frame(), so changes and checks alternate with frames. The layout test calls
 * BuildLayoutInstructions directly, and the price test asks ISegmentsProxy after Build() and
 * Restore().
 */
#include "SegmentsFixture.h"
#include "architecture/items/Offers.h"
#include "playfield/ISegmentsProxy.h"

namespace {

using enum SegmentType;

class Segments : public SegmentsFixture {};
using Layouts = ::testing::Test;

TEST(Layouts, HoldWhatTheSheetsServe) {
  struct Expected {
    LocationType type;
    size_t index;
    int trucks, trains, seaPorts, airports;
    // The flag passed to BuildLayoutInstructions decides between these two sizes. The generic
    // layouts lose one row without the bank, 39 against 38 for the first, while the event layout
    // has 10 rows either way.
    size_t rows, rowsWithoutBank;
  };
  for (const Expected& expected : {Expected{LocationType::Generic, 0, 5, 5, 5, 5, 39, 38},
                                   {LocationType::Generic, 1, 2, 2, 0, 0, 10, 9},
                                   {LocationType::Generic, 2, 3, 3, 3, 0, 19, 18},
                                   {LocationType::Generic, 3, 4, 4, 4, 4, 33, 32},
                                   {LocationType::Event, 0, 5, 0, 0, 0, 10, 10}}) {
    const auto rows = BuildLayoutInstructions(expected.type, true)[expected.index];
    const auto count = [&rows](SegmentType kind) {
      return std::count_if(rows.begin(), rows.end(), [kind](const auto& row) { return row.segmentType == kind; });
    };
    EXPECT_EQ(count(TruckLoadingArea), expected.trucks) << expected.index;
    EXPECT_EQ(count(TrainStation), expected.trains) << expected.index;
    EXPECT_EQ(count(SeaPort), expected.seaPorts) << expected.index;
    EXPECT_EQ(count(Airport), expected.airports) << expected.index;
    EXPECT_EQ(rows.size(), expected.rows);
    EXPECT_EQ(BuildLayoutInstructions(expected.type, false)[expected.index].size(), expected.rowsWithoutBank);
  }
  const auto withoutBank = BuildLayoutInstructions(LocationType::Generic, false)[0];
  for (size_t row : {7u, 17u, 27u}) EXPECT_EQ(withoutBank[row].segmentType, Park);
}

TEST_F(Segments, AppearAndUnlockAsThePlayerProgresses) {
  // The arguments are the location and the number of lanes.
  SaveTrucks(1, 1);
  Start();
  // Trucks, park, trucks, restaurant, station, station, hotel, lab, bank
  EXPECT_EQ(Line(1), "Tk?tdrrhl?b?");
  EXPECT_EQ(Line(2), "t?ktdrhpdb?");
  EXPECT_EQ(Line(0), "");

  // Five vehicles in the first yard put a ? behind the t. Five in the second yard turn that t into
  // T and move the ? on behind the d.
  Find(TruckLoadingArea, 1).SetVehicles(5);
  EXPECT_EQ(Line(1), "Tk?tdrrhl?b?");  // the line changes only with the next frame
  Frame();
  EXPECT_EQ(Line(1), "Tk?t?drrhl?b?");

  Find(TruckLoadingArea, 1, 1).SetVehicles(5);
  Frame();
  EXPECT_EQ(Line(1), "Tk?Td?rrhl?b?");
  // Starting construction turns d into D and takes the ? away. It returns one place further on
  // once the building is active.
  Find(RestaurantBuilding, 1).SetBuildingState(BuildingState::ConstructionInProgress);
  Frame();
  EXPECT_EQ(Line(1), "Tk?TDrrhl?b?");
  Find(RestaurantBuilding, 1).SetBuildingState(BuildingState::Active);
  Frame();
  EXPECT_EQ(Line(1), "Tk?TDr?rhl?b?");
  Find(TrainStation, 1).SetVehicles(1);
  Frame();
  EXPECT_EQ(Line(1), "Tk?TDRk?rhl?b?");
  // Rows count from zero and the ? characters aren't rows: T, k, T, D, R, k and r fill 0 to 6, so
  // the hotel has 7.
  EXPECT_EQ(Find(Hotel, 1).layoutIndex, 7);
  EXPECT_EQ(Find(Hotel, 1).instructionIndex, 7);
  EXPECT_EQ(Find(TrainStation, 1, 1).Index(), 1);
}

TEST_F(Segments, AllAppearAtOnceWhenTheSheetsSaySo) {
  SaveTrucks(1, 1);
  BindAllKinds();
  StartSession({{"SegmentsSpawnAll", {1}}, {"BankIsDisabled", {1}}});
  // Without the bank there is no b, and the park between the stations is there from the start
  // instead of after the first train.
  EXPECT_EQ(Line(1), "Tk?tdrkrhl?");
  // 32 is the number of rows without a bank in generic layout 3, as in the first test.
  EXPECT_EQ(Line(3).size(), 32u + 1);
}

// Saved segments are kept, even if today's sheets and modules have no place for them.
TEST_F(Segments, KeepStatesThatHaveNoPlace) {
  SaveTrucks(1, 5);
  SaveTrucks(1, 3);
  SaveTrucks(1, 2);
  Save<HotelSegmentPersistentState>(1, TruckLoadingArea).level = 4;
  Save<HotelSegmentPersistentState>(1, TrainStation).level = 7;
  Save<ResearchLabPersistentState>(1).level = 1;
  Save<ResearchLabPersistentState>(2).level = 2;
  SaveTrucks(9, 1);
  // The numbers count areas within a location from zero, so the second and third areas have no
  // definition.
  world.withoutDefinition = {{TruckLoadingArea, 1}, {TruckLoadingArea, 2}};
  Start();
  EXPECT_EQ(Line(1), "Tk?drrHLb?");
  // Of the two hotels saved for location 1, the one saved with TrainStation gets the place, not
  // the one of level 4.
  EXPECT_EQ(Find(Hotel, 1).BuildingLevel(), 7);
  // The five are the yards with 3 and 2 lanes, the hotel of level 4, the second lab and the yard
  // of location 9.
  EXPECT_EQ(warnings.size(), 5u);
  EXPECT_EQ(errors.size(), 3u);  // an error for each location that has a place for a second area
  errors.clear();

  // Writes kind, location and then lanes or level. A state that isn't a yard has to be a building,
  // because the level is read without another check.
  const auto describe = [](const SegmentStates& states) {
    std::string text;
    for (const auto& state : states) {
      const auto* trucks = dynamic_cast<const TruckLoadingAreaPersistentState*>(state.get());
      const auto* building = dynamic_cast<const BuildingPersistentState*>(state.get());
      text += std::string(ToName(state->Type())) + std::to_string(state->LocationIndex) + ":" +
              std::to_string(trucks ? trucks->laneCount : building->level) + " ";
    }
    return text;
  };
  Find(TruckLoadingArea, 1).SetVehicles(5);
  Frame();
  EXPECT_EQ(errors, std::vector<std::string>());  // errors are reported only once
  context.Get<PrepareProfileSignal>()->Dispatch(saved);
  // The states in play come first, followed by the five without a place in the order in which they
  // were saved.
  EXPECT_EQ(describe(saved.playfieldSegmentStates),
            "TruckLoadingArea1:5 Hotel1:7 ResearchLab1:1 "
            "TruckLoadingArea1:3 TruckLoadingArea1:2 Hotel1:4 ResearchLab2:2 TruckLoadingArea9:1 ");

  // When the definitions are back, the kept segments are played again.
  world.withoutDefinition.clear();
  context.Get<IProfileSignals>()->ProfileChanged.Dispatch(saved);
  // Location 1 has places for two yards, so the yard with 3 lanes returns and the one with 2 goes
  // on waiting. All eight states are still held.
  EXPECT_EQ(Line(1), "Tk?TdrrHLb?");
  EXPECT_EQ(segments->GetState().size(), 8u);

  context.Get<ClearSegmentsSignal>()->Dispatch();
  EXPECT_TRUE(segments->GetState().empty());
  // A frame has to run even when no segments are left.
  Frame();
}

TEST_F(Segments, LeaveOutKindsWithoutAModel) {
  SaveTrucks(1, 5);
  Save<HotelSegmentPersistentState>(1, TrainStation);
  BindKinds<TruckLoadingArea, TrainStation, SeaPort, Airport>();
  StartSession();
  EXPECT_EQ(Line(1), "Tt?rr");
  // Parks aren't bound and so don't appear, but their row still counts: the second yard stays at 2
  // although it is shown directly behind the first.
  EXPECT_EQ(Find(TruckLoadingArea, 1, 1).instructionIndex, 2);
  EXPECT_EQ(segments->GetState().size(), 2u);
}

TEST_F(Segments, OffersCostWhatTheSheetsSay) {
  PinnedColumns prices = firstYards;
  prices.push_back({"TCraneCost", {6000, 24000}, "LocSegment_Train_Location1", "S1"});
  Build(prices);
  Restore();
  const auto proxy = context.Get<ISegmentsProxy>();
  // Throws when nothing matches, so it can return a reference. The location type is compared too,
  // because an event location can have the same kind and indices.
  const auto find = [this](SegmentType kind, int locationIndex, int index) -> SegmentDefinition& {
    for (SegmentDefinition* segment : catalogue->GetDefinitions<SegmentDefinition>())
      if (segment->segmentType == kind && segment->locationIndex == locationIndex && segment->segmentIndex == index &&
          segment->locationType == LocationType::Generic)
        return *segment;
    throw std::logic_error("no such segment");
  };
  // An empty list gives -1, which differs from all the prices expected here.
  const auto price = [](const ISegmentsProxy::Offers& offers) {
    return offers.empty() ? -1 : offers.front()->ChargeDefinitions().front()->feeAmount;
  };
  const SegmentDefinition& first = find(TruckLoadingArea, 1, 0);
  const SegmentDefinition& second = find(TruckLoadingArea, 1, 1);
  const int64_t lanes[] = {1000, 40, 150, 600, 1500};
  for (int lane = 0; lane < 5; ++lane) {
    EXPECT_EQ(price(proxy->GetTrucksLaneOffers(first, lane)), lanes[lane]);
    // The second yard costs three times as much, for example 3 * 40 = 120 for lane 1.
    EXPECT_EQ(price(proxy->GetTrucksLaneOffers(second, lane)), 3 * lanes[lane]);
  }
  EXPECT_EQ(price(proxy->GetTrucksCraneOffers(first, 0)), 500);
  EXPECT_EQ(price(proxy->GetTrainsCraneOffers(find(TrainStation, 1, 0), 1)), 6 * 4000);
  // Equal addresses show that a second request returns the same list instead of building a new
  // one.
  EXPECT_EQ(&proxy->GetTrucksLaneOffers(first, 2), &proxy->GetTrucksLaneOffers(first, 2));

  // Lanes count from 0 to 4, so 5 is the first without a price. It gives an empty list and one
  // error.
  EXPECT_TRUE(proxy->GetTrucksLaneOffers(first, 5).empty());
  ASSERT_EQ(errors.size(), 1u);
  EXPECT_TRUE(errors[0].starts_with("Failed to retrieve vehicle definition, 5 vehicle already exist.")) << errors[0];
  errors.clear();
}

}  // namespace
