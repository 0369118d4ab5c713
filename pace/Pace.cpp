/*
 * Plays whole games by simulation and judges them by when money is spent. For each seed, main lets
 * one player object play twice. Each round of Play closes windows, rebuilds the cheapest offer
 * from everything on sale, then buys it, loads a crate or does nothing, and waits. Purchases are
 * not noted where they are made: a listener on MoneySpent records them, and the measures come from
 * that list and the game's clock. Report compares the extremes of all games with the targets, and
 * both reports together decide the exit code.
 */
#include <fmt/format.h>

#include <algorithm>
#include <cstdio>
#include <limits>
#include <map>

#include "../tests/play/Player.h"
#include "architecture/items/IOfferController.h"
#include "base/Log.h"
#include "base/Numbers.h"
#include "economy/EconomySignals.h"
#include "playfield/IBuilding.h"
#include "playfield/cargo/CargoMono.h"
#include "playfield/cargo/IDragManager.h"
#include "runtime/ITutorialManager.h"
#include "segments/train/TrainSlotView.h"
#include "segments/trucks/TruckLoadingSlotView.h"
#include "segments/trucks/TruckLoadingZoneSegment.h"

// Lets players build up the first location, prints how fast it goes, and fails when a target is missed. The arguments
// are seeds for random numbers, 1 to 3 if there are none.
//
// The players always save for the cheapest offer, and play without a break. Boosters, research, contracts and events
// would only speed things up and are left out. With each seed two players try it, who load a crate by hand every 2 to
// 2.6 seconds: one leaves that to the machines when the tutorial has unlocked the main view, the other one never stops.

namespace {

constexpr double minute = 60, hour = 3600;
constexpr double opening = 10 * minute;
// Ends a game that gets stuck. Its finish is then reported as never, which is beyond any finite
// target.
constexpr double longestGame = 7 * hour;
// Infinity is greater than every finite target, so a crane that was never bought misses its target
// without a special case. As the upper end of a target it means that there is none.
constexpr double never = std::numeric_limits<double>::infinity();
constexpr int location = 1;

// The measures of one game, in seconds.
struct Pace {
  double meanWaitInOpening, longestWaitInOpening, longestWait, firstCrane, finish;
};

struct Purchase {
  double time;  // seconds since the start
  PurchaseType type;
  int64_t price;
};

// Expects purchases in order of time, and counts the stretch before the first and after the last
// one too. With purchases at 10, 40 and 45 and an end of 100, the gaps are 10, 30, 5 and 55, so
// the result is 55.
double LongestWait(const std::vector<Purchase>& purchases, double end) {
  double longest = 0, last = 0;
  for (const Purchase& purchase : purchases)
    if (purchase.time < end) longest = std::max(longest, purchase.time - std::exchange(last, purchase.time));
  return std::max(longest, end - last);
}

class ThriftyPlayer : public Player {
 public:
  ThriftyPlayer() : Player("pace") {}

  std::vector<Purchase> purchases;  // in the last game

  // Plays a new game until the player has everything that the location sells.
  Pace Play(uint64_t newSeed, bool isTireless) {
    seed = newSeed;
    BeginAnew();
    Arrive();
    purchases.clear();
    // The keys are addresses of lanes. One left from the last game could be taken for a lane of
    // the new game.
    lastPay.clear();
    const double start = game->time.realSeconds;
    const auto now = [&] { return game->time.realSeconds - start; };
    // The handler refers to now and start, which are locals of Play. The connection is declared
    // after them, so it is destroyed before them.
    const Connection watching =
        Get<IEconomySignals>()->MoneySpent.Add([&](int64_t price, auto&&, PurchaseType type, auto&&) {
          purchases.push_back({now(), type, price});
        });
    const auto query = Get<IPlayfieldQuery>();
    const auto hasAll = [&] {
      return query->GetCurrentUnlocksCount(location) == query->GetTotalUnlocksCount(location);
    };
    // The pause is the step of the loop, so a purchase takes up a round just as a crate does, and
    // there is at most one of either in each round.
    for (Random rhythm(seed); !hasAll() && now() < longestGame; Wait(rhythm.Float(2, 2.6f))) {
      CloseWindows();
      FindCheapestOffer();
      // Without an offer the price is the largest int64_t, so the player doesn't get to the empty
      // buy and loads instead. A purchase isn't checked here; the next round looks at all offers
      // again.
      if (cheapest.price <= Money())
        cheapest.buy();
      else if (isTireless || !Get<ITutorialManager>()->IsHudUnlocked())
        LoadByHand();
    }
    const auto isEarly = [](const Purchase& purchase) { return purchase.time <= opening; };
    const auto isCrane = [](const Purchase& purchase) { return purchase.type == PurchaseType::PurchaseTruckCrane; };
    const auto crane = std::find_if(purchases.begin(), purchases.end(), isCrane);
    // The mean is the length of the opening divided by the purchases in it: 30 purchases in 600
    // seconds make 20. Without a purchase the division gives infinity, which misses the target.
    // hasAll is asked again because the loop may also have ended at the time limit.
    return {opening / double(std::count_if(purchases.begin(), purchases.end(), isEarly)),
            LongestWait(purchases, opening), LongestWait(purchases, now()),
            crane == purchases.end() ? never : crane->time, hasAll() ? now() : never};
  }

