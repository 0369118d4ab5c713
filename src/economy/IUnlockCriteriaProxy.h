#pragma once

enum class UnlockCriteriaType;  // WorldDefinitions.h

// Tells whether a feature is open. To be told when it opens, use RegisterUnlockCriteriaSignal.
class IUnlockCriteriaProxy {
 public:
  virtual ~IUnlockCriteriaProxy() = default;
  // Also returns true for a feature without criteria.
  virtual bool IsUnlocked(UnlockCriteriaType type) const = 0;
};
