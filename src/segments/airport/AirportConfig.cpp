#include "segments/airport/AirportConfig.h"

#include "configuration/IAirPortSegmentConfiguration.h"
#include "playfield/DeliverySignals.h"
#include "playfield/TrafficKind.h"
#include "segments/airport/AirportSegment.h"
#include "segments/airport/AirportSegmentViewMediator.h"

namespace {

struct AirportTraffic final : TrafficKind {
  void PostConstruct() {
    using enum AirportConfigType;
    incomes = {PaidBy(*cargoPlaced, MoneyGainType::AirportManualPlacement, CargoBonus::Drop),
               PaidBy(*cargoSold, MoneyGainType::AirportDelivery, CargoBonus::Delivery)};
    cargoPlacedByHand = EachCargoOf(*cargoPlaced);
    vehicleUpgraded = [this](std::function<void(const SegmentItem&)> count) {
      return upgraded->Add([count = std::move(count)](AirplaneModel& airplane) { count(airplane.ParentSegment()); });
    };
    sheets = airports.Get();
    cargo = {CargoTypeValueBonus, CargoTypeDragBonus, CargoTypeUpgradeCost};
    unlockColumns = {AirplaneCost, TransporterCost};
    overlays = {"OverlayAirportSegmentLockMV"};
    openUnlockScreen = [this](ISegment& airport, const auto& offers) { openScreen->Dispatch(airport, offers); };
  }

  Inject<IAirPortSegmentConfigurationDictionary> airports;
  Inject<AirportCargoPlacedManualSignal> cargoPlaced;
  Inject<AirplaneCargoFullyLoadedSignal> cargoSold;
  Inject<AirplaneUpgradedSignal> upgraded;
  Inject<OpenAirportSegmentUnlockScreenSignal> openScreen;
};

}  // namespace

void AirportConfig::Configure(Context& context) {
  RegisterComponents<AirplaneView, AirportTransporterZoneView, CargoDeliveryCarView, LifterView>();
  context.Bind<ISegment>(SegmentType::Airport).To<AirportSegment>();
  context.Bind<ISegmentViewMediator>(SegmentType::Airport).To<AirportSegmentViewMediator>();
  context.Bind<TrafficKind>(SegmentType::Airport).To<AirportTraffic>().AsSingleton();
  context.Bind<AirplanesController>().To<AirplanesController>();
  context.Bind<CargoDeliveryCarModel>().To<CargoDeliveryCarModel>();
  context.Bind<LiftersController>().To<LiftersController>();
}
