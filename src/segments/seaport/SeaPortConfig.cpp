#include "segments/seaport/SeaPortConfig.h"

#include "configuration/ISeaPortSegmentConfiguration.h"
#include "playfield/DeliverySignals.h"
#include "playfield/TrafficKind.h"
#include "segments/seaport/SeaPortSignals.h"

namespace {

struct SeaPortTraffic final : TrafficKind {
  void PostConstruct() {
    using enum SeaPortSegmentConfigType;
    incomes = {PaidBy(*cargoPlaced, MoneyGainType::SeaPortManualPlacement, CargoBonus::Drop),
               PaidBy(*cargoSold, MoneyGainType::SeaPortDelivery, CargoBonus::Delivery)};
    cargoPlacedByHand = EachCargoOf(*cargoPlaced);
    sheets = ports.Get();
    cargo = {CargoTypeValueBonus, CargoTypeDragBonus, CargoTypeUpgradeCost};
    unlockColumns = {ShipPurchaseCost, ForkliftCost, CraneCost};
    overlays = {"OverlaySeaportSegmentLockMV", "OverlayComingSoonSegmentMV"};
    openUnlockScreen = [this](ISegment& port, const auto& offers) { openScreen->Dispatch(port, offers); };
  }

  Inject<ISeaPortSegmentConfigurationDictionary> ports;
  Inject<SeaPortCargoPlacedManualSignal> cargoPlaced;
  Inject<SeaPortFinishedCargoSignal> cargoSold;
  Inject<OpenSeaPortSegmentUnlockScreenSignal> openScreen;
};

}  // namespace

void SeaPortConfig::Configure(Context& context) {
  context.Bind<TrafficKind>(SegmentType::SeaPort).To<SeaPortTraffic>().AsSingleton();
}
