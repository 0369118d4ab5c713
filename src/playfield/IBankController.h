#pragma once

// The combined effect of the banks of all locations: they extend the time for which the crew earns money while the
// player is away.
class IBankController {
 public:
  virtual ~IBankController() = default;
  virtual bool IsBankEnabled() const = 0;
  // The factor by which the banks extend the longest absence that is paid. 1 without banks.
  virtual float GetBoostValue() const = 0;
  // The same factor if all banks were at their top levels.
  virtual float GetTotallyMaxIdleTimeBoost() const = 0;
};
