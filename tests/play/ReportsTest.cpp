/*
 * Plays the game while a log hook collects the lines meant for two outside services, and compares
 * them, in their order, with expected texts. The Listener filters the log, and the Reporter starts
 * a game with the services' keys in place and hands out what came since the last call, without the
 * values that vary. The table of deeds is played from top to bottom by a single player, so later
 * entries rely on what earlier ones bought, built and counted. Moving, adding or removing an entry
 * can therefore change the texts expected further down.
 */
#include "Boss.h"
#include "Buildings.h"
#include "Contracts.h"
#include "FullHub.h"
#include "architecture/items/IOfferController.h"
#include "base/Log.h"
#include "configuration/catalogue/BookingSignals.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "economy/BoosterSignals.h"
#include "economy/EconomySignals.h"
#include "economy/IEconomyController.h"
#include "economy/ISuperBuildingBoosterProxy.h"
#include "economy/UnlockCriteriaSignals.h"
#include "gui/hud/HudSignals.h"
#include "gui/worldmap/WorldMapMenuProxy.h"
#include "playfield/PlayfieldSignals.h"
#include "runtime/AppRatingSignals.h"
#include "runtime/IInAppListingProvider.h"
#include "runtime/ISkipAdsController.h"
#include "runtime/InAppSignals.h"
#include "runtime/gdpr/Gdpr.h"
#include "segments/airport/AirplanesController.h"
#include "segments/airport/IAirportSegment.h"
#include "segments/buildings/BankBuildingSegment.h"
#include "segments/buildings/BuildingSignals.h"
#include "segments/buildings/RestaurantBuildingSegment.h"
#include "segments/machines/CargoTransporterManager.h"
#include "segments/machines/MachineSignals.h"
#include "segments/seaport/ISeaPortSegment.h"
#include "segments/seaport/SeaPortDefaultCraneManager.h"
#include "segments/seaport/SeaPortDefaultShipManager.h"
#include "segments/train/ITrainManager.h"
#include "segments/train/ITrainStationSegment.h"
#include "segments/trucks/drones/DronesLandingPadView.h"
#include "shop/subscriptions/SubscriptionSignals.h"

// The reports that leave the device when the keys of the outside services are set.

namespace {

// The default prepare of the Reporter saves nothing, so the directory may not exist yet; if it
// does, create_directories leaves it as it is.
void SaveKeys(const std::filesystem::path& data) {
  std::filesystem::create_directories(data);
  Files(data).Write("Settings.json", R"({"appAnalyticsKey": "a", "attributionKey": "b"})");
}

// Records the reports to outside services, from before the game begins. Reports that come at any time, such as pings,
// are left out.
struct Listener {
  ~Listener() { SetLogHook(std::move(otherHook)); }

  // Has to stand before otherHook: members are set up in the order of their declaration, and the
  // hook writes here from the moment it is installed.
  std::string reports;
  // SetLogHook hands back the earlier hook, which gets no messages while this one listens. The
  // destructor puts it back, because the new hook points to this Listener and must not outlast it.
  LogHook otherHook = SetLogHook([this](LogLevel, const std::string& text) {
    for (const std::string_view service : {"AppAnalytics: ", "Attribution: "}) {
      if (!text.starts_with(service)) continue;
      // Cuts the prefix off for AppAnalytics and keeps it for Attribution: "AppAnalytics: Ping"
      // becomes "Ping", while "Attribution: launch quantity=1" stays whole. The kinds left out
      // below are compared with the beginning of the line, so they apply to AppAnalytics alone.
      const std::string report = text.substr(service == "AppAnalytics: " ? service.size() : 0);
      const auto isOf = [&report](std::string_view kind) { return report.starts_with(kind); };
      if (!isOf("Ping") && !isOf("Profile_") && !isOf("GDPR") && !isOf("Authentication") && !isOf("World_Map"))
        reports += report + "\n";
    }
  });
};

// The order of the base classes matters. The Listener is built before Boss, so it hears the game
// from its first line, and destroyed after Boss, so the hook is still valid while the game shuts
// down. The base is private, which leaves TakeReports as the way to the lines.
class Reporter : private Listener, public Boss {
 public:
  explicit Reporter(
      std::function<void(const std::filesystem::path& data)> prepare = [](const auto&) {}, bool agrees = true)
      : Boss("reports", [prepare](const auto& data) {
          prepare(data);
          SaveKeys(data);
        }) {
    EXPECT_TRUE(WaitUntil([this] { return See("GDPRPopup") != nullptr; }, 2));
    Wait(0.5);
    // Without consent the toggle is left untouched, and the game is entered all the same.
    if (agrees) Tap("GDPRPopup/Notice/Window/Content/Toggle");
    EXPECT_TRUE(Arrive());
  }

