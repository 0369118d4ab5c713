/*
 * Listens to the game's signals from PostConstruct on and turns them into named analytics events
 * for the injected receiver. The Hear methods subscribe by subject, and handlers that need more
 * than a few lines pass the signal's data to a Report method. Those look up counts and balances at
 * the moment of the signal, then send through Send, SendOnce or the receiver itself. The
 * subscriptions are held in connections. Event names are also keys for the adapters:
 * AttributionAdapter and SocialAppEventsAdapter compare some of them letter by letter, so a
 * renamed event can lose its translation or its milestones.
 */
#include "analytics/AnalyticsController.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/Log.h"
#include "base/Numbers.h"
#include "economy/PurchaseResult.h"
#include "segments/buildings/BankBuildingSegment.h"
#include "segments/trucks/TruckModel.h"

namespace {

constexpr float pingInterval = 60;
// A prefix of payment identifiers, while the next one is a prefix of offer names.
constexpr std::string_view specialBundles = "tollbrook.special.bundle";
constexpr std::string_view gemPackages = "Offer.Shop.Package.HardCurrency";

// Works on its own copy, so the definition's name stays as it is: "Offer.Shop" becomes
// "Offer_Shop".
std::string WithoutPoints(std::string name) {
  std::replace(name.begin(), name.end(), '.', '_');
  return name;
}

// Returns days, hours, minutes and seconds: "1.02:00:00".
std::string ElapsedTime(int64_t ticks) {
  // Whole seconds only; the rest is dropped. 93600 seconds give 1 day, and 26 hours % 24 leave 2,
  // so "1.02:00:00".
  const int64_t seconds = ticks / IClock::ticksPerSecond;
  // Below one day the part before the point is missing: 3725 seconds give "01:02:05".
  const std::string days = seconds >= 86400 ? fmt::format("{}.", seconds / 86400) : "";
  return fmt::format("{}{:02}:{:02}:{:02}", days, seconds / 3600 % 24, seconds / 60 % 60, seconds % 60);
}

}  // namespace

// Subscribes a handler and runs it inside Guarded. The arguments arrive as const references, so
// handlers that need a changeable object, such as a TruckModel&, can't use this and are connected
// by hand in HearProgress.
template <class S, class Function>
void AnalyticsController::Hear(S& signal, Function handler) {
  connections += signal.Add(
      [handler](const auto&... arguments) { Guarded("AnalyticsController", [&] { handler(arguments...); }); });
}

// The span only views the parameters, so a receiver must copy what it wants to keep after the
// call.
void AnalyticsController::Send(const std::string& eventName, Parameters parameters) {
  events->ReceiveEvent(eventName, std::span(parameters.begin(), parameters.size()));
}

void AnalyticsController::PostConstruct() {
  // Comes before the subscriptions, so that the installation precedes the events that this
  // controller hears of.
  ReportInstallation();
  HearSessions();
  HearGoals();
  HearMoney();
  HearProgress();
}

// ---- Sessions

void AnalyticsController::ReportInstallation() {
  PlayerProfile& player = *profile->Profile();
  // The flag is touched only in the first login session. There std::exchange sets it and returns
  // the old value: false the first time, so the event is sent, and true if the controller is built
  // again in that session.
  if (player.loginSessions != 1 || std::exchange(player.analyticsState.FirstEventSent, true)) return;
  SendOnce("Application_Installation");
}

