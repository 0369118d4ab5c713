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
  std::string id;       // the catalogue's
  std::string storeId;  // the store's own
  ProductKind kind = ProductKind::Consumable;
  bool isAvailable = false;
  Decimal localizedPrice;
  std::string localizedPriceText;
  std::string isoCurrencyCode;
  std::string receipt;  // of something the player owns; empty otherwise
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

// The platform's shop for real money. Every answer comes in a later frame.
class IStore {
 public:
  struct Registration {
    std::string id;
    ProductKind kind;
    std::string storeId;
  };
  virtual ~IStore() = default;

  // Nobody pays anything there.
  virtual bool IsTestStore() const { return false; }

  // Answered once, by one of the two.
  virtual void Initialize(std::vector<Registration> products) = 0;
  Signal<> Initialized;
  Signal<StoreInitializationFailure> InitializationFailed;

  virtual const std::vector<StoreProduct>& Products() const = 0;
  virtual const StoreProduct* Find(const std::string& id) const = 0;
  // Nothing for products that are no owned subscription.
  virtual std::optional<SubscriptionInformation> GetSubscription(const std::string& id) const = 0;

  // Answered once, by one of the two.
  virtual void Purchase(const std::string& id) = 0;
  Signal<const StoreProduct&, PurchaseFailureReason> PurchaseFailed;
  // Paid, and to be granted now. Comes again at the next start until the transaction is confirmed.
  Signal<const StoreProduct&, const std::string& /*transaction*/> Paid;
  // The save that holds the goods is written.
  virtual void Confirm(const std::string& transaction) = 0;

  // Purchases of earlier runs are held back until the player's items exist.
  virtual void StartDeliveries() = 0;

  // Some stores tell of purchases that were made on another device only when they are asked. What they find is
  // reported as Paid, and then whether they could look.
  virtual bool CanRestore() const { return false; }
  virtual void Restore() {}
  Signal<bool> Restored;
};
