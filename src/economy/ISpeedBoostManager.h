#pragma once

// A boost that speeds up all vehicles and machines of the location on screen for some minutes.
class ISpeedBoost {
 public:
  virtual ~ISpeedBoost() = default;

  virtual bool IsSpeedBoosted() const = 0;
  virtual float SpeedBoostSecondsLeft() const = 0;
  // After a free boost the next one has to wait for so long.
  virtual float BoostInactivitySecondsLeft() const = 0;
  bool IsBoostInactive() const { return BoostInactivitySecondsLeft() > 0; }
  // While the game is suspended no such wait begins.
  virtual void SetDurationTimerSuspended(bool isSuspended) = 0;

  // What the player is promised.
  virtual float Multiplier() const = 0;
  virtual float SpeedBoostDurationInSeconds() const = 0;
  // Whether a bird flies by to offer it.
  virtual bool IsRainbowBirdEnabled() const = 0;

  // What it changes while it runs, as the sheets say for the location: any of these can be 0, see BoostFactor.
  virtual float TruckBoost() const = 0;         // factor on the speed into and out of the parking slot
  virtual float TruckDeliveryTime() const = 0;  // seconds that a truck stays away
  virtual float TrainDeliveryFactor() const = 0;
  virtual float ShipDurationFactor() const = 0;
  virtual float CargoFactor() const = 0;
  virtual float DroneSpeed() const = 0;
};

// A factor that the sheets leave out changes nothing.
inline float BoostFactor(float ofSheets) { return ofSheets > 0 ? ofSheets : 1; }

// The boost of the bird that flies by.
class ISpeedBoostManager : public ISpeedBoost {};