void AnalyticsController::HearSessions() {
  connections += updates->Register([this](float delta) {
    pingTimer += delta;
    if (pingTimer < pingInterval) return;
    // Starts from zero and drops the excess: after 59.9 a step of 0.3 sends the ping, and the next
    // one again needs the full 60.
    pingTimer = 0;
    SendOnce("Ping");
  });
  // Only the loss of focus is reported; its return is ignored.
  Hear(application->FocusChanged, [this](bool inFocus) {
    if (!inFocus) SendOnce("Application_FocusLost");
  });
  Hear(*videoStarted, [this](RVContext video) { ReportVideo(video); });
  // The name and the count of one are what the adapters build their video events on;
  // AttributionAdapter looks for exactly this event name.
  Hear(ads->rewardVideoWatchedSuccess,
       [this](RVContext video) { events->ReceiveEvent("Rewarded_Video_Watched", NameOfVideo(video), 1); });
  Hear(*skipAdSpent, [this](RVContext video) { events->ReceiveEvent("SkipAd_Spent", "Ad_Id", NameOfVideo(video)); });
  Hear(ratings->FeedbackSubmitted,
       [this](AppRatingFeedbackType type) { SendOnce(fmt::format("AppFeedback_{}", ToName(type))); });
  Hear(ratings->RatingSubmitted,
       [this](bool isGood) { SendOnce(isGood ? "AppRating_Positive" : "AppRating_Negative"); });
}

std::string AnalyticsController::NameOfVideo(RVContext context) const {
  // Both must hold: the player is at the event location, and a special event is running. Otherwise
  // the name has no suffix.
  const bool isOnEvent =
      location->ActiveLocation() == LocationType::Event && !specialEvents->ActiveSpecialEvents().empty();
  return std::string(ToName(context)) + (isOnEvent ? "_Fruit_Event" : "");
}

void AnalyticsController::ReportVideo(RVContext context) {
  const std::string name = NameOfVideo(context);
  // Sent for each video; the contexts listed below get a second event of their own, with the
  // number of vehicles.
  events->ReceiveEvent("Rewarded_Video_Started", name, 1);
  const char* own = context == RVContext::RainbowBoost          ? "Rainbow_Boost_Rewarded_Video_Started"
                    : context == RVContext::WatchAds            ? "Watch_Ads_Rewarded_Video_Started"
                    : context == RVContext::RainbowBoostHudIcon ? "Rainbow_Boost_Hud_Rewarded_Video_Started"
                                                                : nullptr;
  // Null for the other contexts, which have no event of their own.
  if (own) Send(own, {{"Ad_Id", name}, {"Vehicles_Count", VehiclesCount()}});
}

// ---- Goals

void AnalyticsController::HearGoals() {
  Hear(*tutorialStateChanged, [this](TutorialState state) { ReportTutorial(state); });
  Hear(*contractAccepted, [this](const QuestItem&) { ReportContract("Short_Term_Contract_Accepted"); });
  Hear(*contractDeclined, [this](const QuestItem&) { ReportContract("Short_Term_Contract_Declined"); });
  Hear(*contractCompleted, [this](const QuestItem&) { ReportContract("Short_Term_Contract_Completed"); });
  // One event for each chosen reward, so a choice of two sends two. The sortIndex stands for the
  // offer.
  Hear(*contractRewardSelected, [this](const std::vector<OfferDefinition*>& chosen) {
    for (const OfferDefinition* offer : chosen)
      events->ReceiveEvent("Short_Term_Contract_Reward_Selected", "Reward_Id", offer->sortIndex);
  });
  // Counts the event's vehicles and not those of the main game, as the other event reports do.
  Hear(*eventQuestFinished, [this](const QuestItem& quest) {
    Send("Fruit_Event_Quest_Finished",
         {{"Quest_Name", quest.Definition()->name}, {"Vehicles_Count", EventVehiclesCount()}});
  });
}

// Reports the state twice, as a parameter and as part of an event name. SocialAppEventsAdapter
// translates one of the latter, "Tutorial_Step_DoubleBooster", so the prefix and the state's name
// must stay as they are.
void AnalyticsController::ReportTutorial(TutorialState state) {
  const std::string name(ToName(state));
  events->ReceiveEvent("Progression_Tutorial", "State", name);
  SendOnce("Tutorial_Step_" + name);
  // This one state also marks the main part of the tutorial as completed.
  if (state == TutorialState::TrainStationVisible)
    events->ReceiveEvent("Progression_Tutorial_Main_Completed", "State", name);
}

