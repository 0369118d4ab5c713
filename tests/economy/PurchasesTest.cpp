/*
 * Checks how prices and offers are paid: at once in soft currency, after a question in gems.
 * Popups are not shown here; SetUp collects their requests in `popups`, and Answer plays the
 * player by invoking a button and then the closing callback. Purchases run through TryPurchase or
 * EconomyExecuteOfferItemSignal, and the tests compare the balance, the replies, the entries in
 * `spent` and the saves. Between question and answer the balance can change, so several tests look
 * at what is checked again after the yes.
 */
#include "EconomyFixture.h"
#include "runtime/PopupSignals.h"

namespace {

class PurchasesTest : public EconomyFixture {
 protected:
  void SetUp() override {
    Start();
    connections +=
        context.Get<CreatePopupSignal>()->Add([this](const IPopupParameters& request) { popups.push_back(request); });
  }
  // Taps one of the popup's buttons. Without a button, the popup just closes.
  void Answer(const std::string& button = {}) {
    ASSERT_FALSE(popups.empty());
    // A copy, taken out of the list before the button is invoked: a callback may request another
    // popup, and push_back could then invalidate a reference into `popups`.
    const IPopupParameters popup = popups.front();
    popups.erase(popups.begin());
    // The button comes first and the closing callback second. When the popup just closes, only the
    // second one runs.
    if (!button.empty()) std::any_cast<ContextPointer>(popup.Parameters)->Find(button)->Invoke();
    popup.ClosedCallback(popup.Parameters);
  }
  std::shared_ptr<OfferItem> Offer(std::string_view name) {
    return context.Get<IOfferController>()->CreateSingle(&Get<OfferDefinition>(name));
  }
  // Buys something for gems, and adds the result to `answers`.
  void BuyForGems(int64_t price) {
    economy->TryPurchase(price, hard, PurchaseType::BuildingUpgrade, "hotel",
                         [this](bool bought) { answers += bought ? "yes " : "no "; });
  }

