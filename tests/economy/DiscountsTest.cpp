/*
 * Tests how a running discount affects prices, offers and truck upgrades.
 * StartChargeModificationSignal starts or extends the discount, and Pass moves the clock and
 * dispatches a frame, in which its end is noticed. The discount's signals are collected as words
 * in `events`, in the order they arrive. Several balances are set to exactly the reduced price, so
 * that a purchase succeeds with the discount and fails without it.
 */
#include "EconomyFixture.h"
#include "standins/TruckColumns.h"

namespace {

class DiscountsTest : public EconomyFixture {
 protected:
  void SetUp() override {
    Start();  // with 20 percent off for 600 seconds
    for (ChargeModificationDefinition* each : catalogue->GetDefinitions<ChargeModificationDefinition>())
      if (each->locationIndex == 1 && each->name == "DiscountForAds.ChargeModifier.Soft") discount = each;
    ASSERT_TRUE(discount);
    connections += context.Get<ChargeModificationStartedSignal>()->Add([this](auto&) { events += "started "; });
    connections += context.Get<ChargeModificationExtendedSignal>()->Add([this](auto&) { events += "extended "; });
    connections += context.Get<ChargeModificationFinishedSignal>()->Add([this](auto&) { events += "finished "; });
  }
  void Pass(int64_t seconds) {
    clock.SetTicks(clock.Ticks() + seconds * IClock::ticksPerSecond);
    frames.frame.Dispatch(0.02f);
  }
  int Count(const StandInTruckColumns& prices, int level) {
    return upgrades->GetUpgradesCountByType(TruckSegmentConfigType::TruckCargoUpgradeCost, prices, level);
  }

