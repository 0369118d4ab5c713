/*
 * Sends the signals of finished deliveries and hand-placed cargo and checks the money that arrives
 * for them. Expected amounts are put together from the sheets and the cargo manager's bonuses,
 * then compared with the entry in `gains` and the balance. Skill factor, booster factor and the
 * fixture's money are shared state, so each check has to leave `gains` empty and the balance at
 * zero for the next one.
 */
#include "EconomyFixture.h"

namespace {

constexpr int location = 1;
constexpr CargoType kind = CargoType::Green;  // the first kind of cargo in the first truck area of that location

class IncomeTest : public EconomyFixture {
 protected:
  // The currency and the position {3, 4} set here are the ones that expectGain looks for in the
  // reported gain.
  CargoDeliverySignalParameters Cargo(int64_t value, int32_t count = 1) {
    return {kind, count, value, soft, {3, 4}, location, LocationType::Generic};
  }
};

TEST_F(IncomeTest, DeliveriesAndDropsPayWhatTheSheetsSay) {
  Start();
  const auto cargo = context.Get<ICargoManager>();
  const auto sheet = context.Get<ITruckSegmentConfigurationDictionary>();
  const auto sheetValue = [&](int level, TruckSegmentConfigType column) {
    return Truncate(sheet->GetValue(0, level, column, -1, location, LocationType::Generic));
  };
  using enum SegmentType;
  // Three upgrades bring the cargo to level 3 in every segment, which is why the expected truck
  // bonus is read from level 3 of the sheet below.
  for (SegmentType segmentType : {TruckLoadingArea, TrainStation, SeaPort, Airport})
    for (int level = 0; level < 3; ++level) cargo->UpgradeCargo(segmentType, kind);
  const auto delivered = [&](SegmentType segmentType) {
    return cargo->GetCargoDeliveryBonus(segmentType, kind, location, LocationType::Generic);
  };
  const auto dropped = [&](SegmentType segmentType) {
    return cargo->GetCargoDropBonus(segmentType, kind, location, LocationType::Generic);
  };
  const int64_t value = sheetValue(1, TruckSegmentConfigType::TruckCargoValue);
  const int64_t truckBonus = sheetValue(3, TruckSegmentConfigType::CargoTypeValueBonus);
  ASSERT_GT(value, 0);
  ASSERT_GT(truckBonus, 0);
  ASSERT_EQ(delivered(TruckLoadingArea), truckBonus);

  // Works for one signal at a time: the stock equals the amount only because the balance was zero
  // before. It resets both `gains` and the balance, so the next call can rely on that again.
  const auto expectGain = [&](int64_t amount, MoneyGainType gainType) {
    ASSERT_EQ(gains.size(), 1u);
    EXPECT_EQ(gains[0].BoostedGainAmount, amount) << ToName(gainType);
    EXPECT_EQ(gains[0].GainType, gainType);
    EXPECT_EQ(gains[0].GainedResource, soft);
    EXPECT_EQ(gains[0].ViewPosition, (Vector2{3, 4}));
    EXPECT_EQ(gains[0].StockAmount, amount);
    EXPECT_EQ(Money(soft), amount);
    gains.clear();
    SetMoney(soft, 0);
  };
  SetMoney(soft, 0);

  Send<TruckDeliveryCompletedSignal>(Cargo(value, 3));
  // The bonus is paid per piece: with a value of 10 and a bonus of 4, three pieces pay 42, not 34.
  expectGain((value + truckBonus) * 3, MoneyGainType::TruckDelivery);
  Send<TruckCargoPlacedManualSignal>(Cargo(7));
  expectGain(7 + dropped(TruckLoadingArea), MoneyGainType::TruckManualPlacement);
  Send<SeaPortCargoPlacedManualSignal>(Cargo(7));
  expectGain(7 + dropped(SeaPort), MoneyGainType::SeaPortManualPlacement);
  Send<SeaPortFinishedCargoSignal>(Cargo(7));
  expectGain(7 + delivered(SeaPort), MoneyGainType::SeaPortDelivery);
  Send<AirportCargoPlacedManualSignal>(Cargo(0));
  expectGain(dropped(Airport), MoneyGainType::AirportManualPlacement);
  Send<AirplaneCargoFullyLoadedSignal>(Cargo(7));
  expectGain(7 + delivered(Airport), MoneyGainType::AirportDelivery);

  TrainCargoPlacedManualParameters onTrain{{3, 4}, 7, soft, kind, false, false, location, LocationType::Generic};
  Send<TrainCargoPlacedManualSignal>(onTrain);
  expectGain(7 + dropped(TrainStation), MoneyGainType::TrainManualPlaced);
  onTrain.IsManual = onTrain.IsFull = true;
  Send<TrainCargoPlacedManualSignal>(onTrain);
  expectGain(7 + delivered(TrainStation) + dropped(TrainStation), MoneyGainType::TrainManualPlacedFull);

  skills.cargoFactor = 1.5;
  boosters.factor = 2;
  Send<TruckDeliveryCompletedSignal>(Cargo(value, 3));
  // The skill factor is applied to one piece and truncated before count and booster multiply it. A
  // piece worth 7 gives 10.5, so 10, and then 60; truncating at the end would give 63.
  expectGain(Truncate(double(value + truckBonus) * 1.5) * 3 * 2, MoneyGainType::TruckDelivery);
  economy->OnMoneyGainedInPosition(50, {3, 4}, *soft, false);
  expectGain(100, MoneyGainType::Building);
  // With true as the last argument the money still arrives, doubled by the booster to 100, but no
  // gain is reported.
  economy->OnMoneyGainedInPosition(50, {3, 4}, *soft, true);
  EXPECT_TRUE(gains.empty());
  EXPECT_EQ(Money(soft), 100);
  EXPECT_TRUE(errors.empty()) << errors.front();
}

TEST_F(IncomeTest, HugeAmountsEndAtTheLimit) {
  Start();
  constexpr int64_t most = std::numeric_limits<int64_t>::max();
  skills.cargoFactor = 3;
  // Even the smallest value, 4e18, leaves the range of int64_t once it is tripled. The second
  // delivery adds to a stock that is already full.
  for (const int64_t value : {most, most / 2, int64_t(4'000'000'000'000'000'000)}) {
    SetMoney(soft, 0);
    Send<TruckDeliveryCompletedSignal>(Cargo(value, 1000));
    Send<TruckDeliveryCompletedSignal>(Cargo(value, 1000));
    EXPECT_EQ(gains.back().BoostedGainAmount, most);
    EXPECT_EQ(Money(soft), soft->stockMaxLimit);
  }
  // Large amounts stay exact when no factor applies.
  EXPECT_EQ(economy->GetFinalPrice(most - 1), most - 1);
}

TEST_F(IncomeTest, ASkillBelowOneIsAMistakeAndCountsAsNone) {
  Start();
  skills.cargoFactor = 0.5;
  SetMoney(soft, 0);
  Send<TruckDeliveryCompletedSignal>(Cargo(10, 2));
  // Two pieces of 10 pay the full 20, not 10, because the factor of 0.5 is replaced by 1 and
  // reported as one error.
  EXPECT_EQ(gains.back().BoostedGainAmount, 20);
  ASSERT_EQ(errors.size(), 1u);
}

}  // namespace
