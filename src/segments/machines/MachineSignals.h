#pragma once
#include "base/Signal.h"

class IConveyorManager;
class ICraneModel;
class IUpgradeableConveyorEntity;

// The player has bought a crane, or a speed level of a crane or belt.
struct CranePurchasedSignal : Signal<> {};
struct CraneUpgradedSignal : Signal<ICraneModel&> {};
struct ConveyorUpgradedSignal : Signal<IConveyorManager&> {};

// The player tapped a machine: its screen opens.
struct OpenCraneUpgradeScreenSignal : Signal<ICraneModel&> {};
struct OpenConveyorUpgradeScreenSignal : Signal<IUpgradeableConveyorEntity&> {};