void AnalyticsController::ReportContract(const std::string& eventName) {
  // Vehicle and cargo are asked from the contracts controller, not taken from the signal's quest,
  // so they are those that it holds while the signal is being handled.
  Send(eventName, {{"Vehicle_Type", std::string(ToName(contracts->GetRequiredSegmentType()))},
                   {"Cargo_Type", std::string(ToName(contracts->GetRequiredCargoType()))},
                   {"Vehicles_Count", VehiclesCount()}});
}

// ---- Money, offers and boosters

void AnalyticsController::HearMoney() {
  Hear(economy->MoneySpent,
       [this](int64_t amount, const ResourceDefinition& currency, PurchaseType type, std::string_view context) {
         // Compares addresses, so it must be the very definition that resources holds. Hard
         // currency is skipped here, since ReportOffer reports it along with the offer's name.
         if (&currency == &resources->SoftCurrency())
           events->ReceiveEconomyEvent(Transaction::Sink, type, "currency_soft", amount, context);
       });
  Hear(economy->OfferExecuted, [this](const EconomyOfferExecutedSignalParams& executed) { ReportOffer(executed); });
  Hear(*paidOfferExecuted, [this](const std::shared_ptr<OfferItem>& offer) { ReportPaidOffer(*offer); });
  Hear(*boostersActivated, [this](const std::vector<EntityItem*>& activated) {
    // Boosters activated together are reported one by one.
    for (const EntityItem* booster : activated) ReportBooster(*booster);
  });
  Hear(*buildingBoosterActivated, [this] {
    Send("Booster_Activated",
         {{"Vehicles_Count", VehiclesCount()}, {"Booster", std::string("Super_Building_Booster")}});
  });
  Hear(*discountStarted, [this](const ChargeModificationItem& discount) { ReportDiscount(discount); });
  // An extended discount is reported under the same event name as a started one.
  Hear(*discountExtended, [this](const ChargeModificationItem& discount) { ReportDiscount(discount); });
}

// One executed offer can send several events, because the checks below are independent of each
// other and not alternatives.
void AnalyticsController::ReportOffer(const EconomyOfferExecutedSignalParams& executed) {
  // The signal can come without an offer, and then there is nothing to name.
  if (!executed.offerItem) return;
  const OfferDefinition& offer = *executed.offerItem->Definition();
  const auto& charges = offer.ChargeDefinitions();
  // Finds the first charge in hard currency by its name. Charges without a feeDefinition are
  // passed over, since reading their name would dereference null.
  const auto gems = std::find_if(charges.begin(), charges.end(), [](const ChargeDefinition* charge) {
    return charge->feeDefinition && charge->feeDefinition->name == "Currency.Hard";
  });
  const ChargeDefinition* hard = gems == charges.end() ? nullptr : *gems;
  // Offers without a name are left out here, as the name is all that this event tells.
  if (hard && !offer.name.empty())
    events->ReceiveEvent("Offer_HardCurrency_Executed", "Offer_Name", WithoutPoints(offer.name));
  // Looks at the payment identifier, not the name, so each bundle whose identifier starts this way
  // is included.
  if (offer.paymentIdentifier.starts_with(specialBundles))
    Send("Offer_Special_Bundle_Executed", {{"Offer_Name", offer.name}, {"Vehicles_Count", VehiclesCount()}});
  if (executed.purchaseType == PurchaseType::DailyRewards) {
    const auto& rewards = offer.ExecutedRewards();
    // Takes the hard charge's amount if there is one, otherwise the total of the first reward, or
    // 0 when the offer has no rewards; front() on an empty list would be undefined.
    const int64_t received = hard ? hard->feeAmount : rewards.empty() ? 0 : rewards.front()->GetTotalAmount();
    events->ReceiveEconomyEvent(Transaction::Source, PurchaseType::DailyRewards,
                                hard ? "currency_hard" : "currency_soft", received, "received_as_daily_reward");
  }
  if (hard)
    events->ReceiveEconomyEvent(offer.name == "DailyRewards" ? Transaction::Source : Transaction::Sink,
                                executed.purchaseType, "currency_hard", hard->feeAmount, offer.name);
  // Called for each offer; it sorts out by itself whether a sea port or skipped ads are concerned.
  ReportSeaPortPurchase(offer);
}

