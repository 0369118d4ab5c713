/*
 * Starts a game from a saved last location and plays ten hours of it without input, as fast as the
 * processor allows, checking speed, memory, error lines and whether traffic stays as busy as it
 * began. Signal callbacks add to an Output for each kind of traffic, while Trips polls the
 * vehicles. The ten hours must be over before the boosters start, because the boosted hour is
 * compared with the figures they leave. Restoring quests comes last, since it replaces the
 * catalogue's profile and leaves it null.
 */
#include <fmt/format.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <optional>
#include <set>

#include "../tests/play/FullHub.h"
#include "Report.h"
#include "WholeFrames.h"
#include "architecture/items/Entities.h"
#include "architecture/items/IItemManager.h"
#include "base/Log.h"
#include "base/Numbers.h"
#include "configuration/catalogue/BookingSignals.h"
#include "configuration/catalogue/CatalogueInput.h"
#include "economy/BoosterSignals.h"
#include "economy/EconomySignals.h"
#include "economy/IResourceProxy.h"
#include "economy/ISuperBuildingBoosterProxy.h"
#include "playfield/DeliverySignals.h"
#include "playfield/IPlayfieldQuery.h"
#include "segments/airport/AirplanesController.h"
#include "segments/machines/CargoTransporterView.h"
#include "segments/seaport/SeaPortDefaultShipManager.h"
#include "segments/train/TrainModel.h"
#include "segments/trucks/drones/DroneModel.h"

namespace {

constexpr int hours = 10;
constexpr double frame = 0.05;

// Counts the units that one kind of traffic handles in an hour. Once everything runs, the last hour should be like the
// first.
struct Output {
  const char* whose;
  int64_t units = 0;  // since the start
  int64_t before = 0, firstHour = 0, lastHour = 0;

  // Must be called at the end of each hour, as an hour is whatever was added since the last call.
  // With 1,000 units in all at the first call and 1,950 at the second, lastHour is 950 and
  // firstHour stays 1,000. An hour without units leaves firstHour at 0, so the first hour that has
  // some becomes the yardstick.
  void EndHour() {
    lastHour = units - std::exchange(before, units);
    if (firstHour == 0) firstHour = lastHour;
  }
  // 950 units after 1,000 give 5, and an hour better than the first gives a negative number. If
  // there were no units at all, 0 / 0 gives NaN, which Report counts as missed because NaN <=
  // budget is false.
  double PercentLost() const { return (1 - double(lastHour) / double(firstHour)) * 100; }
};

// Finds the longest time that any vehicle went without leaving or coming back.
class Trips {
 public:
  void Watch(std::function<bool()> isAway) { vehicles.push_back({std::move(isAway)}); }
  // Must be called about once a second; `now` is in seconds.
  void Look(double now) {
    for (Vehicle& vehicle : vehicles) {
      if (std::exchange(vehicle.wasAway, vehicle.isAway()) != vehicle.wasAway || vehicle.since == 0)
        vehicle.since = now;
      // Taken at every look and not just when a trip ends, so a vehicle that is stuck for good
      // counts as well.
      longest = std::max(longest, now - vehicle.since);
    }
  }
  double LongestInMinutes() const { return longest / 60; }

