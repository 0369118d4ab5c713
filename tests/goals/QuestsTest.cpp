/*
 * Plays the quests of the island through the signals of the game and checks how they count, change
 * their states and survive a restart. The fixture binds a playfield for the event location whose
 * only segment is `area`, and writes down each change of state in `changes`. A test starts the
 * economy, creates a quest from its definition and accepts it, and from then on deliveries,
 * upgrades and purchased lanes move its task forward. A quest whose goal is reached goes from
 * Running to Yield and waits there until it is completed.
 */
#include "economy/EconomyFixture.h"
#include "goals/quests/QuestCommands.h"
#include "goals/quests/QuestsConfig.h"
#include "segments/trucks/ITruckModel.h"
#include "segments/trucks/TruckSignals.h"
#include "segments/trucks/drones/DroneSignals.h"
#include "segments/trucks/drones/IDroneModel.h"

namespace {

using enum QuestItem::QuestState;

// Counts by being there; its other answers are fixed and say that there is nothing to upgrade.
struct CountedTruck final : ITruckModel {
  CargoType GetCargoType() const override { return CargoType::Strawberry; }
  TruckModelState ModelState() const override { return {}; }
  Vector3 ViewPosition() const override { return {}; }
  bool CanUpgradeSpeed() const override { return false; }
  bool CanUpgradeCargo() const override { return false; }
  bool TryUpgradeTruck(TruckUpgradeType) override { return false; }
};
struct CountedTrucks final : StandInSegment {
  std::vector<CountedTruck> trucks;
  bool hasUpgradesLeft = true;
  bool HasUpgradesLeft() const override { return hasUpgradesLeft; }
  void VisitParts(PartVisitor& visitor) const override {
    // Visiting is const, but the visitor takes a truck that can be changed, hence the cast.
    for (const CountedTruck& truck : trucks) visitor.Offer<ITruckModel>(const_cast<CountedTruck&>(truck));
  }
};
struct UpgradedDrone final : IDroneModel {
  explicit UpgradedDrone(SegmentItem& place) : segment(place) {}
  // The location of this segment decides whether an upgrade counts for a quest.
  SegmentItem& segment;
  SegmentItem& ParentSegment() const override { return segment; }
  int Level() const override { return 1; }
  bool ReachedMaxLevel() const override { return false; }
  bool TryUpgrade() override { return false; }
};

// The island's quests: deliver 10 strawberries, own 3 trucks, buy 5 upgrades.
class Quests : public EconomyFixture {
 protected:
  Quests() {
    // Bound for the event location only, so a quest finds these trucks when it asks for the
    // island's playfield.
    context.Bind<IPlayfieldQuery>(LocationType::Event).ToValue(island);
    context.AddConfig<QuestsConfig>();
    island.Show({&area});
    connections += context.Get<QuestStateChangedSignal>()->Add([this](QuestItem& quest, QuestItem::QuestState before) {
      // Each change adds "before>after" and a space, so an expected text ends with a space too.
      changes += std::string(ToName(before)) + ">" + std::string(ToName(quest.state)) + " ";
    });
  }

  QuestItem& Create(int number) {
    // The quest comes back through the callback, which has to run before Send returns, as the
    // result is used right after it.
    QuestItem* created = nullptr;
    Send<CreateQuestSignal>(Get<QuestDefinition>("Tropical.Island.Event.Quest" + std::to_string(number)),
                            [&created](QuestItem& quest) { created = &quest; });
    return *created;
  }
  // Reads the first task only, so the quest must have one, with a component that counts.
  int Progress(const QuestItem& quest) {
    return context.Get<IQuestsProxy>()
        ->GetQuestTasks(quest)
        .front()
        ->GetEntityComponent<TaskComponentItemBase>()
        ->currentAmount;
  }
  // Each signal is one delivery: nine of them raise the progress of a matching task by 9.
  void Drop(CargoType cargoType, int times = 1) {
    while (times-- > 0) Send<TruckCargoPlacedManualSignal>(CargoDeliverySignalParameters{cargoType, 1, 0, soft});
  }
  void UpgradeDrone(LocationType locationType) {
    for (SegmentDefinition* place : catalogue->GetDefinitions<SegmentDefinition>())
      if (place->locationType == locationType && place->segmentType == SegmentType::TruckLoadingArea) {
        // The drone lives on the stack and exists only while the signal is handled. One upgrade is
        // sent, for the first loading area of that location.
        UpgradedDrone drone(items->GetOrCreate<SegmentItem>(place));
        return Send<DroneUpgradedSignal>(drone);
      }
    FAIL() << "no such segment";
  }

