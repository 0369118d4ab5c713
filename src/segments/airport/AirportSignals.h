#pragma once
#include <memory>
#include <string>
#include <vector>

#include "base/Signal.h"

class AirplaneModel;
class AirplanesController;
class CargoDeliveryCarModel;
class CargoTransporterManager;
class CargoTransporterModel;
class ISegment;
class LifterModel;
class LiftersController;
class OfferDefinition;
class OfferItem;

// The player has bought an airplane, or a speed level for an airplane.
struct AirplanePurchasedSignal : Signal<const OfferDefinition&> {};
struct AirplaneUpgradedSignal : Signal<AirplaneModel&> {};

// The player tapped the offers on a locked airport. Opens the screen that sells them.
struct OpenAirportSegmentUnlockScreenSignal : Signal<ISegment&, const std::vector<std::shared_ptr<OfferItem>>&> {};
// The player tapped vehicles or machines. Opens the screen of the given one, or the sale of the next one when the
// pointer is null. The string is the picture to show.
struct OpenAirplanesManagementScreenSignal : Signal<AirplanesController&, AirplaneModel*, const std::string&> {};
struct OpenLiftersManagementScreenSignal : Signal<LiftersController&, LifterModel*, const std::string&> {};
struct OpenAirportTransporterManagementScreenSignal : Signal<CargoTransporterManager&, CargoTransporterModel*> {};
struct OpenCargoDeliveryCarManagementScreenSignal : Signal<CargoDeliveryCarModel&> {};
