/*
 * Carries out requests to add items to the stock or take them away. Each request signal runs a
 * command that changes the stock through IItemsController and hands the resulting items to the
 * caller's callback. The command then dispatches the booked or debited signal and, last,
 * ItemsStockChangedSignal with the classes that ClassesOf collects.
 */
#include "configuration/catalogue/BookingConfig.h"

#include <algorithm>
#include <stdexcept>

#include "architecture/items/IItemsController.h"
#include "configuration/catalogue/BookingSignals.h"
#include "engine/Clock.h"

namespace {

class BookItemCommand {
 public:
  void Execute(DefinitionBase* definition, int64_t amount, const ItemsCallback& callback) {
    if (!definition) throw std::invalid_argument("definition");
    const ItemList booked = controller->Book(definition->id, amount);
    // The callback comes before the signals, so the caller has the items before listeners react.
    // If Book throws, neither happens.
    if (callback) callback(booked);
    itemsBooked->Dispatch(booked);
    stockChanged->Dispatch(ClassesOf(booked));
  }

 private:
  Inject<IItemsController> controller;
  Inject<ItemsBookedSignal> itemsBooked;
  Inject<ItemsStockChangedSignal> stockChanged;
};

class DebitItemCommand {
 public:
  void Execute(ItemBase* item, int64_t amount, const ItemsCallback& callback) {
    if (!item) throw std::invalid_argument("item");
    const ItemList debited = controller->Debit(item->id, amount, clock->Ticks());
    if (callback) callback(debited);
    itemsDebited->Dispatch(debited);
    stockChanged->Dispatch(ClassesOf(debited));
  }

 private:
  Inject<IItemsController> controller;
  Inject<IClock> clock;
  Inject<ItemsDebitedSignal> itemsDebited;
  Inject<ItemsStockChangedSignal> stockChanged;
};

}  // namespace

std::vector<std::type_index> ClassesOf(const ItemList& items) {
  std::vector<std::type_index> classes;
  // typeid gives the item's real class behind the base pointer, so two ResourceItem objects leave
  // one entry.
  for (const ItemBase* item : items)
    if (std::find(classes.begin(), classes.end(), typeid(*item)) == classes.end()) classes.push_back(typeid(*item));
  return classes;
}

void BookingConfig::Configure(Context& context) {
  context.OnSignal<BookItemSignal>().Run<BookItemCommand>();
  context.OnSignal<DebitItemSignal>().Run<DebitItemCommand>();
}
