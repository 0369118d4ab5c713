/*
 * Checks how definitions are looked up, how stock is booked and debited, and how items get ids,
 * lose them and survive loops. Most tests prepare definitions or saved items, call Start, and then
 * change items through the controller or the item manager. Book takes the id of a definition,
 * while Debit takes the id of an item. The timer test at the end needs no fixture, since the
 * current time is passed in.
 */
#include <stdexcept>

#include "ItemsFixture.h"
#include "base/Log.h"

namespace {

constexpr int64_t most = std::numeric_limits<int64_t>::max();
constexpr int64_t least = std::numeric_limits<int64_t>::min();

// A subclass of EntityDefinition, so lookups can be tested by base class and by exact class.
class SpecialEntityDefinition final : public DefinitionOf<EntityItem, EntityDefinition> {
 public:
  using DefinitionOf::DefinitionOf;
};

TEST_F(ItemsFixture, DefinitionsAreFoundByClassNameAndId) {
  auto& special = Define<SpecialEntityDefinition>("Booster.ProfitDoubler");
  Start();
  EXPECT_EQ(catalogue->GetDefinitions<EntityDefinition>().Copy(), (std::vector<EntityDefinition*>{booster, &special}));
  EXPECT_EQ(catalogue->GetDefinitions<SpecialEntityDefinition>().First(), &special);
  // Six definitions come from the fixture, its two components included, and one from this test.
  EXPECT_EQ(catalogue->GetDefinitions<DefinitionBase>().Size(), 7u);
  EXPECT_TRUE(catalogue->GetDefinitions<ShopDefinition>().IsEmpty());
  // Both definitions have this name and fit the class; the one defined first wins. The other is
  // found through its own class.
  EXPECT_EQ(catalogue->GetDefinition<EntityDefinition>("Booster.ProfitDoubler"), booster);
  EXPECT_EQ(catalogue->GetDefinition<SpecialEntityDefinition>("Booster.ProfitDoubler"), &special);
  EXPECT_EQ(catalogue->GetDefinitions<EntityDefinition>("Booster.ProfitDoubler").size(), 2u);
  EXPECT_EQ(catalogue->GetDefinition(soft->id), soft);
  // An id of another class gives null, not an exception.
  EXPECT_EQ(catalogue->GetDefinition<EntityDefinition>(soft->id), nullptr);
  EXPECT_EQ(timer->GetEntityDefinition(), booster);
  EXPECT_FALSE(doublers->CanInstantiate());
  EXPECT_THROW(items->Create(doublers), std::logic_error);
  EXPECT_THROW(items->Create(nullptr), std::invalid_argument);
}

TEST_F(ItemsFixture, TheCatalogueRefusesAnIdThatIsTaken) {
  // The clash is noticed by Start, not by Define, so the id can be changed here without an error.
  Define<ShopDefinition>("Shop.Main").id = soft->id;
  EXPECT_THROW(Start(), std::invalid_argument);
}

TEST_F(ItemsFixture, AnEntityKnowsItsOwnersAndKeepsTheFirstOfTwoEqualParts) {
  auto& owners = DefineComponent<OwnerComponentDefinition>(*booster);
  // Id 999 doesn't exist and doublers is no resource, so the query for resource owners gives hard
  // alone.
  owners.ownerDefinitionIds = {999, hard->id, doublers->id};
  auto& second = DefineComponent<TimerComponentDefinition>(*booster);
  // With entity id 0 this part belongs to no entity, so it is missing from the booster's parts
  // below.
  DefineComponent<TimerComponentDefinition>(*booster).entityDefinitionId = 0;
  const int errors = LoggedErrorCount();
  Start();
  EXPECT_EQ(LoggedErrorCount(), errors + 1);
  EXPECT_TRUE(booster->ContainsOwner(*hard));
  EXPECT_FALSE(booster->ContainsOwner(*soft));
  EXPECT_EQ(owners.GetOwnerDefinitionId<ResourceDefinition>(), std::vector<ResourceDefinition*>{hard});
  // Asking for one part gives the first, while the list keeps both in the order of definition.
  EXPECT_EQ(catalogue->GetComponent<TimerComponentDefinition>(booster->id), timer);
  EXPECT_EQ(booster->GetEntityComponents<TimerComponentDefinition>(),
            (std::vector<TimerComponentDefinition*>{timer, &second}));
  EXPECT_THROW(controller->Book(booster->id, 1), std::logic_error);
}

TEST_F(ItemsFixture, BookedStockStaysWithinItsLimits) {
  struct Case {
    int64_t stock, least, most, booked, expected;
  };
  const Case cases[] =
      {
          {90, 0, 100, 20, 100},         {90, 0, 100, 10, 100},       {0, 0, 0, 5, 0},
          {most - 5, 0, most, 10, most}, {most, 0, most, most, most}, {5, 0, most, most, most},
          {150, 0, 100, 5, 150},  // a positive booking never lowers the stock
          {50, 0, 100, -20, 30},         {50, 0, 100, -80, 0},        {50, 10, 100, least, 10},
      };
  Start();
  auto& item = items->GetOrCreate<ResourceItem>(soft);
  for (const Case& c : cases) {
    SCOPED_TRACE(testing::Message() << c.stock << " + " << c.booked);
    soft->stockMinLimit = c.least;
    soft->stockMaxLimit = c.most;
    // The item is reset by hand, so no case depends on the one before.
    item.stockAmount = item.stockPeakAmount = c.stock;
    item.stockTotalIncreasedAmount = 0;
    EXPECT_EQ(controller->Book(soft->id, c.booked), std::vector<ItemBase*>{&item});
    EXPECT_EQ(item.stockAmount, c.expected);
    // The counter takes what really arrived: 90 + 20 with a limit of 100 counts 10. A negative
    // booking lowers it, so 50 - 20 counts -20.
    EXPECT_EQ(item.stockTotalIncreasedAmount, c.expected - c.stock);
    EXPECT_EQ(item.stockPeakAmount, std::max(c.stock, c.expected));
  }
  // The stock itself still has room here, but the counter is full and has to stay at its maximum
  // instead of overflowing.
  item.stockTotalIncreasedAmount = most;
  controller->Book(soft->id, 1);
  EXPECT_EQ(item.stockTotalIncreasedAmount, most);
}

TEST_F(ItemsFixture, DebitedStockStopsAtItsLowerLimit) {
  struct Case {
    int64_t stock, least, debited, expected, counted;
  };
  // With a negative limit the stock may fall below zero, but only the positive part is counted: 50
  // - 80 gives -30 and counts 50. Stock already under its limit, 5 with a limit of 10, isn't
  // raised and counts nothing.
  const Case cases[] = {
      {50, 0, 30, 20, 30},     {50, 0, 80, 0, 50},        {50, 0, most, 0, 50}, {50, 10, 45, 10, 40},
      {50, -100, 80, -30, 50}, {50, -100, 999, -100, 50}, {5, 10, 1, 5, 0},     {0, 0, 0, 0, 0},
  };
  Start();
  // Taking from a resource the player has never had gives null and creates no item.
  EXPECT_EQ(items->DecreaseStock(soft, 5), nullptr);
  EXPECT_TRUE(items->GetItems().IsEmpty());
  auto& item = items->GetOrCreate<ResourceItem>(soft);
  for (const Case& c : cases) {
    SCOPED_TRACE(testing::Message() << c.stock << " - " << c.debited);
    soft->stockMinLimit = c.least;
    item.stockAmount = c.stock;
    item.stockTotalDecreasedAmount = 0;
    EXPECT_EQ(controller->Debit(item.id, c.debited, 0), std::vector<ItemBase*>{&item});
    EXPECT_EQ(item.stockAmount, c.expected);
    EXPECT_EQ(item.stockTotalDecreasedAmount, c.counted);
  }
  // A debit can't be negative, unlike a booking.
  EXPECT_THROW(controller->Debit(item.id, -1, 0), std::invalid_argument);
  EXPECT_THROW(controller->Debit(999, 1, 0), std::out_of_range);
  EXPECT_THROW(controller->Book(999, 1), std::invalid_argument);
}

TEST_F(ItemsFixture, BookedEntitiesArriveWithTheirPartsAndGoWithThem) {
  Start();
  const auto booked = controller->Book(booster->id, 2);
  // Each booster comes as three items in a row: the entity, its timer and its category part.
  // Indices 3 to 5 are therefore the second booster, with ids 4 to 6.
  ASSERT_EQ(booked.size(), 6u);
  for (size_t i = 0; i < booked.size(); ++i) EXPECT_EQ(booked[i]->id, int64_t(i) + 1);
  auto& entity = dynamic_cast<EntityItem&>(*booked[3]);
  auto* parts = entity.GetEntityComponent<TimerComponentItem>();
  EXPECT_EQ(parts, booked[4]);
  EXPECT_EQ(parts->Entity(), &entity);
  EXPECT_TRUE(dynamic_cast<CategoryComponentItem*>(booked[5]));

  // An entity is one item, so a debit of 5 removes just this booster. Its parts go too, but the
  // result names only the entity.
  EXPECT_EQ(controller->Debit(entity.id, 5, 77), std::vector<ItemBase*>{&entity});
  EXPECT_EQ(items->GetItems().Size(), 3u);
  EXPECT_EQ(items->GetItems<TimerComponentItem>().Copy(),
            std::vector<TimerComponentItem*>{static_cast<TimerComponentItem*>(booked[1])});
  EXPECT_EQ(items->GetItems(timer).Size(), 1u);
  EXPECT_EQ(items->GetItem(booked[5]->id), nullptr);
  EXPECT_EQ(entity.EntityComponentItems().size(), 2u);  // the removed item can still be read through old references
  EXPECT_EQ(entity.archived, 0);
  EXPECT_FALSE(items->RemoveOrArchive(entity, 78));
}

TEST_F(ItemsFixture, SavedItemsKeepTheirIdsAndRemovedOnesAreNeverReused) {
  Saved(*soft, 3);
  Saved(*hard, 7, 5);
  auto& entity = Saved(*booster, 4);
  Saved<TimerComponentItem>(*timer, 5).entityId = entity.id;
  auto& unnumbered = Saved(*soft, 0);
  Start();
  // The next id follows the highest saved one, 7, even though that item is archived and can't be
  // found any more.
  EXPECT_EQ(unnumbered.id, 8);
  EXPECT_EQ(items->GetItem(int64_t(7)), nullptr);
  EXPECT_TRUE(items->GetItems(hard).IsEmpty());
  // Only the saved timer is there; loading doesn't add the category part that a newly booked
  // booster would get.
  EXPECT_EQ(items->GetComponents(4).size(), 1u);

  auto& resource = items->Create(hard);
  EXPECT_EQ(resource.id, 9);
  EXPECT_TRUE(items->RemoveOrArchive(resource, 42));
  EXPECT_EQ(resource.archived, 42);
  // Id 9 was given out and removed, and still isn't used again.
  EXPECT_EQ(items->Create(hard).id, 10);

  const auto transient = items->CreateMemory<ResourceItem>(soft);
  transient->id = 3;
  EXPECT_FALSE(items->RemoveOrArchive(*transient, 42));  // another item is registered with id 3
  EXPECT_EQ(items->GetItem(int64_t(3)), items->GetItem(soft));
}

TEST_F(ItemsFixture, WhenAllIdsAreUsedNothingIsCreated) {
  // The largest possible id is taken, so there is no next one. Creation has to throw before
  // anything is registered.
  Saved(*soft, most);
  Start();
  EXPECT_THROW(items->Create(hard), std::overflow_error);
  EXPECT_EQ(items->GetItems().Size(), 1u);
}

TEST_F(ItemsFixture, ItemsMayComeAndGoDuringALoop) {
  auto& shop = Define<ShopDefinition>("Shop.Main");
  Start();
  const auto all = controller->Book(shop.id, 5);
  std::vector<int64_t> visited;
  items->GetItems<ShopItem>().ForEach([&](ShopItem* item) {
    visited.push_back(item->id);
    if (item->id == 2) {
      // Removes ids 1 to 3 while the loop stands at 2. Item 3 hasn't been visited yet and must be
      // skipped, and the loop must not lose its place.
      for (const size_t gone : {0, 1, 2}) items->RemoveOrArchive(*all[gone], 0);
      controller->Book(shop.id, 100);
      for (const ShopItem* inner : items->GetItems<ShopItem>()) EXPECT_GE(inner->id, 4);
    }
  });
  // The hundred items booked on the way don't appear in the running loop, although a loop started
  // after the booking may see them.
  EXPECT_EQ(visited, (std::vector<int64_t>{1, 2, 4, 5}));
}

TEST(TimerComponentItem, AnswersByTheClock) {
  TimerComponentDefinition definition(1);
  TimerComponentItem timer(1, definition);
  // A timer that was never set counts as elapsed at any time, even at 0.
  EXPECT_TRUE(timer.IsElapsed(0) && !timer.IsTimeSet() && !timer.IsStarted(9) && !timer.IsRunning(9));
  timer.startedTime = 100;
  timer.elapseTime = 500;
  struct Case {
    int64_t now, left;
    bool running, scheduled;
  };
  // The start belongs to the running time and the end doesn't: it runs at 100 but no longer at
  // 500. Before the start it is scheduled, and the time left is 0, not 450.
  for (const Case& c :
       {Case{50, 0, false, true}, {100, 400, true, true}, {200, 300, true, true}, {500, 0, false, false}}) {
    EXPECT_EQ(timer.GetTimeLeft(c.now), c.left);
    EXPECT_EQ(timer.IsRunning(c.now), c.running);
    EXPECT_EQ(timer.IsRunningOrScheduled(c.now), c.scheduled);
  }
}

}  // namespace
