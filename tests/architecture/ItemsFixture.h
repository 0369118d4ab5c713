/*
 * Sets up definitions, item storage and offers for the item tests. The constructor resolves the
 * services and defines two currencies and a booster with a timer and a category; a test adds its
 * own definitions and saved items and then calls Start, which loads both. After that, tests work
 * through items, controller and offers.
 */
#pragma once
#include <gtest/gtest.h>

#include "architecture/items/Entities.h"
#include "architecture/items/IItemManager.h"
#include "architecture/items/IItemsController.h"
#include "architecture/items/ItemsConfig.h"
#include "architecture/items/OfferController.h"
#include "architecture/items/Offers.h"
#include "engine/Clock.h"
#include "standins/Catalogue.h"

// A catalogue that each test completes with Define, and the player's items after Start.
class ItemsFixture : public testing::Test, public StandInCatalogue {
 protected:
  ItemsFixture() {
    // The clock and the config have to be in the context before the first Get, which resolves the
    // services from them.
    context.Bind<IClock>().ToValue(clock);
    context.AddConfig<ItemsConfig>();
    catalogue = context.Get<IDefinitionManager>();
    items = context.Get<IItemManager>();
    controller = context.Get<IItemsController>();
    offers = context.Get<OfferController>();
    soft = &Define<ResourceDefinition>("Currency.Soft");
    soft->stockMaxLimit = std::numeric_limits<int64_t>::max();
    hard = &Define<ResourceDefinition>("Currency.HARD");
    hard->stockMaxLimit = 1000;
    doublers = &Define<CategoryDefinition>("Category.Doublers");
    booster = &Define<EntityDefinition>("Booster.ProfitDoubler");
    timer = &DefineComponent<TimerComponentDefinition>(*booster);
    timer->duration = 30;
    DefineComponent<CategoryComponentDefinition>(*booster).categoryDefinitionIds = {doublers->id};
  }

  // A negative amount takes items away. Internal rewards are booked, but the tests expect them to
  // be missing from reported rewards.
  RewardDefinition& DefineReward(DefinitionBase* gain, float amount, bool isInternal = false) {
    auto& reward = Define<RewardDefinition>("Reward");
    reward.gainDefinition = gain;
    reward.gainAmount = amount;
    reward.isInternal = isInternal;
    return reward;
  }
  // Adds an item that the saved profile contains.
  template <class T = ItemBase>
  T& Saved(DefinitionBase& definition, int64_t id, int64_t archived = 0) {
    // Call it before Start, which reads the saved items. The cast throws if the definition makes
    // an item of another class than T.
    saved.push_back(definition.MakeItem(id));
    saved.back()->archived = archived;
    return dynamic_cast<T&>(*saved.back());
  }
  void Start() {
    // Definitions come first, because the items are initialized with the finished catalogue.
    catalogue->Initialize(*this);
    items->Initialize(*catalogue, *this);
  }
  int64_t Stock(const ResourceDefinition* resource) { return items->GetDefinitionTotalStockAmount(resource); }

  // Declared before the context, which refers to it, so it is destroyed after it.
  ExplicitClock clock{5000};
  Context context;
  ResourceDefinition* soft;
  ResourceDefinition* hard;
  CategoryDefinition* doublers;
  EntityDefinition* booster;
  TimerComponentDefinition* timer;
  std::shared_ptr<IDefinitionManager> catalogue;
  std::shared_ptr<IItemManager> items;
  std::shared_ptr<IItemsController> controller;
  std::shared_ptr<IOfferController> offers;
};