void AnalyticsController::ReportSeaPortPurchase(const OfferDefinition& offer) {
  // Null if the offer sells nothing that belongs to a segment. The lambda below reads port and
  // offeredDefinition unchecked, so it may be called only where port was tested; a found port also
  // proves that offeredDefinition isn't null.
  const SegmentDefinition* port = ParentSegmentOf(offer);
  const auto reportMachine = [&](const char* kind) {
    // The indices count from 0 and the names from 1: segment 0 with crane 2 gives
    // "Purchase_SeaPort_Segment_1_Crane_3".
    SendOnce(fmt::format("Purchase_SeaPort_Segment_{}_{}_{}", port->sortIndex + 1, kind,
                         offer.offeredDefinition->sortIndex + 1));
  };
  if (port && offer.IsOfCategory("Category.SeaPort.Ships"))
    Send("Purchase_Ship", {{"Ship_Id", int64_t(query->GetShips(port->locationIndex).Count() + 1)},
                           {"Location_Id", int64_t(port->locationIndex)},
                           {"Paid_For", PaidFor(offer)}});
  else if (port && offer.IsOfCategory("Category.SeaPort.Cranes"))
    reportMachine("Crane");
  else if (port && offer.IsOfCategory("Category.SeaPort.Forklifts"))
    reportMachine("Forklift");
  else if (offer.name == "Offer.Shop.Package.SkipAds")
    Send("SkipAdsOffer_Executed", {{"Offer_Name", offer.name}, {"Vehicles_Count", VehiclesCount()}});
}

// Reports what a payment brought as income, with one economy event for each matching reward, plus
// one if the offer sells hard currency directly.
void AnalyticsController::ReportPaidOffer(const OfferItem& item) {
  const OfferDefinition& offer = *item.Definition();
  const auto receive = [this](const char* currency, int64_t amount) {
    events->ReceiveEconomyEvent(Transaction::Source, PurchaseType::InAppShopMain, currency, amount,
                                "received_from_payment");
  };
  for (const RewardDefinition* reward : offer.ExecutedRewards()) {
    // Rewards are matched by id, and those that are neither of the two currencies send nothing.
    if (reward->id == paymentRewards->hardCurrency) receive("currency_hard", Truncate(double(reward->gainAmount)));
    if (reward->id == paymentRewards->softCurrency) receive("currency_soft", Truncate(double(reward->gainAmount)));
  }
  // Here the currency is the offered thing itself and not a reward, so its amount comes from the
  // offer.
  if (offer.offeredDefinition && offer.offeredDefinition->name == "Currency.Hard")
    receive("currency_hard", offer.offeredAmount);
  // Points are replaced for the event's parameter only; the comparison needs the original name
  // with its points.
  if (offer.name.starts_with(gemPackages))
    events->ReceiveEvent("Offer_Shop_Package_HardCurrency_Executed", "Offer_Name", WithoutPoints(offer.name));
}

void AnalyticsController::ReportBooster(const EntityItem& booster) {
  // Null for an entity without a booster component, which then counts as one of the main game.
  const auto* component = booster.Definition()->GetEntityComponent<BoosterComponentDefinition>();
  bool isOfEvent = false;
  if (component)
    for (const ResourceDefinition* resource : component->boostedResources)
      isOfEvent = isOfEvent || specialEvents->IsSpecialEventResource(*resource);
  Send("Booster_Activated", {{"Booster", booster.Definition()->name},
                             {"Vehicles_Count", isOfEvent ? EventVehiclesCount() : VehiclesCount()}});
}