 private:
  struct Vehicle {
    std::function<bool()> isAway;
    bool wasAway = false;
    // 0 stands for a vehicle that was not looked at yet. Its first look sets the time, so what
    // came before is not held against it.
    double since = 0;
  };
  std::vector<Vehicle> vehicles;
  double longest = 0;
};

// The functions keep references and pointers to the vehicles, so Look needs the game and these
// vehicles to be alive. Being away means something else for each kind: a forklift, for example, is
// away while it carries something.
void WatchVehicles(Game& game, Trips& trips) {
  const auto query = game.Playfield().Get<IPlayfieldQuery>();
  query->GetTrains(3).ForEach([&](TrainModel& train) { trips.Watch([&train] { return train.IsAway(); }); });
  query->GetShips(3).ForEach([&](SeaPortShipModel& ship) {
    trips.Watch([&ship] { return ship.GetDeliveryState() == SeaPortShipModel::DeliveryState::WaitForDriveToHarbour; });
  });
  query->GetAirplanes(3).ForEach([&](AirplaneModel& airplane) {
    trips.Watch([&airplane] { return airplane.GetFlightState() == FlightState::DeliveringCargo; });
  });
  for (const CargoTransporterView* forklift : game.GetScene().Root().FindAll<CargoTransporterView>(false))
    trips.Watch([forklift] { return forklift->CurrentPickable() != nullptr; });
}

// Starts boosters of every kind, for a bit more than an hour.
void StartBoosts(Context& playfield) {
  // The boosts have to outlast the six runs of 600 seconds that MeasureHub plays next.
  for (int i = 0; i < 22; ++i) {
    playfield.Get<StartSpeedBoosterSignal>()->Dispatch();
    playfield.Get<StartRainbowBoosterSignal>()->Dispatch();
  }
  // Goes by the definitions, so a booster that is added to them later is started too.
  for (const auto* booster : playfield.Get<IDefinitionManager>()->GetDefinitions<BoosterComponentDefinition>())
    for (int i = 0; i < 2; ++i) {
      playfield.Get<BookItemSignal>()->Dispatch(booster->GetEntityDefinition(), 1, {});
      playfield.Get<ActivateBoostersSignal>()->Dispatch(booster->GetEntityDefinition(), 1);
    }
  for (int i = 0; i < 2; ++i) {
    playfield.Get<AddSuperBuildingBoosterSignal>()->Dispatch();
    playfield.Get<SuperBuildingBoostActivatedSignal>()->Dispatch();
  }
}

// Makes the items for more quests than any player has, as a crafted save may hold them. Returns the milliseconds.
double RestoreQuests(Context& playfield) {
  // Filled before the timing begins, so that just the making of the items is measured.
  PlayerProfile profile;
  for (int64_t id = 1; id <= 80'000; ++id) {
    profile.questStates.push_back({id, "Tropical.Island.Event.Quest3", 2});
    profile.taskStates.push_back({id, "Tropical.Island.Event.Quest3.Task1", id});
    profile.taskUpgradeAnyComponentStates.push_back({{id, int32_t(id)}});
  }
  const auto input = playfield.Get<CatalogueInput>();
  input->profile = &profile;
  const double taken = Milliseconds([&] { playfield.Get<IItemManagerDataProvider>()->Items(); });
  // The profile is a local variable, so the pointer to it must be gone before this function
  // returns.
  input->profile = nullptr;
  return taken;
}

}  // namespace

