/*
 * Implements a boost manager with factors that a test sets. The manager's interface is a template
 * parameter, so the same code serves for each kind of boost whose interface has these methods.
 */
#pragma once
#include "economy/IRainbowBoostManager.h"

// A speed boost that tests switch on and off.
template <class Manager>
struct StandInSpeedBoost final : Manager {
  // Switches only the answer of IsSpeedBoosted. The factors below are returned even while this is
  // false, so code that uses them must ask first.
  bool isOn = false;
  float truckBoost = 1;
  float truckDeliveryTime = 1;
  float trainDeliveryFactor = 1;
  float shipDurationFactor = 1;
  bool IsSpeedBoosted() const override { return isOn; }
  float SpeedBoostSecondsLeft() const override { return 0; }
  float BoostInactivitySecondsLeft() const override { return 0; }
  void SetDurationTimerSuspended(bool) override {}
  float Multiplier() const override { return 1; }
  float SpeedBoostDurationInSeconds() const override { return 0; }
  bool IsRainbowBirdEnabled() const override { return false; }
  float TruckBoost() const override { return truckBoost; }
  float TruckDeliveryTime() const override { return truckDeliveryTime; }
  float TrainDeliveryFactor() const override { return trainDeliveryFactor; }
  float ShipDurationFactor() const override { return shipDurationFactor; }
  float CargoFactor() const override { return 1; }
  float DroneSpeed() const override { return 1; }
};
