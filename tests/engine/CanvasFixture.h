#pragma once
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>

#include "base/Log.h"
#include "base/Random.h"
#include "engine/Canvas.h"
#include "engine/CanvasConfig.h"
#include "engine/Clock.h"
#include "engine/ContextHolder.h"
#include "engine/Controls.h"
#include "engine/GameTime.h"
#include "engine/Measures.h"
#include "engine/Scene.h"
#include "engine/ScrollView.h"
#include "standins/Texts.h"

// Shows canvases with the game's pictures and template parts. Tests can add their own templates.
class CanvasFixture : public ::testing::Test {
 protected:
  CanvasFixture() {
    SetLogHook([this](LogLevel level, const std::string& text) {
      if (level >= LogLevel::Error) errors.push_back(text);
    });
  }
  ~CanvasFixture() override { SetLogHook(nullptr); }

  // Adds a template. Must be called before the first use of `scene`.
  void Template(const std::string& name, const std::string& text) {
    std::filesystem::create_directories(folder / "GUI/Canvas Prefabs");
    std::ofstream(folder / "GUI/Canvas Prefabs" / (name + ".xml")) << text;
  }
  Scene& GetScene() {
    if (scene) return *scene;
    assets = std::make_unique<Assets>(folder);
    measures = std::make_unique<Measures>(*assets);
    scene = std::make_unique<Scene>(*assets);
    scene->SetDefaultContext(&context);
    context.Bind<Assets>().ToValue(*assets);
    context.Bind<Scene>().ToValue(*scene);
    context.Bind<IMeasures>().ToValue(*measures);
    context.Bind<ITexts>().ToValue(texts);
    context.Bind<Input>().ToValue(input);
    context.Bind<GameTime>().ToValue(time);
    context.AddConfig<CanvasConfig>();
    return *scene;
  }
  Canvas& Open(const std::string& name) {
    SceneObject* object = GetScene().Instantiate("GUI/Canvas Prefabs/" + name, GetScene().Root());
    return *object->Get<Canvas>();
  }
  void Step(float delta = 0.02f) {
    GetScene().Step(delta);
    Canvas::RefreshAll(GetScene());
  }

  // Expects that all texts fit, and that all buttons outside of lists are on the screen.
  void ExpectReadable(Canvas& canvas, const std::string& where) {
    for (Text* text : canvas.Object().FindAll<Text>(false))
      EXPECT_TRUE(text->Fits()) << where << ": \"" << text->text << "\" is cut off";
    for (Button* button : canvas.Object().FindAll<Button>(false)) {
      if (button->Object().FindAbove<ScrollView>()) continue;
      const Rectangle area = button->Rect().ScreenArea();
      EXPECT_TRUE(area.x >= 0 && area.y >= 0 && area.Right() <= input.screen.x && area.Top() <= input.screen.y)
          << where << ": " << button->Object().name << " is not on the screen";
    }
  }

  static std::filesystem::path MakeFolder() {
    const auto made = std::filesystem::temp_directory_path() / ("tollbrook-canvas-" + std::to_string(getpid()));
    std::filesystem::remove_all(made);
    std::filesystem::create_directories(made);
    std::filesystem::copy("assets/GUI", made / "GUI", std::filesystem::copy_options::recursive);
    return made;
  }
  struct Folder {
    std::filesystem::path path = MakeFolder();
    ~Folder() { std::filesystem::remove_all(path); }
  };
  static const std::filesystem::path& SharedFolder() {
    static const Folder shared;
    return shared.path;
  }

  std::filesystem::path folder = SharedFolder();
  std::vector<std::string> errors;
  SheetTexts texts;
  Input input;
  GameTime time;
  Context context;
  std::unique_ptr<Assets> assets;
  std::unique_ptr<Measures> measures;
  std::unique_ptr<Scene> scene;
};
