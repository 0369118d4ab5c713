/*
 * Turns a lack of gems into an offer to buy a pack, and then finishes what the player first
 * wanted. A deficiency signal leads to FindPack and Propose, which puts an entry in `pending` and
 * opens a popup. Selecting the pack marks the entry as being bought; the store's answer arrives
 * through a signal and is matched to the entry by pack. Whoever ends an entry takes it out of
 * `pending` first and then calls its `ended`, which keeps that call to one at most. A changed
 * profile or cleared segments end all entries.
 */
#include "economy/DeficiencyMediator.h"

#include <algorithm>

#include "architecture/items/OfferHelper.h"
#include "economy/PurchaseResult.h"
#include "runtime/IAnalytics.h"

namespace {

constexpr const char* deficiencyPopup = "PopupDeficiencyOfferMV";
constexpr const char* unavailablePopup = "PopupDeficiencyOfferUnavailableMV";
constexpr int32_t deficiencyOrder = 15;
constexpr double longestAnswer = 20;  // seconds; after that the store's own window must have closed

}  // namespace

void DeficiencyMediator::PostConstruct() {
  connections +=
      offerDeficiency->Add([this](const std::shared_ptr<OfferItem>& offer, const void* owner,
                                  const DeficiencyCallback& callback) { ResolveOffer(offer, owner, callback); });
  connections += priceDeficiency->Add(
      [this](int64_t totalFee, ResourceDefinition& currency, const std::function<void(bool)>& callback) {
        ResolvePrice(totalFee, currency, callback);
      });

  connections += granted->Add([this](const std::shared_ptr<OfferItem>& bought) {
    const auto isPack = [&](const Deficiency& each) { return each.pack == bought->definition; };
    // Two entries can wait for the same pack, so one whose purchase was started goes first.
    Pending paid = Take([&](const Deficiency& each) { return each.isBeingBought && isPack(each); });
    // The store confirms an earlier purchase late. Close the offer so that the player doesn't pay a second time.
    if (!paid && (paid = Take(isPack))) closePopup->Dispatch(deficiencyPopup);
    if (paid) paid->ended(Outcome::Bought);
  });
  connections += purchaseState->Add([this](const StoreProduct& product, InAppPurchaseState state) {
    if (state == InAppPurchaseState::PurchaseCanceled || state == InAppPurchaseState::PurchaseFailed) GiveUp(product);
  });
  connections += delayed->Add([this](const StoreProduct& product) { GiveUp(product); });

  // The things that the player wanted to buy no longer exist.
  connections += profileSignals->ProfileChanged.Add([this](PlayerProfile&) { EndAll(); });
  connections += segmentsCleared->Add([this] { EndAll(); });
}

// ---- What is missing

