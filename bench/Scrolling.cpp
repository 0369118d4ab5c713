/*
 * Swipes across a saved location in real time and checks how long the frames take, first in a
 * small window and then in a large one. In between, the window is resized in many small steps and
 * the memory is read. The game is driven through its input fields, as a player would do it, and
 * each timed frame is a step and a drawing together.
 */
#include <unistd.h>

#include <algorithm>
#include <thread>

#include "../tests/play/FullHub.h"
#include "Report.h"
#include "app/Game.h"
#include "base/Log.h"
#include "playfield/camera/CameraController.h"

namespace {

// Swipes over half of the screen until the other end of the location is reached. Returns the times of all frames in
// milliseconds, the shortest first. Waits between frames, so that background work has as much time as in play.
std::vector<double> Scroll(Game& game) {
  constexpr double frame = 1 / 60.0;
  // 17 swipes of 25 + 8 frames make 561 frames, a little more than nine seconds.
  constexpr int swipes = 17;
  constexpr int framesDown = 25;
  constexpr int framesUp = 8;
  std::vector<double> times;
  for (int i = 0; i < swipes * (framesDown + framesUp); ++i) {
    const int ofSwipe = i % (framesDown + framesUp);
    // Copied before pressed changes, so that the game can see in which frame a touch begins or
    // ends.
    game.input.wasPressed = game.input.pressed;
    game.input.pressed = ofSwipe < framesDown;
    // The pointer goes from 0.8 of the width to 0.8 - 0.6 * 24 / 25 = 0.224, which is from 1,024
    // to about 287 at a width of 1,280. While the finger is up it stays where it was.
    if (game.input.pressed)
      game.input.pointer = {game.input.screen.x * (0.8f - 0.6f * float(ofSwipe) / framesDown), game.input.screen.y / 2};
    times.push_back(Milliseconds([&] {
      game.Frame(frame);
      game.Draw();
    }));
    // A frame of 5 ms is followed by a pause of 11.7. After a frame longer than 1/60 second the
    // duration is negative, and sleep_for returns at once.
    std::this_thread::sleep_for(std::chrono::duration<double>(frame - times.back() / 1000));
  }
  std::sort(times.begin(), times.end());
  return times;
}

bool ReportScrolling(Game& game, int width, int height, double budget, double longest) {
  game.input.screen = {float(width), float(height)};
  // The second call comes after a scroll to the other end, so the camera is sent back first.
  game.Playfield().Get<CameraMoveSignal>()->Dispatch({}, false, false);
  for (int i = 0; i < 200; ++i) {
    game.Frame(0.01);
    game.Draw();
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  }
  const std::vector<double> times = Scroll(game);
  const std::string size = std::to_string(width) + " x " + std::to_string(height);
  // Of 561 sorted times this takes index 532, which leaves the 28 slowest to the next line.
  const bool kept =
      Report(("95 of 100 frames while the player scrolls at " + size).c_str(), times[times.size() * 95 / 100], budget);
  // Report stands before kept, so that its line is printed even if the first budget was missed.
  return Report("  the longest, when something is seen for the first time", times.back(), longest) && kept;
}

// Makes the window larger and small again, as if the player dragged its edge.
void Resize(Game& game) {
  for (int i = 0; i <= 120; ++i) {
    // Rises from 0 to 60 and falls back to 0, so the window grows from 1280 x 720 to 1880 x 1080
    // and returns.
    const auto more = float(60 - std::abs(i - 60));
    game.input.screen = {1280 + 10 * more, 720 + 6 * more};
    for (int k = 0; k < 6; ++k) {
      game.Frame(0.01);
      game.Draw();
    }
  }
  for (int i = 0; i < 100; ++i) game.Draw();
}

}  // namespace

bool MeasureScrolling() {
  SetLogLevel(LogLevel::Warning);
  const auto data = std::filesystem::temp_directory_path() / ("tollbrook-scrolling-" + std::to_string(getpid()));
  std::filesystem::remove_all(data);
  SaveFullHub(data, SystemClock().Ticks());
  bool kept = true;
  {
    // The block ends the game before its folder is removed.
    Game game({std::filesystem::absolute("assets"), data, true, 7});
    game.Shared().Get<Preferences>()->SetInt("GDPRConsentPrompted", 1);
    while (game.time.realSeconds < 6) game.Frame(0.05);
    kept &= ReportScrolling(game, 1280, 720, 4, 16);
    Resize(game);
    // Must be read before the large window, whose frames have nine times as many pixels.
    kept &= Report("  memory after the window was resized", Megabytes(), 150, "MB");
    kept &= ReportScrolling(game, 3840, 2160, 16, 50);
  }
  std::filesystem::remove_all(data);
  return kept;
}
