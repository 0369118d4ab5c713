#pragma once
#include <memory>
#include <string>
#include <vector>

#include "base/Signal.h"

class CargoTransporterManager;
class CargoTransporterModel;
class ISegment;
class OfferItem;
class SeaPortDefaultShipManager;
class SeaPortShipModel;

// The player has bought a level of a ship's speed.
struct ShipUpgradedSignal : Signal<SeaPortShipModel&> {};

// The player tapped offers on a locked port: its screen sells them.
struct OpenSeaPortSegmentUnlockScreenSignal : Signal<ISegment&, const std::vector<std::shared_ptr<OfferItem>>&> {};
// The player tapped ships or forklifts: the screen shows one of them, or without one sells the next. Ships come with a
// picture of them.
struct OpenSeaPortShipManagementScreenSignal
    : Signal<SeaPortDefaultShipManager&, SeaPortShipModel*, const std::string&> {};
struct OpenSeaPortForkliftManagementScreenSignal : Signal<CargoTransporterManager&, CargoTransporterModel*> {};
