#include <algorithm>
#include <set>

#include "economy/EconomyFixture.h"
#include "goals/challenge/ContractChallengeConfig.h"
#include "goals/contracts/ShortTermContractsConfig.h"
#include "goals/contracts/ShortTermContractsController.h"
#include "goals/contracts/ShortTermContractsMediator.h"
#include "goals/quests/IQuestsController.h"
#include "goals/quests/IQuestsProxy.h"
#include "goals/quests/QuestSignals.h"
#include "goals/quests/QuestsConfig.h"
#include "playfield/DeliverySignals.h"
#include "runtime/PopupSignals.h"
#include "standins/Camera.h"

namespace {

using enum SegmentType;
using Cargo = std::vector<CargoType>;

struct Customers final : StandInSegment {
  // The type belongs to the base class, so it is set in the body and not in the list of
  // initializers.
  Customers(SegmentType kind, Cargo cargo, int count = 1) : carried(std::move(cargo)), vehicles(count) { type = kind; }
  Cargo carried;
  int vehicles;
  Cargo GetUnlockedCargoTypes() const override { return carried; }
  int VehiclesCount() const override { return vehicles; }
};

// A hub whose trucks carry red and blue cargo, and whose trains carry green.
class Contracts : public EconomyFixture {
 protected:
  Contracts() {
    context.AddConfig<QuestsConfig>();
    context.AddConfig<ShortTermContractsConfig>();
    context.AddConfig<GoalRewardsConfig>();
    context.AddConfig<ContractChallengeConfig>();
    context.Bind<IIdleEconomyManager>().ToValue(crew);
    context.Bind<ICameraController>().ToValue(camera);
    // The query keeps pointers, so later changes to the segments, such as another location, affect
    // the next contract.
    locations.query.Show({&trucks, &trains});
  }
  QuestItem& Sign() {
    Send<CreateQuestSignal>(context.Get<IShortTermContractsProxy>()->GetContractDefinition(), nullptr);
    return *context.Get<IShortTermContractsProxy>()->GetCurrentContractItem();
  }
  // Signs a new contract on each call and thereby moves the chain of sizes and the turns of cargo
  // on. Keep the result in a reference to read several of its values.
  const TaskShortTermContractComponentItem& Roll() {
    return *context.Get<IQuestsProxy>()
                ->GetQuestTasks(Sign())
                .front()
                ->GetEntityComponent<TaskShortTermContractComponentItem>();
  }
  // Pairs the weights with the reward offers in order. The index here starts at 0 and the number
  // in the offer's name at 1, so weight 2 belongs to rewards3.
  std::vector<WeightedOffer> Rewards(const std::vector<float>& weights) {
    std::vector<WeightedOffer> offers;
    for (const float weight : weights)
      offers.push_back(
          {&Get<OfferDefinition>("offer.shortTerm.contract.rewards" + std::to_string(offers.size() + 1)), weight});
    return offers;
  }

