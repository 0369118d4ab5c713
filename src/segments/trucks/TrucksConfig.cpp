#include "segments/trucks/TrucksConfig.h"

#include "playfield/DeliverySignals.h"
#include "playfield/TrafficKind.h"
#include "segments/trucks/TruckLoadingZoneSegmentViewMediator.h"
#include "segments/trucks/TruckSectionFactory.h"

namespace {

struct TruckTraffic final : TrafficKind {
  void PostConstruct() {
    using enum TruckSegmentConfigType;
    incomes = {PaidBy(*delivered, MoneyGainType::TruckDelivery, CargoBonus::Delivery),
               PaidBy(*cargoPlaced, MoneyGainType::TruckManualPlacement, CargoBonus::Drop)};
    cargoPlacedByHand = EachCargoOf(*cargoPlaced);
    vehicleUpgraded = [this](std::function<void(const SegmentItem&)> count) {
      return upgraded->Add(
          [count = std::move(count)](TruckUpgradeType, TruckModel& truck) { count(truck.ParentSegment()); });
    };
    sheets = trucks.Get();
    cargo = {CargoTypeValueBonus, CargoTypeDragBonus, CargoTypeUpgradeCost, true};
    unlockColumns = {LaneCost, CraneUnlockCost, DroneUnlock};
    overlays = {"OverlayTruckSegmentLockMV", "LanePurchaseButtonOverlayMV"};
    openUnlockScreen = [this](ISegment& area, const auto& offers) {
      const int laneNumber = locations->ActiveLocationQuery().GetTotalLaneCount() + 1;
      auto open = [&](ITruckLoadingAreaManager& seller) { openScreen->Dispatch(laneNumber, seller, offers); };
      auto visitor = PartVisitor::For<ITruckLoadingAreaManager>(open);
      area.VisitParts(visitor);
    };
    openLaneShop = openUnlockScreen;
  }

  Inject<ITruckSegmentConfigurationDictionary> trucks;
  Inject<ILocationMediator> locations;
  Inject<TruckDeliveryCompletedSignal> delivered;
  Inject<TruckCargoPlacedManualSignal> cargoPlaced;
  Inject<TruckUpgradedSignal> upgraded;
  Inject<OpenLanePurchaseScreenSignal> openScreen;
};

}  // namespace

void TrucksConfig::Configure(Context& context) {
  RegisterComponents<TruckView, TruckLoadingSlotView, TruckPurchasableLaneView, DronesLandingPadView, DroneView,
                     DroneRay, DroneFanRotator, DroneMarkable>();
  context.Bind<ISegment>(SegmentType::TruckLoadingArea).To<TruckLoadingZoneSegment>();
  context.Bind<ISegmentViewMediator>(SegmentType::TruckLoadingArea).To<TruckLoadingZoneSegmentViewMediator>();
  context.Bind<TrafficKind>(SegmentType::TruckLoadingArea).To<TruckTraffic>().AsSingleton();
  context.Bind<TruckLoadingAreaManager>().To<TruckLoadingAreaManager>();
  context.Bind<TruckManager>().To<TruckManager>();
  context.Bind<TruckLoadingAreaViewManager>().To<TruckLoadingAreaViewManager>();
  context.Bind<TruckLoadingOperationLogic>().To<TruckLoadingOperationLogic>();
  context.Bind<DroneManager>().To<DroneManager>();
  context.Bind<DroneViewManager>().To<DroneViewManager>();
  context.Bind<ITruckSectionProvider>().To<TruckSectionFactory>().AsSingleton();
}
