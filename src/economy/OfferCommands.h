#pragma once
#include "architecture/items/IOfferController.h"
#include "economy/EconomySignals.h"
#include "economy/IEconomyController.h"
#include "economy/IResourceProxy.h"

// Carries out an offer. A player who lacks the money can buy some first. Offers that should not be bought by mistake
// must be confirmed. The command stays alive until the player answers.
class EconomyExecuteOfferItemCommand {
 public:
  void Execute(const std::shared_ptr<OfferItem>& offer, const void* owner, PurchaseType purchaseType,
               const OfferExecutedCallback& callback, CommandToken token);

 private:
  bool NeedsConfirmation(const OfferItem& offer, bool isTakenAgain) const;

  Inject<IEconomyController> economy;
  Inject<IOfferController> offers;
  Inject<IResourceProxy> resources;
  Inject<OpenUseResourcePopupSignal> confirm;
  Inject<ResolveOfferDeficiencySignal> resolveDeficiency;
};

class EconomyExecuteOfferDefinitionCommand {
 public:
  void Execute(OfferDefinition* offer, const void* owner, PurchaseType purchaseType,
               const OfferExecutedCallback& callback);

 private:
  Inject<IEconomyController> economy;
};
