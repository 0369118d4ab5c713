/*
 * Declares a listener that turns signals from the game into events for the injected receiver. Hear
 * ties a handler to a signal, the other Hear methods divide the subscriptions by subject, and the
 * Report methods take the data of one occurrence. Balances and vehicle counts are asked of the
 * services when needed and not stored here. The session chain of PlayFieldContext starts this
 * class after LoadProfileCommand and before InitializePlayfieldCommand, which is the order
 * PostConstruct needs.
 */
#pragma once
#include <initializer_list>

#include "architecture/items/IDefinitionManager.h"
#include "configuration/catalogue/PaymentRewards.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "economy/BoosterSignals.h"
#include "economy/EconomySignals.h"
#include "economy/IResourceProxy.h"
#include "economy/ISuperBuildingBoosterProxy.h"
#include "goals/contracts/IShortTermContractsProxy.h"
#include "goals/contracts/ShortTermContractSignals.h"
#include "goals/events/SpecialEventQuestSignals.h"
#include "playfield/ILocationMediator.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/ISegmentsController.h"
#include "playfield/ISpecialEventProxy.h"
#include "playfield/PlayfieldSignals.h"
#include "profile/IProfileModel.h"
#include "runtime/AppRatingSignals.h"
#include "runtime/IAnalytics.h"
#include "runtime/IAppController.h"
#include "runtime/ISkipAdsController.h"
#include "runtime/ITutorialManager.h"
#include "runtime/IUpdateController.h"
#include "runtime/InAppSignals.h"
#include "segments/airport/AirportSignals.h"
#include "segments/buildings/BuildingSignals.h"
#include "segments/train/TrainSignals.h"
#include "segments/trucks/TruckSignals.h"
#include "segments/trucks/drones/DroneSignals.h"

// A forward declaration is enough because ReportOffer takes the struct by reference; code that
// reads its fields needs the full definition.
struct EconomyOfferExecutedSignalParams;

// Turns what happens in the game into named events. It only listens, and its failures don't reach the game.
class AnalyticsController {
 public:
  // Must be called when the profile exists, and before the playfield does.
  void PostConstruct();

 private:
  using Parameters = std::initializer_list<AnalyticsEventParameter>;
  // Has no body in this header, so it can be instantiated only where its definition is visible.
  template <class S, class Function>
  void Hear(S& signal, Function handler);
  // An initializer_list only points to a temporary array that dies at the end of the calling
  // expression. Parameters must therefore be used or copied before Send returns, never stored or
  // captured for later.
  void Send(const std::string& eventName, Parameters parameters);
  // Keeps no record of the names it has passed on, so a second call with the same name reaches the
  // receiver again.
  void SendOnce(const std::string& eventName) { events->ReceiveEvent(eventName); }

  void ReportInstallation();
  void HearSessions();
  void HearGoals();
  void HearMoney();
  void HearProgress();

  void ReportVideo(RVContext context);
  void ReportTutorial(TutorialState state);
  void ReportContract(const std::string& eventName);
  void ReportOffer(const EconomyOfferExecutedSignalParams& executed);
  void ReportSeaPortPurchase(const OfferDefinition& offer);
  void ReportPaidOffer(const OfferItem& offer);
  void ReportBooster(const EntityItem& booster);
  void ReportDiscount(const ChargeModificationItem& discount);
  void ReportTruckLane(const SegmentItem& segment, const OfferItem& offer);
  void ReportTruckUpgrade(TruckUpgradeType type, TruckModel& truck);
  // An empty hardBalance means that no balance was given, which differs from a balance of 0. Test
  // the optional itself, not its value.
  void ReportBank(const std::string& eventName, BankBuildingSegment& bank, std::optional<int64_t> hardBalance);

  std::string NameOfVideo(RVContext context) const;
  int64_t VehiclesCount() const { return query->TotalMainVehiclesCount(); }
  int64_t EventVehiclesCount() const { return eventQuery->TotalMainVehiclesCount(); }
  // Read at the moment of the call, so the balance in an event depends on whether the stock has
  // already changed when the handler runs.
  int64_t SoftBalance() const { return resources->GetStockAmount(resources->SoftCurrency()); }
  int64_t HardBalance() const { return resources->GetStockAmount(resources->HardCurrency()); }
  std::string PaidFor(const OfferDefinition& offer) const;
  const SegmentDefinition* ParentSegmentOf(const OfferDefinition& offer) const;

  Inject<IAnalyticsEventReceiver> events;
  Inject<IProfileModel> profile;
  Inject<IDefinitionManager> definitions;
  Inject<PaymentRewards> paymentRewards;
  Inject<IResourceProxy> resources;
  Inject<IPlayfieldQuery, LocationType::Generic> query;
  // Same interface as the query above, told apart only by the LocationType key. Swapping the keys
  // would still compile, but VehiclesCount and EventVehiclesCount would trade their results.
  Inject<IPlayfieldQuery, LocationType::Event> eventQuery;
  Inject<ISegmentsController, LocationType::Generic> segments;
  Inject<ILocationMediator> location;
  Inject<ISpecialEventProxy> specialEvents;
  Inject<IShortTermContractsProxy> contracts;
  Inject<IUpdateController> updates;

  Inject<IAppSignals> application;
  Inject<IAdsSignals> ads;
  Inject<RewardVideoWatchStartedSignal> videoStarted;
  Inject<SkipAdSpentSignal> skipAdSpent;
  Inject<IAppRatingSignals> ratings;
  Inject<TutorialStateChangedSignal> tutorialStateChanged;
  Inject<ShortTermContractAcceptedSignal> contractAccepted;
  Inject<ShortTermContractDeclinedSignal> contractDeclined;
  Inject<ShortTermContractWaitsForCollectRewardSignal> contractCompleted;
  Inject<CollectShortTermContractRewardSignal> contractRewardSelected;
  Inject<SpecialEventQuestFinishedSignal> eventQuestFinished;

  Inject<IEconomySignals> economy;
  Inject<InAppPurchaseOfferExecutedSignal> paidOfferExecuted;
  Inject<BoostersActivatedSignal> boostersActivated;
  Inject<SuperBuildingBoostActivatedSignal> buildingBoosterActivated;
  Inject<ChargeModificationStartedSignal> discountStarted;
  Inject<ChargeModificationExtendedSignal> discountExtended;

  Inject<GenericPlayfieldInitializedSignal> playfieldInitialized;
  Inject<SegmentUnlockedSignal> segmentUnlocked;
  Inject<LocationVisitedFirstTimeSignal> visitedFirstTime;
  Inject<WorldMapLocationUnlockedSignal> locationUnlocked;
  Inject<TruckLanePurchasedSignal> truckLanePurchased;
  Inject<TruckUpgradedSignal> truckUpgraded;
  Inject<TrainPurchasedSignal> trainPurchased;
  Inject<AirplanePurchasedSignal> airplanePurchased;
  Inject<DronePurchasedSignal> dronePurchased;
  Inject<BuildingPurchasedSignal> buildingPurchased;
  Inject<BuildingUpgradedSignal> buildingUpgraded;
  Inject<BankUpgradedSignal> bankUpgraded;
  Inject<BankWatchAdSignal> bankWatchAd;

  float pingTimer = 60;
  // Members are destroyed in reverse order, so being declared last makes this go first, while the
  // injected signals and services still exist. Keep it below them.
  Connections connections;
};
