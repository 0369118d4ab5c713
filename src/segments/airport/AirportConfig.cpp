#include "segments/airport/AirportConfig.h"

#include "configuration/IAirPortSegmentConfiguration.h"
#include "playfield/DeliverySignals.h"
#include "playfield/TrafficKind.h"
#include "segments/airport/AirportSignals.h"

namespace {

struct AirportTraffic final : TrafficKind {
  void PostConstruct() {
    using enum AirportConfigType;
    incomes = {PaidBy(*cargoPlaced, MoneyGainType::AirportManualPlacement, CargoBonus::Drop),
               PaidBy(*cargoSold, MoneyGainType::AirportDelivery, CargoBonus::Delivery)};
    cargoPlacedByHand = EachCargoOf(*cargoPlaced);
    sheets = airports.Get();
    cargo = {CargoTypeValueBonus, CargoTypeDragBonus, CargoTypeUpgradeCost};
    unlockColumns = {AirplaneCost, TransporterCost};
    overlays = {"OverlayAirportSegmentLockMV"};
    openUnlockScreen = [this](ISegment& airport, const auto& offers) { openScreen->Dispatch(airport, offers); };
  }

  Inject<IAirPortSegmentConfigurationDictionary> airports;
  Inject<AirportCargoPlacedManualSignal> cargoPlaced;
  Inject<AirplaneCargoFullyLoadedSignal> cargoSold;
  Inject<OpenAirportSegmentUnlockScreenSignal> openScreen;
};

}  // namespace

void AirportConfig::Configure(Context& context) {
  context.Bind<TrafficKind>(SegmentType::Airport).To<AirportTraffic>().AsSingleton();
}
