/*
 * Turns a request to take an offer into a purchase by the economy controller. An offer item is
 * refreshed first; if the balance is then too low, the deficiency signal takes over, otherwise the
 * purchase runs at once or after a confirmation. An offer definition is bought directly, without
 * these steps.
 */
#include "economy/OfferCommands.h"

#include "architecture/items/Entities.h"
#include "architecture/items/OfferHelper.h"
#include "economy/PurchaseResult.h"

namespace {

IEconomyController::PurchaseCallback Report(const void* owner, PurchaseType purchaseType,
                                            const OfferExecutedCallback& callback) {
  if (!callback) return {};
  // The callback, the owner and the type are captured by copy, so the result can be reported after
  // Execute has returned.
  return [=](const PurchaseResult& result) {
    callback({result.offerItem, owner, result.BookedItems, result.ExecutedUpfrontRewardItems, purchaseType});
  };
}

}  // namespace

void EconomyExecuteOfferItemCommand::Execute(const std::shared_ptr<OfferItem>& offer, const void* owner,
                                             PurchaseType purchaseType, const OfferExecutedCallback& callback,
                                             CommandToken token) {
  // Must be read before the refresh, which may replace the state.
  const bool isTakenAgain = offer->state == OfferState::Booked || offer->state == OfferState::Purchased;
  offers->Refresh(*offer);
  if (offer->state == OfferState::NoChargeBalance) {
    resolveDeficiency->Dispatch(offer, owner, [=](bool resolved, const EconomyOfferExecutedSignalParams& executed) {
      if (resolved && callback) callback({offer, owner, executed.BookedItems, executed.ExecutedRewards, purchaseType});
    });
    return;
  }
  // The closure uses the command's members, so it also holds the token that keeps the command
  // alive.
  const auto purchase = [=, this, keepAlive = std::move(token)](bool confirmed) {
    if (confirmed) economy->TryPurchase(offer, purchaseType, Report(owner, purchaseType, callback), owner, false);
  };
  if (NeedsConfirmation(*offer, isTakenAgain))
    confirm->Dispatch(offer, purchase);
  else
    purchase(true);
}

bool EconomyExecuteOfferItemCommand::NeedsConfirmation(const OfferItem& offer, bool isTakenAgain) const {
  // Hard currency comes first, so spending it is confirmed even when the offer is taken again.
  if (OfferHelper::IsHardCurrencyChargeOffer(offer)) return true;
  if (isTakenAgain) return false;
  const DefinitionBase* offered = offer.Definition()->offeredDefinition;
  const auto* entity = dynamic_cast<const EntityDefinition*>(offered);
  return offered == &resources->Breakthroughs() || (entity && entity->GetEntityComponent<BoosterComponentDefinition>());
}

void EconomyExecuteOfferDefinitionCommand::Execute(OfferDefinition* offer, const void* owner, PurchaseType purchaseType,
                                                   const OfferExecutedCallback& callback) {
  economy->TryPurchase(*offer, purchaseType, Report(owner, purchaseType, callback), owner, false);
}
