/*
 * Plays a shop with prices from an asset and purchases in a ledger file. Initialize leads to Open,
 * which loads both and builds the products. Purchase checks the product, asks the dialog if
 * something listens to it, and goes on to Pay, which saves the ledger before Paid is sent. A
 * transaction stays in `unconfirmed` until Confirm, so that the next start can deliver it again.
 * Deliveries need both `initialized` and `delivering`, which may become true in either order.
 */
#include "services/LocalStore.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/Log.h"
#include "engine/Json.h"

namespace {

const std::string ledgerFile = "Store.json";
constexpr int64_t secondsPerDay = 86400;

}  // namespace

void LocalStore::Price::Describe(Members& m) {
  m("id", id);
  m("price", price);
  m("days", days);
}

void LocalStore::PriceList::Describe(Members& m) {
  m("currency", currency);
  m("symbol", symbol);
  m("products", products);
}

void LocalStore::Transaction::Describe(Members& m) {
  m("id", id);
  m("product", product);
}

void LocalStore::Subscription::Describe(Members& m) {
  m("product", product);
  m("startTicks", startTicks);
  m("seconds", seconds);
}

void LocalStore::Ledger::Describe(Members& m) {
  m("lastTransaction", lastTransaction);
  m("unconfirmed", unconfirmed);
  m("subscriptions", subscriptions);
}

void LocalStore::Initialize(std::vector<Registration> registrations) {
  resolver->Resolve([this, registrations = std::move(registrations)] { Open(registrations); });
}

void LocalStore::Open(const std::vector<Registration>& registrations) {
  prices = {};
  const auto list = assets->Read("Services/Store.json");
  // A list without products counts as unreadable, too.
  if (!list || !FromJson(*list, prices) || prices.products.empty()) {
    LogError("LocalStore: assets/Services/Store.json can't be read.");
    return InitializationFailed.Dispatch(StoreInitializationFailure::NoProductsAvailable);
  }
  try {
    const auto saved = files->Read(ledgerFile);
    // Unreadable text is set aside and the ledger starts empty. A file error ends the
    // initialization instead, because going on with an empty ledger would let the next Save
    // replace the earlier purchases.
    if (saved && !FromJson(*saved, ledger)) {
      ledger = {};
      LogWarning("LocalStore: earlier purchases are unreadable, kept as " + files->SetAside(ledgerFile));
    }
  } catch (const Error& error) {
    LogException("LocalStore", error);
    return InitializationFailed.Dispatch(StoreInitializationFailure::PurchasingUnavailable);
  }
  products.clear();
  for (const Registration& registration : registrations) {
    const auto price = std::find_if(prices.products.begin(), prices.products.end(),
                                    [&](const Price& known) { return known.id == registration.id; });
    StoreProduct product{registration.id, registration.storeId, registration.kind};
    // A product without a price stays in the list as unavailable, so that Find still knows it.
    product.isAvailable = price != prices.products.end();
    if (product.isAvailable) {
      product.localizedPrice = price->price;
      product.localizedPriceText = prices.symbol + ToText(price->price);
      product.isoCurrencyCode = prices.currency;
    }
    products.push_back(std::move(product));
  }
  // Needs the products and the ledger, so it comes after both are loaded.
  UpdateReceipts();
  initialized = true;
  Initialized.Dispatch();
  // An earlier call of StartDeliveries only set the flag; this one sends what was held back.
  if (delivering) StartDeliveries();
}

// The pointer leads into `products` and is valid only until Open builds that list anew.
const StoreProduct* LocalStore::Find(const std::string& id) const {
  const auto found =
      std::find_if(products.begin(), products.end(), [&id](const StoreProduct& product) { return product.id == id; });
  return found == products.end() ? nullptr : &*found;
}

const LocalStore::Subscription* LocalStore::FindSubscription(const std::string& id) const {
  const auto& all = ledger.subscriptions;
  const auto found =
      std::find_if(all.begin(), all.end(), [&id](const Subscription& owned) { return owned.product == id; });
  return found == all.end() ? nullptr : &*found;
}

// An expired subscription stays in the ledger until it is bought again, since the clock may only be ahead.
void LocalStore::UpdateReceipts() {
  for (StoreProduct& product : products) {
    const auto owned = GetSubscription(product.id);
    const bool isRunning = owned && owned->isExpired == StoreAnswer::No;
    product.receipt = isRunning ? "local:" + product.id : std::string();
  }
}

