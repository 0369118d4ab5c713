#include <fcntl.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <ctime>
#include <string>

#include "app/Game.h"
#include "base/Log.h"
#include "engine/Strings.h"
#include "engine/Window.h"

namespace {

constexpr auto usage = R"(tollbrook [--headless] [--seconds N] [--screenshot FILE] [--data DIR] [--size WxH] [--quiet]

  --headless         plays without a window, as fast as it can
  --seconds N        ends after N seconds of game time; headless: 10 without it
  --screenshot FILE  saves a picture at the end
  --data DIR         keeps the saved game there; headless runs forget theirs without it
  --size WxH         pixels of the picture, headless (1280x720)
  --quiet            logs only warnings and errors
  --help             tells this

F11 makes the window fill the screen.
)";

struct Arguments {
  GameOptions options;
  double seconds = 0;
  std::string screenshot;
  Vector2 size{1280, 720};
  std::optional<int> answer;  // exit code, when there is nothing to play
};

template <class Number>
bool Read(const char* text, Number& value) {
  return ReadNumber(text, value) && value > 0;
}

Arguments ReadArguments(int count, char** values) {
  Arguments arguments;
  arguments.options.headless = false;
  arguments.options.assets = TOLLBROOK_ASSETS;
  for (int i = 1; i < count; ++i) {
    const std::string name = values[i];
    const char* value = i + 1 < count ? values[i + 1] : "";
    bool fine = true;
    if (name == "--help" || name == "-h") {
      std::fputs(usage, stdout);
      arguments.answer = 0;
      break;
    }
    if (name == "--headless")
      arguments.options.headless = true;
    else if (name == "--quiet")
      SetLogLevel(LogLevel::Warning);
    else {
      if (name == "--seconds")
        fine = Read(value, arguments.seconds);
      else if (name == "--screenshot")
        arguments.screenshot = value;
      else if (name == "--data")
        arguments.options.data = value;
      else if (name == "--size")
        fine = std::sscanf(value, "%fx%f", &arguments.size.x, &arguments.size.y) == 2 && arguments.size.x >= 1 &&
               arguments.size.y >= 1;
      else
        fine = false;
      fine = fine && *value;
      ++i;
    }
    if (!fine) {
      std::fprintf(stderr, "What does %s mean?\n%s", name.c_str(), usage);
      arguments.answer = 2;
      break;
    }
  }
  return arguments;
}

// Opens the standard streams that are closed. Otherwise the next file or connection would get the number of such a
// stream, and the log would be written into it.
void OpenClosedStreams() {
  int opened = 0;
  while (opened >= 0 && opened <= STDERR_FILENO) opened = open("/dev/null", O_RDWR);
  close(opened);
}

// Set when the game is ended from outside, or when its terminal is closed. The game still saves.
volatile std::sig_atomic_t endRequested = 0;

void ListenToSystem() {
  for (const int signal : {SIGINT, SIGTERM, SIGHUP})
    if (std::signal(signal, [](int) { endRequested = 1; }) == SIG_IGN) std::signal(signal, SIG_IGN);  // under nohup
  std::signal(SIGPIPE, SIG_IGN);  // the program that reads the log may end first
}

// A data folder for one run.
struct TemporaryFolder {
  std::filesystem::path path = std::filesystem::temp_directory_path() / ("tollbrook-" + std::to_string(getpid()));
  ~TemporaryFolder() {
    std::error_code none;
    std::filesystem::remove_all(path, none);
  }
};

int PlayHeadless(Arguments arguments) {
  constexpr double step = 0.05;  // seconds; vehicles take no longer steps
  TemporaryFolder forgotten;
  if (arguments.options.data.empty()) arguments.options.data = forgotten.path;
  Game game(arguments.options);
  // Nobody can answer the question for consent here, so it waits for a run with a window.
  game.Shared().Get<Preferences>()->Assume("GDPRConsentPrompted", 1);
  game.input.screen = arguments.size;
  const double seconds = arguments.seconds > 0 ? arguments.seconds : 10;
  while (game.time.realSeconds < seconds && !game.HasEnded() && !endRequested) game.Frame(step);
  if (!arguments.screenshot.empty() && !game.SaveScreenshot(arguments.screenshot)) {
    std::fprintf(stderr, "The picture can't be saved to %s.\n", arguments.screenshot.c_str());
    return 1;
  }
  game.Quit();
  return 0;
}

// Unlike std::chrono's steady clock, this one also counts while the machine sleeps: that is an absence like any other.
double SecondsSinceBoot() {
  timespec now{};
  clock_gettime(CLOCK_BOOTTIME, &now);
  return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}

int PlayInWindow(Arguments arguments) {
  if (arguments.options.data.empty()) arguments.options.data = Files::DefaultFolder();
  Game game(arguments.options);
  const std::unique_ptr<Window> window = Window::Open(game.GetPictures(), *game.Shared().Get<Preferences>());
  if (!window) {
    std::fputs("There is no display to open a window on. To play without one: --headless --seconds 20\n", stderr);
    return 1;
  }
  bool paused = false;
  Connections events;
  events += window->CloseRequested.Add([&] { game.Quit(); });
  events += window->KeyboardLost.Add([&] { game.Save(); });
  events += window->MinimizedChanged.Add([&](bool minimized) {
    paused = minimized;
    // The game loses the focus before it is paused, and gets it back after it goes on.
    if (minimized) game.OnFocusChanged(false);
    game.OnPause(minimized);
    if (!minimized) game.OnFocusChanged(true);
  });

  FrameLimiter limiter;
  double last = SecondsSinceBoot();
  try {
    while (!game.HasEnded()) {
      window->Read(game.input);
      if (!paused && !game.HasEnded()) {
        const double now = SecondsSinceBoot();
        game.Frame(now - std::exchange(last, now));
        game.Draw();
        window->Show(game.Picture());
      }
      if (endRequested || (arguments.seconds > 0 && game.time.realSeconds >= arguments.seconds)) game.Quit();
      limiter.WaitForNextFrame(!window->HasKeyboard());
    }
  } catch (...) {
    game.Quit();  // saves
    throw;
  }
  if (!arguments.screenshot.empty()) game.SaveScreenshot(arguments.screenshot);
  return 0;
}

}  // namespace

int main(int count, char** values) {
  const Arguments arguments = ReadArguments(count, values);
  if (arguments.answer) return *arguments.answer;
  OpenClosedStreams();
  ListenToSystem();
  try {
    return arguments.options.headless ? PlayHeadless(arguments) : PlayInWindow(arguments);
  } catch (const std::exception& failure) {
    LogException("Tollbrook", failure);
    return 1;
  }
}
