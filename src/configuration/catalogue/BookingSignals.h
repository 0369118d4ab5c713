#pragma once
#include <functional>
#include <typeindex>
#include <vector>

#include "architecture/items/ItemBase.h"

using ItemList = std::vector<ItemBase*>;
using ItemsCallback = std::function<void(const ItemList& items)>;  // may be empty

// The two ways to change what the player owns. When the dispatch returns, the change is made, the callback has run, and
// everybody was told.
struct BookItemSignal : Signal<DefinitionBase*, int64_t, const ItemsCallback&> {};
struct DebitItemSignal : Signal<ItemBase*, int64_t, const ItemsCallback&> {};

struct ItemsBookedSignal : Signal<const ItemList&> {};
struct ItemsDebitedSignal : Signal<const ItemList&> {};

// Which classes of items changed: typeid(ResourceItem) is in there when a currency did.
struct ItemsStockChangedSignal : Signal<const std::vector<std::type_index>&> {};

// The classes of items, each once, in order of first appearance.
std::vector<std::type_index> ClassesOf(const ItemList& items);
