#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "base/Signal.h"
#include "engine/DateTimeOffset.h"
#include "engine/Decimal.h"

enum class ProductKind { Consumable, NonConsumable, Subscription };

struct StoreProduct {
  std::string id;       // in the catalogue
  std::string storeId;  // in the store
  ProductKind kind = ProductKind::Consumable;
  bool isAvailable = false;
  Decimal localizedPrice;
  std::string localizedPriceText;
  std::string isoCurrencyCode;
  std::string receipt;  // empty unless the player owns the product
};

enum class StoreAnswer { No, Yes, Unsupported };
struct SubscriptionInformation {
  std::string productId;
  StoreAnswer isExpired = StoreAnswer::Unsupported;
  StoreAnswer isAutoRenewing = StoreAnswer::Unsupported;
  StoreAnswer isCancelled = StoreAnswer::Unsupported;
  int64_t periodSeconds = 0;
  DateTimeOffset purchaseDate;
  DateTimeOffset expireDate;
};

enum class StoreInitializationFailure { PurchasingUnavailable, NoProductsAvailable, AppNotKnown };
enum class PurchaseFailureReason { PurchasingUnavailable, ProductUnavailable, UserCancelled, PaymentDeclined, Unknown };

// The platform's shop for real money. All its signals come in a later frame.
class IStore {
 public:
  struct Registration {
    std::string id;
    ProductKind kind;
    std::string storeId;
  };
  virtual ~IStore() = default;

  // Returns true for a store in which nobody pays.
  virtual bool IsTestStore() const { return false; }

  // Leads to Initialized or InitializationFailed, once.
  virtual void Initialize(std::vector<Registration> products) = 0;
  Signal<> Initialized;
  Signal<StoreInitializationFailure> InitializationFailed;

  virtual const std::vector<StoreProduct>& Products() const = 0;
  virtual const StoreProduct* Find(const std::string& id) const = 0;
  // Returns nullopt when the player has no such subscription. A subscription that is returned may have expired.
  virtual std::optional<SubscriptionInformation> GetSubscription(const std::string& id) const = 0;

  // Leads to PurchaseFailed or Paid, once.
  virtual void Purchase(const std::string& id) = 0;
  Signal<const StoreProduct&, PurchaseFailureReason> PurchaseFailed;
  // The product is paid, and must be granted now. Comes again at the next start until the transaction is confirmed.
  Signal<const StoreProduct&, const std::string& /*transaction*/> Paid;
  // Must be called when the save that holds the goods is written.
  virtual void Confirm(const std::string& transaction) = 0;

  // Must be called when the player's items exist. Until then, Paid is held back.
  virtual void StartDeliveries() = 0;

  // Some stores report purchases from other devices only on request. Restore leads to Paid for each purchase that is
  // found, and then to Restored: true when the store could look.
  virtual bool CanRestore() const { return false; }
  virtual void Restore() {}
  Signal<bool> Restored;
};