  StandInIdleEconomy crew;
  StandInCamera camera;
  Customers trucks{TruckLoadingArea, {CargoType::Red, CargoType::Blue}};
  Customers trains{TrainStation, {CargoType::Green}};
};

// The player may tap more than once: each contract is paid once, a waiting reward can't be declined, and the last five
// contracts are remembered.
TEST_F(Contracts, ComeAndGoOneByOne) {
  Start();
  connections += context.Get<RegisterUnlockCriteriaSignal>()->Add(
      [](auto, auto, const UnlockedCallback& unlocked) { unlocked({}); });
  context.Make<InitializeShortTermContractsCommand>()->Execute();
  const auto contracts = context.Get<IShortTermContractsProxy>();
  const std::vector<OfferDefinition*> tenGems{&Get<OfferDefinition>("offer.shortTerm.contract.rewards3")};
  // Lists the time of completion of each contract that is still stored, the oldest first.
  const auto completed = [this] {
    std::vector<int64_t> times;
    for (const QuestItem* contract : items->GetItems<QuestItem>()) times.push_back(contract->completedTime);
    return times;
  };
  std::vector<int64_t> expected;
  for (int number = 1; number <= 7; ++number) {
    EXPECT_FALSE(contracts->IsContractWaitingForAccept());
    frames.frame.Dispatch(1);
    ASSERT_TRUE(contracts->IsContractWaitingForAccept());
    const int64_t gems = Money(hard);
    // Neither this request nor the one after accepting may pay, because the work isn't done yet.
    Send<CollectShortTermContractRewardSignal>(tenGems);
    Send<AcceptShortTermContractSignal>();
    Send<CollectShortTermContractRewardSignal>(tenGems);
    EXPECT_EQ(Money(hard), gems);
    context.Get<IQuestsController>()->FinishTasks(*contracts->GetCurrentContractItem());
    // Gives each contract its own time of completion, by which the test tells them apart.
    clock.SetTicks(clock.Ticks() + 1);
    // Must be ignored. If it removed the finished contract, the two requests below would find no
    // reward to pay.
    Send<DeclineShortTermContractSignal>();
    Send<CollectShortTermContractRewardSignal>(tenGems);
    Send<CollectShortTermContractRewardSignal>(tenGems);
    EXPECT_EQ(Money(hard), gems + 10);
    // Of seven contracts, the third to the seventh are remembered.
    if (number > 2) expected.push_back(clock.Ticks());
  }
  EXPECT_EQ(completed(), expected);
  // The tasks of forgotten contracts are removed together with them.
  EXPECT_EQ(items->GetItems<TaskItem>().Size(), 5u);

  frames.frame.Dispatch(1);
  // Five finished contracts and the new offer.
  EXPECT_EQ(items->GetItems<QuestItem>().Size(), 6u);
  // The first call removes the offer without a trace among the finished ones. The second finds
  // nothing to decline and must not touch those either.
  Send<DeclineShortTermContractSignal>();
  Send<DeclineShortTermContractSignal>();
  EXPECT_EQ(completed(), expected);
  frames.frame.Dispatch(1);
  EXPECT_TRUE(contracts->IsContractWaitingForAccept());
}

// Contracts count only cargo that is dropped by hand, of the kind and on the vehicles that the customer wants.
TEST_F(Contracts, CountTheirCargo) {
  Start();
  CargoDeliverySignalParameters green{CargoType::Green, 3, 0, soft};
  CargoDeliverySignalParameters red{CargoType::Red, 1, 0, soft};
  TrainCargoPlacedManualParameters byHand, byCrane;
  // Both are green and differ only in IsManual, which byCrane leaves at its default.
  byHand.cargoType = byCrane.cargoType = CargoType::Green;
  byHand.CargoResource = byCrane.CargoResource = soft;
  byHand.IsManual = true;
  for (const SegmentType wanted : {TruckLoadingArea, TrainStation, SeaPort, Airport}) {
    SCOPED_TRACE(ToName(wanted));
    QuestItem& contract = Sign();
    auto& demand = *context.Get<IQuestsProxy>()
                        ->GetQuestTasks(contract)
                        .front()
                        ->GetEntityComponent<TaskShortTermContractComponentItem>();
    // Replaces the demand that was drawn, before the contract is accepted, so that chance has no
    // part in the test.
    demand.segmentType = wanted;
    demand.cargoType = CargoType::Green;
    demand.requiredAmount = 2;
    Send<AcceptQuestSignal>(contract);
    // Six deliveries are made in each round and exactly one fits in kind, vehicle and manner. It
    // counts as one unit, although green has a 3 in its second field.
    for (int amount = 1; amount <= 2; ++amount) {
      Send<TruckCargoPlacedManualSignal>(red);
      Send<TruckCargoPlacedManualSignal>(green);
      Send<TrainCargoPlacedManualSignal>(byCrane);
      Send<TrainCargoPlacedManualSignal>(byHand);
      Send<SeaPortCargoPlacedManualSignal>(green);
      Send<AirportCargoPlacedManualSignal>(green);
      EXPECT_EQ(demand.currentAmount, amount);
    }
    EXPECT_EQ(contract.state, QuestItem::QuestState::Yield);
  }
}

// When contracts are switched off, running ones can still be finished.
TEST_F(Contracts, SwitchedOffTheyAreNotOfferedAnyMore) {
  Start({{"ShortTermContractFeatureEnabled", {0}}});
  const auto contracts = context.Get<IShortTermContractsProxy>();
  // Creates the contract in spite of the switch, as if it had been there before. It isn't offered,
  // but it can be accepted and finished.
  QuestItem& contract = Sign();
  EXPECT_FALSE(contracts->IsContractWaitingForAccept());
  Send<AcceptQuestSignal>(contract);
  EXPECT_TRUE(contracts->IsContractRunning());
  context.Get<IQuestsController>()->FinishTasks(contract);
  EXPECT_TRUE(contracts->IsContractWaitingForCollectReward());
}

TEST_F(Contracts, SizesFollowTheirChain) {
  // The chain runs 5, 6, 7, 8 with the sizes medium, small, big and massive. Massive has no
  // amounts, which leads to the fallback of 1.
  Start({{"ShortTermContractAmountPoolId", {5, 6, 7, 8}},
         {"ShortTermContractAmountPoolSize", {2, 1, 3, 4}},
         {"ShortTermContractTaskCargoSmallAmount", {10}},
         {"ShortTermContractTaskCargoMediumAmount", {20}},
         {"ShortTermContractTaskCargoBigAmount", {30}},
         {"ShortTermContractTaskCargoMassiveAmount", {}}});
  const auto roll = [this](int32_t after) {
    // Sets the place in the chain before each draw, so the calls don't depend on one another. Roll
    // then stores the node that it has used.
    profile.currentShortTermContractNodeID = after;
    return Roll().requiredAmount;
  };
  EXPECT_EQ(roll(0), 10) << "the first contract is small";
  EXPECT_EQ(profile.currentShortTermContractNodeID, 6);
  EXPECT_EQ(roll(6), 30);
  EXPECT_EQ(roll(7), 1) << "the sheet has no amounts of this size";
  EXPECT_EQ(roll(8), 20) << "the first size follows the last one";
  // Node 4 isn't in the chain, so it begins at its first node, 5. A profile with 0 begins at the
  // first small one instead, which is node 6.
  EXPECT_EQ(roll(4), 20) << "a size that the sheet has lost starts the chain again";
  EXPECT_EQ(profile.currentShortTermContractNodeID, 5);
}

TEST_F(Contracts, EachKindOfCargoHasItsTurn) {
  Start();
  Customers locked{SeaPort, {CargoType::Black}};
  locked.isLocked = true;
  // Three planes are too few for the airport to take part, so white cargo isn't asked for until
  // there is a fourth.
  Customers planes{Airport, {CargoType::White}, 3};
  locations.query.Show({&trucks, &trains, &locked, &planes});
  for (int round = 0; round < 5; ++round) {
    Cargo asked;
    for (int i = 0; i < 3; ++i) {
      const auto& contract = Roll();
      asked.push_back(contract.cargoType);
      EXPECT_EQ(contract.segmentType, contract.cargoType == CargoType::Green ? TrainStation : TruckLoadingArea);
    }
    // Within a round the order is random. After sorting, the kinds stand in the order of their
    // enumeration, which the expected list has to follow.
    std::sort(asked.begin(), asked.end());
    EXPECT_EQ(asked, (Cargo{CargoType::Red, CargoType::Green, CargoType::Blue}));
    // The list of used kinds is still full after the third contract. It is emptied when the next
    // one is drawn.
    EXPECT_EQ(profile.usedCargoTypes.size(), 3u);
  }
  planes.vehicles = 4;
  // This isn't luck: white is now the one kind that hasn't had its turn.
  EXPECT_EQ(Roll().segmentType, Airport);
}

TEST_F(Contracts, PreferTheLocationOnScreen) {
  Start();
  trains.locationIndex = 2;
  locations.index = 2;
  // The location on screen comes before the turns, so green is asked for three times in a row
  // although it has been used.
  for (int i = 0; i < 3; ++i) EXPECT_EQ(Roll().cargoType, CargoType::Green);
  // No segment is in location 3, so the turns decide again, and red and blue are still waiting for
  // theirs.
  locations.index = 3;
  EXPECT_NE(Roll().cargoType, CargoType::Green) << "all other kinds of cargo have their turn first";
}

TEST_F(Contracts, RewardsToChooseFromAreNeverAlike) {
  // The rewards are two amounts of money, two boosters with the same factor, and a booster with another factor.
  Start({{"ShortTermContractId", {1, 2, 3, 4, 5}},
         {"ShortTermContractRewardType", {1, 1, 3, 3, 3}},
         {"ShortTermContractRewardAmount", {300, 900, 1, 1, 1}},
         {"ShortTermContractRewardParam1", {0, 0, 2, 2, 3}},
         {"ShortTermContractRewardParam2", {0, 0, 600, 1200, 600}}});
  const auto offers = Rewards({1, 1, 1, 1, 1});
  const auto has = [&](const auto& drawn, size_t reward) {
    return std::count(drawn.begin(), drawn.end(), offers[reward].offer) == 1;
  };
  for (int i = 0; i < 200; ++i) {
    const auto drawn = DrawByWeight(offers, 3, random);
    ASSERT_EQ(drawn.size(), 3u);
    // The five rewards form three groups of like ones, so a draw of three must take one from each.
    // The fifth is alone in its group and therefore always present.
    EXPECT_TRUE(has(drawn, 0) != has(drawn, 1) && has(drawn, 2) != has(drawn, 3) && has(drawn, 4));
  }
}

TEST_F(Contracts, HeavyRewardsComeMoreOften) {
  Start();
  const auto offers = Rewards({0, 0, 10, 50, 100});
  int first[5] = {}, afterFifty = 0, heaviest = 0;
  for (int i = 0; i < 20'000; ++i) {
    const auto drawn = DrawByWeight(offers, 3, random);
    ASSERT_EQ(drawn.size(), 3u);
    for (size_t reward = 0; reward < offers.size(); ++reward) first[reward] += drawn[0] == offers[reward].offer;
    // Only draws that begin with the weight 50 tell about the second place, since there the
    // weights 10 and 100 remain.
    if (drawn[0] != offers[3].offer) continue;
    ++afterFifty;
    heaviest += drawn[1] == offers[4].offer;
  }
  // A weight of zero means that the reward is never drawn.
  EXPECT_EQ(first[0] + first[1], 0);
  // The weights add up to 160, so the first place goes to the third reward in 6.25% of the draws
  // and to the fifth in 62.5%. The tolerances are more than four standard deviations wide.
  EXPECT_NEAR(first[2] / 20'000., 10 / 160., 0.01);
  EXPECT_NEAR(first[4] / 20'000., 100 / 160., 0.015);
  // The second reward is drawn with the weights 10^1.5 and 100^1.5.
  EXPECT_NEAR(double(heaviest) / afterFifty, 1000 / 1031.6, 0.01);

  EXPECT_TRUE(DrawByWeight(Rewards({0, 0, 0}), 3, random).empty());
  // 1e38 to the power of 1.5 is 1e57, far beyond the largest float of about 3.4e38. The draw must
  // still return all three rewards that have a weight.
  EXPECT_EQ(DrawByWeight(Rewards({0, 1e30f, 1e38f, 1e38f}), 3, random).size(), 3u);
}

TEST_F(Contracts, TheRewardsOfOneStayTheSameHoweverOftenThePlayerLooks) {
  Start();
  std::vector<std::string> shown;
  // Creates the mediator, which has to exist to hear the request for the prompt.
  context.Get<ShortTermContractsMediator>();
  connections += context.Get<CreatePopupSignal>()->Add([&](const IPopupParameters& popup) {
    const auto rewards =
        std::dynamic_pointer_cast<ShortTermContractRewardContext>(std::any_cast<ContextPointer>(popup.Parameters));
    ASSERT_TRUE(rewards) << popup.PrefabName;
    shown.emplace_back();
    for (const auto& reward : rewards->RewardItemCollection)
      shown.back() += reward->RewardAssetName.Get() + " " + std::to_string(reward->RewardAmount) + ", ";
  });
  std::set<std::string> draws;
  for (int contract = 0; contract < 10; ++contract) {
    clock.SetTicks(clock.Ticks() + 1);
    QuestItem& quest = Sign();
    Send<AcceptQuestSignal>(quest);
    context.Get<IQuestsController>()->FinishTasks(quest);
    // Drops whatever finishing the contract may have opened, so that just the three looks are
    // compared.
    shown.clear();
    for (int look = 0; look < 3; ++look) Send<OpenShortTermContractPromptSignal>();
    // `at` throws if no popup came, where an index would read past the end.
    EXPECT_EQ(shown, std::vector<std::string>(3, shown.at(0)));
    draws.insert(shown[0]);
  }
  // Ensures that the rewards are really drawn: with the same ones for each contract, the
  // comparison above would prove nothing.
  EXPECT_GT(draws.size(), 1u);
}

}  // namespace