  StandInQuery island;
  CountedTrucks area;
  std::string changes;
};

TEST_F(Quests, CountOnlyWhileTheyRun) {
  Start();
  QuestItem& quest = Create(1);
  Drop(CargoType::Strawberry);
  EXPECT_EQ(Progress(quest), 0);

  Send<AcceptQuestSignal>(quest);
  Drop(CargoType::Strawberry, 9);
  Drop(CargoType::Lemon, 9);
  // At 9 of 10 the quest can't be completed yet, so this changes nothing.
  Send<CompleteQuestSignal>(quest);
  EXPECT_EQ(Progress(quest), 9);
  EXPECT_EQ(changes, "Undefined>Unaccepted Unaccepted>Running ");

  Drop(CargoType::Strawberry, 2);
  // 9 and 2 would be 11, but the progress stops at the goal.
  EXPECT_EQ(Progress(quest), 10);
  Send<CompleteQuestSignal>(quest);
  // Completing it a second time adds no further change of state.
  Send<CompleteQuestSignal>(quest);
  EXPECT_EQ(changes, "Undefined>Unaccepted Unaccepted>Running Running>Yield Yield>Completed ");
  EXPECT_TRUE(quest.IsFinished());
}

TEST_F(Quests, UpgradesCountAtTheirPlaceOnly) {
  Start();
  QuestItem& quest = Create(3);
  UpgradeDrone(LocationType::Event);
  Send<AcceptQuestSignal>(quest);
  UpgradeDrone(LocationType::Generic);
  // The first upgrade came before the quest was accepted, and the second at another location.
  EXPECT_EQ(Progress(quest), 0);
  UpgradeDrone(LocationType::Event);
  EXPECT_EQ(Progress(quest), 1);
}

TEST_F(Quests, UpgradesAreDoneWhenNothingIsLeftToUpgrade) {
  Start();
  QuestItem& quest = Create(3);
  Send<AcceptQuestSignal>(quest);
  // With nothing left to buy, the goal of 5 would be out of reach. The next upgrade therefore
  // fills the progress up to 5.
  area.hasUpgradesLeft = false;
  UpgradeDrone(LocationType::Event);
  EXPECT_EQ(quest.state, Yield);
  EXPECT_EQ(Progress(quest), 5);

  QuestItem& next = Create(6);
  Send<AcceptQuestSignal>(next);
  // No upgrade is needed here: accepting is enough when nothing is left.
  EXPECT_EQ(next.state, Yield);
}

TEST_F(Quests, TrucksThatAreThereAlreadyFinishOneAtOnce) {
  Start();
  area.trucks.resize(2);
  QuestItem& quest = Create(2);
  Send<AcceptQuestSignal>(quest);
  EXPECT_EQ(Progress(quest), 2);
  // Four trucks are more than the goal of 3, and the progress stops at 3 again. The purchase makes
  // the quest look at its goal.
  area.trucks.resize(4);
  OfferDefinition lane{1};
  SegmentDefinition yard{2};
  SegmentItem item(1, yard);
  Send<TruckLanePurchasedSignal>(item, OfferItem(1, lane));
  EXPECT_EQ(quest.state, Yield);
  EXPECT_EQ(Progress(quest), 3);

  changes.clear();
  Send<AcceptQuestSignal>(Create(2));
  EXPECT_EQ(changes, "Undefined>Unaccepted Unaccepted>Running Running>Yield ");
}

TEST_F(Quests, ADeclinedOneLeavesNothing) {
  Start();
  QuestItem& quest = Create(1);
  Send<AcceptQuestSignal>(quest);
  Send<DeclineQuestSignal>(quest);
  Drop(CargoType::Strawberry, 20);
  EXPECT_EQ(changes, "Undefined>Unaccepted Unaccepted>Running Running>Declined ");
  // The tasks and their components must go together with the quest.
  EXPECT_TRUE(items->GetItems<QuestItem>().IsEmpty() && items->GetItems<TaskItem>().IsEmpty() &&
              items->GetItems<TaskComponentItemBase>().IsEmpty());
}

// Quests go on after a restart, even if the sheets have changed their goals.
TEST_F(Quests, GoOnAfterARestart) {
  const auto running = int32_t(Running);
  profile.questStates = {{1, "Tropical.Island.Event.Quest1", running, 5},
                         {2, "Tropical.Island.Event.Quest4", running, 5},
                         {3, "Tropical.Island.Event.Quest7", running, 5},
                         {4, "Tropical.Island.Event.Quest10", int32_t(Unaccepted)}};
  // The third quest has no saved task, so nothing is left to do in it. The others find theirs by
  // these ids.
  profile.taskStates = {{1, "Tropical.Island.Event.Quest1.Task1", 1, 5},
                        {2, "Tropical.Island.Event.Quest4.Task1", 2, 5},
                        {4, "Tropical.Island.Event.Quest10.Task1", 4}};
  // Each entry holds the id of a task and the amount delivered so far: 8 of 10 strawberries for
  // the first.
  profile.taskFinishCargoComponentStates = {{{1, 8}}, {{2, 400}}, {{4, 0}}};
  Start();
  context.Make<InitializeQuestsCommand>()->Execute();
  const auto quests = items->GetItems<QuestItem>().Copy();
  EXPECT_EQ(quests[0]->state, Running);
  EXPECT_EQ(quests[1]->state, Yield) << "more than enough was delivered";
  EXPECT_EQ(quests[2]->state, Yield) << "the quest has no open task";
  // 8 saved and 2 new ones reach the goal of 10.
  Drop(CargoType::Strawberry, 2);
  Drop(CargoType::Pineapple, 2);
  EXPECT_EQ(quests[0]->state, Yield);
  // This quest was saved before it was accepted, so the deliveries don't count for it.
  EXPECT_EQ(Progress(*quests[3]), 0);
}

}  // namespace