 private:
  // ---- Buying

  void Consider(int64_t price, std::function<void()> buy) {
    // Of equal prices the first one stays, so the order of the calls in FindCheapestOffer settles
    // ties.
    if (price < cheapest.price) cheapest = {price, std::move(buy)};
  }
  void Consider(const std::vector<OfferDefinition*>& offers, const std::function<void(OfferDefinition&)>& buy) {
    // Only the first offer of a seller competes, with the fee of its first charge. The action is
    // run after this call has returned, so it holds copies of buy and of the pointer to the offer.
    if (!offers.empty())
      Consider(offers[0]->ChargeDefinitions()[0]->feeAmount, [buy, offer = offers[0]] { buy(*offer); });
  }

  // Looks at everything that the game sells now. The tutorial opens the shop for lanes after the first crate, and the
  // windows of trucks later.
  void FindCheapestOffer() {
    // The actions refer to live models of the game, so an offer is good for the current round
    // only. Play runs it before the next wait.
    cheapest = {};
    const TutorialState lesson = Get<ITutorialManager>()->GetState();
    // The order of the tutorial's states matters here and for the truck levels below. Returning
    // early leaves no offer, so that Play goes on to load crates.
    if (lesson < TutorialState::LanePurchase) return;
    const auto query = Get<IPlayfieldQuery>();
    const auto isOpen = [](const ISegment& segment) { return !segment.IsLocked() || segment.isUnLockable; };
    for (ITruckLoadingZoneSegment& yard : query->TruckSegments(location)) {
      if (isOpen(yard))
        Consider(yard.NextVehicleOffers(),
                 [&](OfferDefinition& lane) { yard.LoadingArea().TryPurchaseLaneExpansion(lane, [](bool) {}); });
      if (lesson >= TutorialState::TruckUpgrade)
        for (const auto& truck : yard.Trucks()) ConsiderLevels(*truck);
      // A cast to a reference throws std::bad_cast if the yard is of another type, so such a yard
      // can't be skipped unnoticed.
      ConsiderDrone(dynamic_cast<TruckLoadingZoneSegment&>(yard).Drones());
    }
    query->GetCranes(location).ForEach([this](ICraneModel& crane) { ConsiderCrane(crane); });
    query->GetConveyers(location).ForEach([this](IConveyorManager& belt) {
      if (belt.Enabled() && belt.GetAvailableUpgradesCount() > 0)
        Consider(belt.UpgradeCost(), [&] { belt.TryPurchaseSpeedLevel(); });
    });
    for (ITrainStationSegment& station : query->TrainSegments(location))
      if (isOpen(station))
        Consider(station.NextVehicleOffers(),
                 [&](OfferDefinition& train) { station.Trains().TryPurchaseItem(train, [](bool) {}); });
    query->GetTrains(location).ForEach([this](TrainModel& train) { ConsiderLevels(train); });
    for (IBuilding& building : SegmentList<IBuilding>(
             query->Segments(), KindsOf(SegmentType::RestaurantBuilding, SegmentType::Hotel), location))
      ConsiderBuilding(building);
  }

