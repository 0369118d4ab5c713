#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string_view>

#include "engine/Decimal.h"
#include "engine/Geometry.h"
#include "playfield/cargo/CargoSignals.h"
#include "states/EconomyTypes.h"

// Declared here, since only trucks need the definition with its columns.
template <class T>
class ISegmentConfiguration;
enum class TruckSegmentConfigType;
using ITruckSegmentConfiguration = ISegmentConfiguration<TruckSegmentConfigType>;

class OfferDefinition;
class OfferItem;
class ResourceDefinition;
struct PurchaseResult;

// Pays the player, and takes the money for purchases. Deliveries and drops by hand are paid by their signals, see
// DeliverySignals.h. Callers pass prices as the sheets have them; the controller subtracts running discounts. A null
// currency means the soft currency.
class IEconomyController {
 public:
  virtual ~IEconomyController() = default;

  // ---- Earning

  // Adds exactly this amount, without boosters and without showing it.
  virtual void AddMoney(int64_t amount, ResourceDefinition& currency) = 0;
  // Adds the value multiplied by the running boosters. Shows it at `viewPosition` on the playfield unless `silent`.
  virtual void OnMoneyGainedInPosition(int64_t value, Vector2 viewPosition, ResourceDefinition& currency,
                                       bool silent) = 0;
  // Returns the cargo's value with the bonus of its kind and the player's skills, but without boosters.
  virtual int64_t GetCargoValueModified(const CargoDeliverySignalParameters& cargo, SegmentType segmentType,
                                        CargoBonus bonus = CargoBonus::Delivery) const = 0;

  // ---- Prices

  // Returns the price after the running discounts.
  virtual int64_t GetFinalPrice(int64_t price, const ResourceDefinition* currency = nullptr) const = 0;
  virtual bool CanAfford(int64_t price, const ResourceDefinition* currency = nullptr) const = 0;
  // Returns true when the player can pay all charges of the offer at their full price, without discounts.
  virtual bool CanAfford(const OfferDefinition& offer) const = 0;

  static int64_t GetUpgradePrice(TruckUpgradeType type, int level, const ITruckSegmentConfiguration& configuration);
  bool CanAffordUpgrade(TruckUpgradeType type, int level, const ITruckSegmentConfiguration& configuration,
                        const ResourceDefinition* currency = nullptr) const {
    return CanAfford(GetUpgradePrice(type, level, configuration), currency);
  }

  // ---- Buying. `context` names what was bought, for reports.

  // Pays at once and never asks the player. Returns false when the player can't afford the price.
  virtual bool TryPurchase(int64_t price, ResourceDefinition* currency, PurchaseType purchaseType,
                           std::string_view context) = 0;
  // Asks the player before spending hard currency. `completed` can be called much later or never, so it should hold
  // only weak references to objects that may be destroyed before.
  virtual void TryPurchase(int64_t price, ResourceDefinition* currency, PurchaseType purchaseType,
                           std::string_view context, std::function<void(bool bought)> completed) = 0;
  // Pays for the next level of a truck's speed or cargo. The caller raises the level, and then saves.
  virtual bool TryUpgradeTruck(TruckUpgradeType type, int level, const ITruckSegmentConfiguration& configuration,
                               ResourceDefinition* currency = nullptr) = 0;

  // Buy an offer. `owner` tells listeners of OfferExecuted who bought it. With `enableHardCurrencyCheck` the player is
  // asked before an offer that costs hard currency is bought.
  using PurchaseCallback = std::function<void(const PurchaseResult& result)>;  // may be empty
  virtual void TryPurchase(OfferDefinition& offer, PurchaseType purchaseType, PurchaseCallback completed,
                           const void* owner, bool enableHardCurrencyCheck) = 0;
  virtual void TryPurchase(const std::shared_ptr<OfferItem>& offer, PurchaseType purchaseType,
                           PurchaseCallback completed, const void* owner, bool enableHardCurrencyCheck) = 0;

  // ---- Lacking money

  // Returns true for currencies that the player can buy when some is missing: only the hard currency.
  virtual bool IsDeficiencyAvailable(const ResourceDefinition* currency) const = 0;
  // Calls back with true when the player can afford the fee now, or after buying what is missing.
  virtual void ResolvePriceDeficiency(int64_t totalFee, ResourceDefinition* currency,
                                      std::function<void(bool resolved)> completed) = 0;

  // ---- Others

  // Returns true when the player's purchases in the store cost at least `minimum` in all, but no more than `maximum`
  // within the last `period`. False without any purchase, and while the profile is younger than the period. In US
  // dollars and ticks.
  virtual bool HasSpentAmount(Decimal minimum, Decimal maximum, int64_t period) const = 0;
  // For developers: takes all money of a location type.
  virtual void RemoveAllMoney(LocationType locationType) = 0;
};
