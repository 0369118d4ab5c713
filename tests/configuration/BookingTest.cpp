/*
 * Checks the signals that book and debit items: whom they tell, in which order, and what remains
 * after a refused request. The fixture's listeners keep the last announcement, the last list of
 * changed classes and the number of changes, and the tests read these after each dispatch. The
 * last test follows the links between quests, tasks and their items.
 */
#include "architecture/ItemsFixture.h"
#include "configuration/catalogue/BookingConfig.h"
#include "configuration/catalogue/BookingSignals.h"
#include "configuration/catalogue/WorldDefinitions.h"

namespace {

class Booking : public ItemsFixture {
 protected:
  Booking() {
    context.AddConfig<BookingConfig>();
    // Bookings and debits write to the same field, so `announced` holds whichever came last.
    connections += context.Get<ItemsBookedSignal>()->Add([this](const ItemList& list) { announced = list; });
    connections += context.Get<ItemsDebitedSignal>()->Add([this](const ItemList& list) { announced = list; });
    // Counts every signal but keeps only the latest list of classes.
    connections += context.Get<ItemsStockChangedSignal>()->Add([this](const auto& classes) {
      ++changes;
      changed = classes;
    });
  }
  Connections connections;
  ItemList announced;
  int changes = 0;
  std::vector<std::type_index> changed;
  std::shared_ptr<BookItemSignal> book = context.Get<BookItemSignal>();
  std::shared_ptr<DebitItemSignal> debit = context.Get<DebitItemSignal>();
};

TEST_F(Booking, CallsBackThenTellsWhatChanged) {
  Start();
  ItemList booked;
  book->Dispatch(booster, 3, [&](const ItemList& list) {
    booked = list;
    // The callback runs before the stock signal, so nothing has been counted yet.
    EXPECT_EQ(changes, 0);
  });
  // Each booster brings a timer and a category item along: 3 boosters make 3 * 3 = 9 items. The
  // changed classes name each type once.
  EXPECT_EQ(booked.size(), 9u);
  EXPECT_EQ(announced, booked);
  EXPECT_EQ(changed, (std::vector<std::type_index>{typeid(EntityItem), typeid(TimerComponentItem),
                                                   typeid(CategoryComponentItem)}));
  debit->Dispatch(booked[0], 5, nullptr);
  EXPECT_EQ(announced, ItemList{booked[0]});
  EXPECT_EQ(changed, std::vector<std::type_index>{typeid(EntityItem)});

  // Booking no boosters creates nothing, yet the stock signal still comes, with an empty list. It
  // is the third after the booking and the debit.
  book->Dispatch(booster, 0, nullptr);
  EXPECT_TRUE(announced.empty() && changed.empty());
  EXPECT_EQ(changes, 3);
  // A currency has one item that holds its amount, so this item is announced even for an amount of
  // 0.
  book->Dispatch(soft, 0, nullptr);
  EXPECT_EQ(announced, ItemList{items->GetItem(soft)});
}

TEST_F(Booking, ListenersMayBookInsideABooking) {
  Start();
  connections += context.Get<ItemsStockChangedSignal>()->Add([this](const auto&) {
    // Each booking triggers this listener again from within, so one dispatch climbs from 1 to 5.
    // The condition ends the recursion.
    if (Stock(soft) < 5) book->Dispatch(soft, 1, nullptr);
  });
  book->Dispatch(soft, 1, nullptr);
  EXPECT_EQ(Stock(soft), 5);
}

TEST_F(Booking, RefusedRequestsChangeAndAnnounceNothing) {
  Start();
  // This booking succeeds and accounts for the single change and the 700 that must remain at the
  // end.
  book->Dispatch(soft, 700, nullptr);
  ItemBase* money = items->GetItem(soft);
  ResourceDefinition unknown(999);
  std::vector<std::string> failures;
  context.commandFailed = [&](std::string_view, const std::exception& failure) { failures.push_back(failure.what()); };
  const auto never = [](const ItemList&) { FAIL(); };
  book->Dispatch(&unknown, 1, never);
  book->Dispatch(nullptr, 1, never);
  debit->Dispatch(money, -1, never);
  EXPECT_EQ(failures, (std::vector<std::string>{"Given definition(999) could not be found", "definition",
                                                "TotalAmount has to be 0 or greater"}));
  EXPECT_EQ(changes, 1);
  EXPECT_EQ(Stock(soft), 700);
}

TEST_F(Booking, QuestsAndTasksFindEachOther) {
  auto& task = Define<TaskDefinition>("Task");
  DefineComponent<TaskFinishCargosComponentDefinition>(task).requiredAmount = 5;
  auto& quest = Define<QuestDefinition>("Quest");
  // Neither the unknown id 999 nor the id of a currency leads to a task, so both are left out.
  quest.taskDefinitionIds = {999, task.id, soft->id};
  auto& date = Define<SpecialEventDateDefinition>("Event.Date");
  Start();
  EXPECT_EQ(quest.TaskDefinitions(), std::vector<TaskDefinition*>{&task});
  EXPECT_THROW(date.ItemType(), std::logic_error);

  auto& running = dynamic_cast<TaskItem&>(*controller->Book(task.id, 1)[0]);
  EXPECT_EQ(running.GetEntityComponent<TaskComponentItemBase>()->Definition(),
            task.GetEntityComponent<TaskComponentDefinitionBase>());
  // Points to an item that doesn't exist yet. The quest item created below receives this id, and
  // the link then works without being set again.
  running.parentQuestItemId = running.id + 2;
  EXPECT_EQ(running.ParentQuestItem(), nullptr);
  auto& parent = items->Create<QuestItem>(&quest);
  EXPECT_EQ(running.ParentQuestItem(), &parent);
  // A completion time alone makes the quest finished, and neither accepted nor running.
  parent.completedTime = 1;
  EXPECT_TRUE(parent.IsFinished() && !parent.IsAccepted() && !parent.IsRunning());
  EXPECT_TRUE(items->RemoveOrArchive(parent, 12));
  EXPECT_EQ(parent.archived, 12);
}

}  // namespace