bool MeasureHub() {
  SetLogLevel(LogLevel::Warning);
  const auto data = std::filesystem::temp_directory_path() / ("tollbrook-hub-" + std::to_string(getpid()));
  std::filesystem::remove_all(data);
  SaveFullHub(data, SystemClock().Ticks());
  // Optional, so that the game can be built inside the timed function and live on after it.
  std::optional<Game> launched;
  const double starting = Milliseconds([&] {
    launched.emplace(GameOptions{std::filesystem::absolute("assets"), data, true, 7});
    launched->Shared().Get<Preferences>()->SetInt("GDPRConsentPrompted", 1);
    while (launched->time.realSeconds < 5) launched->Frame(0.05);
  });
  Game& game = *launched;
  bool kept = Report("starting the game, besides the time of the loading bar", starting, 500);
  WholeFrames whole(game);
  // Not timed, so that what the first drawing has to prepare stays out of the average below.
  whole.Draw();
  const double drawing = Milliseconds([&] {
    for (int i = 0; i < 100; ++i) whole.Draw();
  });
  // The operator &= does not short-circuit, so this line is printed even if an earlier budget was
  // missed.
  kept &= Report("drawing the last location with all its trucks, and the HUD", drawing / 100, 8);
  const double saving = Milliseconds([&] {
    for (int i = 0; i < 20; ++i) game.Save();
  });
  kept &= Report("saving it, besides what is written in the background", saving / 20, 2);

  // Both are read after starting and drawing, so that the later differences show what the play
  // itself adds.
  const int errorsBefore = LoggedErrorCount();
  const double memoryBefore = Megabytes();
  Output trucks{"trucks"}, trains{"trains"}, ports{"ports"}, airplanes{"airplanes"}, drones{"drones"};
  Output* const outputs[] = {&trucks, &trains, &ports, &airplanes, &drones};
  // Trucks add the cargo of each delivery, the other kinds one for each signal. The figures can be
  // compared between hours of one kind, but not between kinds.
  const Connection deliveries = game.Playfield().Get<TruckDeliveryCompletedSignal>()->Add(
      [&](const CargoDeliverySignalParameters& delivery) { trucks.units += delivery.CargoCount; });
  const Connection loads =
      game.Playfield().Get<TrainCargoPlacedManualSignal>()->Add([&](const auto&) { ++trains.units; });
  const Connection sales = game.Playfield().Get<SeaPortFinishedCargoSignal>()->Add([&](const auto&) { ++ports.units; });
  const Connection flights =
      game.Playfield().Get<AirplaneCargoFullyLoadedSignal>()->Add([&](const auto&) { ++airplanes.units; });
  Trips trips;
  WatchVehicles(game, trips);
  std::set<int64_t> rewards;  // for scans of drones, to tell them from what buildings earn; each area has its own
  game.Playfield().Get<IPlayfieldQuery>()->GetDrones(3).ForEach([&](IDroneModel& model) {
    const auto& drone = dynamic_cast<DroneModel&>(model);
    // Collected once, before the play, so the set fits as long as the drones keep their level.
    rewards.insert(Truncate(double(drone.GetMarkingReward(drone.Level()))));
  });
  int64_t earnedByBuildings = 0;
  const Connection income =
      game.Playfield().Get<IEconomySignals>()->MoneyGained.Add([&](const MoneyGainedSignalParameters& gain) {
        if (gain.GainType != MoneyGainType::Building) return;
        if (rewards.contains(gain.BoostedGainAmount))
          ++drones.units;
        else
          earnedByBuildings += gain.BoostedGainAmount;
      });

  int64_t frames = 0;
  // Ten hours in steps of 0.05 seconds are about 720,000 steps. At the limit of 0.04 ms for a step
  // they would take 28.8 seconds, so that budget is a little stricter than the 30 seconds for the
  // whole.
  const double seconds = Milliseconds([&] {
                           for (int hour = 0; hour < hours; ++hour) {
                             const double end = game.time.realSeconds + 3600;
                             for (; game.time.realSeconds < end; ++frames) {
                               game.Frame(frame);
                               // 20 steps of 0.05 seconds make the one second that Look expects.
                               if (frames % 20 == 0) trips.Look(game.time.realSeconds);
                             }
                             for (Output* output : outputs) output->EndHour();
                           }
                         }) /
                         1000;

  kept &= Report("a step of the last location with all its trucks", seconds * 1000 / double(frames), 0.04);
  kept &= Report("ten hours of unattended play there", seconds, 30, "s");
  for (const Output* output : outputs)
    kept &= Report(fmt::format("  what the {} do less in the last hour than in the first", output->whose).c_str(),
                   output->PercentLost(), 2, "%");
  kept &= Report("  the longest time of a vehicle without a finished trip", trips.LongestInMinutes(), 5, "min");
  kept &= Report("  memory that it gains meanwhile", Megabytes() - memoryBefore, 5, "MB");
  kept &= Report("  memory in all", Megabytes(), 150, "MB");
  // With a budget of 0, a single new line is a miss.
  kept &= Report("  lines about errors", LoggedErrorCount() - errorsBefore, 0, "");
  // Must be kept here, because the next EndHour overwrites lastHour.
  const int64_t unboosted = trucks.lastHour;
  StartBoosts(game.Playfield());
  double boosted = INFINITY;  // the fastest of six runs: other programs on the machine slow some of them down
  for (int run = 0; run < 6; ++run) {
    // 600 / 0.05 makes 12,000 steps in each run.
    constexpr int steps = int(600 / frame);
    const double taken = Milliseconds([&] {
      for (int i = 0; i < steps; ++i) game.Frame(frame);
    });
    boosted = std::min(boosted, taken / steps);
  }
  // Six runs of 600 seconds make 3,600, so this closes an hour as long as the others, now with
  // boosts.
  trucks.EndHour();
  kept &= Report("a step there with all boosts running", boosted, 0.05);
  kept &= Report("  drawing it", Milliseconds([&] {
                                   for (int i = 0; i < 100; ++i) whole.Draw();
                                 }) / 100,
                 8);
  kept &= Report("restoring 80,000 quests of a crafted save", RestoreQuests(game.Playfield()), 1000);
  std::printf("  trucks carry %.0f units an hour, boosted %.0f; buildings earn $%.0f\n", double(unboosted),
              double(trucks.lastHour), double(earnedByBuildings) / hours);
  std::filesystem::remove_all(data);
  return kept;
}