std::optional<SubscriptionInformation> LocalStore::GetSubscription(const std::string& id) const {
  const Subscription* owned = FindSubscription(id);
  if (!owned) return std::nullopt;
  // The end itself counts as expired: a period of 604800 seconds is over exactly 7 days after its
  // start.
  const int64_t end = owned->startTicks + owned->seconds * IClock::ticksPerSecond;
  SubscriptionInformation information;
  information.productId = id;
  information.isExpired = clock->Ticks() >= end ? StoreAnswer::Yes : StoreAnswer::No;
  information.isAutoRenewing = StoreAnswer::No;
  information.isCancelled = StoreAnswer::No;
  information.periodSeconds = owned->seconds;
  information.purchaseDate = DateTimeOffset::FromUtcTicks(owned->startTicks);
  information.expireDate = DateTimeOffset::FromUtcTicks(end);
  return information;
}

void LocalStore::Purchase(const std::string& id) {
  resolver->Resolve([this, id] {
    const StoreProduct* product = Find(id);
    if (!product || !product->isAvailable)
      return PurchaseFailed.Dispatch(product ? *product : StoreProduct{id}, PurchaseFailureReason::ProductUnavailable);
    // A second purchase would replace what is left of the running period.
    if (const auto owned = GetSubscription(id); owned && owned->isExpired == StoreAnswer::No)
      return PurchaseFailed.Dispatch(*product, PurchaseFailureReason::ProductUnavailable);
    // Without a dialog to ask the player, the purchase goes through at once.
    if (!dialog->HasListeners()) return Pay(id);
    dialog->Dispatch(*product, [this, id](bool bought) {
      // The answer can come much later, so the product is looked up again by its id instead of
      // keeping the pointer.
      resolver->Resolve([this, id, bought] {
        if (bought) return Pay(id);
        if (const StoreProduct* wanted = Find(id))
          PurchaseFailed.Dispatch(*wanted, PurchaseFailureReason::UserCancelled);
      });
    });
  });
}

void LocalStore::Pay(const std::string& id) {
  const StoreProduct* product = Find(id);
  if (!product) return;
  // Kept to undo the new number, the transaction and the subscription together if saving fails.
  const Ledger unpaid = ledger;
  // The number alone would begin anew with a new ledger, and repeat transactions that the game already knows.
  const Transaction transaction{fmt::format("{}.{}", clock->Ticks(), ++ledger.lastTransaction), id};
  ledger.unconfirmed.push_back(transaction);
  if (product->kind == ProductKind::Subscription) {
    // Removes the expired period, because FindSubscription returns the first match and would go on
    // finding the old one.
    std::erase_if(ledger.subscriptions, [&id](const Subscription& owned) { return owned.product == id; });
    // The price list gives days and the ledger keeps seconds: 30 days become 2592000.
    for (const Price& price : prices.products)
      if (price.id == id) ledger.subscriptions.push_back({id, clock->Ticks(), price.days * secondsPerDay});
  }
  const bool isPaid = Save();
  // Restored before the receipts are updated, so that they don't show a subscription that was
  // never saved.
  if (!isPaid) ledger = unpaid;
  UpdateReceipts();
  if (!isPaid) return PurchaseFailed.Dispatch(*product, PurchaseFailureReason::Unknown);
  // Before StartDeliveries, the transaction just waits in the ledger.
  if (delivering) Deliver(transaction);
}

// A transaction whose product is no longer registered is not sent, but stays in the ledger.
void LocalStore::Deliver(const Transaction& transaction) {
  if (const StoreProduct* product = Find(transaction.product)) Paid.Dispatch(*product, transaction.id);
}

// An unknown or already confirmed transaction removes nothing. If saving fails, the file still
// lists the transaction, and Paid comes again at the next start.
void LocalStore::Confirm(const std::string& transaction) {
  std::erase_if(ledger.unconfirmed, [&transaction](const Transaction& known) { return known.id == transaction; });
  Save();
}

void LocalStore::StartDeliveries() {
  delivering = true;
  if (!initialized) return;
  // Each delivery runs later with its own copy, since a listener may call Confirm, which erases
  // from the list that this loop walks.
  for (const Transaction& transaction : ledger.unconfirmed)
    resolver->Resolve([this, transaction] { Deliver(transaction); });
}

// Reports a failure as false instead of throwing, which lets Pay take the purchase back.
bool LocalStore::Save() {
  try {
    files->ReplaceFile(ledgerFile, ToJson(ledger));
    return true;
  } catch (const Error& error) {
    LogException("LocalStore", error);
    return false;
  }
}