void AnalyticsController::ReportDiscount(const ChargeModificationItem& discount) {
  Send("Charge_Modification_Started",
       {{"Name", discount.Definition()->name}, {"Vehicles_Count", VehiclesCount()}, {"SC_Count", SoftBalance()}});
}

// ---- Purchases and progress

std::string AnalyticsController::PaidFor(const OfferDefinition& offer) const {
  const auto& charges = offer.ChargeDefinitions();
  // One charge in hard currency is enough for "HC", even beside others. An offer without charges
  // gives "SC".
  const bool isPaidWithGems = std::any_of(charges.begin(), charges.end(), [this](const ChargeDefinition* charge) {
    return charge->feeDefinition == &resources->HardCurrency();
  });
  return isPaidWithGems ? "HC" : "SC";
}

const SegmentDefinition* AnalyticsController::ParentSegmentOf(const OfferDefinition& offer) const {
  // The cast gives null for a missing definition as well as for one that is no entity, so one
  // check covers both.
  const auto* sold = dynamic_cast<const EntityDefinition*>(offer.offeredDefinition);
  if (!sold) return nullptr;
  // Returns the first segment that owns the sold entity, in the order in which the definitions are
  // listed.
  for (const SegmentDefinition* segment : definitions->GetDefinitions<SegmentDefinition>())
    if (sold->ContainsOwner(*segment)) return segment;
  return nullptr;
}

void AnalyticsController::HearProgress() {
  Hear(*playfieldInitialized, [this] {
    SendOnce(segments->HasOldSegments() ? "Playfield_Initialized_Without_Worldmap"
                                        : "Playfield_Initialized_With_Worldmap");
  });
  Hear(*segmentUnlocked, [this](const ISegment& segment) {
    const std::string kind(ToName(segment.GetSegmentType()));
    // Sent in two forms: one event with the kind as its parameter, and one for each kind with the
    // kind in its name.
    events->ReceiveEvent("Segment_Unlocked", kind, 1);
    SendOnce("Segment_Unlocked_" + kind);
  });
  Hear(*visitedFirstTime, [this](LocationType type) {
    // First visits to other locations are not reported.
    if (type == LocationType::Event) SendOnce("Fruit_Event_Visited_First_Time");
  });
  Hear(*locationUnlocked, [this](int index) {
    // The upgrades are those of the location before: unlocking location 2 reports the count of
    // location 1.
    Send("New_Location_Unlocked", {{"Location_Id", int64_t(index)},
                                   {"Prev_Location_Upgrades_Count", int64_t(query->GetTotalUpgradesCount(index - 1))},
                                   {"SC_Balance", SoftBalance()},
                                   {"HC_Balance", HardBalance()}});
  });

  Hear(*truckLanePurchased,
       [this](const SegmentItem& segment, const OfferItem& offer) { ReportTruckLane(segment, offer); });
  // Connected without Hear, because ReportTruckUpgrade needs a TruckModel that isn't const.
  // Guarded is therefore called here.
  connections += truckUpgraded->Add([this](TruckUpgradeType type, TruckModel& truck) {
    Guarded("AnalyticsController", [&] { ReportTruckUpgrade(type, truck); });
  });
  Hear(*trainPurchased, [this](int index, const OfferItem& offer) {
    Send("Purchase_Train", {{"Trains_Count", int64_t(query->GetTrains(index).Count())},
                            {"Location_Id", int64_t(index)},
                            {"Paid_For", PaidFor(*offer.Definition())}});
  });
  Hear(*airplanePurchased, [this](const OfferDefinition& offer) {
    const SegmentDefinition* airport = ParentSegmentOf(offer);
    // Without an airport there is no location to report, so the event is left out.
    if (!airport) return;
    Send("Purchase_Airplane", {{"Airplane_Id", int64_t(query->GetAirplanes(airport->locationIndex).Count())},
                               {"Location_Id", int64_t(airport->locationIndex)},
                               {"Paid_For", PaidFor(offer)}});
  });
  Hear(*dronePurchased, [this](int index) {
    Send("Purchase_Drone", {{"Drone_Id", int64_t(query->GetDrones(index).Count())}, {"Location_Id", int64_t(index)}});
  });

  // The balances come with the signal and are not asked again here, so they are as the sender
  // stated them.
  Hear(*buildingPurchased, [this](std::string_view building, int index, int64_t softBalance, int64_t hardBalance) {
    Send("Location_Building_Purchased", {{"Building_Id", std::string(building)},
                                         {"Location_Id", int64_t(index)},
                                         {"SC_Balance", softBalance},
                                         {"HC_Balance", hardBalance}});
  });
  Hear(*buildingUpgraded, [this](std::string_view building, int level, int index) {
    Send("Location_Building_Upgraded",
         {{"Building_Id", std::string(building)}, {"UpgradeLevel", int64_t(level)}, {"Location_Id", int64_t(index)}});
  });
  // Takes the bank as a changeable reference, so it is guarded by hand like the truck upgrade
  // above.
  connections += bankUpgraded->Add([this](BankBuildingSegment& bank, int64_t hardBalance) {
    Guarded("AnalyticsController", [&] { ReportBank("Bank_Upgraded", bank, hardBalance); });
  });
  connections += bankWatchAd->Add([this](BankBuildingSegment& bank) {
    // The empty braces are an empty optional: an upgrade by video is reported without a balance.
    Guarded("AnalyticsController", [&] { ReportBank("Bank_WatchAd_Upgrade", bank, {}); });
  });
}

