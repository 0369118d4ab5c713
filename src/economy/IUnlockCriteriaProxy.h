#pragma once

enum class UnlockCriteriaType;  // WorldDefinitions.h

// Tells whether a feature is open. UnlockCriteriaSignals.h has who wants to know as soon as it is.
class IUnlockCriteriaProxy {
 public:
  virtual ~IUnlockCriteriaProxy() = default;
  // Also for a feature without criteria.
  virtual bool IsUnlocked(UnlockCriteriaType type) const = 0;
};
