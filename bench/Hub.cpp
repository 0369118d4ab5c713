#include <unistd.h>

#include <cmath>
#include <cstdio>
#include <optional>
#include <set>

#include "../tests/play/FullHub.h"
#include "Report.h"
#include "WholeFrames.h"
#include "architecture/items/Entities.h"
#include "base/Log.h"
#include "base/Numbers.h"
#include "configuration/ITrainSegmentConfiguration.h"
#include "configuration/ITruckSegmentConfiguration.h"
#include "configuration/catalogue/BookingSignals.h"
#include "economy/BoosterSignals.h"
#include "economy/EconomySignals.h"
#include "economy/IResourceProxy.h"
#include "economy/ISuperBuildingBoosterProxy.h"
#include "playfield/DeliverySignals.h"
#include "playfield/IPlayfieldQuery.h"
#include "segments/airport/AirplanesController.h"
#include "segments/airport/IAirportSegment.h"
#include "segments/machines/CargoTransporterView.h"
#include "segments/seaport/ISeaPortSegment.h"
#include "segments/seaport/SeaPortDefaultCraneManager.h"
#include "segments/seaport/SeaPortDefaultShipManager.h"
#include "segments/train/TrainModel.h"
#include "segments/trucks/drones/DroneModel.h"

namespace {

constexpr double hours = 10;
constexpr double frame = 0.05;

// What a location's truck areas or train stations load in an hour, by their sheets, when everything is bought: less is
// brought by the belt or, as a rule, moved by the cranes. A claw takes so many seconds for a way between belt and
// vehicles at speed 1, and three frames to grab and to let go.
template <class Column>
double UnitsAnHour(Game& game, int location, Column craneSpeed, Column beltSpeed, double secondsOfWay, double cranes) {
  constexpr double slowestEmptyClaw = 1.8;
  const auto sheets = game.Playfield().Get<ISegmentConfigurationDictionary<Column>>();
  const auto highest = [&](int segment, Column column) {
    const int level = sheets->GetValueMax(segment, column, location, LocationType::Generic);
    return sheets->GetValue(segment, level, column, 0, location, LocationType::Generic);
  };
  double units = 0;
  for (int segment = 0; segment < sheets->GetSegmentCount(location, LocationType::Generic); ++segment) {
    const double claw = highest(segment, craneSpeed);
    const double seconds = secondsOfWay / claw + secondsOfWay / std::max(claw, slowestEmptyClaw) + 3 * frame;
    units += std::min(cranes * 3600 / seconds, 60 * highest(segment, beltSpeed));
  }
  return units;
}
double TruckUnitsAnHour(Game& game, int location) {
  using enum TruckSegmentConfigType;
  return UnitsAnHour(game, location, CraneSpeed, ConveyorSpeed, 2.03, 1);
}
// Two cranes are sometimes after the same cargo.
double TrainUnitsAnHour(Game& game, int location) {
  using enum TrainSegmentConfigType;
  return UnitsAnHour(game, location, CraneSpeed, TConveyorSpeed, 2.84, 1.86);
}

// Ships come one after the other: each takes its time in and out, and is unloaded by two cranes. One of them alone
// would need that long for a unit; together they have shorter ways. Forklifts and belt keep up with them.
double PortUnitsAnHour(Game& game, int location) {
  constexpr double secondsOfWay = 2.9;
  constexpr double shareOfPair = 0.28;
  double units = 0;
  for (const ISeaPortSegment& port : game.Playfield().Get<IPlayfieldQuery>()->SeaPortSegments(location)) {
    const ICraneModel& crane = *port.Cranes().Cranes().front();
    const double secondsOfUnit =
        secondsOfWay / double(crane.LoadedSpeed()) + secondsOfWay / double(crane.UnloadedSpeed());
    const SeaPortShipModel& ship = *port.Ships().Ships().front();
    const int level = ship.SpeedLevel();
    const double inAndOut = double(ship.ArriveAtHarbourDuration(level) + ship.DepartFromHarbourDuration(level));
    units += 3600 * ship.CargoFillMax() / (inAndOut + secondsOfUnit * (1 + shareOfPair * ship.CargoFillMax()));
  }
  return units;
}

// Nothing holds up four airplanes but the runway: one after the other lands there, and takes off.
double AirportUnitsAnHour(Game& game, int location) {
  double units = 0;
  for (const IAirportSegment& airport : game.Playfield().Get<IPlayfieldQuery>()->AirportSegments(location)) {
    const AirplaneModel& airplane = *airport.Airplanes().Airplanes().front();
    const int level = airplane.SpeedLevel();
    units +=
        3600 * airplane.CargoMax() / double(airplane.GetLandingDuration(level) + airplane.GetTakingOfDuration(level));
  }
  return units;
}

// A drone finds crates all the time, and needs so many seconds for the way to the next one at speed 1.
double ScansAnHour(const DroneModel& drone) { return 3600 / double(drone.MarkingTime() + 2.2f / drone.Speed()); }

double PercentOff(double real, double promised) { return std::abs(real / promised - 1) * 100; }

// How long any vehicle has been without a finished trip.
class Trips {
 public:
  void Watch(std::function<bool()> isAway) { vehicles.push_back({std::move(isAway)}); }
  // Once a second or so.
  void Look(double now) {
    for (Vehicle& vehicle : vehicles) {
      if (std::exchange(vehicle.wasAway, vehicle.isAway()) != vehicle.wasAway || vehicle.since == 0)
        vehicle.since = now;
      longest = std::max(longest, now - vehicle.since);
    }
  }
  double LongestInMinutes() const { return longest / 60; }

