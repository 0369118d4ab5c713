#pragma once
#include <memory>
#include <vector>

#include "base/Signal.h"
#include "states/EconomyTypes.h"

class ISegment;
class ITrainManager;
class OfferItem;
class TrainModel;

// The player bought a train: the location's index, and the offer.
struct TrainPurchasedSignal : Signal<int, const OfferItem&> {};
// A station has got a train: the station's index among those of its location, how many trains it has now, and the
// location's index. Not while it is restored.
struct TrainCountChangedSignal : Signal<int, int, int> {};
// A level of a train was bought.
struct TrainUpgradedSignal : Signal<TruckUpgradeType, TrainModel&> {};

// The player tapped a station: its screen opens, with the train that stands there, or with the next one to buy.
struct OpenTrainManagementScreenSignal : Signal<ITrainManager&, TrainModel*> {};
// The player tapped offers on a locked station: its screen sells them.
struct OpenTrainSegmentUnlockScreenSignal : Signal<ISegment&, const std::vector<std::shared_ptr<OfferItem>>&> {};
