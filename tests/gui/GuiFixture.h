#pragma once
#include "Album.h"
#include "architecture/CanvasLayerConfig.h"
#include "architecture/items/ItemsConfig.h"
#include "configuration/IAdConfiguration.h"
#include "engine/Behaviours.h"
#include "engine/CanvasFixture.h"
#include "engine/Files.h"
#include "gui/GUIManagerView.h"
#include "gui/GuiConfig.h"
#include "gui/SettingsScreenMV.h"
#include "gui/SmallPopups.h"
#include "gui/widgets/TutorialPoint.h"
#include "standins/Analytics.h"
#include "standins/Application.h"
#include "standins/Authentication.h"
#include "standins/Camera.h"
#include "standins/Controls.h"
#include "standins/Frames.h"
#include "standins/Localization.h"
#include "standins/Profile.h"

// Keeps the sounds in the order of playing, so a test can also see that none was played twice.
struct StandInSounds final : IUISoundPlayer {
  std::vector<std::string> played;
  void PlayButtonClick() override { played.emplace_back("click"); }
  void PlayCloseMenu() override { played.emplace_back("close"); }
  void PlayOpenMenu() override { played.emplace_back("open"); }
  void PlayPurchaseSound() override { played.emplace_back("purchase"); }
  void PlayCraneUnlockSound() override { played.emplace_back("crane"); }
};

struct StandInSettings final : IAdConfiguration, IGdprService {
  bool consent = false;
  // The video placeholder starts its countdown from this number.
  int mockAdDurationInSeconds() const override { return 5; }
  bool IsAccepted() const override { return consent; }
  void SetAccepted(bool accepted) override { consent = accepted; }
};

// A management screen like those of other modules.
struct TestScreenMV final : ScreenMV {
  void AttachTo(int newNumber) { number = newNumber; }
  // Resets the number whenever the screen is enabled, so AttachTo takes effect only if it is
  // called afterwards.
  void Enabled() override {
    ScreenMV::Enabled();
    number = 0;
  }
  int number = 0;
  int presses = 0;
  // The templates refer to the actions by these names, as in `{Press}`.
  Action Press{this, "Press", [this] { ++presses; }};
  Action Close{this, "Close", [this] { CloseWindow(); }};
};
// Separate types although they carry the same data, because the context looks up a signal by its
// type.
struct OpenTestScreenSignal : Signal<int> {};
struct OpenOtherScreenSignal : Signal<int> {};
struct OpenLateScreenSignal : Signal<int> {};

// Gives templates with a general view model their actions. `Close` does nothing until a test
// assigns a function to it, and `Press` can be replaced in the same way.
struct TestContext : BindingContext {
  int presses = 0;
  Action Press{this, "Press", [this] { ++presses; }};
  Action Close{this, "Close"};
};

// Tests the user interface without a playfield. Each frame passes the player's input to the GUI manager.
class GuiFixture : public CanvasFixture {
 protected:
  GuiFixture() {
    // The popups differ only in their names, by which the tests tell them apart. The button has
    // two commands: `Press` runs first, then the popup closes.
    for (const char* name : {"First", "Second", "Third"})
      Template(name, R"(<Canvas><PopupDefaultMV/><Card title="A question" close="{OnCloseSelected}">
        <PrimaryButton name="Yes" text="Yes" command="{Press}{OnCloseSelected}"/></Card></Canvas>)");
    // Both templates use the same view model class, so a search by class alone can't tell which of
    // the two is open.
    for (const char* name : {"TestScreenMV", "OtherScreenMV"})
      Template(name, R"(<Canvas><TestScreenMV/><Card title="A screen" close="{Close}">
        <PrimaryButton name="Press" text="Press" command="{Press}"/></Card></Canvas>)");
    for (const char* name : {"ShopMenu", "VipMenu"})
      Template(name, R"(<Canvas><DefaultMV/><Card title="A menu" close="{Close}">
        <PrimaryButton name="Press" text="Press" command="{Press}"/></Card></Canvas>)");
    Template("Hud", R"(<Canvas><DefaultMV/><InputKeyEventWatcher OnKeyDown="{Close}"/>
        <Button name="Press" command="{Press}" anchor="Center" width="400" height="400"/></Canvas>)");

    input.screen = {1920, 1080};
    // The sheet must be there before a language is loaded from it.
    localization.sheet = &texts;
    localization.LoadLanguage(Language::English);
    profile.profile.tutorialState = TutorialState::Completed;
    // Short words in place of real addresses. They differ, so a test can tell which page was
    // opened.
    settings.surveyPage = "survey";
    settings.surveyPageGerman = "umfrage";
    settings.forumPage = "forum";
    settings.legalPage = "legal";
    settings.supportAddress = "support";
    // Called for its effect: the lines below use `scene`.
    GetScene();
    context.Bind<SceneObject>(ContextElement::ContextView).ToValue(scene->Root());
    context.Bind<Random>().ToValue(random);
    context.Bind<IUISoundPlayer>().ToValue(sounds);
    context.Bind<IAppController, IAppRatingController>().ToValue(application);
    context.Bind<IProfileModel>().ToValue(profile);
    context.Bind<IProfileController>().ToValue(profileController);
    context.Bind<IProfileSignals>().ToValue(profileSignals);
    context.Bind<ILocalizationController>().ToValue(localization);
    context.Bind<IControlConfiguration>().ToValue(controls);
    context.Bind<IAnalyticsEventReceiver, IAnalyticsErrorConsumer>().ToValue(analytics);
    context.Bind<IAdConfiguration, IGdprService>().ToValue(various);
    context.Bind<IAuthenticationController>().ToValue(authentication);
    context.Bind<ICameraTransformationProvider>().ToValue(camera);
    context.Bind<IUpdateController>().ToValue(frames);
    context.Bind<IEconomySignals>().ToValue(economy);
    context.Bind<Settings>().ToValue(settings);
    context.Bind<Device>().ToValue(device);
    context.Bind<IClock>().ToValue(clock);
    context.AddConfig<ItemsConfig>();
    context.AddConfig<AnimationConfig>();
    context.AddConfig<CanvasLayerConfig>();
    context.AddConfig<GuiConfig>();
    context.AddConfig<TutorialPointsConfig>();
    // Comes last, so that whatever listens to the start finds the bindings and configurations
    // complete.
    context.Get<ContextStartSignal>()->Dispatch();
  }
  // Removes the scene's objects while the members of this class still exist, because views may use
  // them until they are destroyed.
  ~GuiFixture() override {
    scene->Root().DestroyChildren();
    scene->FreeDestroyed();
  }

