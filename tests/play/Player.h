#pragma once
#include <gtest/gtest.h>

#include <filesystem>
#include <functional>
#include <string>

#include "TemporaryFolder.h"
#include "app/Game.h"
#include "economy/IResourceProxy.h"
#include "engine/Canvas.h"
#include "engine/LayoutRect.h"
#include "gui/IGuiWindowQuery.h"

// Plays the real game in a data folder of its own: finds controls and things by their names, taps, drags and waits.
class Player {
 public:
  // `prepare` may put files into the empty data folder, `services` may replace bindings to the outside world.
  explicit Player(const std::string& name, std::function<void(const std::filesystem::path& data)> prepare = {},
                  std::function<void(Context& shared)> services = {})
      : data(TemporaryFolder("play-" + name)), prepareData(std::move(prepare)), bindServices(std::move(services)) {
    BeginAnew();
  }
  ~Player() {
    game.reset();
    std::filesystem::remove_all(data);
  }

  // Starts with an empty data folder again, and with what `prepare` puts there.
  void BeginAnew() {
    game.reset();
    std::filesystem::remove_all(data);
    if (prepareData) prepareData(data);
    begun = SystemClock().Ticks();
    Start();
  }
  // Starts the game. Its clock shows the same time at each start: by the system's clock, a test that takes long on a
  // slow machine would be an absence.
  void Start() {
    game = std::make_unique<Game>(GameOptions{"assets", data, true, seed, bindServices});
    game->clock.SetTicks(begun);
    game->input.screen = screen;
  }
  // Ends the game in the regular way, so that everything is saved.
  void Quit() {
    game->Quit();
    game.reset();
  }
  void Restart() {
    if (game) Quit();
    Start();
  }

  void Frame() {
    game->Frame(step);
    game->input.wasPressed = game->input.pressed;
    game->input.keysDown.clear();
  }
  void Wait(double seconds) {
    for (const double end = game->time.realSeconds + seconds; game->time.realSeconds < end;) Frame();
  }
  bool WaitUntil(const std::function<bool()>& holds, double seconds) {
    for (const double end = game->time.realSeconds + seconds; game->time.realSeconds < end; Frame())
      if (holds()) return true;
    return holds();
  }

  // Returns the visible object at a path of names, such as "Window/Close", or nullptr.
  SceneObject* See(const std::string& path) { return See(path, game->GetScene().Root()); }
  SceneObject* See(const std::string& path, SceneObject& within) { return SeeBelow(within, path); }
  // Taps a control after the time that a player needs to see it.
  bool Tap(const std::string& path) {
    if (!See(path)) return false;
    Wait(0.25);
    SceneObject* object = See(path);
    if (!object || !LayoutRect::Find(*object)) return false;
    TapAt(PlaceOf(*object));
    return true;
  }
  static Vector2 PlaceOf(const SceneObject& control) { return LayoutRect::Find(control)->ScreenArea().Center(); }
  void TapAt(Vector2 pixels) {
    game->input.pointer = pixels;
    game->input.pressed = true;
    Frame();
    game->input.pressed = false;
    Frame();
  }
  void Drag(Vector2 from, Vector2 to, int frames = 10) {
    game->input.pointer = from;
    game->input.pressed = true;
    Frame();
    for (int i = 1; i <= frames; ++i) {
      game->input.pointer = from + (to - from) * (float(i) / float(frames));
      Frame();
    }
    Frame();
    game->input.pressed = false;
    Frame();
  }
  // Types into the field that was tapped last.
  void Type(const std::string& text) {
    game->input.typed = text;
    Frame();
    game->input.typed.clear();
  }
  void Press(Key key) {
    game->input.keysDown = {key};
    Frame();
  }

  // Answers the consent prompt, if it comes, and waits for the yard.
  bool Arrive() {
    if (WaitUntil([this] { return See("GDPRPopup") != nullptr; }, 1)) {
      Wait(0.5);
      Tap("GDPRPopup/Notice/Window/Content/Confirm");
    }
    return WaitUntil([this] { return !See("LoadingScreenMV") && IsPlaying(); }, 10);
  }
  bool HasWindow() {
    const auto windows = Get<IGuiWindowQuery>();
    return windows->HasPopup() || windows->HasOpenedWindow();
  }
  void CloseWindows() {
    for (int i = 0; i < 10 && HasWindow(); ++i) {
      Press(Key::Escape);
      Wait(0.5);
    }
  }
  // Closes, one after the other, what greets the player: income, announcements, adverts. The next greeting can come two
  // seconds after the last was closed.
  void LeaveGreetings() {
    for (int i = 0; i < 10 && WaitUntil([this] { return HasWindow(); }, 2.5); ++i) CloseWindows();
  }
  // Returns where a place of the playfield is on the screen, in pixels.
  Vector2 At(Vector3 world) {
    for (Component* camera : game->GetScene().Listed<Camera>())
      if (camera->IsActive() && camera->Object().name == "Main Camera")
        return static_cast<Camera*>(camera)->WorldToScreen(world).Flat();
    return {};
  }
  Vector2 At(const SceneObject& object) { return At(object.Position()); }
  // Returns all active components of a class.
  template <class T>
  std::vector<T*> All() {
    return game->GetScene().Root().FindAll<T>(false);
  }
  int64_t Money() {
    const auto resources = Get<IResourceProxy>();
    return resources->GetStockAmount(resources->SoftCurrency());
  }
  int64_t Gems() {
    const auto resources = Get<IResourceProxy>();
    return resources->GetStockAmount(resources->HardCurrency());
  }
  // Saves a screenshot when TOLLBROOK_PICTURES names a folder.
  void Photograph(const std::string& name) {
    if (const char* album = std::getenv("TOLLBROOK_PICTURES")) {
      for (int i = 0; i < 5; ++i) game->Draw();
      game->SaveScreenshot(std::filesystem::path(album) / (name + ".png"));
    }
  }
  template <class T>
  std::shared_ptr<T> Get(BindingName name = {}) {
    return game->Playfield().Get<T>(name);
  }

  bool IsPlaying() { return See("PlayFieldContext") && !See("InitializationContext/LoadingGUIView"); }

  std::filesystem::path data;
  std::unique_ptr<Game> game;
  Vector2 screen{1280, 720};
  double step = 0.05;
  uint64_t seed = 7;  // for random numbers, used from the next start on

 private:
  std::function<void(const std::filesystem::path& data)> prepareData;
  std::function<void(Context& shared)> bindServices;
  int64_t begun = 0;  // the time of the game's clock at each start
  static SceneObject* SeeBelow(SceneObject& from, const std::string& path) {
    if (!from.IsActive()) return nullptr;
    if (SceneObject* found = from.At(path); found && found != &from && found->IsActive()) {
      const LayoutRect* rect = LayoutRect::Find(*found);
      if (!rect || !rect->GetCanvas() || rect->GetCanvas()->enabled) return found;
    }
    for (const auto& child : from.Children())
      if (SceneObject* found = SeeBelow(*child, path)) return found;
    return nullptr;
  }
};