void DeficiencyMediator::ResolveOffer(const std::shared_ptr<OfferItem>& offer, const void* owner,
                                      const DeficiencyCallback& callback) {
  // An attempt that the store has left unanswered for too long is ended first, as it would
  // otherwise block this offer below.
  if (const Pending former =
          Take([&](const Deficiency& each) { return each.wanted == offer->definition && IsForgotten(each); }))
    former->ended(Outcome::NotBought);
  const auto isWanted = [&offer](const Pending& each) { return each->wanted == offer->definition; };
  if (std::any_of(pending.begin(), pending.end(), isWanted)) return callback(false, {});
  offers->UpdateOffer(*offer, 1);
  // Gems only help against a lack of balance; any other state is answered with false at once.
  if (offer->state != OfferState::NoChargeBalance) return callback(false, {});
  auto unpaid = std::make_shared<OfferItemContext>(offer);
  // MissingGems gives 0 when another currency is lacking too, and FindPack finds nothing for 0, so
  // this case also ends in the unavailable popup.
  const auto pack = FindPack(MissingGems(*offer));
  if (!pack) {
    const auto shown = std::make_shared<DeficiencyPopupContext>();
    shown->Offer = std::move(unpaid);
    createPopup->Dispatch(PopupContextParameters(shown, unavailablePopup, deficiencyOrder, true));
    return callback(false, {});
  }
  // `owned` is counted now, when the pack is proposed, and compared once it is paid. A rejected
  // popup doesn't call back at all, unlike in ResolvePrice, where it counts as not paid.
  const auto ended = [=, this, owned = OfferHelper::CountOwned(*offer)](Outcome outcome) {
    // The gems are not spent if the player has bought the same machine in another way meanwhile.
    if (outcome == Outcome::Bought && OfferHelper::CountOwned(*offer) != owned) outcome = Outcome::NotBought;
    if (outcome == Outcome::NotBought) callback(false, {});
    if (outcome != Outcome::Bought) return;
    // Refreshes the offer before it is executed, since its state still dates from before the gems
    // arrived.
    offers->UpdateOffer(*offer, 1);
    execute->Dispatch(offer, owner ? owner : this, PurchaseType::InAppShopMain,
                      [callback](const EconomyOfferExecutedSignalParams& executed) {
                        callback(executed.offerItem && executed.offerItem->state == OfferState::Booked, executed);
                      });
  };
  Propose(std::move(unpaid), pack, {offer->definition, pack->Definition(), ended});
}

// Only one plain price can wait for gems at a time. A second one ends both, since bought gems could belong to either.
void DeficiencyMediator::ResolvePrice(int64_t totalFee, ResourceDefinition& currency,
                                      const std::function<void(bool)>& callback) {
  if (const Pending other = Take([](const Deficiency& each) { return !each.wanted; })) {
    other->ended(Outcome::NotBought);
    // A forgotten price doesn't block the new one; only one that still waits makes both fail.
    if (!IsForgotten(*other)) return callback(false);
  }
  // A temporary invoice works out the gap: a fee of 500 with 380 in stock leaves a deficiency of
  // 120. No popup opens if no pack covers it.
  ChargeInvoice invoice;
  ChargeDefinition charge(0);
  charge.feeDefinition = &currency;
  invoice.chargeDefinition = &charge;
  invoice.totalFeeAmount = totalFee;
  invoice.totalStockAmount = resources->GetStockAmount(currency);
  const auto pack = &currency == &resources->HardCurrency() ? FindPack(invoice.DeficiencyAmount()) : nullptr;
  if (!pack) return callback(false);
  auto unpaid = std::make_shared<OfferItemContext>(pack);
  unpaid->FirstChargeInvoice = std::make_shared<ChargeItemInvoiceContext>(invoice);
  Propose(std::move(unpaid), pack,
          {nullptr, pack->Definition(), [callback](Outcome outcome) { callback(outcome == Outcome::Bought); }});
}

// Returns how many gems the player lacks for the offer, 0 when another currency is missing as well.
int64_t DeficiencyMediator::MissingGems(OfferItem& offer) const {
  int64_t missing = 0;
  for (const ChargeInvoice* invoice : offer.Invoices()) {
    if (!invoice->IsDeficiency()) continue;
    if (invoice->FeeDefinition() != &resources->HardCurrency()) return 0;
    missing = invoice->DeficiencyAmount();
  }
  return missing;
}

// ---- The pack of gems

