/*
 * Keeps a single amount of money and settles purchases against it at once. Purchases with a price
 * go through the first TryPurchase, which takes the money and notes the context. Offers are only
 * answered by whether the purse holds anything; they take no money and leave no entry in
 * `purchases`.
 */
#pragma once
#include <string>
#include <vector>

#include "economy/IEconomyController.h"
#include "economy/PurchaseResult.h"

// An economy with one purse for all currencies: no boosters, no discounts, no questions.
struct StandInEconomy : IEconomyController {
  int64_t money = 0;
  std::vector<std::string> purchases;  // the contexts

  void AddMoney(int64_t amount, ResourceDefinition&) override { money += amount; }
  void OnMoneyGainedInPosition(int64_t value, Vector2, ResourceDefinition&, bool) override { money += value; }
  // The bonus is ignored: 3 pieces of cargo worth 5 each give 15.
  int64_t GetCargoValueModified(const CargoDeliverySignalParameters& cargo, SegmentType, CargoBonus) const override {
    return cargo.CargoValue * cargo.CargoCount;
  }

  int64_t GetFinalPrice(int64_t price, const ResourceDefinition*) const override { return price; }
  bool CanAfford(int64_t price, const ResourceDefinition*) const override { return price <= money; }
  bool CanAfford(const OfferDefinition&) const override { return money > 0; }

  // A price equal to the money is accepted: 100 from a purse of 100 leaves 0. A refused purchase
  // changes neither the money nor the list.
  bool TryPurchase(int64_t price, ResourceDefinition*, PurchaseType, std::string_view context) override {
    if (price > money) return false;
    money -= price;
    purchases.emplace_back(context);
    return true;
  }
  void TryPurchase(int64_t price, ResourceDefinition* currency, PurchaseType purchaseType, std::string_view context,
                   std::function<void(bool)> completed) override {
    // The callback runs before this function returns and has to be set, whereas the offer
    // overloads below accept an empty one.
    completed(TryPurchase(price, currency, purchaseType, context));
  }
  bool TryUpgradeTruck(TruckUpgradeType type, int level, const ITruckSegmentConfiguration& configuration,
                       ResourceDefinition* currency) override {
    return TryPurchase(GetUpgradePrice(type, level, configuration), currency, PurchaseType::UpgradeTruckSpeed,
                       ToName(type));
  }
  void TryPurchase(OfferDefinition&, PurchaseType, PurchaseCallback completed, const void*, bool) override {
    if (completed) completed({money > 0, nullptr, {}, {}, {}});
  }
  void TryPurchase(const std::shared_ptr<OfferItem>& offer, PurchaseType, PurchaseCallback completed, const void*,
                   bool) override {
    if (completed) completed({money > 0, offer, {}, {}, {}});
  }

  bool IsDeficiencyAvailable(const ResourceDefinition*) const override { return false; }
  // Nothing is offered to fill the gap. The answer just says whether the purse covers the fee, and
  // no money is taken.
  void ResolvePriceDeficiency(int64_t totalFee, ResourceDefinition*, std::function<void(bool)> completed) override {
    completed(totalFee <= money);
  }
  bool HasSpentAmount(Decimal, Decimal, int64_t) const override { return false; }
  void RemoveAllMoney(LocationType) override { money = 0; }
};
