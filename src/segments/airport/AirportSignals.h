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

// The player has bought an airplane, or a level of one's speed.
struct AirplanePurchasedSignal : Signal<const OfferDefinition&> {};
struct AirplaneUpgradedSignal : Signal<AirplaneModel&> {};

// The player tapped offers on a locked airport: its screen sells them.
struct OpenAirportSegmentUnlockScreenSignal : Signal<ISegment&, const std::vector<std::shared_ptr<OfferItem>>&> {};
// The player tapped vehicles or machines: the screen shows one of them, or without one sells the next. Some come with a
// picture of them.
struct OpenAirplanesManagementScreenSignal : Signal<AirplanesController&, AirplaneModel*, const std::string&> {};
struct OpenLiftersManagementScreenSignal : Signal<LiftersController&, LifterModel*, const std::string&> {};
struct OpenAirportTransporterManagementScreenSignal : Signal<CargoTransporterManager&, CargoTransporterModel*> {};
struct OpenCargoDeliveryCarManagementScreenSignal : Signal<CargoDeliveryCarModel&> {};
