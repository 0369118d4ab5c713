/*
 * Checks the arithmetic of charges and rewards, the life of an offer from creation to booking, and
 * the contexts that show it. An offer item gets its invoices and state from CreateSingle or
 * UpdateOffer; Execute then debits the charges and books the goods and rewards. Contexts are
 * snapshots that follow later changes through Update.
 */
#include <cmath>
#include <stdexcept>

#include "ItemsFixture.h"
#include "architecture/items/ItemContexts.h"
#include "architecture/items/OfferHelper.h"

namespace {

constexpr int64_t most = std::numeric_limits<int64_t>::max();

TEST(Offers, AmountsAreRoundedAndStayInRange) {
  ChargeDefinition charge(1);
  struct Fee {
    int64_t fee, count;
    double share;
    int64_t expected;
  };
  // The fee is multiplied by count and share and rounded to the nearest: 3 * 0.5 = 1.5 gives 2.
  // Results beyond the range stop at the maximum, and a share that is no number gives 0.
  for (const Fee& c : {Fee{3, 1, 0.5, 2}, {100, 3, 1, 300}, {most, 9, 1, most}, {5, 1, std::nan(""), 0}}) {
    charge.feeAmount = c.fee;
    EXPECT_EQ(charge.GetFeeAmount(c.count, c.share), c.expected);
  }
  RewardDefinition reward(2);
  struct Gain {
    float amount;
    int64_t minimum;
    double factor;
    int64_t expected;
  };
  // Rewards drop the fraction instead: 7.5 gives 7 and -4.5 gives -4. The minimum lifts positive
  // amounts only, so zero and negative ones ignore it.
  for (const Gain& c :
       {Gain{2.5f, 0, 3, 7}, {2.5f, 10, 3, 10}, {-1.5f, 10, 3, -4}, {0, 10, 3, 0}, {3e38f, 0, 9, most}}) {
    reward.gainAmount = c.amount;
    reward.gainMinimumAmount = c.minimum;
    EXPECT_EQ(reward.GetTotalAmount(c.factor), c.expected);
  }
}

TEST_F(ItemsFixture, AnOfferIsPaidGrantedAndBookedOnce) {
  auto& offer = Define<OfferDefinition>("Offer.Doubler");
  offer.offeredDefinition = booster;
  offer.offeredAmount = 1;
  const int64_t first = DefineCharge(soft, 100).id;
  // The two soft charges are merged into one invoice under the first. The unknown id 999 and the
  // free hard charge leave no invoice.
  offer.chargeDefinitionIds = {first, 999, DefineCharge(soft, 50).id, DefineCharge(hard, 0).id};
  offer.executedRewardsIds = {DefineReward(hard, 10).id, DefineReward(hard, 5, true).id, DefineReward(soft, -30).id};
  Start();
  controller->Book(soft->id, 250);

  const auto item = offers->CreateSingle(&offer, 2);
  ASSERT_EQ(item->Invoices().size(), 1u);
  EXPECT_EQ(item->Invoices()[0]->chargeDefinition->id, first);
  // Two pieces at 100 + 50 cost 300. The player has 250, so 50 are lacking and Execute must change
  // nothing.
  EXPECT_EQ(item->Invoices()[0]->totalFeeAmount, 300);
  EXPECT_EQ(item->Invoices()[0]->DeficiencyAmount(), 50);
  EXPECT_EQ(item->state, OfferState::NoChargeBalance);
  EXPECT_FALSE(offers->Execute(*item).succeeded);
  EXPECT_EQ(Stock(soft), 250);

  // With a count of 1 the invoice is computed anew as 150, which the player can pay.
  offers->UpdateOffer(*item, 1);
  const OfferExecution done = offers->Execute(*item);
  EXPECT_TRUE(done.succeeded);
  // The booster and its two parts.
  EXPECT_EQ(done.bookedItems.size(), 3u);
  EXPECT_EQ(done.debitedItems, std::vector<ItemBase*>{items->GetItem(soft)});
  // Only the hard reward of 10 is reported. The internal 5 still reaches the stock, giving 15, and
  // the negative one takes 30 soft.
  ASSERT_EQ(done.rewards.size(), 1u);
  EXPECT_EQ(done.rewards[0].totalAmount, 10);
  EXPECT_EQ(Stock(soft), 250 - 150 - 30);
  EXPECT_EQ(Stock(hard), 15);
  EXPECT_EQ(item->state, OfferState::Booked);
  EXPECT_THROW(offers->Execute(*item), std::invalid_argument);
  // Updating opens the booked offer again. Another 150 is due but 70 are left, hence the missing
  // balance.
  offers->UpdateOffer(*item);
  EXPECT_EQ(item->state, OfferState::NoChargeBalance);
}

TEST_F(ItemsFixture, TheStateOfAnOfferSaysWhatIsInItsWay) {
  booster->limit = 3;
  auto& offer = Define<OfferDefinition>("Offer");
  offer.offeredDefinition = booster;
  Start();
  controller->Book(booster->id, 2);
  struct Case {
    int64_t amount, count;
    int16_t offset;
    const char* payment;
    OfferState expected;
  };
  // The limit is 3 and the player owns 2, so one more fits and two don't. An offset of -1 makes
  // room for the second: 2 + 2 - 1 = 3. The product of the two largest values must count as too
  // much and not wrap round to a small number.
  const Case cases[] = {
      {1, 1, 0, "", OfferState::OK},
      {1, 1, 0, "tollbrook.hc01", OfferState::RequiresPayment},
      {1, 2, 0, "", OfferState::LimitExceeded},
      {1, 2, -1, "", OfferState::OK},
      {1, 0, 0, "", OfferState::Unknown},
      {int64_t(1) << 32, 1, 0, "", OfferState::LimitExceeded},  // amounts must not be cut to 32 bits
      {most, most, 1, "", OfferState::LimitExceeded},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(testing::Message() << c.amount << " x " << c.count);
    offer.offeredAmount = c.amount;
    offer.paymentIdentifier = c.payment;
    EXPECT_EQ(offers->CreateSingle(&offer, c.count, 1, c.offset)->state, c.expected);
  }
  offer.offeredAmount = 5;
  // 5 * 3 * 0.5 is 7.5, which is rounded up to 8.
  EXPECT_EQ(OfferHelper::GetTotalAmount(*offers->CreateSingle(&offer, 3, 0.5)), 8);
  EXPECT_THROW(offers->CreateSingle(nullptr), std::invalid_argument);
}

TEST_F(ItemsFixture, NegativeRewardsTakeItemsToo) {
  auto& shop = Define<ShopDefinition>("Shop.Main");
  auto& reward = DefineReward(&shop, -2);
  Start();
  controller->Book(shop.id, 3);
  // Two of the three shops are taken, the oldest first, so the one with id 3 remains. Nothing was
  // given, so the returned list is empty.
  EXPECT_TRUE(controller->Reward({&reward}, 1, 0).empty());
  EXPECT_EQ(items->GetItems(&shop).Copy(), std::vector<ItemBase*>{items->GetItem(int64_t(3))});
}

TEST(OfferHelper, ShortensNumbers) {
  struct Case {
    int64_t number, down, up;
    const char* text;
  };
  const std::string prefixes[] = {"", "K", "M"};
  // Only the first digit is kept. Down means towards minus infinity, so -1500 becomes -2000. The
  // largest value can't be rounded up, as 10^19 doesn't fit in 64 bits. It also lies beyond the
  // last prefix, so its text is a bare "9".
  for (const Case& c : {Case{0, 0, 0, "0"},
                        {999, 999, 999, "999"},
                        {1000, 1000, 1000, "1K"},
                        {1999, 1000, 2000, "1K"},
                        {1234567, 1000000, 2000000, "1M"},
                        {-1500, -2000, -1000, "-2K"},
                        {most, 9000000000000000000, most, "9"}}) {
    EXPECT_EQ(OfferHelper::GetRoundedValue(c.number, false), c.down);
    EXPECT_EQ(OfferHelper::GetRoundedValue(c.number, true), c.up);
    EXPECT_EQ(OfferHelper::GetRoundedValueStringWithPrefixSI(c.number, prefixes, false), c.text);
  }
}

TEST_F(ItemsFixture, ContextsShowAnOfferAndFollowItsPrice) {
  auto& other = Define<EntityDefinition>("Booster.Other");
  DefineComponent<CategoryComponentDefinition>(other).categoryDefinitionIds = {doublers->id};
  auto& offer = Define<OfferDefinition>("Offer");
  offer.chargeDefinitionIds = {DefineCharge(hard, 1000).id};
  offer.executedRewardsIds = {DefineReward(soft, 100).id, DefineReward(soft, 7, true).id, DefineReward(soft, 50).id,
                              DefineReward(booster, 1).id, DefineReward(&other, 2).id};
  Start();
  controller->Book(hard->id, 400);
  const auto item = offers->CreateSingle(&offer);
  OfferItemMenuContext context(item);
  EXPECT_TRUE(OfferHelper::IsHardCurrencyChargeOffer(*item));
  EXPECT_EQ(context.Definition->Type.Get(), "OfferDefinition");
  EXPECT_EQ(context.Definition->OfferedDefinition.Get(), nullptr);
  // The internal reward is left out, so four of the five are shown.
  EXPECT_EQ(context.Definition->Rewards.size(), 4u);
  ASSERT_EQ(context.Definition->RewardsGrouped.size(), 2u);
  // The soft rewards add up to 100 + 50. The two boosters are different definitions but share the
  // category, so they form one group of 1 + 2.
  EXPECT_EQ(context.Definition->RewardsGrouped[0]->GainAmount, 150);
  EXPECT_EQ(context.Definition->RewardsGrouped[1]->GainAmount, 3);
  EXPECT_EQ(context.FirstChargeInvoice->DeficiencyAmount, 600);
  EXPECT_FALSE(context.Bookable);

  item->Invoices()[0]->totalFeeAmount = 0;  // as with a full discount
  // UpdateOfferState judges the invoice as it stands and keeps the changed fee. The context shows
  // the change only after its own Update.
  offers->UpdateOfferState(*item);
  context.Update(*item);
  EXPECT_EQ(context.FirstChargeInvoice->TotalFeeAmount, 0);
  EXPECT_TRUE(context.Bookable);

  int selected = 0;
  // Adds 1 only if the signal passes this very context. Together with the 10 from closing, 11
  // means that each action fired once.
  const Connection selection =
      context.OfferSelected.Add([&](OfferItemContext& chosen) { selected += &chosen == &context; });
  const Connection closing = context.CloseSelected.Add([&](OfferItemMenuContext&) { selected += 10; });
  context.Find("SelectOffer")->Invoke();
  context.Find("SelectClose")->Invoke();
  EXPECT_EQ(selected, 11);
}

TEST_F(ItemsFixture, AResourceContextKeepsToItsFirstItem) {
  Start();
  controller->Book(soft->id, 250);
  controller->Book(hard->id, 9);
  ResourceItemContext context(*soft);
  EXPECT_EQ(context.StockAmount, 0);
  // Items of other definitions are ignored: the booster leaves the context without a model, and
  // hard doesn't replace soft later.
  context.Update(*controller->Book(booster->id, 1)[0]);
  EXPECT_EQ(context.model, nullptr);
  context.Update(*items->GetItem(soft));
  context.Update(*items->GetItem(hard));
  EXPECT_EQ(context.StockAmount, 250);
}

}  // namespace
