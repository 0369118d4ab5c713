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
  uint64_t seed = 0;  // 0: by chance
  // Binds over IStore, IRewardedVideoNetwork, IGameServices, IHttp and their like, before anybody uses them: for a
  // world that refuses, fails or answers late. Once for each start of the game.
  std::function<void(Context& shared)> services;
};

// The whole game, frame by frame, with or without a window: for the main program, and for tests that play it.
class Game {
 public:
  // Throws when not even the loading screen can be shown.
  explicit Game(const GameOptions& options);
  ~Game();

  // One frame after so many seconds of real time. Headless, the clock moves with it and not with the world outside.
  void Frame(double realDelta);
  // The same picture as in the window.
  void Draw();
  bool SaveScreenshot(const std::filesystem::path& png);

  // Closing the window, or the game's own wish; the game has ended when HasEnded says so.
  void Quit();
  bool HasEnded() const { return ended; }
  void OnFocusChanged(bool inFocus);
  // Play goes on.
  void Save();
  // Minimised: no frames until it is shown again.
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
