#pragma once
#include "base/Signal.h"

class DroneManager;
class IDroneModel;

// The player has bought a drone, at the location with this index, or a level of a drone.
struct DronePurchasedSignal : Signal<int> {};
struct DroneUpgradedSignal : Signal<IDroneModel&> {};

// The player tapped a landing pad: its screen opens.
struct OpenDroneUpgradeScreenSignal : Signal<DroneManager&> {};
