#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string_view>

#include "engine/Decimal.h"
#include "engine/Geometry.h"
#include "playfield/cargo/CargoSignals.h"
#include "states/EconomyTypes.h"

// Only trucks need to know the columns.
template <class T>
class ISegmentConfiguration;
enum class TruckSegmentConfigType;
using ITruckSegmentConfiguration = ISegmentConfiguration<TruckSegmentConfigType>;

class OfferDefinition;
class OfferItem;
class ResourceDefinition;
struct PurchaseResult;

// The player's money: all that is earned and spent goes through it. Deliveries and drops by hand are paid by their
// signals, see DeliverySignals.h. Prices are those of the sheets; the running discounts come off in here. Where no
// currency is named, the soft one is meant.
class IEconomyController {
 public:
  virtual ~IEconomyController() = default;

  // ---- Earning

  // As it is: no boosters, and nothing to see.
  virtual void AddMoney(int64_t amount, ResourceDefinition& currency) = 0;
  // With the running boosters. Shown at the place on the playfield, unless it is silent.
  virtual void OnMoneyGainedInPosition(int64_t value, Vector2 viewPosition, ResourceDefinition& currency,
                                       bool silent) = 0;
  // What cargo brings with its kind's bonus and the skills. Running boosters come on top.
  virtual int64_t GetCargoValueModified(const CargoDeliverySignalParameters& cargo, SegmentType segmentType,
                                        CargoBonus bonus = CargoBonus::Delivery) const = 0;

  // ---- Prices

  // What the player really pays.
  virtual int64_t GetFinalPrice(int64_t price, const ResourceDefinition* currency = nullptr) const = 0;
  virtual bool CanAfford(int64_t price, const ResourceDefinition* currency = nullptr) const = 0;
  // All charges of an offer at their full price.
  virtual bool CanAfford(const OfferDefinition& offer) const = 0;

  static int64_t GetUpgradePrice(TruckUpgradeType type, int level, const ITruckSegmentConfiguration& configuration);
  bool CanAffordUpgrade(TruckUpgradeType type, int level, const ITruckSegmentConfiguration& configuration,
                        const ResourceDefinition* currency = nullptr) const {
    return CanAfford(GetUpgradePrice(type, level, configuration), currency);
  }

  // ---- Buying. `context` names what was bought, for reports.

  // At once and without a question, whatever the currency. False when the player can't afford it.
  virtual bool TryPurchase(int64_t price, ResourceDefinition* currency, PurchaseType purchaseType,
                           std::string_view context) = 0;
  // Asks before it spends hard currency. The answer can come much later, or never: hold weakly what may be gone by
  // then.
  virtual void TryPurchase(int64_t price, ResourceDefinition* currency, PurchaseType purchaseType,
                           std::string_view context, std::function<void(bool bought)> completed) = 0;
  // The next level of a truck's speed or cargo. The caller saves, when the level has risen.
  virtual bool TryUpgradeTruck(TruckUpgradeType type, int level, const ITruckSegmentConfiguration& configuration,
                               ResourceDefinition* currency = nullptr) = 0;

  // Offers. `owner` tells listeners of OfferExecuted who bought. With the check, an offer that costs hard currency is
  // confirmed by the player first.
  using PurchaseCallback = std::function<void(const PurchaseResult& result)>;  // may be empty
  virtual void TryPurchase(OfferDefinition& offer, PurchaseType purchaseType, PurchaseCallback completed,
                           const void* owner, bool enableHardCurrencyCheck) = 0;
  virtual void TryPurchase(const std::shared_ptr<OfferItem>& offer, PurchaseType purchaseType,
                           PurchaseCallback completed, const void* owner, bool enableHardCurrencyCheck) = 0;

  // ---- Lacking money

  // Only hard currency can be bought.
  virtual bool IsDeficiencyAvailable(const ResourceDefinition* currency) const = 0;
  // Calls back with true when the player can afford the fee now, or after buying what is missing.
  virtual void ResolvePriceDeficiency(int64_t totalFee, ResourceDefinition* currency,
                                      std::function<void(bool resolved)> completed) = 0;

  // ---- Others

  // Whether a player of longer than the period has bought for at least `minimum` in all, and for no more than `maximum`
  // within the last period. In US dollars and ticks.
  virtual bool HasSpentAmount(Decimal minimum, Decimal maximum, int64_t period) const = 0;
  // For developers: takes all money of a location type.
  virtual void RemoveAllMoney(LocationType locationType) = 0;
};