  std::vector<IPopupParameters> popups;
  std::string answers;
};

TEST_F(PurchasesTest, APriceIsPaidOnceAndOnlyWhenItCanBe) {
  SetMoney(soft, 100);
  // A null currency means soft currency, as the entry in `spent` below shows. One coin short is
  // enough to refuse, and a refusal saves nothing.
  EXPECT_FALSE(economy->TryPurchase(101, nullptr, PurchaseType::UpgradeConveyor, "belt"));
  EXPECT_EQ(profileController.done, Saved(0));
  EXPECT_TRUE(economy->TryPurchase(60, nullptr, PurchaseType::UpgradeConveyor, "belt"));
  // Only 40 of the 100 are left after the first purchase, so the same price is refused the second
  // time.
  EXPECT_FALSE(economy->TryPurchase(60, nullptr, PurchaseType::UpgradeConveyor, "belt"));
  EXPECT_EQ(Money(soft), 40);
  EXPECT_EQ(profileController.done, Saved(1)) << "the purchase is saved in the next frame";
  EXPECT_EQ(spent, std::vector<std::string>{"60 Currency.Soft UpgradeConveyor belt"});
  SetMoney(soft, 0);
  EXPECT_TRUE(economy->CanAfford(0));
  // A negative price is a mistake in the sheets, and costs nothing.
  EXPECT_TRUE(economy->TryPurchase(-60, nullptr, PurchaseType::UpgradeConveyor, "belt"));
  EXPECT_EQ(Money(soft), 0);
  EXPECT_EQ(spent.back(), "0 Currency.Soft UpgradeConveyor belt");
}

TEST_F(PurchasesTest, AListenersFailureCostsThePlayerNothing) {
  SetMoney(soft, 100);
  // The purchase must finish in spite of the exception: it still returns true and is saved, and
  // the failure ends up as one entry in `errors`.
  connections += signals->MoneySpent.Add([](auto&&...) { throw std::runtime_error("broken"); });
  EXPECT_TRUE(economy->TryPurchase(60, nullptr, PurchaseType::UpgradeConveyor, "belt"));
  EXPECT_EQ(profileController.done, Saved(1));
  EXPECT_EQ(errors.size(), 1u);
}

TEST_F(PurchasesTest, GemsAreOnlySpentAfterAYes) {
  SetMoney(hard, 50);
  // Neither of these two prices leads to a question: 51 is more than the player has and is refused
  // at once, while 0 is accepted at once.
  BuyForGems(51);
  EXPECT_EQ(answers, "no ");
  BuyForGems(0);
  EXPECT_EQ(answers, "no yes ");
  EXPECT_TRUE(popups.empty());

  // Closing the popup without a button counts as a no, just like Decline, so the requester gets a
  // reply either way.
  for (const char* button : {"Decline", ""}) {
    answers.clear();
    BuyForGems(30);
    ASSERT_EQ(popups.size(), 1u);
    EXPECT_EQ(popups[0].PrefabName, "PopupUseResourceNonOfferMV");
    EXPECT_EQ(popups[0].SortingOrder, 205);
    EXPECT_EQ(answers, "");
    Answer(button);
    EXPECT_EQ(answers, "no ");
    EXPECT_EQ(Money(hard), 50);
  }
  BuyForGems(30);
  Answer("Accept");
  // The leading "no " is left from the last round of the loop, which clears `answers` only at its
  // start.
  EXPECT_EQ(answers, "no yes ");
  EXPECT_EQ(Money(hard), 20);
}

TEST_F(PurchasesTest, TwoQuestionsDoNotSpendTheSameGems) {
  SetMoney(hard, 50);
  // Both questions are asked while there are 50 gems, enough for either one. After the first yes
  // only 20 remain, so the second yes has to be checked against the new balance and becomes a no.
  BuyForGems(30);
  BuyForGems(30);
  Answer("Accept");
  Answer("Accept");
  EXPECT_EQ(answers, "yes no ");
  EXPECT_EQ(Money(hard), 20);
}

TEST_F(PurchasesTest, TwoQuestionsDoNotSellTheSameLane) {
  SetMoney(hard, 50);
  auto& lane = Get<OfferDefinition>("Offer.Trucklane01.Truck02.SC");
  lane.ChargeDefinitions().front()->feeDefinition = hard;
  // Two lanes at 20 gems would cost 40 of the 50. The second purchase therefore can't fail for
  // lack of gems, only because the lane has been bought already.
  lane.ChargeDefinitions().front()->feeAmount = 20;
  const auto note = [this](const PurchaseResult& result) { answers += result.Success ? "yes " : "no "; };
  for (int i = 0; i < 2; ++i) economy->TryPurchase(lane, PurchaseType::TruckLanePurchase, note, this, true);
  Answer("SelectOffer");
  Answer("SelectOffer");
  EXPECT_EQ(answers, "yes no ");
  EXPECT_EQ(Money(hard), 30);
}

// An offer may be on screen since a time when the player had no money.
TEST_F(PurchasesTest, OffersAreJudgedByWhatThePlayerHasNow) {
  auto& lane = Get<OfferDefinition>("Offer.Trucklane01.Truck02.SC");
  ChargeDefinition& charge = *lane.ChargeDefinitions().front();
  charge.feeAmount = 20;
  // The order creates the outdated state: the offer is made while the balance is 0 and notes
  // NoChargeBalance, and only then does the player get 50. Currency and fee are set on the shared
  // definition, so they also hold for offers made from it later.
  const auto offerOfOldTimes = [&](ResourceDefinition* currency) {
    charge.feeDefinition = currency;
    SetMoney(currency, 0);
    auto offer = Offer(lane.name);
    EXPECT_EQ(offer->state, OfferState::NoChargeBalance);
    SetMoney(currency, 50);
    return offer;
  };
  economy->TryPurchase(offerOfOldTimes(hard), PurchaseType::TruckLanePurchase, {}, this, true);
  // Nothing is charged while the question is open. The fee of 20 is taken after the yes, which
  // leaves 30.
  EXPECT_EQ(Money(hard), 50);
  Answer("SelectOffer");
  EXPECT_EQ(Money(hard), 30);

  // Added only now, so it watches the purchase in soft currency below. That one must neither ask
  // nor treat the money as missing, in spite of the state stored in the offer.
  connections +=
      context.Get<ResolveOfferDeficiencySignal>()->Add([](auto&&...) { ADD_FAILURE() << "money is not missing"; });
  Send<EconomyExecuteOfferItemSignal>(offerOfOldTimes(soft), this, PurchaseType::TruckLanePurchase, nullptr);
  EXPECT_EQ(Money(soft), 30);
}

TEST_F(PurchasesTest, OffersChargeAndGrant) {
  SetMoney(soft, 1000);
  const auto lane = Offer("Offer.Trucklane01.Truck02.SC");
  const int64_t price = lane->Invoices().at(0)->totalFeeAmount;
  int calls = 0;
  // Makes a callback for the expected outcome. `success` is captured by value because the returned
  // function outlives this call; `calls` is shared, so both purchases add to the same count.
  const auto expectBought = [&](bool success) {
    return [&calls, success](const PurchaseResult& result) {
      ++calls;
      EXPECT_EQ(result.Success, success);
      EXPECT_EQ(result.BookedItems.empty(), !success);
    };
  };
  std::vector<std::type_index> changed;
  // Declared after `changed`, which the listener writes to, so it is destroyed first.
  const Connection listening =
      context.Get<ItemsStockChangedSignal>()->Add([&](const auto& classes) { changed = classes; });
  economy->TryPurchase(lane, PurchaseType::TruckLanePurchase, expectBought(true), this, true);
  EXPECT_EQ(Money(soft), 1000 - price);
  EXPECT_EQ(items->GetItems(lane->Definition()->offeredDefinition).Size(), 1u);
  EXPECT_EQ(spent, std::vector<std::string>{std::to_string(price) +
                                            " Currency.Soft TruckLanePurchase Offer.Trucklane01.Truck02.SC"});
  EXPECT_NE(std::find(changed.begin(), changed.end(), typeid(ResourceItem)), changed.end());
  EXPECT_EQ(profileController.done, Saved(1));

  SetMoney(soft, price - 1);
  EXPECT_FALSE(economy->CanAfford(*lane->Definition()));
  economy->TryPurchase(*lane->Definition(), PurchaseType::TruckLanePurchase, expectBought(false), this, true);
  // The refused purchase calls back as well, with Success false and no booked items, so a caller
  // can always wait for its result.
  EXPECT_EQ(calls, 2);
  EXPECT_EQ(Money(soft), price - 1);
  EXPECT_EQ(profileController.done, Saved(1));
}

TEST_F(PurchasesTest, OffersAskWhereGemsOrBoostersAreInvolved) {
  struct Case {
    const char* offer;
    const char* popup;  // empty if the purchase needs no question
  };
  // These two cases are fixed; the loop below adds the gem offers it finds in the catalogue.
  const Case cases[] = {{"Offer.Trucklane01.Truck02.SC", nullptr},
                        {"Offer.Booster.ProfitDoubler", "PopupShopPurchaseBoosterMV"}};
  std::vector<Case> all(std::begin(cases), std::end(cases));
  for (OfferDefinition* offer : catalogue->GetDefinitions<OfferDefinition>()) {
    // Offers with a payment identifier and offers without a charge are left out; the latter also
    // keeps the access to the first charge valid.
    if (!offer->paymentIdentifier.empty() || offer->ChargeDefinitions().empty()) continue;
    if (offer->ChargeDefinitions()[0]->feeDefinition != hard) continue;
    const bool isBooster =
        dynamic_cast<EntityDefinition*>(offer->offeredDefinition) &&
        dynamic_cast<EntityDefinition*>(offer->offeredDefinition)->GetEntityComponent<BoosterComponentDefinition>();
    const bool isBreakthrough = offer->offeredDefinition == &resources->Breakthroughs();
    all.push_back({offer->name.c_str(), isBooster        ? "PopupShopPurchaseBoosterMV"
                                        : isBreakthrough ? "PopupShopPurchaseBreakthroughMV"
                                                         : "PopupUseResourceMV"});
  }
  // Together with the two fixed cases, at least three offers must have been found. Otherwise a
  // catalogue without gem offers would pass without testing them.
  ASSERT_GT(all.size(), 4u);
  for (const Case& each : all) {
    // Refilled in every round, so that no offer fails because of what earlier ones cost.
    SetMoney(soft, 1'000'000'000);
    SetMoney(hard, 100'000);
    int calls = 0;
    const auto offer = Offer(each.offer);
    Send<EconomyExecuteOfferItemSignal>(offer, this, PurchaseType::InAppShopMain,
                                        [&](const EconomyOfferExecutedSignalParams& executed) {
                                          ++calls;
                                          EXPECT_EQ(executed.offerItem, offer);
                                          EXPECT_EQ(executed.Owner, this);
                                          EXPECT_FALSE(executed.BookedItems.empty());
                                        });
    ASSERT_EQ(popups.size(), each.popup ? 1u : 0u) << each.offer;
    if (each.popup) {
      // The callback must wait for the player's yes; after that it comes exactly once.
      EXPECT_EQ(calls, 0);
      EXPECT_EQ(popups[0].PrefabName, each.popup) << each.offer;
      Answer("SelectOffer");
    }
    EXPECT_EQ(calls, 1) << each.offer;
    EXPECT_EQ(offer->state, OfferState::Booked) << each.offer;
  }
}

TEST_F(PurchasesTest, ADeclinedOfferEndsSilently) {
  SetMoney(soft, 1000);
  const auto offer = Offer("Offer.Booster.ProfitDoubler");
  Send<EconomyExecuteOfferItemSignal>(offer, this, PurchaseType::ProfitBooster,
                                      [](const auto&) { ADD_FAILURE() << "a declined offer must not call back"; });
  Answer("SelectClose");
  // The state is OK again after the no, so the same offer item can be used for the next step.
  EXPECT_EQ(offer->state, OfferState::OK);
  // An offer that was paid in the store is delivered without a question.
  offer->state = OfferState::Purchased;
  Send<EconomyExecuteOfferItemSignal>(offer, this, PurchaseType::InAppShopMain, nullptr);
  EXPECT_TRUE(popups.empty());
  EXPECT_EQ(offer->state, OfferState::Booked);
}

TEST_F(PurchasesTest, SpendingInDollarsCountsByPeriod) {
  const int64_t now = clock.Ticks(), day = 86400 * IClock::ticksPerSecond;
  const auto dollars = [](double amount) { return Decimal::FromDouble(amount); };
  profile.creationTimestamp = DateTimeOffset::FromUtcTicks(now - day);
  EXPECT_FALSE(economy->HasSpentAmount(dollars(0), dollars(10), 0)) << "nothing was ever bought";
  // The last two days hold only the 4.99, the last four days both purchases, 54.98 together. That
  // sum is above 9.99, which is why the longer period fails below.
  profile.consumedProductStates = {{"old", dollars(49.99), now - 3 * day}, {"new", dollars(4.99), now - day}};
  // The profile is one day old, less than the two days asked for, so the answer is no even though
  // 4.99 lies between the two amounts.
  EXPECT_FALSE(economy->HasSpentAmount(dollars(0.01), dollars(9.99), 2 * day)) << "the player is too new";
  profile.creationTimestamp = DateTimeOffset::FromUtcTicks(now - 5 * day);
  EXPECT_TRUE(economy->HasSpentAmount(dollars(0.01), dollars(9.99), 2 * day));
  EXPECT_FALSE(economy->HasSpentAmount(dollars(0.01), dollars(9.99), 4 * day));
  // 60 is more than both purchases together, so the lower amount is not reached.
  EXPECT_FALSE(economy->HasSpentAmount(dollars(60), dollars(9.99), 2 * day));
}

}  // namespace