  void ConsiderLevels(TruckModel& truck) {
    const auto consider = [&](TruckUpgradeType type, int level, int highest) {
      // The price is looked up with the level that the truck has now. The action copies type, a
      // parameter that is gone by the time of the purchase, but refers to the truck itself.
      if (level < highest)
        Consider(IEconomyController::GetUpgradePrice(type, level, truck.Configuration()),
                 [&truck, type] { truck.TryUpgradeTruck(type); });
    };
    consider(TruckUpgradeType::Speed, truck.SpeedLevel(), truck.MaxSpeedLevel());
    consider(TruckUpgradeType::Cargo, truck.CargoLevel(), truck.MaxCargoLevel());
  }
  void ConsiderLevels(TrainModel& train) {
    if (!train.ReachedMaxSpeedLevel())
      Consider(train.GetSpeedUpgradePrice(train.SpeedLevel()), [&] { train.TryUpgradeSpeed(); });
    if (!train.ReachedMaxCargoLevel())
      Consider(train.GetCargoUpgradePrice(train.CargoLevel()), [&] { train.TryUpgradeCargo(); });
  }
  void ConsiderDrone(DroneManager& drones) {
    DroneModel* drone = drones.Drone();
    // There is either a drone to buy or one to upgrade, since the pointer is null until the yard
    // has one.
    if (!drone && drones.IsDroneRequirementsComplete())
      Consider(drones.DronePrice(), [&] { drones.TryPurchaseDrone(); });
    // Copies the pointer, because the local variable no longer exists when the action runs.
    if (drone && !drone->ReachedMaxLevel()) Consider(drone->GetUpgradePrice(), [=] { drone->TryUpgrade(); });
  }
  void ConsiderCrane(ICraneModel& crane) {
    if (!crane.Enabled()) return;
    if (!crane.IsCraneUnlocked() && crane.CanUnlockCrane())
      Consider(crane.UnlockOffers(), [&](OfferDefinition& offer) {
        crane.TryUnlockCrane(Get<IOfferController>()->CreateSingle(&offer), {});
      });
    const ICraneConfiguration& columns = crane.Configuration().Columns();
    // Excludes the case above: a crane offers its unlock or its next speed level, not both. The
    // cost from the table is cut to a whole number, as offers are compared in int64_t.
    if (crane.IsCraneUnlocked() && !crane.ReachedMaxSpeed())
      Consider(Truncate(columns.GetValue(crane.SpeedLevel(), CraneConfigType::SpeedUpgradeCost, 0)),
               [&] { crane.TryUpgradeSpeed(); });
  }
  void ConsiderBuilding(IBuilding& building) {
    // In any other state, and at its highest level, a building offers nothing.
    if (building.GetBuildingState() == BuildingState::Unlocked)
      Consider(building.ConstructionPrice(), [&] { building.StartConstruction([](bool) {}); });
    if (building.GetBuildingState() == BuildingState::Active && !building.IsMaxlevel())
      Consider(building.UpgradePrice(), [&] { building.TryUpgrade([](bool) {}); });
  }

  // ---- Loading

  // Drops a crate in the lane where the last one brought most. New lanes come first.
  void LoadByHand() {
    CargoMono* crate = nullptr;
    IDropReceiver* place = nullptr;
    // Below zero, so that a lane whose last crate brought nothing can still be chosen when there
    // is no better one.
    int64_t most = -1;
    const std::vector<CargoMono*> crates = All<CargoMono>();
    const auto consider = [&](IDropReceiver& lane, CargoType kind) {
      const auto known = lastPay.find(&lane);
      // An untried lane counts as the best possible. If one lane last brought 40 and another is
      // untried, the untried one is next; should it bring 25, the crate after that goes to the
      // first lane again.
      const int64_t pay = known == lastPay.end() ? std::numeric_limits<int64_t>::max() : known->second;
      for (CargoMono* cargo : crates)
        if (pay > most && cargo->cargoType == kind && !cargo->IsPickedUp() && cargo->IsPickableByPlayer())
          crate = cargo, place = &lane, most = pay;
    };
    for (TruckLoadingSlotView* lane : All<TruckLoadingSlotView>())
      if (lane->Slot().HasParkedTruck()) consider(*lane, lane->Slot().Model()->GetCargoType());
    for (TrainSlotView* lane : All<TrainSlotView>())
      if (lane->IsParked()) consider(*lane, lane->Slot().Train()->GetCargoType());
    if (!crate) return;
    // The pay is the difference in money across the two calls below, so only what is booked during
    // them counts for the lane. The crate has to be picked up first, because the second call names
    // only the place.
    const int64_t before = Money();
    Get<IDragManager>()->ActedOnPickupable(*crate);
    Get<IDragManager>()->ActedOnDropReceiver(*place);
    lastPay[place] = Money() - before;
  }

