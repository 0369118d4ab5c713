/*
 * Connects train stations to the rest of the game in two ways. `Configure()` binds the classes
 * from which a station is built, and `TrainTraffic` describes trains in the common terms of
 * `TrafficKind`. Its callbacks translate train signals into payments and counts, and requests for
 * the shop into signals that open train screens.
 */
#include "segments/train/TrainConfig.h"

#include "playfield/TrafficKind.h"
#include "segments/train/TrainSectionFactory.h"
#include "segments/train/TrainStationSegmentViewMediator.h"

namespace {

// The player is paid for each unit when it is loaded. Cargo placed by hand earns both bonuses.
CargoPayment PaymentOf(const TrainCargoPlacedManualParameters& placed, const CargoDeliverySignalParameters& cargo) {
  // `IsFull` alone picks the gain type and `IsManual` alone picks the bonus. A unit that a crane
  // puts on a train that isn't full is therefore paid as TrainManualPlaced with the Drop bonus.
  return {cargo, placed.IsFull ? MoneyGainType::TrainManualPlacedFull : MoneyGainType::TrainManualPlaced,
          placed.IsManual ? CargoBonus::Both : CargoBonus::Drop};
}

struct TrainTraffic final : TrafficKind {
  // The callbacks capture `this`, so they can be used only while this object lives. It is bound as
  // a singleton below.
  void PostConstruct() {
    using enum TrainSegmentConfigType;
    incomes = {[this](std::function<void(const CargoPayment&)> pay) {
      // The listener takes over `pay`, which would otherwise end with the outer call. Each signal
      // stands for one unit, hence the amount of 1.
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
    vehicleUpgraded = [this](std::function<void(const SegmentItem&)> count) {
      // The kind of upgrade is ignored: each one counts once for the station of the train.
      return upgraded->Add(
          [count = std::move(count)](TruckUpgradeType, TrainModel& train) { count(train.ParentSegment()); });
    };
    sheets = trains.Get();
    cargo = {CargoTypeValueBonus, CargoTypeDragBonus, CargoTypeUpgradeCost};
    unlockColumns = {TrainPurchaseCost};
    // The same number as `TrainCranesManager::MaxNumberOfCranes`, so a change there concerns this
    // line too.
    furtherUnlocks = 2;  // cranes
    overlays = {"OverlayTrainSegmentLockMV", "TrainLanePurchaseButtonOverlayMV"};
    openUnlockScreen = [this](ISegment& station, const auto& offers) { openScreen->Dispatch(station, offers); };
    openLaneShop = [this](ISegment& station, const auto&) {
      // The offers aren't used here: the screen gets the station's train manager and no particular
      // train.
      openTrains->Dispatch(dynamic_cast<ITrainStationSegment&>(station).Trains(), nullptr, true);
    };
  }

  Inject<ITrainSegmentConfigurationDictionary> trains;
  Inject<TrainCargoPlacedManualSignal> cargoPlaced;
  Inject<TrainUpgradedSignal> upgraded;
  Inject<OpenTrainSegmentUnlockScreenSignal> openScreen;
  Inject<OpenTrainManagementScreenSignal> openTrains;
};

}  // namespace

void TrainConfig::Configure(Context& context) {
  RegisterComponents<TrainSlotView, TrainSignalView, TrainView>();
  context.Bind<ISegment>(SegmentType::TrainStation).To<TrainStationSegment>();
  context.Bind<ISegmentViewMediator>(SegmentType::TrainStation).To<TrainStationSegmentViewMediator>();
  context.Bind<TrafficKind>(SegmentType::TrainStation).To<TrainTraffic>().AsSingleton();
  context.Bind<TrainTrackManager>().To<TrainTrackManager>();
  context.Bind<TrainManager>().To<TrainManager>();
  context.Bind<TrainCranesManager>().To<TrainCranesManager>();
  context.Bind<TrainCranesViewManager>().To<TrainCranesViewManager>();
  // Not a singleton, because each crane needs its own logic, which remembers the target of that
  // crane.
  context.Bind<TrainLoadingOperationLogic>().To<TrainLoadingOperationLogic>();
  context.Bind<ITrainSectionProvider>().To<TrainSectionFactory>().AsSingleton();
}
