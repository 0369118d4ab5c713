/*
 * Declares the controller through which other code earns and spends the player's money. The public
 * methods fall into earning, pricing, buying and handling a lack of money, and they share a few
 * private steps: Credit for visible income, Spend for plain prices and Execute for offers. The
 * controller keeps no amounts of its own; apart from injected services it holds only the
 * connections to its income sources.
 */
#pragma once
#include "architecture/items/IItemManager.h"
#include "architecture/items/IOfferController.h"
#include "configuration/catalogue/BookingSignals.h"
#include "economy/EconomySignals.h"
#include "economy/IBoosterProxy.h"
#include "economy/IChargeModificationProxy.h"
#include "economy/IEconomyController.h"
#include "economy/IResourceProxy.h"
#include "economy/ISkillProvider.h"
#include "economy/PurchaseResult.h"
#include "engine/Clock.h"
#include "playfield/TrafficKind.h"
#include "playfield/cargo/ICargoManager.h"
#include "profile/IProfileController.h"
#include "profile/IProfileModel.h"

class EconomyController final : public IEconomyController {
 public:
  /* Call once, after the injected members are set. A second call would connect the income handlers
     again, and each payment would be credited twice. */
  void PostConstruct();

  /* Adds exactly this amount: no booster is applied and MoneyGained is not dispatched. */
  void AddMoney(int64_t amount, ResourceDefinition& currency) override;
  void OnMoneyGainedInPosition(int64_t value, Vector2 viewPosition, ResourceDefinition& currency, bool silent) override;
  int64_t GetCargoValueModified(const CargoDeliverySignalParameters& cargo, SegmentType segmentType,
                                CargoBonus bonus) const override;

  /* A null currency means the soft currency, here and in the other methods that take a price and a
     currency pointer, except the two about deficiency, where null is simply not the hard currency. */
  int64_t GetFinalPrice(int64_t price, const ResourceDefinition* currency) const override;
  bool CanAfford(int64_t price, const ResourceDefinition* currency) const override;
  bool CanAfford(const OfferDefinition& offer) const override;

  bool TryPurchase(int64_t price, ResourceDefinition* currency, PurchaseType purchaseType,
                   std::string_view context) override;
  /* The context is copied if the player has to be asked, so the caller's text may go away. The
     currency is kept as a pointer and must stay valid until the answer. */
  void TryPurchase(int64_t price, ResourceDefinition* currency, PurchaseType purchaseType, std::string_view context,
                   std::function<void(bool bought)> completed) override;
  bool TryUpgradeTruck(TruckUpgradeType type, int level, const ITruckSegmentConfiguration& configuration,
                       ResourceDefinition* currency) override;
  void TryPurchase(OfferDefinition& offer, PurchaseType purchaseType, PurchaseCallback completed, const void* owner,
                   bool enableHardCurrencyCheck) override;
  /* `completed` may be empty. It also runs when the player declines or the offer fails, so check
     the result. `owner` is only passed on to the listeners of OfferExecuted. */
  void TryPurchase(const std::shared_ptr<OfferItem>& offer, PurchaseType purchaseType, PurchaseCallback completed,
                   const void* owner, bool enableHardCurrencyCheck) override;

  bool IsDeficiencyAvailable(const ResourceDefinition* currency) const override;
  void ResolvePriceDeficiency(int64_t totalFee, ResourceDefinition* currency,
                              std::function<void(bool resolved)> completed) override;
  bool HasSpentAmount(Decimal minimum, Decimal maximum, int64_t period) const override;
  void RemoveAllMoney(LocationType locationType) override;

 private:
  void Credit(int64_t gain, ResourceDefinition& currency, Vector2 viewPosition, MoneyGainType gainType);
  int64_t ApplySkill(int64_t value, CargoType cargoType) const;

  /* Takes the unmodified price. Handing in the result of GetFinalPrice would apply a discount
     twice. */
  void Spend(int64_t amount, ResourceDefinition& currency, PurchaseType purchaseType, std::string_view context);
  void FinishPurchase();
  PurchaseResult Execute(const std::shared_ptr<OfferItem>& offer, PurchaseType purchaseType, const void* owner);

  Inject<IClock> clock;
  Inject<ICargoManager> cargoManager;
  Inject<IBoosterProxy> boosters;
  Inject<ISkillProvider> skills;
  Inject<IResourceProxy> resources;
  Inject<IChargeModificationProxy> chargeModifications;
  Inject<IItemManager> items;
  Inject<IOfferController> offers;
  Inject<IProfileController> profileController;
  Inject<IProfileModel> profile;
  Inject<IEconomySignals> signals;

  Inject<TrafficKinds> traffic;
  /* These handlers capture `this`, so they must not outlive the controller. */
  Connections incomes;

  Inject<BookItemSignal> book;
  Inject<DebitItemSignal> debit;
  Inject<ItemsStockChangedSignal> stockChanged;
  Inject<OpenUseResourcePopupSignal> confirmOffer;
  Inject<OpenUseResourceNonOfferPopupSignal> confirmSpending;
  Inject<ResolvePriceDeficiencySignal> resolveDeficiency;
};
