#pragma once

// A boost that speeds up all vehicles and machines of the location on screen for some minutes.
class ISpeedBoost {
 public:
  virtual ~ISpeedBoost() = default;

  virtual bool IsSpeedBoosted() const = 0;
  virtual float SpeedBoostSecondsLeft() const = 0;
  // Returns the seconds until the next free boost can start.
  virtual float BoostInactivitySecondsLeft() const = 0;
  bool IsBoostInactive() const { return BoostInactivitySecondsLeft() > 0; }
  // While suspended, the end of a boost isn't noticed: the wait for the next free boost begins later.
  virtual void SetDurationTimerSuspended(bool isSuspended) = 0;

  // The multiplier and duration that the player is shown.
  virtual float Multiplier() const = 0;
  virtual float SpeedBoostDurationInSeconds() const = 0;
  // Returns true when a bird flies by to offer this boost.
  virtual bool IsRainbowBirdEnabled() const = 0;

  // The boost's effects while it runs, from the location's row of the sheets. Any of these can be 0, see BoostFactor.
  virtual float TruckBoost() const = 0;         // factor on the speed into and out of the parking slot
  virtual float TruckDeliveryTime() const = 0;  // seconds that a truck stays away
  virtual float TrainDeliveryFactor() const = 0;
  virtual float ShipDurationFactor() const = 0;
  virtual float CargoFactor() const = 0;
  virtual float DroneSpeed() const = 0;
};

// Returns a factor of the sheets, or 1 when the sheets leave it out (0).
inline float BoostFactor(float ofSheets) { return ofSheets > 0 ? ofSheets : 1; }

// The boost of the bird that flies by.
class ISpeedBoostManager : public ISpeedBoost {};
