#pragma once
#include <cstdint>

// The way to the platform's store.
class IInAppStoreAdapter {
 public:
  virtual ~IInAppStoreAdapter() = default;
  // In which a purchase began or ended, by GameTime's number. The store's dialog may have hidden the game meanwhile.
  virtual int64_t LastActivityFrame() const = 0;
};