// Returns the smallest pack that has enough gems, or nullptr when the store doesn't sell it. No larger pack replaces
// it.
std::shared_ptr<OfferItem> DeficiencyMediator::FindPack(int64_t missing) const {
  const IDefinitionManager& catalogue = items->Definitions();
  const auto* shop = catalogue.GetDefinition<ShopDefinition>("Shop.Main");
  // Without the check of `missing`, a gap of 0 would be covered by any pack.
  if (!shop || missing <= 0) return nullptr;
  OfferDefinition* smallest = nullptr;
  for (OfferDefinition* offer : catalogue.GetDefinitions<OfferDefinition>()) {
    const auto& owners = offer->offerOwnerDefinitionIds;
    if (offer->offeredDefinition != &resources->HardCurrency() || offer->offeredAmount < missing ||
        std::find(owners.begin(), owners.end(), shop->id) == owners.end())
      continue;
    // For a gap of 120 and packs of 100, 250 and 600 this ends at 250. Of equal packs the first
    // stays.
    if (!smallest || offer->offeredAmount < smallest->offeredAmount) smallest = offer;
  }
  if (!smallest) return nullptr;
  for (const StoreProduct& product : listings->GetAll()) {
    if (!product.isAvailable || product.id != smallest->paymentIdentifier) continue;
    const auto pack = offers->CreateSingle(smallest);
    pack->localizedPrice = product.localizedPriceText;
    return pack->state == OfferState::OK || pack->state == OfferState::RequiresPayment ? pack : nullptr;
  }
  return nullptr;
}

// Offers the pack in a popup. The player can buy it as long as the popup is open, even if the first purchase was given
// up meanwhile.
void DeficiencyMediator::Propose(std::shared_ptr<OfferItemContext> unpaid, const std::shared_ptr<OfferItem>& pack,
                                 Deficiency deficiency) {
  // The popup's closures share the entry, so it outlives its removal from `pending`.
  const Pending waiting = pending.emplace_back(std::make_shared<Deficiency>(std::move(deficiency)));
  const auto reject = [this, waiting] {
    // Closing the popup must not end an entry whose payment is under way; the store's answer does
    // that. Both SelectClose and ClosedCallback can get here, and the second finds nothing left to
    // take.
    const auto isMeant = [&](const Deficiency& each) { return &each == waiting.get() && !each.isBeingBought; };
    if (Take(isMeant)) waiting->ended(Outcome::Rejected);
  };
  const auto shown = std::make_shared<DeficiencyPopupContext>();
  shown->Offer = std::move(unpaid);
  shown->ResolveOffer = std::make_shared<OfferItemContext>(pack);
  shown->ResolveOffer->SelectOffer = [this, waiting] {
    // Set before the dispatch, since GiveUp only looks for entries being bought and an answer
    // could come while the signal is still being handled.
    waiting->isBeingBought = true;
    waiting->boughtAt = time->realSeconds;
    buy->Dispatch(*waiting->pack);
  };
  shown->IsTestStore = listings->IsTestStore();
  shown->SelectClose = reject;
  PopupContextParameters popup(shown, deficiencyPopup, deficiencyOrder);
  popup.ClosedCallback = [reject](const std::any&) { reject(); };
  createPopup->Dispatch(popup);
}

bool DeficiencyMediator::IsForgotten(const Deficiency& deficiency) const {
  // Bought at second 100, an entry still waits at 119 and is forgotten at 120.
  return deficiency.isBeingBought && time->realSeconds - deficiency.boughtAt >= longestAnswer;
}

DeficiencyMediator::Pending DeficiencyMediator::Take(const std::function<bool(const Deficiency&)>& isMeant) {
  const auto found =
      std::find_if(pending.begin(), pending.end(), [&isMeant](const Pending& each) { return isMeant(*each); });
  if (found == pending.end()) return nullptr;
  const Pending taken = *found;
  // Removal comes before the caller runs `ended`, whose callback could raise a new deficiency.
  pending.erase(found);
  return taken;
}

void DeficiencyMediator::GiveUp(const StoreProduct& product) {
  const auto isMeant = [&](const Deficiency& each) {
    // An entry for the same pack whose popup is merely open stays, as its purchase hasn't been
    // started.
    return each.isBeingBought && each.pack->paymentIdentifier == product.id;
  };
  if (const Pending unpaid = Take(isMeant)) unpaid->ended(Outcome::NotBought);
}

void DeficiencyMediator::EndAll() {
  // The list is emptied before the callbacks run, so entries that they add neither disturb the
  // loop nor get ended by it.
  for (const Pending& each : std::exchange(pending, {})) each->ended(Outcome::NotBought);
}
