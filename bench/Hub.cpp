#include <unistd.h>

#include <cmath>
#include <cstdio>
#include <fstream>
#include <optional>

#include "../tests/play/FullHub.h"
#include "Report.h"
#include "WholeFrames.h"
#include "base/Log.h"
#include "economy/EconomySignals.h"
#include "economy/IResourceProxy.h"
#include "playfield/DeliverySignals.h"

namespace {

double Megabytes() {
  std::ifstream memory("/proc/self/statm");
  long all = 0, resident = 0;
  memory >> all >> resident;
  return double(resident) * double(sysconf(_SC_PAGESIZE)) / 1e6;
}

}  // namespace

bool MeasureHub() {
  constexpr double hours = 10;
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
  kept &= Report("drawing the last location with all its trucks, and the HUD", drawing / 100, 16);

  const int errorsBefore = LoggedErrorCount();
  const double memoryBefore = Megabytes();
  int64_t units = 0;
  int64_t worth = 0;  // by the sheets
  const Connection deliveries =
      game.Playfield().Get<TruckDeliveryCompletedSignal>()->Add([&](const CargoDeliverySignalParameters& delivery) {
        units += delivery.CargoCount;
        worth += delivery.CargoCount * delivery.CargoValue;
      });
  int64_t earned = 0;
  int64_t earnedByBuildings = 0;
  const Connection income =
      game.Playfield().Get<IEconomySignals>()->MoneyGained.Add([&](const MoneyGainedSignalParameters& gain) {
        (gain.GainType == MoneyGainType::Building ? earnedByBuildings : earned) += gain.BoostedGainAmount;
      });

  int64_t frames = 0;
  const double seconds = Milliseconds([&] {
                           const double end = game.time.realSeconds + hours * 3600;
                           for (; game.time.realSeconds < end; ++frames) game.Frame(0.05);
                         }) /
                         1000;

  kept &= Report("a step of the last location with all its trucks", seconds * 1000 / double(frames), 0.1);
  kept &= Report("ten hours of unattended play there", seconds, 90, "s");
  kept &= Report("  what its income is off the sheets' values",
                 std::abs(double(earned) / double(std::max<int64_t>(worth, 1)) - 1) * 100, 5, "%");
  kept &= Report("  memory that it gains meanwhile", Megabytes() - memoryBefore, 5, "MB");
  kept &= Report("  memory in all", Megabytes(), 300, "MB");
  kept &= Report("  lines about errors", LoggedErrorCount() - errorsBefore, 0, "");
  std::printf("  %.0f units an hour, and buildings earn $%.0f\n", double(units) / hours,
              double(earnedByBuildings) / hours);
  std::filesystem::remove_all(data);
  return kept && units > 0;
}
