/*
 * Plays the player, the shop and the store when a price can't be paid. Want asks about an offer
 * and WantPrice about a bare price, and their answers collect as words in `answers`. Popups and
 * purchases wait in lists with the oldest in front: Tap handles the first popup, which may lead to
 * a purchase, and Pay or Refuse settles the first purchase. Once the gems have arrived, an offer
 * still needs a confirmation, while a bare price is answered at once.
 */
#include "EconomyFixture.h"
#include "economy/DeficiencyMediator.h"
#include "playfield/PlayfieldSignals.h"
#include "runtime/IAnalytics.h"

namespace {

// The shop sells packs of 10, 50, 50 and 120 gems. The lane on offer costs gems.
class DeficiencyTest : public EconomyFixture {
 protected:
  void SetUp() override {
    // The packs stand in the sheet from large to small, so the first one that is large enough
    // isn't the smallest.
    Start({{"IAPPackagesHC", {120, 50, 50, 10}}});
    for (const OfferDefinition* pack : catalogue->GetDefinitions<OfferDefinition>())
      if (pack->offeredDefinition == hard && !pack->paymentIdentifier.empty())
        store.Sell(pack->paymentIdentifier, "$1");
    ASSERT_EQ(store.products.size(), 4u);
    connections +=
        context.Get<CreatePopupSignal>()->Add([this](const IPopupParameters& request) { popups.push_back(request); });
    connections += context.Get<ShopExecutePaymentOfferSignal>()->Add(
        [this](OfferDefinition& pack) { purchases.push_back(&pack); });
    lane = &Get<OfferDefinition>("Offer.Trucklane01.Truck02.SC");
    Charge(hard, 60);
    SetMoney(hard, 50);
  }
  void Charge(ResourceDefinition* currency, int64_t amount) {
    lane->ChargeDefinitions().front()->feeDefinition = currency;
    lane->ChargeDefinitions().front()->feeAmount = amount;
  }

  // Creates a new offer each time, so that it has the current price. `this` is the owner reported
  // when the offer is executed.
  void Want() {
    const auto offer = context.Get<IOfferController>()->CreateSingle(lane);
    Send<ResolveOfferDeficiencySignal>(offer, this, [this](bool resolved, const auto&) { Note(resolved); });
  }
  void WantPrice(int64_t price, ResourceDefinition* currency) {
    economy->ResolvePriceDeficiency(price, currency, [this](bool resolved) { Note(resolved); });
  }
  void Note(bool resolved) { answers += resolved ? "yes " : "no "; }
  // Also clears the record, so an expectation sees just the answers since the last call.
  std::string Answers() { return std::exchange(answers, {}); }

  // Returns the number of gems that the oldest popup offers, or 0 when it has no pack to offer.
  int64_t Offered() const {
    const auto& pack = Shown(popups.front()).ResolveOffer;
    return pack.Get() ? pack->TotalAmount.Get() : 0;
  }
  static DeficiencyPopupContext& Shown(const IPopupParameters& popup) {
    return dynamic_cast<DeficiencyPopupContext&>(*std::any_cast<ContextPointer>(popup.Parameters));
  }
  enum class Button { None, Close, Buy };
  // The popup is copied and removed before a button is pressed, because a button can open another
  // popup and so change the list. The closed callback runs last, whatever was pressed. None closes
  // the popup without a button.
  void Tap(Button button) {
    ASSERT_FALSE(popups.empty());
    const IPopupParameters popup = popups.front();
    popups.erase(popups.begin());
    if (button == Button::Close) Shown(popup).SelectClose.Invoke();
    if (button == Button::Buy) Shown(popup).ResolveOffer->SelectOffer.Invoke();
    if (popup.ClosedCallback) popup.ClosedCallback(popup.Parameters);
  }
  // Delivers the oldest purchase, as the store and the shop do when the player has paid.
  void Pay() {
    const auto pack = context.Get<IOfferController>()->CreateSingle(purchases.front());
    purchases.erase(purchases.begin());
    // The gems are booked before the signal is sent, so its receivers already see the balance that
    // pays for the wanted offer.
    SetMoney(hard, Money(hard) + pack->Definition()->offeredAmount);
    Send<InAppPurchaseOfferExecutedSignal>(pack);
  }
  void Refuse(InAppPurchaseState state) {
    StoreProduct product;
    product.id = purchases.front()->paymentIdentifier;
    purchases.erase(purchases.begin());
    Send<InAppPurchaseStateSignal>(product, state);
  }

