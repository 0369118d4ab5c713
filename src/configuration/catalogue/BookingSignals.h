#pragma once
#include <functional>
#include <typeindex>
#include <vector>

#include "architecture/items/ItemBase.h"

using ItemList = std::vector<ItemBase*>;
using ItemsCallback = std::function<void(const ItemList& items)>;  // may be empty

// Add items to the player's stock, or take them away. When the dispatch returns, the change is made, the callback has
// run, and the signals below were sent.
struct BookItemSignal : Signal<DefinitionBase*, int64_t, const ItemsCallback&> {};
struct DebitItemSignal : Signal<ItemBase*, int64_t, const ItemsCallback&> {};

struct ItemsBookedSignal : Signal<const ItemList&> {};
struct ItemsDebitedSignal : Signal<const ItemList&> {};

// The classes of the items that changed. The list has typeid(ResourceItem) when the amount of a currency changed.
struct ItemsStockChangedSignal : Signal<const std::vector<std::type_index>&> {};

// Returns the classes of the items, each only once, in the order of their first appearance.
std::vector<std::type_index> ClassesOf(const ItemList& items);