  struct {
    int64_t price = std::numeric_limits<int64_t>::max();
    std::function<void()> buy;
  } cheapest;
  std::map<const IDropReceiver*, int64_t> lastPay;  // what the last crate brought in each lane
};

std::string Clock(double seconds) {
  // Must come first, since converting infinity to int is undefined. A finite example: 3725.9
  // seconds become 1:02:05.
  if (seconds == never) return "never";
  const auto whole = int(seconds);
  return fmt::format("{}:{:02}:{:02}", whole / 3600, whole / 60 % 60, whole % 60);
}

// Prints each measure with its range over all games. Returns whether all targets are met.
bool Report(const std::vector<Pace>& games, double earliestFinish, double latestFinish) {
  // Pointers to members let one loop treat all measures alike. The first row also has a lower
  // limit: 15 to 25 seconds allow 24 to 40 purchases in ten minutes, so buying too often misses
  // the target as well.
  const struct {
    const char* title;
    double Pace::*measure;
    double least, most;  // the target; none if `most` is never
  } rows[] = {{"a purchase in the first ten minutes every", &Pace::meanWaitInOpening, 15, 25},
              {"longest wait in the first ten minutes", &Pace::longestWaitInOpening, 0, 2 * minute},
              {"longest wait at all", &Pace::longestWait, 0, 2 * minute},
              {"first crane after", &Pace::firstCrane, 0, 10 * minute},
              {"all unlocks after", &Pace::finish, earliestFinish, latestFinish}};
  bool areAllMet = true;
  for (const auto& [title, measure, least, most] : rows) {
    const auto isFaster = [measure = measure](const Pace& a, const Pace& b) { return a.*measure < b.*measure; };
    // Needs at least one game, or the iterators could not be dereferenced. main sees to that with
    // its default seeds. Both ends must lie within the target, so a single bad game is enough to
    // miss it.
    const auto [first, last] = std::minmax_element(games.begin(), games.end(), isFaster);
    const bool isMet = (*first).*measure >= least && (*last).*measure <= most;
    areAllMet = areAllMet && isMet;
    fmt::print("  {:<42} {} to {}", title, Clock((*first).*measure), Clock((*last).*measure));
    if (most < never) fmt::print("   target {} to {}{}", Clock(least), Clock(most), isMet ? "" : "   MISSED");
    fmt::print("\n");
  }
  return areAllMet;
}

}  // namespace

int main(int count, char** values) {
  SetLogLevel(LogLevel::Error);
  ThriftyPlayer player;
  std::vector<std::string> seeds(values + 1, values + count);
  if (seeds.empty()) seeds = {"1", "2", "3"};
  std::vector<Pace> relaxed, tireless;
  for (const std::string& seed : seeds) {
    // An argument that doesn't begin with a number makes std::stoull throw, which ends the
    // program.
    relaxed.push_back(player.Play(std::stoull(seed), false));
    tireless.push_back(player.Play(std::stoull(seed), true));
  }
  fmt::print("The first ten minutes of one game:\n");
  // Play clears the list at its start, so this is the last game: the tireless player with the last
  // seed.
  for (const Purchase& purchase : player.purchases)
    if (purchase.time <= opening)
      fmt::print("  {}  {:<20} {:>5}\n", Clock(purchase.time), ToName(purchase.type), purchase.price);
  fmt::print("By hand in the opening, then by machine:\n");
  const bool isInTime = Report(relaxed, 2 * hour, 3.5 * hour);
  fmt::print("By hand to the end (the finish has no target):\n");
  // Report stands first so that its table is printed even if the relaxed players have missed a
  // target. Apart from the finish, the tireless players have to meet the same targets.
  return Report(tireless, 0, never) && isInTime ? 0 : 1;
}
