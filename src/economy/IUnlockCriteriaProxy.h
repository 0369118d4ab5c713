#pragma once

enum class UnlockCriteriaType;  // WorldDefinitions.h

// Tells whether a feature is open. To be told when it opens, use RegisterUnlockCriteriaSignal.
class IUnlockCriteriaProxy {
 public:
  virtual ~IUnlockCriteriaProxy() = default;
  // Returns true when the player meets the criteria of a feature, or when the feature has none.
  virtual bool IsUnlocked(UnlockCriteriaType type) const = 0;
};
