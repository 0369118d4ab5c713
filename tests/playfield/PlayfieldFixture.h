#pragma once
#include <gtest/gtest.h>

#include <map>

#include "Traffic.h"
#include "base/Log.h"
#include "base/Names.h"
#include "base/Random.h"
#include "configuration/IAirPortSegmentConfiguration.h"
#include "configuration/ISeaPortSegmentConfiguration.h"
#include "configuration/ITrainSegmentConfiguration.h"
#include "configuration/SegmentTables.h"
#include "economy/CargoManager.h"
#include "economy/ISuperBuildingBoosterProxy.h"
#include "engine/Assets.h"
#include "engine/GameTime.h"
#include "engine/Measures.h"
#include "engine/SceneDrawing.h"
#include "playfield/ILocationMediator.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/camera/CameraConfig.h"
#include "playfield/camera/CameraView.h"
#include "playfield/cargo/CargoConfig.h"
#include "playfield/cargo/CargoMono.h"
#include "playfield/cargo/ICargoManager.h"
#include "playfield/input/IInteractable.h"
#include "playfield/input/InputConfig.h"
#include "runtime/sound/ISound.h"
#include "standins/BuildingBooster.h"
#include "standins/Clips.h"
#include "standins/Controls.h"
#include "standins/Economy.h"
#include "standins/Location.h"
#include "standins/Profile.h"

// The columns of one kind of transport: a value for each level of a column, the same for all of its segments.
template <class Columns>
struct StandInColumns final : ISegmentConfigurationDictionary<Columns> {
  // A column that is listed needs at least one value, because the lookup takes the last one for
  // high levels.
  std::map<Columns, std::vector<double>> values;
  // A missing column gives the caller's fallback. Levels beyond the end get the last value: with
  // {10, 20}, level 5 gives 20. The expectation reports a segment that the location doesn't have,
  // but the lookup still answers.
  double GetValue(int segment, int level, Columns type, double fallback, int location,
                  LocationType locationType) const override {
    EXPECT_LT(segment, GetSegmentCount(location, locationType));
    const auto column = values.find(type);
    if (column == values.end()) return fallback;
    return column->second[std::min(size_t(level), column->second.size() - 1)];
  }
  // Returns the highest level that has its own value, so three values give 2. A missing column
  // gives 0, the same as a column with one value.
  int GetValueMax(int segment, Columns type, int location, LocationType locationType) const override {
    EXPECT_LT(segment, GetSegmentCount(location, locationType));
    const auto column = values.find(type);
    return column == values.end() ? 0 : int(column->second.size()) - 1;
  }
  // Location 0 has 5 segments, and others have one more than their index, so location 1 has 2.
  int GetSegmentCount(int location, LocationType) const override { return location == 0 ? 5 : location + 1; }
  std::span<const CargoType> GetCargoTypes(int segment, int location, LocationType type) const override {
    return CargoTypesOf(segment, location, type);
  }
};

// Tests the real camera, the player's hand and cargo in a scene of their own, with mouse input and frames.
class PlayfieldFixture : public ::testing::Test {
 protected:
  PlayfieldFixture() {
    // Hooked in before anything is bound, so errors during the setup are collected, too. Tests
    // look at the list themselves.
    SetLogHook([this](LogLevel level, const std::string& text) {
      if (level >= LogLevel::Error) errors.push_back(text);
    });
    context.Bind<Assets>().ToValue(assets);
    context.Bind<Scene>().ToValue(scene);
    context.Bind<IMeasures>().ToValue(measures);
    context.Bind<Input>().ToValue(input);
    context.Bind<GameTime>().ToValue(time);
    context.Bind<Random>().ToValue(random);
    context.Bind<IControlConfiguration>().ToValue(controls);
    context.Bind<IProfileModel>().ToValue(profile);
    context.Bind<ISoundClipPlayer>().ToValue(sounds);
    context.Bind<IEconomyController>().ToValue(economy);
    context.Bind<ISuperBuildingBoosterProxy>().ToValue(booster);
    context.Bind<ILocationMediator>().ToValue(location);
    context.Bind<IPlayfieldQuery>().ToValue(query);
    context.Bind<ITruckSegmentConfigurationDictionary>().ToValue(trucks);
    context.Bind<ITrainSegmentConfigurationDictionary>().ToValue(trains);
    context.Bind<ISeaPortSegmentConfigurationDictionary>().ToValue(seaPorts);
    context.Bind<IAirPortSegmentConfigurationDictionary>().ToValue(airports);
    RegisterDrawingComponents();
    RegisterComponents<ClipPlayer>();
    context.AddConfig<InputConfig>();
    context.AddConfig<CameraConfig>();
    context.AddConfig<CargoConfig>();
    context.Bind<ICargoManager>().To<CargoManager>().AsSingleton();
    AddTraffic(context);
    scene.SetDefaultContext(&context);
    location.root = &scene.Root().CreateChild("Location Generic 1");
  }
  // The hook holds a pointer to this fixture. It is removed before the members are destroyed, so
  // that late messages don't reach a dead list.
  ~PlayfieldFixture() override { SetLogHook(nullptr); }

