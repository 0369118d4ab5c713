#include "shop/purchases/InAppStoreAdapter.h"

#include <algorithm>

#include "architecture/items/OfferHelper.h"
#include "base/Announce.h"
#include "engine/Error.h"
#include "shop/Marks.h"

namespace {

constexpr float loadingIndicatorMaxDuration = 20;
constexpr std::string_view transactionMark = "InApp.Transaction.";
// The store may report a confirmed transaction again. Nobody buys so much that marks older than these still matter.
constexpr ptrdiff_t keptMarks = 100;

}  // namespace

void InAppStoreAdapter::PostConstruct() {
  connections += store->Initialized.Add([this] { StoreInitialized(); });
  connections += store->InitializationFailed.Add([this](StoreInitializationFailure failure) {
    state = InAppStoreAdapterState::InitializationFailed;
    initializationFailed->Dispatch(failure);
  });
  connections += store->PurchaseFailed.Add(
      [this](const StoreProduct& product, PurchaseFailureReason reason) { Fail(product, reason); });
  connections += store->Paid.Add(
      [this](const StoreProduct& product, const std::string& transaction) { ProcessPurchase(product, transaction); });
  connections += restoreRequested->Add([this] { Restore(); });
  connections += store->Restored.Add([this](bool succeeded) {
    isRestoring = false;
    restoreEnded->Dispatch(succeeded);
  });
  connections += reachability->Add([this](bool isReachable) {
    if (isReachable && state == InAppStoreAdapterState::InitializationFailed) Initialize();
  });
}

void InAppStoreAdapter::Initialize() {
  state = InAppStoreAdapterState::Initializing;
  std::vector<IStore::Registration> registrations;
  for (const StoreProduct& product : listings->GetAll())
    registrations.push_back({product.id, product.kind, product.storeId});
  store->Initialize(std::move(registrations));
}

void InAppStoreAdapter::StoreInitialized() {
  state = InAppStoreAdapterState::Initialized;
  for (const StoreProduct& product : store->Products()) listings->Update(product);
  Announce(*productsLoaded, std::span<const StoreProduct>(store->Products()));
  initialized->Dispatch();
}

// ---- Buying

void InAppStoreAdapter::Purchase(const StoreProduct& wanted) {
  const StoreProduct* product = store->Find(wanted.id);
  if (!product)
    return errors->ConsumeError(
        Error::FromMessage("InAppStoreAdapter.Purchase: Unable to get Product based on Purchase " + wanted.id +
                               " from StoreController. Purchase can't be processed.",
                           true));
  if (state != InAppStoreAdapterState::Initialized) return Fail(*product, PurchaseFailureReason::PurchasingUnavailable);
  if (!product->isAvailable) return Fail(*product, PurchaseFailureReason::ProductUnavailable);

  if (undelivered.contains(product->id)) return Announce(*delayed, *product);
  lastActivityFrame = time->frame;
  // A slow store is still working on this purchase. A second request would take the money twice.
  if (!unanswered.insert(product->id).second) return openIndicator->Dispatch(loadingIndicatorMaxDuration);
  Announce(*purchaseState, *product, InAppPurchaseState::PurchaseInitiated);
  openIndicator->Dispatch(loadingIndicatorMaxDuration);
  store->Purchase(product->id);
}

void InAppStoreAdapter::Fail(const StoreProduct& product, PurchaseFailureReason reason) {
  unanswered.erase(product.id);
  lastActivityFrame = time->frame;
  closeIndicator->Dispatch();
  purchaseState->Dispatch(product, reason == PurchaseFailureReason::UserCancelled ? InAppPurchaseState::PurchaseCanceled
                                                                                  : InAppPurchaseState::PurchaseFailed);
}

void InAppStoreAdapter::Restore() {
  if (!store->CanRestore() || state != InAppStoreAdapterState::Initialized || std::exchange(isRestoring, true)) return;
  restoreInitiated->Dispatch();
  store->Restore();
}

// ---- Granting

void InAppStoreAdapter::ProcessPurchase(const StoreProduct& product, const std::string& transaction) {
  lastActivityFrame = time->frame;
  closeIndicator->Dispatch();
  const std::string mark = std::string(transactionMark) + transaction;
  if (FindMark(*profile->Profile(), mark))
    return granted.contains(mark) ? SaveAndConfirm(transaction) : store->Confirm(transaction);

  // Listeners may save while the goods are booked: the mark has to be there before them.
  Mark(mark);
  if (!Grant(product)) {
    // The store reports the purchase again at the next start. Until then the product can't be bought a second time.
    std::erase_if(profile->Profile()->metricStates, [&](const MetricState& metric) { return metric.Name == mark; });
    undelivered.insert(product.id);
    errors->ConsumeError(Error::FromMessage("InAppStoreAdapter: " + product.id + " is paid, but not granted.", false));
    if (unanswered.erase(product.id) > 0) Announce(*delayed, product);
    return;
  }
  unanswered.erase(product.id);
  undelivered.erase(product.id);
  granted.insert(mark);
  Announce(*purchaseState, product, InAppPurchaseState::PurchaseCompleted);
  SaveAndConfirm(transaction);
}

bool InAppStoreAdapter::Grant(const StoreProduct& product) {
  OfferDefinition* definition = OfferHelper::FindPaymentOffer(items->Definitions(), product.id);
  // A membership's benefits come with the membership, whether or not the sheets still offer it.
  if (!definition) return product.kind == ProductKind::Subscription;
  const std::shared_ptr<OfferItem> offer = offers->CreateSingle(definition);
  offer->state = OfferState::Purchased;
  Guarded("InAppStoreAdapter", [&] { execute->Dispatch(offer, this, PurchaseType::InAppShopMain, {}); });
  if (offer->state != OfferState::Booked) return false;
  Announce(*offerExecuted, offer);
  return true;
}

void InAppStoreAdapter::SaveAndConfirm(const std::string& transaction) {
  progress->Save(true, [this, transaction](bool isOnDisk) {
    if (isOnDisk) store->Confirm(transaction);
  });
}

void InAppStoreAdapter::Mark(const std::string& mark) {
  const auto isMark = [](const MetricState& metric) { return metric.Name.starts_with(transactionMark); };
  auto& metrics = profile->Profile()->metricStates;
  if (std::count_if(metrics.begin(), metrics.end(), isMark) >= keptMarks)
    metrics.erase(std::find_if(metrics.begin(), metrics.end(), isMark));
  SetMark(*profile->Profile(), mark, clock->Ticks());
}
