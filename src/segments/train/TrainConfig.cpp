#include "segments/train/TrainConfig.h"

#include "configuration/ITrainSegmentConfiguration.h"
#include "playfield/DeliverySignals.h"
#include "playfield/TrafficKind.h"
#include "segments/train/TrainSignals.h"

namespace {

// Trains are paid while they are loaded. What a hand has placed earns both bonuses.
CargoPayment PaymentOf(const TrainCargoPlacedManualParameters& placed, const CargoDeliverySignalParameters& cargo) {
  return {cargo, placed.IsFull ? MoneyGainType::TrainManualPlacedFull : MoneyGainType::TrainManualPlaced,
          placed.IsManual ? CargoBonus::Both : CargoBonus::Drop};
}

struct TrainTraffic final : TrafficKind {
  void PostConstruct() {
    using enum TrainSegmentConfigType;
    incomes = {[this](std::function<void(const CargoPayment&)> pay) {
      return cargoPlaced->Add([pay = std::move(pay)](const TrainCargoPlacedManualParameters& placed) {
        pay(PaymentOf(placed, {placed.cargoType, 1, placed.CargoValue, placed.CargoResource, placed.WorldPosition,
                               placed.LocationIndex, placed.locationType}));
      });
    }};
    cargoPlacedByHand = [this](std::function<void(CargoType)> count) {
      return cargoPlaced->Add([count = std::move(count)](const TrainCargoPlacedManualParameters& placed) {
        if (placed.IsManual) count(placed.cargoType);
      });
    };
    sheets = trains.Get();
    cargo = {CargoTypeValueBonus, CargoTypeDragBonus, CargoTypeUpgradeCost};
    unlockColumns = {TrainPurchaseCost};
    furtherUnlocks = 2;  // cranes
    overlays = {"OverlayTrainSegmentLockMV", "TrainLanePurchaseButtonOverlayMV"};
    openUnlockScreen = [this](ISegment& station, const auto& offers) { openScreen->Dispatch(station, offers); };
  }

  Inject<ITrainSegmentConfigurationDictionary> trains;
  Inject<TrainCargoPlacedManualSignal> cargoPlaced;
  Inject<OpenTrainSegmentUnlockScreenSignal> openScreen;
};

}  // namespace

void TrainConfig::Configure(Context& context) {
  context.Bind<TrafficKind>(SegmentType::TrainStation).To<TrainTraffic>().AsSingleton();
}