  // Reads the input late in each frame, as the session's update controller does; `gui` may take it before the camera.
  struct InputAgent final : Component {
    static constexpr StepPhase phase = StepPhase::Agents;
    Inject<IInputModel> model;
    Inject<NewInputSignal, ViewChannel::Camera> camera;
    std::function<void(IInputStateTrucks&)> gui;
    // The state is passed by reference, so the camera sees whatever the gui callback changed in
    // it.
    void LateUpdate(float delta) override {
      IInputStateTrucks& state = model->ReadInput(delta);
      if (gui) gui(state);
      camera->Dispatch(state);
    }
  };

  // The view has to exist before the camera is looked up, and the location is announced last, when
  // the view can hear it. Until this call, `agent` and `camera` are null.
  void OpenCamera() {
    agent = &scene.Root().CreateChild("Agent").Add<InputAgent>();
    scene.Root().CreateChild("CameraView").Add<CameraView>();
    camera = scene.Root().Find<Camera>();
    ShowLocation();
  }
  // Takes the line's rectangle as it is now, so a test that changes the line calls this again.
  void ShowLocation() {
    context.Get<ActiveLocationChangedSignal>()->Dispatch(LocationType::Generic, 1, location.line.GetRect(), query);
  }
  void Frame(float delta = 0.01f) {
    time.delta = delta;
    scene.Step(delta);
    // The next frame can tell a new press from a held one by this. The wheel and the keys last for
    // one frame and are cleared after the step has read them.
    input.wasPressed = input.pressed;
    input.wheel = 0;
    input.keysDown.clear();
  }
  // Runs no frame for a count of zero or less.
  void Frames(int count, float delta = 0.01f) {
    while (count-- > 0) Frame(delta);
  }
  // In this frame the input is pressed but wasn't before. A following Move finds both true, and
  // Release finds the reverse of a press.
  void Press(Vector2 screen) {
    input.pointer = screen;
    input.pressed = true;
    Frame();
  }
  void Move(Vector2 screen) {
    input.pointer = screen;
    Frame();
  }
  void Release() {
    input.pressed = false;
    Frame();
  }
  // Needs the camera, so OpenCamera has to come first.
  Vector2 OnScreen(Vector2 world) const { return camera->WorldToScreen(world).Flat(); }

  std::vector<std::string> errors;
  Assets assets{"assets"};
  Measures measures{assets};
  Input input;
  GameTime time;
  Random random{7};
  StandInControls controls;
  StandInProfile profile;
  StandInClips sounds;
  StandInEconomy economy;
  StandInBuildingBooster booster;
  StandInLocation location;
  // Refers into `location`, which therefore has to be declared before it.
  StandInQuery& query = location.query;
  StandInColumns<TruckSegmentConfigType> trucks;
  StandInColumns<TrainSegmentConfigType> trains;
  StandInColumns<SeaPortSegmentConfigType> seaPorts;
  StandInColumns<AirportConfigType> airports;
  Context context;
  // Declared after the context, so the scene and its components are destroyed while the context
  // still exists.
  Scene scene{assets};
  // The scene owns both objects; these pointers only refer to them.
  InputAgent* agent = nullptr;
  Camera* camera = nullptr;
};
