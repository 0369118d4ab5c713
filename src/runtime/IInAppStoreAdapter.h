#pragma once
#include <cstdint>

struct StoreProduct;

enum class InAppStoreAdapterState { None = -1, Initializing, Initialized, InitializationFailed };

// The way to the platform's store.
class IInAppStoreAdapter {
 public:
  virtual ~IInAppStoreAdapter() = default;
  virtual InAppStoreAdapterState State() const = 0;
  // Returns the number (GameTime) of the frame in which a purchase last began or ended. The store's dialog may have
  // hidden the game in between.
  virtual int64_t LastActivityFrame() const = 0;
  // InAppPurchaseStateSignal reports the result.
  virtual void Purchase(const StoreProduct& product) = 0;
};
