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

// The player has bought a speed level for a ship.
struct ShipUpgradedSignal : Signal<SeaPortShipModel&> {};

// The player tapped the offers on a locked port. Opens the screen that sells them.
struct OpenSeaPortSegmentUnlockScreenSignal : Signal<ISegment&, const std::vector<std::shared_ptr<OfferItem>>&> {};
// The player tapped ships or forklifts. Opens the screen of the given one, or the sale of the next one when the pointer
// is null. The string is the picture to show.
struct OpenSeaPortShipManagementScreenSignal
    : Signal<SeaPortDefaultShipManager&, SeaPortShipModel*, const std::string&> {};
struct OpenSeaPortForkliftManagementScreenSignal : Signal<CargoTransporterManager&, CargoTransporterModel*> {};
