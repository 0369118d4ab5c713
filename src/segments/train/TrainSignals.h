#pragma once
#include <memory>
#include <vector>

#include "base/Signal.h"
#include "states/EconomyTypes.h"

class ISegment;
class ITrainManager;
class OfferItem;
class TrainModel;

// The player bought a train. Arguments: the location's index, and the offer.
struct TrainPurchasedSignal : Signal<int, const OfferItem&> {};
// A station has got a new train. Arguments: the station's index among those of its location, the number of its trains,
// and the location's index. Not sent while a station is restored.
struct TrainCountChangedSignal : Signal<int, int, int> {};
// A level of a train was bought.
struct TrainUpgradedSignal : Signal<TruckUpgradeType, TrainModel&> {};

// The player tapped a station. Opens its screen with the given train. When the pointer is null, the flag decides: true
// shows the next train to buy, false something that the player can afford.
struct OpenTrainManagementScreenSignal : Signal<ITrainManager&, TrainModel*, bool> {};
// The player tapped the offers on a locked station. Opens the screen that sells them.
struct OpenTrainSegmentUnlockScreenSignal : Signal<ISegment&, const std::vector<std::shared_ptr<OfferItem>>&> {};
