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

// Cargo that has to be paid for.
struct CargoPayment {
  const CargoDeliverySignalParameters& cargo;
  MoneyGainType gainType;
  CargoBonus bonus;
};

// One source of income of a kind of traffic. Calls `pay` for each payment, as long as the returned connection lives.
using Income = std::function<Connection(std::function<void(const CargoPayment&)> pay)>;
// Pays for each cargo that `signal` reports. The signal must outlive the connection.
Income PaidBy(Signal<const CargoDeliverySignalParameters&>& signal, MoneyGainType gainType, CargoBonus bonus);

// Something that the player does with a kind of traffic, for quests to count. Calls `count` each time, as long as the
// returned connection lives. The signals behind it must outlive the connection.
template <class... Args>
using Deed = std::function<Connection(std::function<void(Args...)> count)>;
Deed<CargoType> EachCargoOf(Signal<const CargoDeliverySignalParameters&>& signal);

// The columns with the bonuses and upgrade prices of a kind's cargo levels.
struct CargoColumns {
  ISegmentSheets::Column valueBonus;
  ISegmentSheets::Column dragBonus;
  ISegmentSheets::Column upgradeCost;
  bool areByLocation = false;  // if false, the values of the generic location 0 apply everywhere
};

// Everything that the rest of the game has to know about a kind of traffic. The kind's module binds it beside its
// ISegment:
//
//   context.Bind<TrafficKind>(SegmentType::Airport).To<AirportTraffic>().AsSingleton();
//
// It is created before profile, configuration and items are available.
struct TrafficKind {
  std::vector<Income> incomes;
  Deed<CargoType> cargoPlacedByHand;
  Deed<const SegmentItem&> vehicleUpgraded;  // the segment of the upgraded vehicle
  const ISegmentSheets* sheets = nullptr;
  CargoColumns cargo;
  std::vector<ISegmentSheets::Column> unlockColumns;  // prices of everything for sale, with one level for each purchase
  int furtherUnlocks = 0;                             // a segment's purchases that have no column: a station's cranes
  std::vector<std::string_view> overlays;             // names of the canvases that float over its segments
  // Open the screens that sell the first lane or vehicle of a locked segment, and the next lane of an unlocked one.
  // `offers` are those that the player tapped over the segment.
  using OpenScreen = std::function<void(ISegment& segment, const std::vector<std::shared_ptr<OfferItem>>& offers)>;
  OpenScreen openUnlockScreen;
  OpenScreen openLaneShop;  // trucks and trains
};

// The kinds of traffic that the game has, by the type of their segments.
class TrafficKinds {
 public:
  const std::map<SegmentType, const TrafficKind*>& All() const;
  // Returns nullptr for buildings and parks.
  const TrafficKind* Find(SegmentType segmentType) const;

 private:
  Inject<Context> context;
  mutable std::map<SegmentType, const TrafficKind*> kinds;  // filled by the first call
};
