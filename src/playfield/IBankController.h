#pragma once

// What the banks of all locations do together: with them the crew earns longer while the player is away.
class IBankController {
 public:
  virtual ~IBankController() = default;
  virtual bool IsBankEnabled() const = 0;
  // What they make of the longest absence that is paid: 1 without any.
  virtual float GetBoostValue() const = 0;
  // The same with all of them at their top levels.
  virtual float GetTotallyMaxIdleTimeBoost() const = 0;
};