void AnalyticsController::ReportTruckLane(const SegmentItem& segment, const OfferItem& offer) {
  const SegmentDefinition& area = *segment.Definition();
  // Lanes of the event have a count of their own and are reported without location and payment.
  // The return keeps them out of the event below.
  if (area.locationType == LocationType::Event)
    return events->ReceiveEvent("Purchase_TruckLane_FruitEvent", "Lanes_Count", eventQuery->TotalLaneCount());
  Send("Purchase_TruckLane", {{"Lane_Id", int64_t(query->GetTotalLaneCount())},
                              {"Location_Id", int64_t(area.locationIndex)},
                              {"Paid_For", PaidFor(*offer.Definition())}});
}

void AnalyticsController::ReportTruckUpgrade(TruckUpgradeType type, TruckModel& truck) {
  // The truck's own segment decides, not the place where the player is, so both the suffix and the
  // count fit the truck.
  const bool isOnEvent = truck.ParentSegment().Definition()->locationType == LocationType::Event;
  Send(fmt::format("Truck_Upgraded_{}{}", ToName(type), isOnEvent ? "_Fruit_Event" : ""),
       {{"Vehicle_Id", int64_t(truck.LaneIndex())},
        {"Vehicles_Count", isOnEvent ? EventVehiclesCount() : VehiclesCount()}});
}

void AnalyticsController::ReportBank(const std::string& eventName, BankBuildingSegment& bank,
                                     std::optional<int64_t> hardBalance) {
  // A vector and not Send, because the number of parameters varies. The level is reported from 1
  // on: building level 0 becomes 1.
  std::vector<AnalyticsEventParameter> parameters{{"Id", int64_t(bank.Index())},
                                                  {"Upgrade_Level", int64_t(bank.BuildingLevel() + 1)}};
  // Tests whether there is a balance, not its size, so a balance of 0 is still reported.
  if (hardBalance) parameters.push_back({"HC_Balance", *hardBalance});
  // Uses the level as the building counts it, without the 1 that was added for the report.
  parameters.push_back({"Collected_Time", ElapsedTime(bank.MaxIdleAccumulationTime(bank.BuildingLevel()))});
  events->ReceiveEvent(eventName, parameters);
}
