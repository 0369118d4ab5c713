#pragma once
#include <cstdint>

struct StoreProduct;

enum class InAppStoreAdapterState { None = -1, Initializing, Initialized, InitializationFailed };

// The way to the platform's store.
class IInAppStoreAdapter {
 public:
  virtual ~IInAppStoreAdapter() = default;
  virtual InAppStoreAdapterState State() const = 0;
  // In which a purchase began or ended, by GameTime's number. The store's dialog may have hidden the game meanwhile.
  virtual int64_t LastActivityFrame() const = 0;
  // What comes of it is told by InAppPurchaseStateSignal.
  virtual void Purchase(const StoreProduct& product) = 0;
};