 private:
  struct Vehicle {
    std::function<bool()> isAway;
    bool wasAway = false;
    double since = 0;
  };
  std::vector<Vehicle> vehicles;
  double longest = 0;
};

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

// All that there are, for a good hour.
void StartBoosts(Context& playfield) {
  for (int i = 0; i < 22; ++i) {
    playfield.Get<StartSpeedBoosterSignal>()->Dispatch();
    playfield.Get<StartRainbowBoosterSignal>()->Dispatch();
  }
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

}  // namespace

bool MeasureHub() {
  SetLogLevel(LogLevel::Warning);
  const auto data = std::filesystem::temp_directory_path() / ("tollbrook-hub-" + std::to_string(getpid()));
  std::filesystem::remove_all(data);
  SaveFullHub(data, SystemClock().Ticks());
  std::optional<Game> launched;
  const double starting = Milliseconds([&] {
    launched.emplace(GameOptions{std::filesystem::absolute("assets"), data, true, 7});
    launched->Shared().Get<Preferences>()->SetInt("GDPRConsentPrompted", 1);
    while (launched->time.realSeconds < 5) launched->Frame(0.05);
  });
  Game& game = *launched;
  bool kept = Report("starting the game, besides the time of the loading bar", starting, 500);
  WholeFrames whole(game);
  whole.Draw();
  const double drawing = Milliseconds([&] {
    for (int i = 0; i < 100; ++i) whole.Draw();
  });
  kept &= Report("drawing the last location with all its trucks, and the HUD", drawing / 100, 8);

  const int errorsBefore = LoggedErrorCount();
  const double memoryBefore = Megabytes();
  int64_t units = 0;
  const Connection deliveries = game.Playfield().Get<TruckDeliveryCompletedSignal>()->Add(
      [&](const CargoDeliverySignalParameters& delivery) { units += delivery.CargoCount; });
  int64_t trainUnits = 0;
  const Connection loads =
      game.Playfield().Get<TrainCargoPlacedManualSignal>()->Add([&](const auto&) { ++trainUnits; });
  int64_t portUnits = 0;
  const Connection sales = game.Playfield().Get<SeaPortFinishedCargoSignal>()->Add([&](const auto&) { ++portUnits; });
  int64_t airportUnits = 0;
  const Connection flights =
      game.Playfield().Get<AirplaneCargoFullyLoadedSignal>()->Add([&](const auto&) { ++airportUnits; });
  Trips trips;
  WatchVehicles(game, trips);
  std::set<int64_t> rewards;  // of scans; each area has its own
  double promisedScans = 0;
  game.Playfield().Get<IPlayfieldQuery>()->GetDrones(3).ForEach([&](IDroneModel& model) {
    const auto& drone = dynamic_cast<DroneModel&>(model);
    rewards.insert(Truncate(double(drone.GetMarkingReward(drone.Level()))));
    promisedScans += ScansAnHour(drone);
  });
  int64_t scans = 0;
  int64_t earnedByBuildings = 0;
  const Connection income =
      game.Playfield().Get<IEconomySignals>()->MoneyGained.Add([&](const MoneyGainedSignalParameters& gain) {
        if (gain.GainType != MoneyGainType::Building) return;
        if (rewards.contains(gain.BoostedGainAmount))
          ++scans;
        else
          earnedByBuildings += gain.BoostedGainAmount;
      });

  int64_t frames = 0;
  const double seconds = Milliseconds([&] {
                           const double end = game.time.realSeconds + hours * 3600;
                           for (; game.time.realSeconds < end; ++frames) {
                             game.Frame(frame);
                             if (frames % 20 == 0) trips.Look(game.time.realSeconds);
                           }
                         }) /
                         1000;

  kept &= Report("a step of the last location with all its trucks", seconds * 1000 / double(frames), 0.04);
  kept &= Report("ten hours of unattended play there", seconds, 30, "s");
  kept &= Report("  how far the trucks' deliveries are off what the sheets promise",
                 PercentOff(double(units) / hours, TruckUnitsAnHour(game, 3)), 5, "%");
  kept &= Report("  and the trains' loads", PercentOff(double(trainUnits) / hours, TrainUnitsAnHour(game, 3)), 5, "%");
  kept &= Report("  and what the ports sell", PercentOff(double(portUnits) / hours, PortUnitsAnHour(game, 3)), 5, "%");
  kept &= Report("  and what the airplanes sell", PercentOff(double(airportUnits) / hours, AirportUnitsAnHour(game, 3)),
                 5, "%");
  kept &= Report("  and the drones' scans", PercentOff(double(scans) / hours, promisedScans), 5, "%");
  kept &= Report("  the longest time of a vehicle without a finished trip", trips.LongestInMinutes(), 5, "min");
  kept &= Report("  memory that it gains meanwhile", Megabytes() - memoryBefore, 5, "MB");
  kept &= Report("  memory in all", Megabytes(), 150, "MB");
  kept &= Report("  lines about errors", LoggedErrorCount() - errorsBefore, 0, "");
  const double perHour = double(units) / hours, trainsPerHour = double(trainUnits) / hours;
  const double buildingsPerHour = double(earnedByBuildings) / hours;
  StartBoosts(game.Playfield());
  frames = 0;
  const double boosted = Milliseconds([&] {
    const double end = game.time.realSeconds + 3600;
    for (; game.time.realSeconds < end; ++frames) game.Frame(frame);
  });
  kept &= Report("a step there with all boosts running", boosted / double(frames), 0.05);
  kept &= Report("  drawing it", Milliseconds([&] {
                                   for (int i = 0; i < 100; ++i) whole.Draw();
                                 }) / 100,
                 8);
  std::printf("  trucks %.0f and trains %.0f units an hour, and buildings earn $%.0f; boosted trucks %.0f\n", perHour,
              trainsPerHour, buildingsPerHour, double(units) - perHour * hours);
  std::filesystem::remove_all(data);
  return kept;
}