  // Creates the GUI manager's view, as the start of a session does.
  void StartGui() {
    scene->Root().CreateChild("GUIManagerView").Add<GUIManagerView>();
    Frame();
  }
  // Runs a frame. Returns false when the GUI took the touch.
  bool Frame(Touch touch = {}, std::vector<Key> keys = {}, float delta = 0.02f) {
    time.realSeconds += delta;
    scene->Step(delta);
    frames.frame.Dispatch(delta);
    state.Set(touch, 0, delta, std::move(keys));
    newInput->Dispatch(state);
    scene->FreeDestroyed();
    Canvas::RefreshAll(*scene);
    return !state.isConsumed;
  }
  void Frames(float seconds) {
    // Runs steps of 0.1 seconds and rounds up: 0.4 takes four frames, 0.25 takes three. The small
    // margin keeps rounding errors in the sum from adding one more frame.
    for (float passed = 0; passed < seconds - 0.001f; passed += 0.1f) Frame({}, {}, 0.1f);
  }
  // Takes 0.31 seconds in all, 0.25 for the wait and 0.02 for each of the three touches, which
  // matters in tests with a countdown. The result tells only whether the beginning of the touch
  // was left over by the GUI.
  bool Tap(Vector2 at) {
    Frame({}, {}, 0.25f);  // the player sees the control first: hasty taps don't count
    state = {};            // forgets the last tap, so that this one isn't the second of a double tap
    const bool free = Frame({at, TouchPhase::Began});
    Frame({at, TouchPhase::Ended});
    Frame({at, TouchPhase::Canceled});
    return free;
  }
  // Returns the middle of the control `name` on the canvas of a view model.
  template <class MV>
  Vector2 On(std::string_view name) {
    SceneObject* canvas = scene->Root().Find<MV>() ? &scene->Root().Find<MV>()->Object() : nullptr;
    SceneObject* found = canvas ? FindNamed(*canvas, name) : nullptr;
    EXPECT_TRUE(found) << NameOf<MV>() << " has no active " << name;
    return found ? LayoutRect::Of(*found).ScreenArea().Center() : Vector2();
  }
  template <class MV>
  bool IsShown() {
    const MV* model = scene->Root().Find<MV>(false);
    return model && !model->IsGone();
  }
  // Searches a parent before its children and returns the first match. An inactive object hides
  // everything below it; null means that nothing was found.
  static SceneObject* FindNamed(SceneObject& object, std::string_view name) {
    if (!object.IsActive()) return nullptr;
    if (object.name == name) return &object;
    for (const auto& child : object.Children())
      if (SceneObject* found = FindNamed(*child, name)) return found;
    return nullptr;
  }

  template <class S, class... Arguments>
  void Send(Arguments&&... arguments) {
    context.Get<S>()->Dispatch(std::forward<Arguments>(arguments)...);
  }

  void SavePicture(const std::string& name) { Photograph(*scene, *measures, input.screen, name); }

  // The fixed seed gives the same random numbers in each run.
  Random random{1};
  ExplicitClock clock;
  StandInSounds sounds;
  StandInApplication application;
  StandInProfile profile;
  StandInProfileController profileController;
  StandInControls controls;
  StandInAnalytics analytics;
  IProfileSignals profileSignals;
  StandInLocalization localization;
  StandInSettings various;
  StandInAuthentication authentication;
  StandInCamera camera;
  StandInFrames frames;
  IEconomySignals economy;
  Settings settings;
  // Must stay above `device`, which is built from it.
  Files files{folder / "Data"};
  Device device{files};
  IInputStateTrucks state;
  // Fetched while the members are initialised, before the constructor's body binds anything.
  std::shared_ptr<NewInputSignal> newInput = context.Get<NewInputSignal>(ViewChannel::Gui);
};
