#pragma once
#include <filesystem>
#include <functional>
#include <memory>

#include "base/Random.h"
#include "engine/Assets.h"
#include "engine/Clock.h"
#include "engine/GameTime.h"
#include "engine/Input.h"
#include "engine/Measures.h"
#include "engine/Platform.h"
#include "engine/Scene.h"
#include "engine/SceneDrawing.h"
#include "engine/SoftwareRenderer.h"

class AppController;
class MVCSSConfigurableContext;
class Window;

struct GameOptions {
  std::filesystem::path assets;
  std::filesystem::path data;
  bool headless = true;
  uint64_t seed = 0;  // 0: random
  // Replaces IStore, IRewardedVideoNetwork, IGameServices, IHttp and the like before they are used, for example by
  // services that refuse, fail or answer late. Called at each start of the game.
  std::function<void(Context& shared)> services;
};

// The whole game, frame by frame, with or without a window: for the main program, and for tests that play it.
class Game {
 public:
  // Throws when not even the loading screen can be shown.
  explicit Game(const GameOptions& options);
  ~Game();

  // Runs one frame, `realDelta` seconds after the last one. Headless, the game's clock moves by the same time, and
  // doesn't follow the system's clock.
  void Frame(double realDelta);
  // Draws the picture that the window shows, also without a window.
  void Draw();
  bool SaveScreenshot(const std::filesystem::path& png);

  // Saves and ends the game, when the window is closed or the game itself asks for it. Then HasEnded returns true.
  void Quit();
  bool HasEnded() const { return ended; }
  void OnFocusChanged(bool inFocus);
  // Saves without interrupting the game.
  void Save();
  // Called when the window is minimised or shown again. There must be no frames while the game is paused.
  void OnPause(bool paused);

  // Saves, tears everything down that belongs to the running game, and starts it again.
  void Reload();

  Input input;
  GameTime time;
  ExplicitClock clock;  // stands still within a frame
  Scene& GetScene() { return *scene; }
  Context& Playfield();
  Context& Shared() { return *shared; }
  Pictures& GetPictures() { return measures.GetPictures(); }
  const SoftwareRenderer& Picture() const { return renderer; }

 private:
  static constexpr float frameAfterAbsence = 0.33f;
  void Start();
  void Stop();

  GameOptions options;
  Assets assets;
  Random random;
  Platform platform;
  Measures measures;
  SoftwareRenderer renderer;
  std::unique_ptr<Context> shared;
  std::unique_ptr<Scene> scene;
  std::unique_ptr<SceneDrawing> drawing;
  std::vector<std::unique_ptr<MVCSSConfigurableContext>> contexts;
  Connection reload;
  AppController* application = nullptr;
  bool reloadRequested = false;
  bool ended = false;
};