  OfferDefinition* lane = nullptr;
  std::vector<IPopupParameters> popups;
  std::vector<OfferDefinition*> purchases;
  std::string answers;
};

TEST_F(DeficiencyTest, ProposesTheSmallestPackThatWillDo) {
  struct Case {
    const char* what;
    int64_t price, pack;
  };
  // With 50 gems in stock, a price of 61 leaves 11 missing: the pack of 10 is too small and 50 is
  // the next size. At 171 the missing 121 are more than the largest pack holds.
  for (const Case& each :
       {Case{"7 are missing", 57, 10}, Case{"10 are missing", 60, 10}, Case{"11 are missing", 61, 50},
        Case{"51 are missing", 101, 120}, Case{"no pack is that large", 171, 0}}) {
    Charge(hard, each.price);
    Want();
    ASSERT_EQ(popups.size(), 1u) << each.what;
    EXPECT_EQ(popups[0].PrefabName, each.pack ? "PopupDeficiencyOfferMV" : "PopupDeficiencyOfferUnavailableMV");
    EXPECT_EQ(Offered(), each.pack) << each.what;
    EXPECT_EQ(Shown(popups[0]).Offer->FirstChargeInvoice->DeficiencyAmount, each.price - 50);
    Tap(Button::Close);
    // Closing the popup leaves an offer without an answer, unless there was no pack to propose.
    EXPECT_EQ(Answers(), each.pack ? "" : "no ");

    WantPrice(each.price, hard);
    // For a bare price no popup tells that packs are unavailable. The answer is no at once.
    EXPECT_EQ(popups.size(), each.pack ? 1u : 0u) << each.what;
    if (!each.pack) continue;
    EXPECT_EQ(Offered(), each.pack) << each.what;
    EXPECT_EQ(Shown(popups[0]).Offer->FirstChargeInvoice->DeficiencyAmount, each.price - 50);
    EXPECT_EQ(Shown(popups[0]).ResolveOffer->LocalizedPrice.Get(), "$1");
    Tap(Button::Close);
    EXPECT_EQ(Answers(), "no ");
  }
  // Drops the "no " of the last price, which the loop left behind when it skipped the rest of that
  // case.
  Answers();

  // Of two equal packs the first is offered. When the store doesn't sell that one, no pack is offered.
  Charge(hard, 100);
  Want();
  Tap(Button::Buy);
  const std::string first = purchases.front()->paymentIdentifier;
  for (StoreProduct& product : store.products) product.isAvailable = product.id != first;
  Refuse(InAppPurchaseState::PurchaseCanceled);
  Want();
  EXPECT_EQ(Offered(), 0);
  EXPECT_EQ(Answers(), "no no ");
}

TEST_F(DeficiencyTest, OnlyGemsAreSoldAndOnlyWhenTheyAreMissing) {
  SetMoney(soft, 5);
  Charge(soft, 10);
  Want();
  EXPECT_EQ(Offered(), 0);
  Tap(Button::None);
  Charge(soft, 5);
  // An offer that can be paid has no deficiency to resolve, so the answer is no. A bare price that
  // can be paid is answered with yes.
  Want();  // the player can pay by now
  WantPrice(5, soft);
  WantPrice(10, soft);
  WantPrice(50, hard);
  EXPECT_EQ(Answers(), "no no yes no yes ");
  EXPECT_TRUE(popups.empty());
}

TEST_F(DeficiencyTest, TheWantedOfferIsExecutedOnceTheStoreWasPaid) {
  connections += signals->OfferExecuted.Add([this](const EconomyOfferExecutedSignalParams& executed) {
    EXPECT_EQ(executed.Owner, this);
    EXPECT_EQ(executed.purchaseType, PurchaseType::InAppShopMain);
  });
  Want();
  Tap(Button::Buy);
  Want();  // a second tap
  EXPECT_EQ(Answers(), "no ");
  ASSERT_EQ(purchases.size(), 1u);
  Pay();
  EXPECT_EQ(Answers(), "");
  ASSERT_EQ(popups.size(), 1u);  // the player is asked before the gems are spent
  // This popup is pressed without Tap and therefore stays in the list. It is the one that is
  // counted at the end.
  std::any_cast<ContextPointer>(popups[0].Parameters)->Find("SelectOffer")->Invoke();
  EXPECT_EQ(Answers(), "yes ");
  EXPECT_EQ(Money(hard), 0);

  // A second purchase of the same pack belongs to no open question: the player just gets the gems.
  purchases.push_back(&Get<OfferDefinition>("Offer.Shop.Package.HardCurrency04"));
  Pay();
  EXPECT_EQ(Money(hard), 10);
  EXPECT_EQ(popups.size(), 1u);
}

TEST_F(DeficiencyTest, ALaneThatWasBoughtMeanwhileIsNotPaidAgain) {
  Want();
  Tap(Button::Buy);
  SetMoney(hard, 120);
  // The lane costs 60 of the 120 gems. The delivered pack makes 70 of the rest, enough for a
  // second lane, but nothing more is spent.
  economy->TryPurchase(*lane, PurchaseType::TruckLanePurchase, {}, this, false);
  EXPECT_EQ(Money(hard), 60);
  Pay();
  EXPECT_EQ(Answers(), "no ");
  EXPECT_TRUE(popups.empty());
  EXPECT_EQ(Money(hard), 70);
}

TEST_F(DeficiencyTest, WithoutPaymentNothingIsBought) {
  for (const Button button : {Button::Close, Button::None}) {
    Want();
    Tap(button);
    EXPECT_EQ(Answers(), "");
  }
  for (const auto state : {InAppPurchaseState::PurchaseCanceled, InAppPurchaseState::PurchaseFailed}) {
    Want();
    Tap(Button::Buy);
    Refuse(state);
    EXPECT_EQ(Answers(), "no ");
    WantPrice(60, hard);
    Tap(Button::Buy);
    Refuse(state);
    EXPECT_EQ(Answers(), "no ");
  }
  // The player has paid, but the gems don't arrive before the game is closed.
  Want();
  Tap(Button::Buy);
  StoreProduct pack;
  pack.id = purchases.front()->paymentIdentifier;
  Send<InAppPurchaseDelayedSignal>(pack);
  EXPECT_EQ(Answers(), "no ");
  EXPECT_TRUE(popups.empty());
  EXPECT_EQ(Money(hard), 50);
}

TEST_F(DeficiencyTest, OnePriceAtATimeIsResolved) {
  WantPrice(60, hard);
  // A second price ends the first while that is still open, and both get a no. The first popup
  // stays in the list.
  WantPrice(100, hard);
  EXPECT_EQ(Answers(), "no no ");
  ASSERT_EQ(popups.size(), 1u);
  // The old popup is now listed twice and the new one will come last. After the tap on the first,
  // the swap brings the new one to the front, where Tap looks for it.
  popups.push_back(popups.front());
  WantPrice(100, hard);
  Tap(Button::Close);  // the button of the old popup
  EXPECT_EQ(Answers(), "");
  std::swap(popups[0], popups[1]);
  Tap(Button::Buy);
  Pay();
  EXPECT_EQ(Answers(), "yes ");
}

TEST_F(DeficiencyTest, AStoreThatNeverAnswersIsForgotten) {
  for (const bool isOffer : {true, false}) {
    const auto ask = [&] {
      if (isOffer)
        Want();
      else
        WantPrice(60, hard);
    };
    ask();
    Tap(Button::Buy);
    // After 20 seconds of real time the unanswered purchase no longer stands in the way of a new
    // question.
    time.realSeconds += 20;
    ask();
    EXPECT_EQ(Answers(), "no ");  // the answer to the first question
    ASSERT_EQ(popups.size(), 1u);
    Tap(Button::Buy);
    // Delivers the older of the two purchases. It is the same pack, so its gems serve the second
    // question.
    Pay();
    if (isOffer) {
      ASSERT_EQ(popups.size(), 1u);
      Tap(Button::None);
    } else {
      EXPECT_EQ(Answers(), "yes ");
    }
    purchases.clear();
    SetMoney(hard, 50);
  }
}

// The first pack arrives late, when the player was asked again. With its gems the second question is settled.
TEST_F(DeficiencyTest, AnAnswerThatComesLateLeavesNothingToPay) {
  std::string closed;
  connections += context.Get<ClosePopupSignal>()->Add([&](std::string_view popup) { closed = popup; });
  WantPrice(60, hard);
  Tap(Button::Buy);
  time.realSeconds += 20;
  WantPrice(60, hard);
  EXPECT_EQ(Answers(), "no ");
  // 50 + 10 gems cover the price, so the second question is answered and its popup closed although
  // nothing was bought through it.
  Pay();
  EXPECT_EQ(Answers(), "yes ");
  EXPECT_EQ(closed, "PopupDeficiencyOfferMV");
}

TEST_F(DeficiencyTest, WhatHasGoneIsNotBought) {
  Want();
  // An offer and a bare price can be open at the same time. Clearing the segments ends both.
  WantPrice(60, hard);
  Send<ClearSegmentsSignal>();
  EXPECT_EQ(Answers(), "no no ");
  Tap(Button::Buy);  // the pack itself is still for sale
  Pay();
  EXPECT_EQ(Answers(), "");
  EXPECT_EQ(Money(hard), 60);

  popups.clear();
  economy->TryPurchase(20, hard, PurchaseType::BuildingUpgrade, "bank", [this](bool bought) { Note(bought); });
  // The purchase still waits for its confirmation when the segments go. Accepting it afterwards
  // takes no gems, though 60 would cover the 20.
  Send<ClearSegmentsSignal>();
  std::any_cast<ContextPointer>(popups.front().Parameters)->Find("Accept")->Invoke();
  EXPECT_EQ(Answers(), "no ");
  EXPECT_EQ(Money(hard), 60);
}

}  // namespace