  ChargeModificationDefinition* discount = nullptr;
  std::string events;
  // Fetched while the test object is constructed. The base class has made its bindings by then,
  // but there is no catalogue before SetUp calls Start.
  std::shared_ptr<IEconomyUpgradesController> upgrades = context.Get<IEconomyUpgradesController>();
};

TEST_F(DiscountsTest, LowerPricesWhileTheyRunAtTheirLocation) {
  SetMoney(soft, 800);
  EXPECT_FALSE(economy->CanAfford(1000));
  Send<StartChargeModificationSignal>(*discount);
  EXPECT_EQ(economy->GetFinalPrice(1000), 800);
  EXPECT_EQ(economy->GetFinalPrice(1000, hard), 1000);
  locations.index = 2;
  EXPECT_EQ(economy->GetFinalPrice(1000), 1000);
  locations.index = 1;

  Pass(590);
  // 10 seconds are left, and starting again adds 600 to them. So 609 seconds later the discount
  // still has one second to run.
  Send<StartChargeModificationSignal>(*discount);
  Pass(609);
  EXPECT_EQ(economy->GetFinalPrice(1000), 800);
  // A null currency means soft currency. 800 are taken, not 1000.
  EXPECT_TRUE(economy->TryPurchase(1000, nullptr, PurchaseType::UpgradeConveyor, "belt"));
  EXPECT_EQ(Money(soft), 0);
  Pass(2);
  EXPECT_EQ(economy->GetFinalPrice(1000), 1000);
  EXPECT_EQ(events, "started extended finished ");
  Pass(1);
  EXPECT_EQ(events, "started extended finished ") << "a finished discount must be reported only once";

  // RemoveAllMoney takes the full amount, even during a discount.
  Send<StartChargeModificationSignal>(*discount);
  SetMoney(soft, 500);
  // With 20 percent off, 400 would be taken and 100 left over.
  economy->RemoveAllMoney(LocationType::Generic);
  EXPECT_EQ(Money(soft), 0);
}

TEST_F(DiscountsTest, OffersFollowThem) {
  const auto offers = context.Get<IOfferController>();
  auto& lane = Get<OfferDefinition>("Offer.Trucklane01.Truck02.SC");
  const int64_t price = lane.ChargeDefinitions()[0]->feeAmount, reduced = price * 8 / 10;
  SetMoney(soft, reduced);
  const auto offer = offers->CreateSingle(&lane);
  EXPECT_EQ(offer->state, OfferState::NoChargeBalance);
  Send<StartChargeModificationSignal>(*discount);
  EXPECT_EQ(offers->Create({&lane})[0]->Invoices()[0]->totalFeeAmount, reduced);
  offers->UpdateOffer(*offer);
  offers->UpdateOffer(*offer);
  EXPECT_EQ(offer->Invoices()[0]->totalFeeAmount, reduced) << "the discount must be taken off only once";
  EXPECT_EQ(offer->state, OfferState::OK);

  Pass(601);
  // The offer still carries the reduced price, which no longer holds, so it is refused and no
  // money is taken. The same offer succeeds when the discount is back.
  EXPECT_FALSE(offers->Execute(*offer).succeeded) << "the price has risen since it was shown";
  Send<StartChargeModificationSignal>(*discount);
  EXPECT_TRUE(offers->Execute(*offer).succeeded);
  EXPECT_EQ(Money(soft), 0);
}

TEST_F(DiscountsTest, AbsurdFactorsChangeNothing) {
  Send<StartChargeModificationSignal>(*discount);
  // A negative factor would turn the price into a gain, and the others give no usable amount. The
  // full price applies instead.
  for (const double factor :
       {-0.5, std::numeric_limits<double>::quiet_NaN(), std::numeric_limits<double>::infinity()}) {
    discount->modificationValue = factor;
    EXPECT_EQ(economy->GetFinalPrice(1000), 1000) << factor;
  }
}

TEST_F(DiscountsTest, CountsOfAffordableLevels) {
  StandInTruckColumns prices;
  SetMoney(soft, 350);
  EXPECT_EQ(Count(prices, 0), 2);
  EXPECT_EQ(Count(prices, 1), 1);
  EXPECT_EQ(Count(prices, 2), 0) << "the last level has no upgrade";
  const int reads = prices.reads;
  // The same question is answered without reading the columns again.
  EXPECT_EQ(Count(prices, 0), 2);
  EXPECT_EQ(prices.reads, reads);

  // Cached prices belong to a segment, not to the address of its columns.
  StandInTruckColumns others;
  others.index = 3;
  others.levels.assign(30, 1);
  // The count stops at 9, although 350 would pay for thirty levels at a price of 1. From level 28
  // on just two are left.
  EXPECT_EQ(Count(others, 0), 9);
  EXPECT_EQ(Count(others, 28), 2);

  SetMoney(soft, 600);
  EXPECT_EQ(Count(prices, 0), 3);
  SetMoney(soft, 240);
  EXPECT_EQ(Count(prices, 0), 1);
  // Cached prices must not hide a discount that starts or ends after they were read.
  Send<StartChargeModificationSignal>(*discount);
  EXPECT_EQ(Count(prices, 0), 2);
  Pass(601);
  EXPECT_EQ(Count(prices, 0), 1);
}

TEST_F(DiscountsTest, TrucksAreUpgradedForTheSheetsPrice) {
  StandInTruckColumns prices;
  prices.index = 2;
  // The cargo upgrade costs 200 and leaves 50, too little for the speed upgrade, which therefore
  // records no payment.
  SetMoney(soft, 250);
  EXPECT_TRUE(economy->TryUpgradeTruck(TruckUpgradeType::Cargo, 1, prices));
  EXPECT_FALSE(economy->TryUpgradeTruck(TruckUpgradeType::Speed, 1, prices));
  EXPECT_EQ(spent, std::vector<std::string>{"200 Currency.Soft UpgradeTruckCargo truck_2_Cargo_level_2"});
  EXPECT_EQ(profileController.done, Saved(0)) << "the truck saves by itself when its level has risen";
}

}  // namespace
