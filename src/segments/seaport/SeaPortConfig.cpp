/*
 * Wires sea ports into the game. Configure registers the view components and binds the segment,
 * its mediator and its helpers, those shared by several segment kinds under the key
 * SegmentType::SeaPort. SeaPortTraffic translates the port's signals, catalogue columns and
 * overlay names into the fields of TrafficKind, so code that knows only that base can deal with
 * ports.
 */
#include "segments/seaport/SeaPortConfig.h"

#include "configuration/ISeaPortSegmentConfiguration.h"
#include "playfield/DeliverySignals.h"
#include "playfield/TrafficKind.h"
#include "segments/seaport/RailCraneView.h"
#include "segments/seaport/SeaPortSegment.h"
#include "segments/seaport/SeaPortSegmentViewMediator.h"

namespace {

// PostConstruct reads the injected members declared below it, so it can run only after injection.
struct SeaPortTraffic final : TrafficKind {
  void PostConstruct() {
    using enum SeaPortSegmentConfigType;
    incomes = {PaidBy(*cargoPlaced, MoneyGainType::SeaPortManualPlacement, CargoBonus::Drop),
               PaidBy(*cargoSold, MoneyGainType::SeaPortDelivery, CargoBonus::Delivery)};
    cargoPlacedByHand = EachCargoOf(*cargoPlaced);
    // Listeners get the port that owns the upgraded ship, not the ship. `count` is moved into the
    // inner lambda because that one outlives this call.
    vehicleUpgraded = [this](std::function<void(const SegmentItem&)> count) {
      return upgraded->Add([count = std::move(count)](SeaPortShipModel& ship) { count(ship.ParentSegment()); });
    };
    sheets = ports.Get();
    cargo = {CargoTypeValueBonus, CargoTypeDragBonus, CargoTypeUpgradeCost};
    unlockColumns = {ShipPurchaseCost, ForkliftCost, CraneCost};
    overlays = {"OverlaySeaportSegmentLockMV", "OverlayComingSoonSegmentMV"};
    openUnlockScreen = [this](ISegment& port, const auto& offers) { openScreen->Dispatch(port, offers); };
  }

  Inject<ISeaPortSegmentConfigurationDictionary> ports;
  Inject<SeaPortCargoPlacedManualSignal> cargoPlaced;
  Inject<SeaPortFinishedCargoSignal> cargoSold;
  Inject<ShipUpgradedSignal> upgraded;
  Inject<OpenSeaPortSegmentUnlockScreenSignal> openScreen;
};

}  // namespace

void SeaPortConfig::Configure(Context& context) {
  RegisterComponents<CallbackDropReceiverView, RailCraneView, SeaPortCargoDropZone, SeaPortForkliftZoneView,
                     SeaPortShipCaptainView, SeaPortShipView, SeaPortShipZoneView>();
  context.Bind<ISegment>(SegmentType::SeaPort).To<SeaPortSegment>();
  context.Bind<ISegmentViewMediator>(SegmentType::SeaPort).To<SeaPortSegmentViewMediator>();
  // One shared object is enough, as it describes the kind and not a single port.
  context.Bind<TrafficKind>(SegmentType::SeaPort).To<SeaPortTraffic>().AsSingleton();
  // This binding and those below have no AsSingleton: a belt, fleet or queue holds the state of
  // one port and must not be shared.
  context.Bind<SeaPortConveyor>().To<SeaPortConveyor>();
  context.Bind<SeaPortDefaultShipManager>().To<SeaPortDefaultShipManager>();
  context.Bind<SeaPortDefaultCraneManager>().To<SeaPortDefaultCraneManager>();
  context.Bind<SeaPortDefaultCraneViewManager>().To<SeaPortDefaultCraneViewManager>();
  context.Bind<SeaPortQueuedShipsLogic>().To<SeaPortQueuedShipsLogic>();
}