  // Returns the reports since the last call, one per line, without values that depend on the sheets or on chance.
  std::string TakeReports() {
    // The leading line break matches the expected raw strings, which begin with one after their
    // opening bracket. Without any reports the result is therefore "\n" and not empty. The
    // exchange empties the collection for the next call.
    std::string told = "\n" + std::exchange(reports, {});
    for (const std::string_view name :
         {"value=", "_Balance=", "SC_Count=", "Cargo_Type=", "Vehicle_Type=", "Reward_Id="})
      for (size_t at = told.find(name); at != told.npos; at = told.find(name, at)) {
        // Removes the equals sign together with the value: in "value=12 context=a" at stands on
        // the 1 and end on the space, so three characters go and "value context=a" is left. That
        // is why the expected texts have names such as SC_Balance without a value. An empty value
        // keeps its equals sign, and one at the very end of the text ends at the text's size.
        at += name.size();
        const size_t end = std::min(told.find_first_of(" \n", at), told.size());
        if (end > at) told.erase(at - 1, end - at + 1);
      }
    return told;
  }
  // Taps the button that buys what a screen shows.
  void Buy(const std::string& screen, const std::string& button = "Offers/OfferButton") {
    Wait(0.6);
    SceneObject* canvas = See(screen);
    // Looks for the button inside this screen, as other windows may have a control of the same
    // path. If the screen isn't open, buy stays null and the assertion ends Buy, but not the deed
    // that called it.
    const SceneObject* buy = canvas ? See(button, *canvas) : nullptr;
    ASSERT_TRUE(buy) << screen;
    TapAt(PlaceOf(*buy));
    Wait(0.6);
  }
  // The signal's type is named by the caller and the arguments are deduced. Forwarding keeps
  // references as references, so a station or a slot reaches Dispatch as the object itself.
  template <class S, class... Arguments>
  void Send(Arguments&&... arguments) {
    Get<S>()->Dispatch(std::forward<Arguments>(arguments)...);
  }
  template <class T>
  T* Definition(std::string_view name) {
    return Get<IDefinitionManager>()->GetDefinition<T>(name);
  }
  // The numbers are locations: trains at 1, ships at 2 and airplanes at 3, which come back as
  // Location_Id in the reports of their purchases.
  ITrainStationSegment& Station() { return *Get<IPlayfieldQuery>()->TrainSegments(1).First(); }
  ISeaPortSegment& Port() { return *Get<IPlayfieldQuery>()->SeaPortSegments(2).First(); }
  IAirportSegment& Airport() { return *Get<IPlayfieldQuery>()->AirportSegments(3).First(); }
  template <class Segment>
  std::vector<std::shared_ptr<OfferItem>> Vehicles(Segment& segment) {
    return Get<IOfferController>()->Create(segment.NextVehicleOffers());
  }
};

TEST(Reports, OfAFirstSessionNameEachThingOnce) {
  Reporter player;
  ASSERT_TRUE(player.WorkUntil([&] { return player.State() == TutorialState::LanePurchase; }, 30));
  ASSERT_TRUE(player.BuyLane());
  ASSERT_TRUE(player.WorkUntil([&] { return player.State() == TutorialState::TruckUpgrade; }, 90));
  player.game->OnFocusChanged(false);
  player.game->OnFocusChanged(true);
  // One frame that covers a whole minute right after the return. It must not count as another
  // launch or session, so the expected text ends with one loss of focus and one awakening.
  player.game->Frame(60);  // the machine sleeps
  // Compares the whole text, so a missing, doubled or misplaced line fails as well as a wrong one.
  // Each step of the tutorial appears once as a state and once as a count.
  EXPECT_EQ(player.TakeReports(), R"(
Application_Installation Count=1
Playfield_Initialized_With_Worldmap Count=1
Application_Launched IsLaunchedTroughNotification=False
Attribution: launch quantity=1
Attribution: sessions_01 quantity=1
Progression_Tutorial State=LanePurchase
Tutorial_Step_LanePurchase Count=1
Economy_Sink purchaseType=TruckLanePurchase currency=currency_soft value context=Offer.Trucklane01.Truck02.SC
Purchase_TruckLane Lane_Id=2 Location_Id=1 Paid_For=SC
Progression_Tutorial State=CargoDragSecond
Tutorial_Step_CargoDragSecond Count=1
Progression_Tutorial State=GatherMoneyForTruckUpgrade
Tutorial_Step_GatherMoneyForTruckUpgrade Count=1
Progression_Tutorial State=TruckUpgrade
Tutorial_Step_TruckUpgrade Count=1
Application_FocusLost Count=1
Application_Awakened IsAwakenedFromNotification=False
)");

  // A second start counts on to sessions_02, but must not report the installation or the finished
  // steps of the tutorial again.
  player.Restart();
  ASSERT_TRUE(player.Arrive());
  player.Wait(2);
  EXPECT_EQ(player.TakeReports(), R"(
Playfield_Initialized_With_Worldmap Count=1
Application_Launched IsLaunchedTroughNotification=False
Attribution: launch quantity=1
Attribution: sessions_02 quantity=1
)");
}

// Saves a yard where everything can be bought, and nothing moves by itself.
void SaveRichYard(const std::filesystem::path& data) {
  PlayerProfile profile = CreateDefaultProfile({1, "Currency.Soft", int64_t(1e15)}, Language::English, 1,
                                               CargoType::Green, "reports", SystemClock().Ticks());
  profile.tutorialState = TutorialState::Completed;
  profile.loginSessions = 7;
  // The event has to be running for the later deed that travels to it and buys a lane there.
  profile.specialEventStates = {RunningEvent(SystemClock().Ticks())};
  // These five trucks are the start of Vehicles_Count. Two trains, two ships and two airplanes are
  // bought by the first deeds, which makes the 11 in the later reports.
  auto area = FullTruckArea(5);
  area->LocationIndex = 1;
  // The reference changes the area in place, before it is moved into the profile. If FullTruckArea
  // returned another kind of area, the cast would throw std::bad_cast.
  auto& trucks = dynamic_cast<TruckLoadingAreaPersistentState&>(*area);
  trucks.craneState = {};
  // From level 0 the first upgrade leads to level 1, as the expected context truck_0_Speed_level_1
  // says.
  for (TruckState& truck : *trucks.truckStates) truck.speedLevel = 0;
  profile.eventPlayfieldSegmentStates.emplace();
  // Takes out the segments of the default profile first, so that the area with the five trucks is
  // the one saved segment.
  profile.playfieldSegmentStates.clear();
  profile.playfieldSegmentStates.push_back(std::move(area));
  // The second argument is the location. The restaurant at location 1 is still to be built, while
  // the restaurant and the bank at location 2 already stand and can be upgraded, so construction
  // and upgrades each have their building.
  SaveBuilding<RestaurantBuildingSegmentPersistentState>(profile, 1, BuildingState::Unlocked);
  SaveBuilding<RestaurantBuildingSegmentPersistentState>(profile, 2, BuildingState::Active, 1);
  SaveBuilding<BankSegmentPersistentState>(profile, 2, BuildingState::Active, 1);
  SaveProfile(data, profile);
}

struct Deed {
  // A plain function pointer, so the lambdas in the table can't capture anything; what they need
  // has to come from the player.
  void (*act)(Reporter& player);
  // Compared with the result of TakeReports, so it begins with a line break and leaves out the
  // values which that method removes.
  const char* reports;
};

// What the deeds share shows in the numbers: a station has to be unlocked before its second train
// can be bought, the video at the bank needs the upgrade started just before it, and the finished
// videos are counted through the table as 01, 02 and 03.
const Deed deeds[] = {
    {[](Reporter& player) {
       player.TapAt(player.At(player.All<DronesLandingPadView>().front()->Object().Position() + Vector3(0, 0.2f)));
       player.Buy("DroneManagementScreenMV", "Purchase/Line/Buy");
     },
     R"(
Economy_Sink purchaseType=PurchaseDrone currency=currency_soft value context=drone_purchase_TruckLoadingArea_1
Purchase_Drone Drone_Id=1 Location_Id=1
)"},
    {[](Reporter& player) {
       // A slot may be without a truck, and several may have one. Once the window is open the
       // condition skips the remaining slots, so that the menu isn't asked for again with another
       // truck.
       for (auto* slot : player.All<TruckLoadingSlotView>())
         if (TruckModel* truck = slot->Slot().Model(); truck && !player.See("TruckUpgradeScreenMV"))
           player.Send<OpenTruckMenuSignal>(*truck, *slot);
       player.Buy("TruckUpgradeScreenMV", "Truck/Speed/Lines/Head/Buy");
     },
     R"(
Economy_Sink purchaseType=UpgradeTruckSpeed currency=currency_soft value context=truck_0_Speed_level_1
Truck_Upgraded_Speed Vehicle_Id=0 Vehicles_Count=5
)"},
    {[](Reporter& player) {
       player.Send<OpenTrainSegmentUnlockScreenSignal>(player.Station(), player.Vehicles(player.Station()));
       player.Buy("TrainStationUnlockScreenMV");
     },
     R"(
Economy_Sink purchaseType=PurchaseTrain currency=currency_soft value context=Offer.TrainStation01.Train01.SC
Segment_Unlocked TrainStation=1
Segment_Unlocked_TrainStation Count=1
Purchase_Train Trains_Count=1 Location_Id=1 Paid_For=SC
)"},
    {[](Reporter& player) {
       player.Send<OpenTrainManagementScreenSignal>(player.Station().Trains(), nullptr, true);
       player.Buy("TrainManagementScreenMV", "Purchase/Offers/OfferButton");
     },
     R"(
Economy_Sink purchaseType=PurchaseTrain currency=currency_soft value context=Offer.TrainStation01.Train02.SC
Purchase_Train Trains_Count=2 Location_Id=1 Paid_For=SC
)"},
    {[](Reporter& player) {
       // Here the purchase of the ship is reported before the unlocked segment, while the train
       // station and the airport report the segment first. The comparison depends on this order.
       player.Send<OpenSeaPortSegmentUnlockScreenSignal>(player.Port(), player.Vehicles(player.Port()));
       player.Buy("SeaPortUnlockScreenMV");
     },
     R"(
Economy_Sink purchaseType=PurchaseSeaPortShip currency=currency_soft value context=Offer.SeaPort01.Ship01.SC
Purchase_Ship Ship_Id=1 Location_Id=2 Paid_For=SC
Segment_Unlocked SeaPort=1
Segment_Unlocked_SeaPort Count=1
)"},
    {[](Reporter& player) {
       player.Send<OpenSeaPortShipManagementScreenSignal>(player.Port().Ships(), nullptr, "Playfield/SeaPort/Ship0");
       player.Buy("SeaPortShipManagementScreenMV", "Purchase/Offers/OfferButton");
     },
     R"(
Economy_Sink purchaseType=PurchaseSeaPortShip currency=currency_soft value context=Offer.SeaPort01.Ship02.SC
Purchase_Ship Ship_Id=2 Location_Id=2 Paid_For=SC
)"},
    {[](Reporter& player) {
       player.Send<OpenSeaPortForkliftManagementScreenSignal>(player.Port().Forklifts(), nullptr);
       player.Buy("SeaPortForkliftManagementScreenMV", "Purchase/Offers/OfferButton");
     },
     R"(
Economy_Sink purchaseType=PurchaseSeaPortForklift currency=currency_soft value context=Offer.SeaPort01.Forklift01.SC
Purchase_SeaPort_Segment_1_Forklift_1 Count=1
)"},
    {[](Reporter& player) {
       // The port's crane is booked as PurchaseTruckCrane, so just the context and the second line
       // tell that it belongs to a sea port.
       player.Send<OpenCraneUpgradeScreenSignal>(*player.Port().Cranes().Cranes().front());
       player.Buy("CraneUpgradeScreenMV", "Purchase/OfferRow/Line/Buy");
     },
     R"(
Economy_Sink purchaseType=PurchaseTruckCrane currency=currency_soft value context=Offer.SeaPort01.Crane01.SC
Purchase_SeaPort_Segment_1_Crane_1 Count=1
)"},
    {[](Reporter& player) {
       player.Send<OpenAirportSegmentUnlockScreenSignal>(player.Airport(), player.Vehicles(player.Airport()));
       player.Buy("AirportUnlockScreenMV");
     },
     R"(
Economy_Sink purchaseType=PurchaseAirplane currency=currency_soft value context=Offer.Airport01.Airplane01.SC
Segment_Unlocked Airport=1
Segment_Unlocked_Airport Count=1
Purchase_Airplane Airplane_Id=1 Location_Id=3 Paid_For=SC
)"},
    {[](Reporter& player) {
       player.Send<OpenAirplanesManagementScreenSignal>(player.Airport().Airplanes(), nullptr,
                                                        "Playfield/Airport/PlaneBack");
       player.Buy("AirplanesManagementScreenMV", "Purchase/Offers/OfferButton");
     },
     R"(
Economy_Sink purchaseType=PurchaseAirplane currency=currency_soft value context=Offer.Airport01.Airplane02.SC
Purchase_Airplane Airplane_Id=2 Location_Id=3 Paid_For=SC
)"},
    {[](Reporter& player) {
       player.Send<OpenBuildingConstructionScreenSignal>(TheBuilding<RestaurantBuildingSegment>(player, 1));
       player.Buy("BuildingConstructionScreenMV", "Construction/Start/Line/Buy");
     },
     R"(
Economy_Sink purchaseType=BuildingConstruction currency=currency_soft value context=building_TruckLoadingArea_RestaurantBuilding_construction
Location_Building_Purchased Building_Id=building_TruckLoadingArea_RestaurantBuilding_construction Location_Id=1 SC_Balance HC_Balance
)"},
    {[](Reporter& player) {
       player.Send<OpenRestaurantWindowSignal>(TheBuilding<RestaurantBuildingSegment>(player, 2));
       player.Buy("RestaurantUpgradeScreenMV", "Upgrade/Panel/Start/Line/Buy");
     },
     R"(
Economy_Sink purchaseType=BuildingUpgrade currency=currency_soft value context=building_TruckLoadingArea_RestaurantBuilding_level_1
Location_Building_Upgraded Building_Id=building_TruckLoadingArea_RestaurantBuilding_level_1 UpgradeLevel=1 Location_Id=2
)"},
    {[](Reporter& player) {
       // The bank asks a question before it starts, so the second Buy accepts it. Both reports
       // mean the same upgrade, though the first counts it as level 1 and the second as level 2.
       player.Send<OpenBankWindowSignal>(TheBuilding<BankBuildingSegment>(player, 2));
       player.Buy("BankUpgradeScreenMV", "Upgrade/Panel/Start/Line/Buy");
       player.Buy("PopupUseResourceNonOfferMV", "Answers/Accept");
     },
     R"(
Location_Building_Upgraded Building_Id=building_TruckLoadingArea_Bank_level_1 UpgradeLevel=1 Location_Id=2
Bank_Upgraded Id=0 Upgrade_Level=2 HC_Balance Collected_Time=04:30:00
)"},
    {[](Reporter& player) {
       // Works on the upgrade that the deed before has started: the panel now shows its progress
       // and offers a video to shorten it. The wait lets the video run to its end, as the reports
       // of watching it follow then.
       player.Send<OpenBankWindowSignal>(TheBuilding<BankBuildingSegment>(player, 2));
       player.Buy("BankUpgradeScreenMV", "Upgrade/Panel/Progress/Lines/Video/SpeedUp");
       player.Wait(12);
     },
     R"(
Rewarded_Video_Started ShortConstruction=1
Rewarded_Video_Watched ShortConstruction=1
Attribution: rewardVideoWatched quantity=1
Attribution: video_finished_01 quantity=1
Attribution: install_day_video_finished_01 quantity=1
Bank_WatchAd_Upgrade Id=0 Upgrade_Level=2 Collected_Time=04:30:00
)"},
    {[](Reporter& player) {
       player.Get<ISkipAdsController>()->ShowRV(RVContext::WatchAds, {});
       player.Wait(12);
     },
     R"(
Rewarded_Video_Started WatchAds=1
Watch_Ads_Rewarded_Video_Started Ad_Id=WatchAds Vehicles_Count=11
Rewarded_Video_Watched WatchAds=1
Attribution: rewardVideoWatched quantity=1
Attribution: video_finished_02 quantity=1
Attribution: install_day_video_finished_02 quantity=1
)"},
    {[](Reporter& player) {
       // With a ticket in stock the same call that showed a video above spends the ticket. So
       // there is nothing to wait for, and neither a video nor its count is reported.
       player.Send<BookItemSignal>(player.Definition<DefinitionBase>("Resource.SkipAds"), 1, nullptr);
       player.Get<ISkipAdsController>()->ShowRV(RVContext::BoostTime, {});
     },
     R"(
SkipAd_Spent Ad_Id=BoostTime
)"},
    {[](Reporter& player) {
       // Puts one booster in stock before it is activated. The booking itself leaves no report.
       auto* booster = player.Definition<EntityDefinition>("Booster.MegaDoubler");
       player.Send<BookItemSignal>(booster, 1, nullptr);
       player.Send<ActivateBoostersSignal>(booster, 1);
     },
     R"(
Booster_Activated Booster=Booster.MegaDoubler Vehicles_Count=11
)"},
    {[](Reporter& player) {
       player.Send<AddSuperBuildingBoosterSignal>();
       player.Send<SuperBuildingBoostActivatedSignal>();
     },
     R"(
Booster_Activated Vehicles_Count=11 Booster=Super_Building_Booster
)"},
    {[](Reporter& player) {
       // The same modification started twice has to be reported twice, so repeated starts are not
       // merged.
       for (int times = 0; times < 2; ++times)
         player.Send<StartChargeModificationSignal>(
             *player.Definition<ChargeModificationDefinition>("DiscountForAds.ChargeModifier.Event"));
     },
     R"(
Charge_Modification_Started Name=DiscountForAds.ChargeModifier.Event Vehicles_Count=11 SC_Count
Charge_Modification_Started Name=DiscountForAds.ChargeModifier.Event Vehicles_Count=11 SC_Count
)"},
    {[](Reporter& player) {
       for (const char* answer : {"Decline", "Accept"}) {
         // Each answer uses up the contract, so every round sets up a new one that is still
         // unaccepted.
         HaveContract(player, QuestItem::QuestState::Unaccepted);
         player.Send<OpenShortTermContractPromptSignal>();
         player.Buy("ShortTermContractAcceptPromptPopupMV", std::string("Answers/") + answer);
       }
     },
     R"(
Short_Term_Contract_Declined Vehicle_Type Cargo_Type Vehicles_Count=11
Short_Term_Contract_Accepted Vehicle_Type Cargo_Type Vehicles_Count=11
)"},
    {[](Reporter& player) {
       // Begins with a contract that is already fulfilled, so no cargo has to be moved. The tap on
       // Done brings the report of completion, and the choice that follows brings the one of the
       // reward.
       HaveContract(player, QuestItem::QuestState::Yield);
       player.Wait(1.1);
       player.Tap("Goals/ShortTermContract/Done");
       player.Wait(0.6);
       player.Tap("Rewards/Reward/Lines/Choose");
     },
     R"(
Short_Term_Contract_Completed Vehicle_Type Cargo_Type Vehicles_Count=11
Short_Term_Contract_Reward_Selected Reward_Id
)"},
    {[](Reporter& player) {
       auto* pack = player.Definition<OfferDefinition>("Offer.Shop.Package.HardCurrency01");
       // The signal leads to the store's dialog, where Buy pays. The purchase is told to both
       // services, and the gems that arrive are booked as a source of hard currency in addition.
       player.Send<ShopExecutePaymentOfferSignal>(*pack);
       player.Buy("StoreDialogMV", "Answers/Buy");
     },
     R"(
Economy_Source purchaseType=InAppShopMain currency=currency_hard value context=received_from_payment
Offer_Shop_Package_HardCurrency_Executed Offer_Name=Offer_Shop_Package_HardCurrency01
ecommerce_purchase tollbrook.currency.hc01=1
Attribution: purchase content_id=tollbrook.currency.hc01 currency=USD revenue=0.99 quantity=1
InApp_FirstInAppMade tollbrook.currency.hc01=1
)"},
    {[](Reporter& player) {
       auto* bundle = player.Definition<OfferDefinition>("tollbrook.special.bundle01");
       player.Send<ShopExecutePaymentOfferSignal>(*bundle);
       player.Buy("StoreDialogMV", "Answers/Buy");
     },
     R"(
InApp_FirstInAppMade tollbrook.special.bundle01=1
Offer_Special_Bundle_Executed Offer_Name=tollbrook.special.bundle01 Vehicles_Count=11
Economy_Source purchaseType=InAppShopMain currency=currency_hard value context=received_from_payment
ecommerce_purchase tollbrook.special.bundle01=1
Attribution: purchase content_id=tollbrook.special.bundle01 currency=USD revenue=1.99 quantity=1
)"},
    {[](Reporter& player) {
       // The booster is paid with gems, so the shop's own question is accepted and no dialog of
       // the store appears. The gems come from the amount added before the first deed.
       player.Send<OpenShopSignal>(ShopSection::Booster);
       player.Buy("ShopScreenMV", "Boosters/Tiles/ShopGemTile/Lines/Buy");
       player.Buy("PopupShopPurchaseBoosterMV", "Answers/Accept");
     },
     R"(
Offer_HardCurrency_Executed Offer_Name=Offer_Shop_Booster_MegaDoubler01
Economy_Sink purchaseType=InAppShopMain currency=currency_hard value context=Offer.Shop.Booster.MegaDoubler01
)"},
    {[](Reporter& player) {
       player.Tap("DailyReward/Button");
       player.Buy("DailyRewardsMenuMV", "Collect");
     },
     R"(
Economy_Source purchaseType=DailyRewards currency=currency_soft value context=received_as_daily_reward
)"},
    {[](Reporter& player) {
       player.Get<WorldMapMenuProxy>()->UnlockLocation(WorldMapLocation::Location02);
       player.Wait(0.5);
     },
     R"(
New_Location_Unlocked Location_Id=2 Prev_Location_Upgrades_Count=45 SC_Balance HC_Balance
Economy_Sink purchaseType=BuildingConstruction currency=currency_soft value context=building_TruckLoadingArea_ResearchLab_construction
Location_Building_Purchased Building_Id=building_TruckLoadingArea_ResearchLab_construction Location_Id=1 SC_Balance HC_Balance
)"},
    {[](Reporter& player) {
       // This deed leaves the yard and stays in the event, so the entries after it are played
       // there.
       player.Tap("WorldMap/Button");
       player.Buy("WorldMapMenuMV", "World/Event/Travel");
       player.Wait(3);
       player.LeaveGreetings();
       player.Wait(3);
       // The lane at the end is paid in the event's own currency, which the soft currency of the
       // saved profile doesn't cover.
       player.Get<IEconomyController>()->AddMoney(1'000'000, player.Get<IResourceProxy>()->TropicalIslandCurrency());
       // The contract's reward may have been a video that can be skipped.
       player.Send<BookItemSignal>(player.Definition<DefinitionBase>("Resource.SkipAds"),
                                   -player.Get<ISkipAdsProxy>()->GetSkipAdsStockAmount(), nullptr);
       // The stock of tickets is 0 by now, so a real video runs. It is the third of the table,
       // hence video_finished_03.
       player.Get<ISkipAdsController>()->ShowRV(RVContext::RainbowBoost, {});
       player.Wait(12);
       player.BuyLane();
     },
     R"(
Location_Building_Purchased Building_Id=building_TruckLoadingArea_Bank_construction Location_Id=1 SC_Balance HC_Balance
Fruit_Event_Visited_First_Time Count=1
Rewarded_Video_Started RainbowBoost_Fruit_Event=1
Rainbow_Boost_Rewarded_Video_Started Ad_Id=RainbowBoost_Fruit_Event Vehicles_Count=11
Rewarded_Video_Watched RainbowBoost_Fruit_Event=1
Attribution: rewardVideoWatched quantity=1
Attribution: video_finished_03 quantity=1
Attribution: install_day_video_finished_03 quantity=1
Purchase_TruckLane_FruitEvent Lanes_Count=2
)"},
    {[](Reporter& player) {
       const auto ratings = player.Get<IAppRatingSignals>();
       // Sends the signals directly, without the windows for rating. A value of false is reported
       // as a negative rating, and the kind of feedback becomes part of the report's name.
       ratings->RatingSubmitted.Dispatch(false);
       ratings->FeedbackSubmitted.Dispatch(AppRatingFeedbackType::GamePlay);
     },
     R"(
AppRating_Negative Count=1
AppFeedback_GamePlay Count=1
)"},
    {[](Reporter& player) {
       player.Send<ShopExecutePaymentOfferSignal>(*player.Definition<OfferDefinition>("Offer.Shop.Package.SkipAds"));
       player.Buy("StoreDialogMV", "Answers/Buy");
     },
     R"(
SkipAdsOffer_Executed Offer_Name=Offer.Shop.Package.SkipAds Vehicles_Count=11
ecommerce_purchase tollbrook.resource.skipads01=1
Attribution: purchase content_id=tollbrook.resource.skipads01 currency=USD revenue=1.99 quantity=1
)"},
    {[](Reporter& player) {
       // A subscription brings its own booster along, so the activation is reported in the same
       // deed, after the purchase.
       player.Send<StartPurchaseSubscriptionSignal>(
           player.Get<IInAppListingProvider>()->GetSubscription(SubscriptionOption::Weekly));
       player.Buy("StoreDialogMV", "Answers/Buy");
     },
     R"(
ecommerce_purchase subscription_investor_0.99=1
Attribution: purchase content_id=subscription_investor_0.99 currency=USD revenue=0.99 quantity=1
InApp_Subscription subscription_investor_0.99=1
Subscription_Purchased (subscription_investor_0.99) Count=1
Booster_Activated Booster=Booster.SubscriptionDoubler Vehicles_Count=11
)"},
};

TEST(Reports, ReachNobodyUntilThePlayerAgrees) {
  Reporter player(SaveRichYard, false);
  player.Wait(1);
  player.LeaveGreetings();
  // The line break alone means that the Listener has let nothing through, although the keys are
  // set and the player has entered the yard.
  EXPECT_EQ(player.TakeReports(), "\n");
  // Agreeing in the middle of a session has to be enough, without a restart. The first video after
  // it serves as the proof, and the text is just searched for it, since other reports may arrive
  // as well.
  player.Get<IGdprService>()->SetAccepted(true);
  player.Get<ISkipAdsController>()->ShowRV(RVContext::WatchAds, {});
  player.Wait(12);
  const std::string told = player.TakeReports();
  EXPECT_NE(told.find("Attribution: video_finished_01"), told.npos) << told;
}

TEST(Reports, TellWhatThePlayerDoes) {
  Reporter player(SaveRichYard);
  const auto resources = player.Get<IResourceProxy>();
  player.Get<IEconomyController>()->AddMoney(100'000, resources->HardCurrency());
  player.Wait(1);
  player.LeaveGreetings();
  // Drops the reports of the start and the greetings, so that the first deed is compared with its
  // own lines alone.
  player.TakeReports();
  for (const Deed& deed : deeds) {
    SCOPED_TRACE(&deed - deeds);
    deed.act(player);
    // A difference doesn't end the loop, so the remaining deeds are still played. As they build on
    // each other, one that failed to buy something can cause differences further down; the first
    // one in the output is the place to begin.
    EXPECT_EQ(player.TakeReports(), deed.reports);
    player.Photograph("Deed" + std::to_string(&deed - deeds));
    player.CloseWindows();
    // Closing the windows can lead to reports of its own, which must not be counted for the next
    // deed.
    player.TakeReports();
  }
}

}  // namespace
