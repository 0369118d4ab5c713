#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string_view>
#include <vector>

#include "base/Context.h"
#include "configuration/ISegmentConfiguration.h"
#include "playfield/cargo/CargoSignals.h"
#include "states/EconomyTypes.h"

class ISegment;
class OfferItem;
class SegmentItem;

// Cargo that is due to be paid.
struct CargoPayment {
  const CargoDeliverySignalParameters& cargo;
  MoneyGainType gainType;
  CargoBonus bonus;
};

// A way in which a kind of traffic earns: reports each payment, for as long as the connection lives.
using Income = std::function<Connection(std::function<void(const CargoPayment&)> pay)>;
// Everything that the signal tells of is paid. It must outlive the connection.
Income PaidBy(Signal<const CargoDeliverySignalParameters&>& signal, MoneyGainType gainType, CargoBonus bonus);

// Something that players do with a kind of traffic, and quests count: reports each time, for as long as the connection
// lives. The signals must outlive it, too.
template <class... Args>
using Deed = std::function<Connection(std::function<void(Args...)> count)>;
Deed<CargoType> EachCargoOf(Signal<const CargoDeliverySignalParameters&>& signal);

// Where a kind's sheets say what a level of its cargo brings, and costs.
struct CargoColumns {
  ISegmentSheets::Column valueBonus;
  ISegmentSheets::Column dragBonus;
  ISegmentSheets::Column upgradeCost;
  bool areByLocation = false;  // otherwise those of the generic location 0 hold everywhere
};

// What the rest of the game has to know about a kind of traffic. The kind's module binds it beside its ISegment:
//
//   context.Bind<TrafficKind>(SegmentType::Airport).To<AirportTraffic>().AsSingleton();
//
// It is made before profile, configuration and items are there.
struct TrafficKind {
  std::vector<Income> incomes;
  Deed<CargoType> cargoPlacedByHand;
  Deed<const SegmentItem&> vehicleUpgraded;  // the segment of the vehicle that has a level more
  const ISegmentSheets* sheets = nullptr;
  CargoColumns cargo;
  std::vector<ISegmentSheets::Column> unlockColumns;  // the prices of all that it sells: a level for each
  int furtherUnlocks = 0;                             // of a segment, besides those: a station's two cranes
  std::vector<std::string_view> overlays;             // canvases over its segments
  // Sell what unlocks a segment, and the next lane of an unlocked one: the player tapped these offers over it.
  using OpenScreen = std::function<void(ISegment& segment, const std::vector<std::shared_ptr<OfferItem>>& offers)>;
  OpenScreen openUnlockScreen;
  OpenScreen openLaneShop;  // trucks and trains
};

// The kinds of traffic that the game has, by the type of their segments.
class TrafficKinds {
 public:
  const std::map<SegmentType, const TrafficKind*>& All() const;
  // None for buildings.
  const TrafficKind* Find(SegmentType segmentType) const;

 private:
  Inject<Context> context;
  mutable std::map<SegmentType, const TrafficKind*> kinds;  // from the first question on
};
